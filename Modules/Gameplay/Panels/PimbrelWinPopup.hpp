/*
 * Declares a result popup whose labels are filled from translation keys and whose chest bar is a
 * component of its own. The keys and the colour have defaults that the member table can replace,
 * while the button, labels and chest are required.
 */
#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"
#include "Modules/Gameplay/Panels/GameplayResultPopupBase.hpp"
#include "Modules/Gameplay/Panels/MonthChestProgress.hpp"

namespace Corvanne::Core {
class DailyChallengeProfile;
}

namespace Corvanne::Pimbrel {

// Names the won day, shows the way to the month's chest, and leads back to the menu.
class PimbrelWinPopup final : public GameplayResultPopupBase {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;
    std::string NeededSpot() const override { return EventsName::WinScreenPromo; }

private:
    std::string ShortMonth() const; // "Jan"

    Handle<Button> _nextLevelButton;
    // Channels run from 0 to 1. The float divisor matters: 188 / 255 in integers would be 0.
    Color _levelDataColor{1, 188 / 255.0f, 3 / 255.0f};
    Handle<Label> _titleTMP, _subtitleTMP, _buttonTMP;
    Handle<MonthChestProgress> _chest;
    std::string _titleKey = "pimbrel.popover.level.passed.title";
    std::string _subtitleKey = "pimbrel.daily.challenge.win.screen.subtitle";
    std::string _buttonKey = "pimbrel.popover.level.passed.button";
    // Its SelectedDay supplies both the day and the month of the subtitle.
    Need<Core::DailyChallengeProfile> _challengeProfile{this};
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel

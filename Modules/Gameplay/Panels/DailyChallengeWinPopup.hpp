#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"
#include "Modules/Gameplay/Panels/GameplayResultPopupBase.hpp"
#include "Modules/Gameplay/Panels/MonthChestProgress.hpp"

namespace Corvanne::Pimbrel {

// Praises the player for a won day, shows the way to the month's chest, and leads to the next open day or the calendar.
class DailyChallengeWinPopup final : public GameplayResultPopupBase {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void DeInitialize() override;
    std::string NeededSpot() const override { return EventsName::WinScreenPromo; }
    Task<> OnNext() override;

private:
    std::string Subtitle(std::optional<int> missingDays) const;

    Handle<Button> _nextLevelButton, _menuButton;
    Color _levelDataColor{1, 188 / 255.0f, 3 / 255.0f};
    Handle<Label> _titleTMP, _subtitleTMP, _buttonTMP;
    Handle<MonthChestProgress> _chest;
    std::string _titleKey = "dc.next.level.title";
    std::string _noLevelTitleKey = "pimbrel.popover.level.passed.title";
    std::string _subtitleKey = "pimbrel.daily.challenge.win.screen.subtitle";
    std::string _noLevelSubtitleKey = "dc.finished.days.subtitle";
    std::string _buttonKey = "pimbrel.popover.level.passed.button";
    std::string _subtitleChestComplete = "daily.challenge.win.screen.subtitle";
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel

/*
 * Declares the win popup so that variants can derive from it. A child can replace the whole step
 * onward through OnContinue, or just the closing line through NextLineKey. The label and its other
 * keys stay private, so the text is rebuilt through ShowSubtitle.
 */
#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Render/Label.hpp"
#include "Modules/Gameplay/Panels/GameplayResultPopupBase.hpp"

namespace Corvanne::Pimbrel {

class ProgressConfig;

// Praises the player for a packed order and leads on to the next.
class GameplayWinPopup : public GameplayResultPopupBase {
public:
    static void Describe(MemberTable& table);

protected:
    // An override has to call this version, which sets up the result token through its own base.
    void Initialize() override;
    std::string NeededSpot() const override { return EventsName::WinScreenPromo; }
    Task<> OnMenu() override;
    Task<> OnNext() override;
    // Shared by the button and the Back key, so an override changes both.
    virtual Task<> OnContinue();
    // Says what comes after this order.
    virtual const std::string& NextLineKey() const { return _subtitleNextLineKey; }
    void ShowSubtitle();

    Handle<Button> _nextLevelButton;

private:
    Task<> InitializeWhenAllowed();

    Handle<Label> _subtitleText;
    // Channels run from 0 to 1, so 188 becomes about 0.74.
    Color _levelDataColor{1, 188 / 255.0f, 3 / 255.0f};
    std::string _subtitleStoryKey = "win.screen.subtitle.core.template";
    std::string _subtitleLoopKey;
    std::string _subtitleNextLineKey = "win.screen.subtitle1.core.template";
    Need<ProgressConfig> _config{this};
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "Modules/Gameplay/Panels/GameplayResultPopupBase.hpp"

namespace Corvanne::Core {
class QuellonCampaigns;
class Wallet;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class MovesController;
class PimbrelGameplayConfig;
class PimbrelSessionConfig;

// Offers to go on with a lost board. At first there is only that; after a countdown the player may also start again.
class GameplayLosePopup final : public GameplayResultPopupBase {
public:
    // Before every show. The countdown is only for the first one after a loss.
    void Prepare(bool setCompleted, bool isRewardedCampaignWithNoUI);
    void SetCompleteState();

    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    std::string NeededSpot() const override { return EventsName::LoseScreenPromo; }
    Task<> OnMenu() override;
    Task<> OnRevive() override;
    // Not a choice: the offer may have brought a revive.
    Task<> OnResume() override;

private:
    void AnimateReviveRestart();
    void TryShowReviveBadge();

    Handle<Node> _adText; // optional: the revive is paid by watching an advertisement
    Handle<Label> _titleText;
    Handle<Label> _subtitleText; // what a revive will do
    std::string _subtitleMovesKey = "lose.screen.subtitle.moves",
                _subtitleMixKey = "lose.screen.subtitle.core.template";
    Handle<Button> _reviveButton, _restartButton;
    Handle<CanvasGroup> _restartGroup;
    Handle<Image> _reviveProgress;
    Handle<Node> _revivesBadge, _plusIcon;
    Handle<Label> _revivesCountText;

    bool _isCompleteState = false;
    bool _isRewardedCampaignWithNoUI = false;
    Need<PimbrelGameplayConfig> _config{this};
    Need<PimbrelSessionConfig> _sessionConfig{this};
    Need<MovesController> _moves{this};
    Need<Core::ILocalizer> _localizer{this};
    Need<Core::Wallet> _wallet{this};
    Need<Core::QuellonCampaigns> _campaigns{this};
};

} // namespace Corvanne::Pimbrel

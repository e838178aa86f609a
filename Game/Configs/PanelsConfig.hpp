#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Engine/Flows/Task.hpp"
#include "SceneUtilities/AssetReference.hpp"

namespace Corvanne::Pimbrel {

// The templates of the panels that the menu and the gameplay modules load.
class PanelsConfig final : public Core::ConfigSection {
public:
    // the menu
    Utilities::AssetReference MenuBackgroundPanel, MenuTabBarPanel, MenuMainPanel, MenuShopPanel, MenuSettingsPanel,
        ModesPanel;
    // gameplay
    Utilities::AssetReference GameplayBackgroundPanel, GameplayHudPanel, GameplayProgressBarPanel, GameplayWinPopup,
        GameplayLosePopup, GameplayPausePopup, GameplayLoseProgressPopup, GameplayRestartPopup, GameplayMechanicPanel,
        CurrencyPromo, NoAdsPromo, ModePromo;
    // the daily challenge
    Utilities::AssetReference DailyChallengePanel, DailyChallengeGameplayWinPopup, DailyChallengeGameplayLosePopup,
        DailyChallengeGameplayMechanicPanel, DailyChallengeGameplayHudPanel, DailyChallengeGameplayRestartPopup;
    // common popups
    Utilities::AssetReference RemoveAdsPopup, RefillCellsPopup, RefillCoinsPopup, RefillHintsPopup, RefillLivesPopup,
        RefillStarsPopup, RefillMovesPopup, RefillSwapsPopup, UpdatePopup, RestorePurchasesResultPopup,
        BubbleHintController;
    // optional
    Utilities::AssetReference TaskPopup;
    // elements of panels
    Utilities::AssetReference GoalElements, BoostContainer;

    // Completes once the section has been filled.
    Task<> LoadAwaiter() const { return _loadAwaiter.GetTask(); }

    std::string Name() const override { return "Level Based Panels"; }
    const Utilities::MemberTable& Members() const override;
    void OnConfigLoaded() override { _loadAwaiter.TrySet(); }
    static void Describe(Utilities::MemberTable& table);

private:
    CompletionSource<> _loadAwaiter;
};

} // namespace Corvanne::Pimbrel

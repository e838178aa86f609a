/*
 * Registers the panel references, each under a key equal to its member's name. Once the section
 * has been loaded, OnConfigLoaded completes the task that LoadAwaiter hands out. Code that needs a
 * panel should await that task before reading a reference, which may still have its default value
 * until then.
 */
#include "Game/Configs/PanelsConfig.hpp"

namespace Corvanne::Pimbrel {

const Utilities::MemberTable& PanelsConfig::Members() const { return Utilities::TableOf<PanelsConfig>(); }
// A new panel takes a member in the header and a line here, since a member without a line is
// unknown to the table. The keys are plain strings: renaming a member does not rename its key, and
// a changed key no longer matches data written under the old one.
void PanelsConfig::Describe(Utilities::MemberTable& table)
{
    table.Member("MenuBackgroundPanel", &PanelsConfig::MenuBackgroundPanel);
    table.Member("MenuTabBarPanel", &PanelsConfig::MenuTabBarPanel);
    table.Member("MenuMainPanel", &PanelsConfig::MenuMainPanel);
    table.Member("MenuShopPanel", &PanelsConfig::MenuShopPanel);
    table.Member("MenuSettingsPanel", &PanelsConfig::MenuSettingsPanel);
    table.Member("ModesPanel", &PanelsConfig::ModesPanel);
    table.Member("GameplayBackgroundPanel", &PanelsConfig::GameplayBackgroundPanel);
    table.Member("GameplayHudPanel", &PanelsConfig::GameplayHudPanel);
    table.Member("GameplayProgressBarPanel", &PanelsConfig::GameplayProgressBarPanel);
    table.Member("GameplayWinPopup", &PanelsConfig::GameplayWinPopup);
    table.Member("GameplayLosePopup", &PanelsConfig::GameplayLosePopup);
    table.Member("GameplayPausePopup", &PanelsConfig::GameplayPausePopup);
    table.Member("GameplayLoseProgressPopup", &PanelsConfig::GameplayLoseProgressPopup);
    table.Member("GameplayRestartPopup", &PanelsConfig::GameplayRestartPopup);
    table.Member("GameplayMechanicPanel", &PanelsConfig::GameplayMechanicPanel);
    table.Member("CurrencyPromo", &PanelsConfig::CurrencyPromo);
    table.Member("NoAdsPromo", &PanelsConfig::NoAdsPromo);
    table.Member("ModePromo", &PanelsConfig::ModePromo);
    // The daily challenge has references of its own, so pointing GameplayWinPopup at another
    // template leaves DailyChallengeGameplayWinPopup as it was.
    table.Member("DailyChallengePanel", &PanelsConfig::DailyChallengePanel);
    table.Member("DailyChallengeGameplayWinPopup", &PanelsConfig::DailyChallengeGameplayWinPopup);
    table.Member("DailyChallengeGameplayLosePopup", &PanelsConfig::DailyChallengeGameplayLosePopup);
    table.Member("DailyChallengeGameplayMechanicPanel", &PanelsConfig::DailyChallengeGameplayMechanicPanel);
    table.Member("DailyChallengeGameplayHudPanel", &PanelsConfig::DailyChallengeGameplayHudPanel);
    table.Member("DailyChallengeGameplayRestartPopup", &PanelsConfig::DailyChallengeGameplayRestartPopup);
    table.Member("RemoveAdsPopup", &PanelsConfig::RemoveAdsPopup);
    table.Member("RefillCellsPopup", &PanelsConfig::RefillCellsPopup);
    table.Member("RefillCoinsPopup", &PanelsConfig::RefillCoinsPopup);
    table.Member("RefillHintsPopup", &PanelsConfig::RefillHintsPopup);
    table.Member("RefillLivesPopup", &PanelsConfig::RefillLivesPopup);
    table.Member("RefillStarsPopup", &PanelsConfig::RefillStarsPopup);
    table.Member("RefillMovesPopup", &PanelsConfig::RefillMovesPopup);
    table.Member("RefillSwapsPopup", &PanelsConfig::RefillSwapsPopup);
    table.Member("UpdatePopup", &PanelsConfig::UpdatePopup);
    table.Member("RestorePurchasesResultPopup", &PanelsConfig::RestorePurchasesResultPopup);
    table.Member("BubbleHintController", &PanelsConfig::BubbleHintController);
    // No line in this table is marked as required, so the table does not tell this optional
    // reference from the others.
    table.Member("TaskPopup", &PanelsConfig::TaskPopup);
    table.Member("GoalElements", &PanelsConfig::GoalElements);
    table.Member("BoostContainer", &PanelsConfig::BoostContainer);
}

} // namespace Corvanne::Pimbrel

/*
 * Fills the container with the game's services, configs, profile sections, helpers and panels,
 * which other objects then look up by type. Services for levels and progress come first, then
 * configs, the daily challenge and the profile sections, and last what serves boards, purchases,
 * panels and navigation. Several of these work on each other: SessionProfile draws on
 * MergesConfig, SessionInfo and UnlockItemsController, and PimbrelEventService reads its numbers
 * from PimbrelProgressService. Nearly all are bound by type alone; the panels also need a
 * template, an id and a parent.
 */
#include "Scripts/Installers/PimbrelInstaller.hpp"

#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeProcessor.hpp"
#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"
#include "Core/Monetization/Quellon/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Core/UI/Panels/PanelBindings.hpp"
#include "Core/UI/Panels/PanelIds.hpp"
#include "Core/UI/Tabbar/TabBarInstruction.hpp"
#include "Scripts/App/AdsService.hpp"
#include "Scripts/Configs/CurrencyPromoConfig.hpp"
#include "Scripts/Configs/DailyChallengeConfig.hpp"
#include "Scripts/Configs/IconsConfig.hpp"
#include "Scripts/Configs/MergesConfig.hpp"
#include "Scripts/Configs/PanelsConfig.hpp"
#include "Scripts/Configs/PimbrelAdjustConfig.hpp"
#include "Scripts/Configs/PimbrelGameplayConfig.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Configs/ProgressConfig.hpp"
#include "Scripts/Configs/TasksConfig.hpp"
#include "Scripts/Configs/TutorialConfig.hpp"
#include "Scripts/DailyChallenge/PimbrelDailyChallengeInstruction.hpp"
#include "Scripts/Navigation/LaunchSourceHelper.hpp"
#include "Scripts/Navigation/LinkNavigatorInstruction.hpp"
#include "Scripts/Notifications/NotificationsController.hpp"
#include "Scripts/Notifications/NotificationsProfile.hpp"
#include "Scripts/Notifications/PimbrelNotificationConfigs.hpp"
#include "Scripts/Popups/LoadingScreenProvider.hpp"
#include "Scripts/Profiles/GeneralProfile.hpp"
#include "Scripts/Profiles/PimbrelProfile.hpp"
#include "Scripts/Profiles/SessionInfo.hpp"
#include "Scripts/Profiles/SessionProfile.hpp"
#include "Scripts/Quellon/PurchaseMadeCampaignSelector.hpp"
#include "Scripts/Services/Levels/LevelProvider.hpp"
#include "Scripts/Services/Levels/PimbrelGroupLoadingService.hpp"
#include "Scripts/Services/Levels/PimbrelGroupsProviderService.hpp"
#include "Scripts/Services/Levels/PimbrelLevelsService.hpp"
#include "Scripts/Services/PimbrelEventService.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"
#include "Scripts/Services/SkinsCollectionsPurchaseHandler.hpp"
#include "Scripts/Services/SkinsCollectionsService.hpp"
#include "Scripts/Services/TimerHelper.hpp"
#include "Scripts/Session/UndoHistory.hpp"
#include "Scripts/Session/UnlockItemsController.hpp"
#include "Scripts/Tutorial/TutorialProfile.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelInstaller);

void PimbrelInstaller::InstallBindings(Container& container)
{
    // Its Construct takes PimbrelGroupsProviderService and LevelProvider, which are bound further
    // down in this block, so removing either of those breaks this service too.
    container.Bind<PimbrelGroupLoadingService>();
    container.Bind<PimbrelGroupsProviderService>();
    container.Bind<PimbrelLevelsService>();
    // PimbrelEventService takes the level number, the attempts and the mode from here for what it
    // logs and for its campaign requests.
    container.Bind<PimbrelProgressService>();
    container.Bind<SkinsCollectionsService>();
    container.Bind<PimbrelEventService>();
    container.Bind<LevelProvider>();
    container.Bind<SkinsCollectionsPurchaseHandler>();

    container.Bind<PanelsConfig>();
    container.Bind<ProgressConfig>();
    container.Bind<TasksConfig>();
    container.Bind<PimbrelGameplayConfig>();
    container.Bind<PimbrelSessionConfig>();
    // SessionProfile reads RecordedStepsLimit from it, which caps how many boards can be taken
    // back.
    container.Bind<MergesConfig>();
    // TutorialInstallerRegularGame resolves this config while it is still installing its own
    // bindings, so it must be available by then.
    container.Bind<TutorialConfig>();
    container.Bind<PimbrelAdjustConfig>();
    container.Bind<DailyChallengeConfig>();
    container.Bind<CurrencyPromoConfig>();
    container.Bind<PimbrelNotificationConfigs>();

    // SessionProfile uses the GameplayMode held here as the key of its history and moves, so a
    // change of mode switches the board it works on.
    container.Bind<SessionInfo>();
    // What the daily challenge has seen is asked for by the sections after it.
    container.Bind<Core::DailyChallengeProfile>();
    container.Bind<Core::DailyChallengeService>();
    container.Bind<Core::DailyChallengeEventService>();
    container.Bind<PimbrelDailyChallengeInstruction>();
    // It works around the chest's panel, under whose id the campaign client looks for it.
    container.BindReady(container.Bind<Core::DailyChallengeProcessor>(), Core::PanelIds::DailyChallengeChestPopup);
    container.Bind<GeneralProfile>();
    // Needs UnlockItemsController, which is bound further down, besides MergesConfig and
    // SessionInfo above.
    container.Bind<SessionProfile>();
    container.Bind<PimbrelProfile>();
    container.Bind<TutorialProfile>();
    container.Bind<NotificationsProfile>();

    container.Bind<UndoHistory>();
    // Gives SessionProfile the unlocked pictures from which later tries of a level may draw.
    container.Bind<UnlockItemsController>();
    container.Bind<IconsConfig>();
    container.Bind<Core::TabBarInstruction>();
    container.Bind<PurchaseMadeCampaignSelector>();
    container.Bind<Core::PurchaseMadeHandler>();
    container.Bind<AdsService>();
    // The id comes from the popup's own class, so whoever opens it by that constant and this
    // binding stay in step.
    Core::BindPanel<PimbrelNoInternetErrorPopup>(container, "Templates/Panels/NoInternet.json",
                                                 PimbrelNoInternetErrorPopup::NoInternetPopupId,
                                                 Core::PanelParentType::Overlay);
    // One panel class serves all three offers, which differ in template and id alone. The first
    // entry spells out std::pair because the element type is deduced from it; the other two are
    // bare braces and take that type over.
    for (auto [screen, id] : {std::pair("Templates/Panels/EndlessChain.json", Core::PanelIds::EndlessPromoChainBundle),
                              {"Templates/Panels/EndlessChoice.json", Core::PanelIds::EndlessPromoIndependentBundle},
                              {"Templates/Panels/EndlessSteps.json", Core::PanelIds::EndlessPromoOrderOpenBundle}})
        Core::BindPanel<Core::CreativePanel>(container, screen, id, Core::PanelParentType::System);
    container.Bind<LoadingScreenProvider>();
    container.Bind<TimerHelper>();
    container.Bind<NotificationsController>();
    container.Bind<LaunchSourceHelper>();
    container.Bind<LinkNavigatorInstruction>();
}

} // namespace Corvanne::Pimbrel

/*
 * Registers the objects shared by the menu and the levels in one pass over a single container.
 * Level and progress services come first, then configs, session data and saved profiles, and at
 * the end controllers, purchase handling and panels. Most are bound by type alone, while panels
 * also get a template, an id and a parent layer. Since the order of the lines is the order of
 * starting, a line moved up or down can start an object before one that it relies on.
 */
#include "Game/PimbrelInstaller.hpp"

#include "Core/App/TabBar/TabBarInstruction.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"
#include "Core/Offers/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Game/Configs/CurrencyPromoConfig.hpp"
#include "Game/Configs/DailyChallengeConfig.hpp"
#include "Game/Configs/IconsConfig.hpp"
#include "Game/Configs/MergesConfig.hpp"
#include "Game/Configs/PanelsConfig.hpp"
#include "Game/Configs/PimbrelAdjustConfig.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Configs/ProgressConfig.hpp"
#include "Game/Configs/TasksConfig.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Levels/LevelProvider.hpp"
#include "Game/Levels/PimbrelGroupLoadingService.hpp"
#include "Game/Levels/PimbrelGroupsProviderService.hpp"
#include "Game/Levels/PimbrelLevelsService.hpp"
#include "Game/Notifications/NotificationsController.hpp"
#include "Game/Notifications/NotificationsProfile.hpp"
#include "Game/Notifications/PimbrelNotificationConfigs.hpp"
#include "Game/Offers/PimbrelDailyChallengeInstruction.hpp"
#include "Game/Offers/PurchaseMadeCampaignSelector.hpp"
#include "Game/Popups/LoadingScreenProvider.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Services/AdsService.hpp"
#include "Game/Services/LaunchSourceHelper.hpp"
#include "Game/Services/LinkNavigatorInstruction.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Services/SkinsCollectionsPurchaseHandler.hpp"
#include "Game/Services/SkinsCollectionsService.hpp"
#include "Game/Services/TimerHelper.hpp"
#include "Game/Session/UnlockItemsController.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelInstaller);

void PimbrelInstaller::InstallBindings(Container& container)
{
    // PimbrelApp needs the levels, progress and event services of this block from its first step
    // on: StartGame calls all three before a module is played.
    container.Bind<PimbrelGroupLoadingService>();
    container.Bind<PimbrelGroupsProviderService>();
    container.Bind<PimbrelLevelsService>();
    container.Bind<PimbrelProgressService>();
    container.Bind<SkinsCollectionsService>();
    container.Bind<PimbrelEventService>();
    container.Bind<LevelProvider>();
    container.Bind<SkinsCollectionsPurchaseHandler>();

    // The configs stand together, ahead of the profiles and controllers. A config class that
    // another class declares as a Need has to have its line here, as CurrencyPromoConfig has for
    // the icons of PromoCurrencyPanel.
    container.Bind<PanelsConfig>();
    container.Bind<ProgressConfig>();
    container.Bind<TasksConfig>();
    // PimbrelGameplayInstaller resolves this one while it is still installing, to find its popup
    // templates, so it can't be left to a gameplay scene to bind. PimbrelApp reads from it the
    // levels that go without a banner.
    container.Bind<PimbrelGameplayConfig>();
    // Holds the NoInternetLock switch, read by PimbrelApp and by the connection popup, and the
    // RetryDelay that the error popup counts down.
    container.Bind<PimbrelSessionConfig>();
    container.Bind<MergesConfig>();
    container.Bind<TutorialConfig>();
    container.Bind<PimbrelAdjustConfig>();
    container.Bind<DailyChallengeConfig>();
    container.Bind<CurrencyPromoConfig>();
    container.Bind<PimbrelNotificationConfigs>();

    // PimbrelApp marks the cold start here and reads the gameplay mode from it before each level,
    // to choose the scene and the banner.
    container.Bind<SessionInfo>();
    // What the daily challenge has seen is asked for by the sections after it.
    container.Bind<Core::DailyChallengeProfile>();
    container.Bind<Core::DailyChallengeService>();
    container.Bind<Core::DailyChallengeEventService>();
    container.Bind<PimbrelDailyChallengeInstruction>();
    // It works around the chest's panel, under whose id the campaign client looks for it.
    container.BindReady(container.Bind<Core::DailyChallengeProcessor>(), Core::PanelIds::DailyChallengeChestPopup);
    // The general, session and other saved sections start only now, so DailyChallengeProfile must
    // keep its place above them.
    container.Bind<GeneralProfile>();
    container.Bind<SessionProfile>();
    container.Bind<PimbrelProfile>();
    container.Bind<TutorialProfile>();
    container.Bind<NotificationsProfile>();

    container.Bind<UndoHistory>();
    container.Bind<UnlockItemsController>();
    container.Bind<IconsConfig>();
    container.Bind<Core::TabBarInstruction>();
    // Implements Core::IPurchaseMadeCampaignSelector and stands ahead of PurchaseMadeHandler in
    // the order of starting.
    container.Bind<PurchaseMadeCampaignSelector>();
    container.Bind<Core::PurchaseMadeHandler>();
    // PimbrelApp asks this service whether the coming level has a banner.
    container.Bind<AdsService>();
    // This popup hangs under the Overlay parent, unlike the promo panels below, which go under
    // System.
    Core::BindPanel<PimbrelNoInternetErrorPopup>(container, "Templates/Panels/NoInternet.json",
                                                 PimbrelNoInternetErrorPopup::NoInternetPopupId,
                                                 Core::PanelParentType::Overlay);
    // The three kinds of endless promo share the CreativePanel class and differ in template and id
    // alone. Another kind needs one more pair here.
    for (auto [screen, id] : {std::pair("Templates/Panels/EndlessChain.json", Core::PanelIds::EndlessPromoChainBundle),
                              {"Templates/Panels/EndlessChoice.json", Core::PanelIds::EndlessPromoIndependentBundle},
                              {"Templates/Panels/EndlessSteps.json", Core::PanelIds::EndlessPromoOrderOpenBundle}})
        Core::BindPanel<Core::CreativePanel>(container, screen, id, Core::PanelParentType::System);
    // Answers with one fixed name, "Default", and needs nothing from the other bindings.
    container.Bind<LoadingScreenProvider>();
    // StartGame sets off the connection checker on this object when NoInternetLock is on.
    container.Bind<TimerHelper>();
    container.Bind<NotificationsController>();
    container.Bind<LaunchSourceHelper>();
    container.Bind<LinkNavigatorInstruction>();
}

} // namespace Corvanne::Pimbrel

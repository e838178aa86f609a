/*
 * Fills the application's root container. Bootstrapper runs InstallBindings while it composes the
 * boot scene, and later resolves from the result the services to load and then BaseApp to start.
 * Objects that already exist in the scene go in through BindReady, and classes go in through Bind.
 * The lists after the application separate scene objects, helper classes, profile and config
 * sections, and services. A class can need another from a later list, so their order is not an
 * order of dependency.
 */
#include "Core/App/Bootstrap/CoreInstaller.hpp"

#include "Core/App/BaseApp.hpp"
#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Config/BattlePassConfig.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Config/DefaultJsonSerializer.hpp"
#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Base/Device/AppEventRelay.hpp"
#include "Core/Base/Device/DiskSpaceService.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Device/NetworkTimeService.hpp"
#include "Core/Base/Device/PlatformNavigationStack.hpp"
#include "Core/Base/Device/VibrationService.hpp"
#include "Core/Base/Modules/AssetCatalogService.hpp"
#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Base/Modules/ModuleLoadService.hpp"
#include "Core/Base/Modules/NavigationService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Campaigns/CampaignAds.hpp"
#include "Core/Money/Campaigns/DeepLinkCampaignsService.hpp"
#include "Core/Money/Campaigns/FocusSync.hpp"
#include "Core/Money/Campaigns/HotSessionStartTrigger.hpp"
#include "Core/Money/Campaigns/ProductRunner.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/QuellonInitializer.hpp"
#include "Core/Money/Campaigns/QuellonProductsFetcher.hpp"
#include "Core/Money/Campaigns/QuellonRemoteConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Campaigns/TransactionsTracker.hpp"
#include "Core/Money/Purchases/LocalStore.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Money/Purchases/PurchasesProfile.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Purchases/SubscriptionWatch.hpp"
#include "Core/Money/Social/ContactUsService.hpp"
#include "Core/Money/Social/RateUsNativeWrapper.hpp"
#include "Core/Money/Social/ShareSheet.hpp"
#include "Core/Money/Social/SocialConfig.hpp"
#include "Core/Money/Social/SocialService.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Offers/BattlePass/BattlePassLtoTemplateProvider.hpp"
#include "Core/Offers/BattlePass/BattlePassPromoPanelProvider.hpp"
#include "Core/Offers/BattlePass/BattlePassService.hpp"
#include "Core/Offers/Bonuses/DailyGiftProcessor.hpp"
#include "Core/Offers/Bonuses/DailyGiftRewardProcessor.hpp"
#include "Core/Offers/Bonuses/ProgressChestProcessor.hpp"
#include "Core/Offers/Email/EmailProcessor.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoProcessors.hpp"
#include "Core/Offers/SpinOffers/SpinOfferProcessors.hpp"
#include "Core/Offers/SpinOffers/WheelDiscountProcessor.hpp"
#include "Core/Offers/StepOffers/ProfileCleanerService.hpp"
#include "Core/Outside/AnalyticsDrivers/AppMetricaDriver.hpp"
#include "Core/Outside/AnalyticsDrivers/FacebookDriver.hpp"
#include "Core/Outside/AnalyticsDrivers/FirebaseDriver.hpp"
#include "Core/Outside/AnalyticsDrivers/QuellonDriver.hpp"
#include "Core/Outside/AppMetrica/AppMetricaController.hpp"
#include "Core/Outside/AppMetrica/LocalAppMetrica.hpp"
#include "Core/Outside/Attribution/AdjustController.hpp"
#include "Core/Outside/Attribution/LocalAdjustSdk.hpp"
#include "Core/Outside/Attribution/MediaSourceUpdater.hpp"
#include "Core/Outside/Attribution/MistplayController.hpp"
#include "Core/Outside/Banner/BannerBackgroundEnabler.hpp"
#include "Core/Outside/Banner/BannerFilterBasedOnQuellon.hpp"
#include "Core/Outside/Consent/Gdpr.hpp"
#include "Core/Outside/Consent/LocalConsentPlatform.hpp"
#include "Core/Outside/Consent/StaticLogoHider.hpp"
#include "Core/Outside/Consent/UserConsent.hpp"
#include "Core/Outside/Consent/UsercentricsConsent.hpp"
#include "Core/Outside/DayOneSessionTimeService.hpp"
#include "Core/Outside/Facebook/FacebookInstaller.hpp"
#include "Core/Outside/Facebook/LocalFacebook.hpp"
#include "Core/Outside/Firebase/CrashlyticsController.hpp"
#include "Core/Outside/Firebase/FileCrashReporter.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"
#include "Core/Outside/Firebase/FirebaseInstanceIdInitializer.hpp"
#include "Core/Outside/Firebase/FirebaseMessagingInitializer.hpp"
#include "Core/Outside/Firebase/LocalFirebase.hpp"
#include "Core/Outside/Max/IPrebidSdk.hpp"
#include "Core/Outside/Max/LocalMaxSdk.hpp"
#include "Core/Outside/Max/MaxMediator.hpp"
#include "Core/Outside/Max/MaxMediatorConfig.hpp"
#include "Core/Outside/Notifications/DiskSpaceAlertService.hpp"
#include "Core/Outside/Notifications/IPushMessages.hpp"
#include "Core/Outside/Notifications/LocalNotificationsPlatform.hpp"
#include "Core/Outside/Notifications/NotificationService.hpp"
#include "Core/Outside/Notifications/NotificationsConfig.hpp"
#include "Core/Outside/Notifications/OneSignalService.hpp"
#include "Core/Outside/OutsideServices.hpp"
#include "Core/Outside/Revenue/AdRevenueService.hpp"
#include "Core/Outside/Revenue/AdjustAdRevenue.hpp"
#include "Core/Outside/Revenue/CurrencyRates.hpp"
#include "Core/Outside/Revenue/FirebaseAdRevenue.hpp"
#include "Core/Outside/Revenue/FirebaseLTVTracker.hpp"
#include "Core/Outside/Revenue/LTVTracker.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/PanelHelper.hpp"
#include "Core/Panels/SystemPanels/ExitService.hpp"
#include "Core/Panels/SystemPanels/FullscreenSpinner.hpp"
#include "Core/Panels/SystemView/ScreenBlur.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(CoreInstaller);

void CoreInstaller::Describe(MemberTable& table)
{
    // BindInstances dereferences all five without a check, so each has to be set in the scene.
    table.Member("RootTransform", &CoreInstaller::RootTransform).Required();
    table.Member("SystemCamera", &CoreInstaller::SystemCamera).Required();
    table.Member("GamePopupsRoot", &CoreInstaller::GamePopupsRoot).Required();
    table.Member("SystemPopupsRoot", &CoreInstaller::SystemPopupsRoot).Required();
    table.Member("OverlayPopupsRoot", &CoreInstaller::OverlayPopupsRoot).Required();
}

// The application comes first: BindBaseApp throws when the scene has none, and then nothing else
// has been bound by this installer. In development builds the debug installer runs after this one
// and finds these bindings in place.
void CoreInstaller::InstallBindings(Container& container)
{
    BindBaseApp(container);
    BindInstances(container);
    BindBaseClasses(container);
    BindSections(container);
    BindServices(container);
}

// BaseApp is abstract, as StartGame is pure virtual, so the container can't make one. The game
// puts its subclass into the boot scene, and it is bound here as BaseApp, the type that
// Bootstrapper resolves for InternalStartGame.
void CoreInstaller::BindBaseApp(Container& container)
{
    auto& scene = SceneRoot(*this);
    auto application = scene.GetInChildren<BaseApp>(true);
    if (!application)
        throw std::runtime_error("The scene " + scene.Name + " has no application object (a subclass of BaseApp)");
    container.BindReady(*application);
}

// An id tells apart objects that would otherwise be found by their type alone, such as the three
// roots for popups. Each id is a constant of BaseApp, so whoever asks for an object names the same
// constant or its text.
void CoreInstaller::BindInstances(Container& container)
{
    container.BindReady(*GamePopupsRoot, BaseApp::GamePopupsRootId);
    container.BindReady(*SystemPopupsRoot, BaseApp::SystemPopupsRootId);
    container.BindReady(*OverlayPopupsRoot, BaseApp::OverlayPopupsRootId);
    // BaseApp asks for this camera as Need<Camera, "SystemCameraId">, with the text written out.
    // Changing the constant's text without that Need would leave the two with different ids.
    container.BindReady(*SystemCamera, BaseApp::SystemCameraId);
    container.BindReady(*RootTransform, BaseApp::RootTransform);
}

// Bind takes a class and returns a reference to what it has bound. Some lines use that:
// SilentHapticDevice has a field set right away, and the gift, chest and email processors are
// passed on to BindReady.
void CoreInstaller::BindBaseClasses(Container& container)
{
    container.Bind<PanelHelper>();
    container.Bind<PlatformNavigationStack>();
    container.Bind<DefaultJsonSerializer>();
    // BaseApp hands this its base camera in Construct, and again whenever a module is composed or
    // unloaded; it also supplies the average loading time for the loading view.
    container.Bind<ModuleHistory>();
    container.Bind<AppEventRelay>();
    container.Bind<NavigationService::Request>();
    container.Bind<OutsideServices>();
    container.Bind<FileCrashReporter>();
    container.Bind<LocalFirebase>();
    container.Bind<LocalAppMetrica>();
    container.Bind<LocalFacebook>();
    container.Bind<LocalAdjustSdk>();
    container.Bind<SilentHapticDevice>().IsSupported = false; // so that players see no switch that does nothing
    container.Bind<ScreenBlur>();
    container.Bind<LocalStore>();
    container.Bind<LocalMaxSdk>();
    container.Bind<SilentPrebidSdk>();
    container.Bind<CampaignAds>();
    container.Bind<ProductRunner>();
    container.Bind<DailyGiftClock>();
    // Offers find theirs by the id, the game by the class.
    container.BindReady(container.Bind<DailyGiftProcessor>(), PanelIds::DailyGift);
    // The inner Bind runs first and enters the processor by class; BindReady then enters the same
    // object under the panel's id. Both ways of asking therefore lead to one processor and one
    // state.
    container.BindReady(container.Bind<DailyGiftRewardProcessor>(), PanelIds::DailyRewardGift);
    container.BindReady(container.Bind<ProgressChestProcessor>(), PanelIds::ProgressChest);
    container.BindReady(container.Bind<EmailProcessor>(), PanelIds::Email);
    // Its Need for BattlePassConfig is met by a binding that BindSections makes later. An offer
    // gets this badge when its creative asks for it and the config has a template.
    container.Bind<BattlePassLtoTemplateProvider>();
    container.Bind<BattlePassPromoPanelProvider>();
    container.Bind<ClipboardShareSheet>();
    container.Bind<RateUsNativeWrapper>();
    container.Bind<LocalConsentPlatform>();
    container.Bind<LocalNotificationsPlatform>();
    container.Bind<SilentPushMessages>();
    // These five go through BindStepOffer in place of Bind. A further processor of this kind needs
    // the same helper, or it is registered differently from its siblings.
    BindStepOffer<WheelOfferProcessor>(container);
    BindStepOffer<DiscoPartyProcessor>(container);
    BindStepOffer<WheelDiscountProcessor>(container);
    BindStepOffer<EndlessPromoPowerOfTwoProcessor>(container);
    BindStepOffer<EndlessPromoSequentialProcessor>(container);
}

// These hold values that other classes read and change: AudioTemporaryMuter writes the music and
// sound states into CommonProfile, and LogLaunch reads them from there.
void CoreInstaller::BindSections(Container& container)
{
    container.Bind<CommonProfile>();
    container.Bind<AnalyticsProfile>();
    container.Bind<PurchasesProfile>();
    container.Bind<BattlePassProfile>();
    container.Bind<AudioConfig>();
    container.Bind<SocialConfig>();
    container.Bind<NotificationsConfig>();
    container.Bind<CommonConfig>();
    container.Bind<AnalyticsConfig>();
    container.Bind<AttributionConfig>();
    container.Bind<QuellonConfig>();
    container.Bind<MaxMediatorConfig>();
    // One section serves both battle pass providers above: the badge template for one, the popup's
    // type and its placements for the other.
    container.Bind<BattlePassConfig>();
}

// Bootstrapper asks the container for every Service, so a service bound here is loaded and later
// disposed without being listed anywhere else. The order of the lines does not set the order of
// loading: a development build sorts the services with ServiceOrder, and a release loads them
// together.
void CoreInstaller::BindServices(Container& container)
{
    container.Bind<DayOneSessionTimeService>();
    container.Bind<DiskSpaceService>();
    container.Bind<DiskSpaceAlertService>();
    container.Bind<NativeService>();
    container.Bind<NavigationService>();
    container.Bind<SystemView>();
    container.Bind<StaticLogoHider>();
    container.Bind<UserInfo>();
    container.Bind<ConfigService>();
    container.Bind<RemoteConfigService>();
    // Its SaveAll is called by InternalStartGame after the services have loaded and before the
    // game's own flow begins.
    container.Bind<ProfileService>();
    container.Bind<NetworkService>();
    container.Bind<NetworkTimeService>();
    // Bootstrapper tries to resolve it before the loading, so that startup errors can be reported
    // while the services load.
    container.Bind<AnalyticsService>();
    container.Bind<FullscreenSpinner>();
    container.Bind<Wallet>();
    container.Bind<AudioService>();
    container.Bind<AssetCatalogService>();
    container.Bind<RefillService>();
    container.Bind<QuellonInitializer>();
    container.Bind<QuellonRemoteConfig>();
    container.Bind<DeepLinkCampaignsService>();
    container.Bind<QuellonProductsFetcher>();
    container.Bind<TransactionsTracker>();
    container.Bind<QuellonCampaigns>();
    // BaseApp asks it after each module is shown whether a session has started, and if not, waits
    // for the campaign it requests.
    container.Bind<QuellonService>();
    container.Bind<BattlePassService>();
    container.Bind<ProfileCleanerService>();
    container.Bind<FocusSync>();
    container.Bind<HotSessionStartTrigger>();
    container.Bind<PurchaseHandler>();
    container.Bind<PurchasesService>();
    // A nested class is a binding of its own, which the line for PurchasesService does not cover.
    container.Bind<PurchasesService::ResetPurchasesLocker>();
    container.Bind<SubscriptionWatch>();
    container.Bind<ExitService>();
    container.Bind<ContactUsService>();
    container.Bind<SocialService>();
    container.Bind<Gdpr>();
    container.Bind<UsercentricsConsent>();
    container.Bind<NotificationService>();
    container.Bind<OneSignalService>();
    container.Bind<UserConsent>();
    container.Bind<ModuleLoadService>();
    container.Bind<VibrationService>();
    container.Bind<BannerFilterBasedOnQuellon>();
    container.Bind<MaxMediator>();
    container.Bind<BannerBackgroundEnabler>();
    container.Bind<FirebaseInitializer>();
    container.Bind<CrashlyticsController>();
    container.Bind<FirebaseInstanceIdInitializer>();
    container.Bind<FirebaseMessagingInitializer>();
    container.Bind<AppMetricaController>();
    container.Bind<FacebookInstaller>();
    container.Bind<QuellonDriver>();
    container.Bind<FacebookDriver>();
    container.Bind<FirebaseDriver>();
    container.Bind<AppMetricaDriver>();
    container.Bind<AdjustController>();
    container.Bind<MediaSourceUpdater>();
    container.Bind<MistplayController>();
    container.Bind<CurrencyRates>();
    container.Bind<AdRevenueService>();
    container.Bind<AdjustAdRevenue>();
    container.Bind<FirebaseAdRevenue>();
    container.Bind<LTVTracker>();
    container.Bind<FirebaseLTVTracker>();
    container.Bind<StringTableLocalizer>();
}

} // namespace Corvanne::Core

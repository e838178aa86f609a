#include "Core/App/Bootstrap/CoreInstaller.hpp"

#include "Core/Analytics/AnalyticsProfile.hpp"
#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/Analytics/Drivers/AppMetricaDriver.hpp"
#include "Core/Analytics/Drivers/FacebookDriver.hpp"
#include "Core/Analytics/Drivers/FirebaseDriver.hpp"
#include "Core/Analytics/Drivers/QuellonDriver.hpp"
#include "Core/App/AssetCatalog/AssetCatalogService.hpp"
#include "Core/App/Audio/AudioService.hpp"
#include "Core/App/BaseApp.hpp"
#include "Core/App/BattlePass/BattlePassService.hpp"
#include "Core/App/BattlePass/UI/BattlePassLtoTemplateProvider.hpp"
#include "Core/App/BattlePass/UI/BattlePassPromoPanelProvider.hpp"
#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Core/App/Config/BattlePassConfig.hpp"
#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Config/ConfigService.hpp"
#include "Core/App/Config/RemoteConfigService.hpp"
#include "Core/App/ConsentFlow/Gdpr/Gdpr.hpp"
#include "Core/App/ConsentFlow/UserConsent.hpp"
#include "Core/App/ConsentFlow/Usercentrics/LocalConsentPlatform.hpp"
#include "Core/App/ConsentFlow/Usercentrics/UsercentricsConsent.hpp"
#include "Core/App/EndlessPromo/EndlessPromoProcessors.hpp"
#include "Core/App/ExitPopup/ExitService.hpp"
#include "Core/App/Facade/AppEventRelay.hpp"
#include "Core/App/Haptics/VibrationService.hpp"
#include "Core/App/Localization/StringTableLocalizer.hpp"
#include "Core/App/Memory/DiskSpaceAlertService.hpp"
#include "Core/App/Memory/DiskSpaceService.hpp"
#include "Core/App/Modules/ModuleHistory.hpp"
#include "Core/App/Modules/ModuleLoadService.hpp"
#include "Core/App/Native/NativeService.hpp"
#include "Core/App/Navigation/NavigationService.hpp"
#include "Core/App/OutsideServices.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Profile/ProfileService.hpp"
#include "Core/App/ResourcesRefilling/RefillService.hpp"
#include "Core/App/Serializers/DefaultJsonSerializer.hpp"
#include "Core/App/Services/UserInfo.hpp"
#include "Core/App/SessionTime/DayOneSessionTimeService.hpp"
#include "Core/App/SpinOffers/SpinOfferProcessors.hpp"
#include "Core/App/SpinOffers/WheelDiscountProcessor.hpp"
#include "Core/App/StepOffers/ProfileCleanerService.hpp"
#include "Core/App/Wallet/TransactionsTracker.hpp"
#include "Core/App/Wallet/Wallet.hpp"
#include "Core/External/AppMetrica/AppMetricaController.hpp"
#include "Core/External/AppMetrica/LocalAppMetrica.hpp"
#include "Core/External/Facebook/FacebookInstaller.hpp"
#include "Core/External/Facebook/LocalFacebook.hpp"
#include "Core/Firebase/CrashlyticsController.hpp"
#include "Core/Firebase/FileCrashReporter.hpp"
#include "Core/Firebase/FirebaseInitializer.hpp"
#include "Core/Firebase/FirebaseInstanceIdInitializer.hpp"
#include "Core/Firebase/FirebaseMessagingInitializer.hpp"
#include "Core/Firebase/LocalFirebase.hpp"
#include "Core/Monetization/Advertisement/Banner/BannerBackgroundEnabler.hpp"
#include "Core/Monetization/Advertisement/Banner/BannerFilterBasedOnQuellon.hpp"
#include "Core/Monetization/Advertisement/Max/IPrebidSdk.hpp"
#include "Core/Monetization/Advertisement/Max/LocalMaxSdk.hpp"
#include "Core/Monetization/Advertisement/Max/MaxMediator.hpp"
#include "Core/Monetization/Advertisement/Max/MaxMediatorConfig.hpp"
#include "Core/Monetization/Attribution/AdjustController.hpp"
#include "Core/Monetization/Attribution/LocalAdjustSdk.hpp"
#include "Core/Monetization/Attribution/MediaSourceUpdater.hpp"
#include "Core/Monetization/Attribution/MistplayController.hpp"
#include "Core/Monetization/Purchases/Local/LocalStore.hpp"
#include "Core/Monetization/Purchases/PurchaseHandler.hpp"
#include "Core/Monetization/Purchases/PurchasesProfile.hpp"
#include "Core/Monetization/Purchases/PurchasesService.hpp"
#include "Core/Monetization/Purchases/QuellonProductsFetcher.hpp"
#include "Core/Monetization/Purchases/SubscriptionWatch.hpp"
#include "Core/Monetization/Quellon/Bonuses/DailyGiftProcessor.hpp"
#include "Core/Monetization/Quellon/Bonuses/DailyGiftRewardProcessor.hpp"
#include "Core/Monetization/Quellon/Bonuses/ProgressChestProcessor.hpp"
#include "Core/Monetization/Quellon/CampaignAds.hpp"
#include "Core/Monetization/Quellon/DeepLinkCampaignsService.hpp"
#include "Core/Monetization/Quellon/FocusSync.hpp"
#include "Core/Monetization/Quellon/HotSessionStartTrigger.hpp"
#include "Core/Monetization/Quellon/Panels/Email/EmailProcessor.hpp"
#include "Core/Monetization/Quellon/ProductRunner.hpp"
#include "Core/Monetization/Quellon/QuellonCampaigns.hpp"
#include "Core/Monetization/Quellon/QuellonConfig.hpp"
#include "Core/Monetization/Quellon/QuellonInitializer.hpp"
#include "Core/Monetization/Quellon/QuellonRemoteConfig.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/Monetization/Revenue/AdRevenueService.hpp"
#include "Core/Monetization/Revenue/AdjustAdRevenue.hpp"
#include "Core/Monetization/Revenue/CurrencyRates.hpp"
#include "Core/Monetization/Revenue/FirebaseAdRevenue.hpp"
#include "Core/Monetization/Revenue/FirebaseLTVTracker.hpp"
#include "Core/Monetization/Revenue/LTVTracker.hpp"
#include "Core/Notifications/IPushMessages.hpp"
#include "Core/Notifications/LocalNotificationsPlatform.hpp"
#include "Core/Notifications/NotificationService.hpp"
#include "Core/Notifications/NotificationsConfig.hpp"
#include "Core/Notifications/OneSignalService.hpp"
#include "Core/Social/ContactUsService.hpp"
#include "Core/Social/RateUsNativeWrapper.hpp"
#include "Core/Social/ShareSheet.hpp"
#include "Core/Social/SocialConfig.hpp"
#include "Core/Social/SocialService.hpp"
#include "Core/Systems/Network/NetworkService.hpp"
#include "Core/Systems/Network/NetworkTimeService.hpp"
#include "Core/Systems/PlatformNavigationStack.hpp"
#include "Core/UI/Panels/PanelHelper.hpp"
#include "Core/UI/SystemPanels/FullscreenSpinner.hpp"
#include "Core/UI/SystemView/ScreenBlur.hpp"
#include "Core/UI/SystemView/StaticLogoHider.hpp"
#include "Core/UI/SystemView/SystemView.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(CoreInstaller);

void CoreInstaller::Describe(MemberTable& table)
{
    table.Member("RootTransform", &CoreInstaller::RootTransform).Required();
    table.Member("SystemCamera", &CoreInstaller::SystemCamera).Required();
    table.Member("GamePopupsRoot", &CoreInstaller::GamePopupsRoot).Required();
    table.Member("SystemPopupsRoot", &CoreInstaller::SystemPopupsRoot).Required();
    table.Member("OverlayPopupsRoot", &CoreInstaller::OverlayPopupsRoot).Required();
}

void CoreInstaller::InstallBindings(Container& container)
{
    BindBaseApp(container);
    BindInstances(container);
    BindBaseClasses(container);
    BindSections(container);
    BindServices(container);
}

void CoreInstaller::BindBaseApp(Container& container)
{
    auto& scene = SceneRoot(*this);
    auto application = scene.GetInChildren<BaseApp>(true);
    if (!application)
        throw std::runtime_error("The scene " + scene.Name + " has no application object (a subclass of BaseApp)");
    container.BindReady(*application);
}

void CoreInstaller::BindInstances(Container& container)
{
    container.BindReady(*GamePopupsRoot, BaseApp::GamePopupsRootId);
    container.BindReady(*SystemPopupsRoot, BaseApp::SystemPopupsRootId);
    container.BindReady(*OverlayPopupsRoot, BaseApp::OverlayPopupsRootId);
    container.BindReady(*SystemCamera, BaseApp::SystemCameraId);
    container.BindReady(*RootTransform, BaseApp::RootTransform);
}

void CoreInstaller::BindBaseClasses(Container& container)
{
    container.Bind<PanelHelper>();
    container.Bind<PlatformNavigationStack>();
    container.Bind<DefaultJsonSerializer>();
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
    // Offers find theirs by the id, the game by the class.
    container.BindReady(container.Bind<DailyGiftProcessor>(), PanelIds::DailyGift);
    container.BindReady(container.Bind<DailyGiftRewardProcessor>(), PanelIds::DailyRewardGift);
    container.BindReady(container.Bind<ProgressChestProcessor>(), PanelIds::ProgressChest);
    container.BindReady(container.Bind<EmailProcessor>(), PanelIds::Email);
    container.Bind<BattlePassLtoTemplateProvider>();
    container.Bind<BattlePassPromoPanelProvider>();
    container.Bind<ClipboardShareSheet>();
    container.Bind<RateUsNativeWrapper>();
    container.Bind<LocalConsentPlatform>();
    container.Bind<LocalNotificationsPlatform>();
    container.Bind<SilentPushMessages>();
    BindStepOffer<WheelOfferProcessor>(container);
    BindStepOffer<DiscoPartyProcessor>(container);
    BindStepOffer<WheelDiscountProcessor>(container);
    BindStepOffer<EndlessPromoPowerOfTwoProcessor>(container);
    BindStepOffer<EndlessPromoSequentialProcessor>(container);
}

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
    container.Bind<BattlePassConfig>();
}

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
    container.Bind<ProfileService>();
    container.Bind<NetworkService>();
    container.Bind<NetworkTimeService>();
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
    container.Bind<QuellonService>();
    container.Bind<BattlePassService>();
    container.Bind<ProfileCleanerService>();
    container.Bind<FocusSync>();
    container.Bind<HotSessionStartTrigger>();
    container.Bind<PurchaseHandler>();
    container.Bind<PurchasesService>();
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

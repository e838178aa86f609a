/*
 * Adds a working campaign client to the container of a panels test, with a store that sells
 * nothing. The constructor binds the services and keeps the campaign service within reach; Start
 * then writes the campaign file and initialises the SDK, so it has to come after construction. The
 * destructor shuts the SDK down, so the next test begins without it.
 */
#pragma once

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/AppEventRelay.hpp"
#include "Core/Base/Device/DiskSpaceService.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Modules/ILoadingView.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Campaigns/CampaignAds.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/ProductRunner.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Money/Purchases/PurchasesProfile.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Purchases/SubscriptionWatch.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Tests/Core/Panels/PanelsTest.hpp"

namespace Corvanne::Core {

// Lets a test of panels have campaigns. It binds the client and what that needs; nothing is sold.
struct CampaignClient {
    // A store that is never reachable. Each request finishes at once with an empty answer, so
    // nothing that waits for the store hangs.
    struct NoStore final : Object, IStore {
        bool IsReachable() override { return false; }
        Task<> Connect() override { return FinishedTask(); }
        Task<std::vector<StoreProduct>> DescribeProducts(std::vector<std::string>) override
        {
            return FinishedTask(std::vector<StoreProduct>());
        }
        Task<StorePurchase> Buy(std::string, OfferedProduct) override { return FinishedTask(StorePurchase()); }
        void Finish(const StoreTransaction&) override {}
        Task<std::vector<StoreTransaction>> Owned() override { return FinishedTask(std::vector<StoreTransaction>()); }
        const Subject<const StoreTransaction&>& OnApproved() const override { return approved; }
        // Nothing here raises it, but OnApproved returns a reference, so there has to be an object
        // to subscribe to.
        Subject<const StoreTransaction&> approved;
    };

    // Held by reference, so the panels test must outlive this client.
    PanelsTest& test;
    // Points into the test's container, which owns the service; it is set at the end of the
    // constructor.
    QuellonService* service = nullptr;

    // Binds only and doesn't build the container, so a test can still add to it afterwards.
    explicit CampaignClient(PanelsTest& test) : test(test)
    {
        auto& container = *test.container;
        (Bind<CommonConfig>(), Bind<AnalyticsConfig>(), Bind<AnalyticsProfile>(), Bind<QuellonConfig>());
        (Bind<AppEventRelay>(), Bind<NativeService>(), Bind<DiskSpaceService>(), Bind<ProfileService>());
        (Bind<UserInfo>(), Bind<AnalyticsService>(), Bind<NetworkService>(), Bind<NavigationService::Request>());
        (Bind<NoStore>(), Bind<PurchasesProfile>(), Bind<SubscriptionWatch>(), Bind<PurchaseHandler>());
        (Bind<Wallet>(), Bind<PurchasesService>(), Bind<CampaignAds>(), Bind<ProductRunner>(),
         Bind<QuellonCampaigns>());
        (Bind<SilentHapticDevice>(), Bind<VibrationService>());
        service = &container.Bind<QuellonService>();
    }
    ~CampaignClient() { Orbisk::OrbiskManager::ShutDown(); }

    // Starts the SDK with these entries of Campaigns.json.
    void Start(const std::string& campaigns) const
    {
        // The entries are the inside of a JSON list, separated by commas and without brackets. The
        // file must be there before Initialize is called below.
        test.data.Write("Campaigns.json", R"({"campaigns": [)" + campaigns + "]}");
        Orbisk::OrbiskManager::Initialize({.AppNameGP = "game", .ConfigPathGP = "Quellon-GPS.json"});
    }

private:
    // Some tests have bound a part of it themselves.
    template <class T>
    void Bind()
    {
        // Looks whether the container already has a T and leaves it alone if so, so a test's own
        // binding, made before this client, is kept and no second one appears.
        if (test.container->ResolveOwn<T>().empty())
            test.container->Bind<T>();
    }
};

} // namespace Corvanne::Core

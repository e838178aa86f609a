/*
 * Adds the campaign client to a panel test's container and starts the SDK on demand. The
 * constructor binds configs, profiles and services that the container lacks, with a store that
 * sells nothing, and then the service itself. Start writes the campaigns into the test's data
 * folder and initializes the SDK; the destructor shuts it down. The struct keeps a reference to
 * the test and uses its container and folder, so it must not outlive it.
 */
#pragma once

#include "Core/Analytics/AnalyticsProfile.hpp"
#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Facade/AppEventRelay.hpp"
#include "Core/App/Memory/DiskSpaceService.hpp"
#include "Core/App/Modules/ILoadingView.hpp"
#include "Core/App/Native/NativeService.hpp"
#include "Core/App/Profile/ProfileService.hpp"
#include "Core/App/Services/UserInfo.hpp"
#include "Core/App/Wallet/Wallet.hpp"
#include "Core/Monetization/Purchases/PurchaseHandler.hpp"
#include "Core/Monetization/Purchases/PurchasesProfile.hpp"
#include "Core/Monetization/Purchases/PurchasesService.hpp"
#include "Core/Monetization/Purchases/SubscriptionWatch.hpp"
#include "Core/Monetization/Quellon/CampaignAds.hpp"
#include "Core/Monetization/Quellon/Panels/CreativePanel.hpp"
#include "Core/Monetization/Quellon/ProductRunner.hpp"
#include "Core/Monetization/Quellon/QuellonCampaigns.hpp"
#include "Core/Monetization/Quellon/QuellonConfig.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/Systems/Network/NetworkService.hpp"
#include "Runtime/Manager/OrbiskManager.hpp"
#include "Tests/Core/UI/PanelsTest.hpp"

namespace Corvanne::Core {

// Lets a test of panels have campaigns. It binds the client and what that needs; nothing is sold.
struct CampaignClient {
    // Reports itself as unreachable and finishes each request at once with an empty result, so
    // purchase code can run without waiting.
    struct NoStore final : Object, IStore {
        bool IsReachable() override { return false; }
        Task<> Connect() override { return FinishedTask(); }
        Task<std::vector<StoreProduct>> DescribeProducts(std::vector<std::string>) override
        {
            return FinishedTask(std::vector<StoreProduct>());
        }
        Task<StorePurchase> Buy(std::string) override { return FinishedTask(StorePurchase()); }
        void Finish(const StoreTransaction&) override {}
        Task<std::vector<StoreTransaction>> Owned() override { return FinishedTask(std::vector<StoreTransaction>()); }
        const Subject<const StoreTransaction&>& OnApproved() const override { return approved; }
        Subject<const StoreTransaction&> approved;
    };

    PanelsTest& test;
    QuellonService* service = nullptr;

    explicit CampaignClient(PanelsTest& test) : test(test)
    {
        // The comma lists below run from left to right, so the bindings are made in the order in
        // which they are written.
        auto& container = *test.container;
        (Bind<CommonConfig>(), Bind<AnalyticsConfig>(), Bind<AnalyticsProfile>(), Bind<QuellonConfig>());
        (Bind<AppEventRelay>(), Bind<NativeService>(), Bind<DiskSpaceService>(), Bind<ProfileService>());
        (Bind<UserInfo>(), Bind<AnalyticsService>(), Bind<NetworkService>(), Bind<NavigationService::Request>());
        (Bind<NoStore>(), Bind<PurchasesProfile>(), Bind<SubscriptionWatch>(), Bind<PurchaseHandler>());
        (Bind<Wallet>(), Bind<PurchasesService>(), Bind<CampaignAds>(), Bind<ProductRunner>(),
         Bind<QuellonCampaigns>());
        (Bind<SilentHapticDevice>(), Bind<VibrationService>());
        // Bound directly, not through the helper, because the returned reference is kept. The
        // container owns the service, so this pointer ends with the container.
        service = &container.Bind<QuellonService>();
    }
    ~CampaignClient() { Orbisk::OrbiskManager::ShutDown(); }

    // Starts the SDK with these entries of Campaigns.json.
    void Start(const std::string& campaigns) const
    {
        // The text goes between the brackets of a JSON array: pass objects separated by commas, or
        // nothing for no campaigns. The file is written first so that it is there when the SDK
        // starts.
        test.data.Write("Campaigns.json", R"({"campaigns": [)" + campaigns + "]}");
        Orbisk::OrbiskManager::Initialize({.AppNameGP = "game", .ConfigPathGP = "Quellon-GPS.json"});
    }

private:
    // Some tests have bound a part of it themselves.
    template <class T>
    void Bind()
    {
        // What the container itself already holds stays as it is, so a test's own instance remains
        // the one in use.
        if (test.container->ResolveOwn<T>().empty())
            test.container->Bind<T>();
    }
};

} // namespace Corvanne::Core

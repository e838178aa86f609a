#pragma once

#include "Core/Analytics/AnalyticsService.hpp"
#include "Core/Analytics/ICrashHandler.hpp"
#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Memory/DiskSpaceService.hpp"
#include "Core/App/Memory/IDiskSpaceAlert.hpp"
#include "Core/App/Modules/ILoadingView.hpp"
#include "Core/App/Modules/ModuleHistory.hpp"
#include "Core/App/Modules/ModuleToken.hpp"
#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Profile/ProfileService.hpp"
#include "Core/App/Services/INetworkReachability.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Scene/Node.hpp"

#include <functional>
#include <memory>
#include <string>

namespace Corvanne::Core {

// The application. The start-up sequence starts it once every service has loaded; from then on the game's subclass
// plays one module scene after the other. Each gets a container and a token of its own, runs until the token is
// finished, and goes behind the loading view.
class BaseApp : public Component {
public:
    // Under these ids scene objects and panels are bound. Offers and their panels share the campaign service's ids.
    static constexpr char DebugBackground[] = "DebugBackground";
    static constexpr char ModuleTokenId[] = "ModuleTokenId";
    static constexpr char RootTransform[] = "RootTransform";
    static constexpr char SystemCameraId[] = "SystemCameraId";
    static constexpr char GamePopupsRootId[] = "GamePopupsRootId";
    static constexpr char SystemPopupsRootId[] = "SystemPopupsRootId";
    static constexpr char OverlayPopupsRootId[] = "OverlayPopupsRootId";
    static constexpr char StaticSplashId[] = "StaticSplashId";
    static constexpr char ConsentBackgroundId[] = "ConsentBackgroundId";
    static constexpr char LoadingId[] = "LoadingId";
    static constexpr char GdprId[] = "GdprId";
    static constexpr char ExitId[] = "ExitId";
    static constexpr char RateId[] = "RateId";
    static constexpr char SupportId[] = "SupportId";
    static constexpr char ContactUsAlertId[] = "ContactUsAlertId";
    static constexpr char SpinId[] = "SpinId";
    static constexpr char AppSplashId[] = "AppSplashId";
    static constexpr char ErrorPanelId[] = "ErrorPanelId";
    static constexpr char InfoPanelId[] = "InfoPanelId";
    static constexpr char BannerBackgroundId[] = "BannerBackgroundId";
    static constexpr char StoreId[] = "default_store";
    static constexpr char EmailId[] = "email_creative";
    static constexpr char NewsFeedId[] = "default_news_feed";
    static constexpr char DailyGiftId[] = "daily_gift";
    static constexpr char DailyRewardGiftId[] = "daily_gift_reward";
    static constexpr char ProgressChestId[] = "progress_chest";
    static constexpr char EndlessPromoSuccessId[] = "endless_promo_success";
    static constexpr char EndlessPromoIndependentBundleId[] = "endless_promo_independent_offers";
    static constexpr char EndlessPromoChainBundleId[] = "endless_promo_chain_offers";
    static constexpr char EndlessPromoOrderOpenBundleId[] = "endless_promo_order_open_offers";
    static constexpr char WheelOfferSuccessId[] = "wheel_offer_success";
    static constexpr char WheelOfferBundleId[] = "wheel_offer_bundle";
    static constexpr char WheelDiscountBundleId[] = "wheel_discount_bundle";
    static constexpr char DiscoPartySuccessId[] = "disco_party_success";
    static constexpr char DiscoPartyBundleId[] = "disco_party_bundle";
    static constexpr char DailyChallengeId[] = "daily_challenge";
    static constexpr char DailyChallengeChestPopupId[] = "daily_challenge_chest";
    static constexpr char BattlePassId[] = "default_battle_pass";
    static constexpr char BattlePassInfoId[] = "default_battle_pass_info";
    static constexpr char BattlePassPromoId[] = "default_battle_pass_promo";
    static constexpr char BattlePassLtoTemplateId[] = "default_battle_pass_lto";

    void Construct() override;

    // Called once by the start-up sequence.
    void InternalStartGame();

protected:
    // The game's entry into its flow.
    virtual void StartGame() = 0;

    // Plays the scene and gives its finished token when everything is unloaded. The getter names the scene that will
    // come next, from which the loading view knows how long it has to last. A module that fails while it is loaded
    // and shown is unloaded as well, and the failure thrown.
    template <std::derived_from<ModuleToken> TToken>
    Task<std::shared_ptr<TToken>> PlayModule(std::string scene,
                                             std::function<std::string(TToken&)> nextSceneGetter = nullptr)
    {
        auto token = std::make_shared<TToken>();
        auto install = [token](Container& module) { BindToken(module, *token); };
        co_await PlayModuleInternal(std::move(scene), token, install, NextScene(token, std::move(nextSceneGetter)));
        co_return token;
    }
    // The arguments are bound in the module's container.
    template <std::derived_from<ModuleToken> TToken, std::derived_from<Object> TArguments>
    Task<std::shared_ptr<TToken>> PlayModule(std::string scene, std::shared_ptr<TArguments> arguments,
                                             std::function<std::string(TToken&)> nextSceneGetter = nullptr)
    {
        auto token = std::make_shared<TToken>();
        auto install = [token, arguments](Container& module) {
            BindToken(module, *token);
            module.BindReady(*arguments);
        };
        co_await PlayModuleInternal(std::move(scene), token, install, NextScene(token, std::move(nextSceneGetter)));
        co_return token;
    }

private:
    using Install = std::function<void(Container&)>;

    // The id tells the module's own token from others that came as arguments.
    template <class TToken>
    static void BindToken(Container& module, TToken& token)
    {
        module.BindReady(token);
        module.BindReady(token, ModuleTokenId);
    }
    template <class TToken>
    static std::function<std::string()> NextScene(std::shared_ptr<TToken> token,
                                                  std::function<std::string(TToken&)> getter)
    {
        return [=] { return getter ? getter(*token) : std::string(); };
    }
    Task<> PlayModuleInternal(std::string scene, std::shared_ptr<ModuleToken> token, Install install,
                              std::function<std::string()> nextScene);
    // The game goes on without it if it can't be shown.
    Task<> ShowLoading(std::string nextScene);
    // The steps of a module, in their order. The token's end lies between the last two.
    std::shared_ptr<Container> Compose(const std::string& scene, const Install& install);
    Task<> Initialize(std::string scene, std::shared_ptr<Container> module);
    Task<> Show(std::string scene, std::shared_ptr<Container> module);
    void Unload(const std::string& scene, Container* module);
    void LogLaunch();
    void ObservePauses();
    void ReportPhase(const std::string& scene, std::string_view phase);

    Need<DiskSpaceService> _diskSpaceService{this};
    Need<IDiskSpaceAlert> _diskSpaceAlert{this};
    Need<CommonConfig> _config{this};
    Need<ILoadingView> _systemView{this};
    Need<ModuleHistory> _moduleHistory{this};
    Need<AnalyticsService> _analytics{this};
    Need<Camera, "SystemCameraId"> _systemCamera{this};
    Need<CommonProfile> _commonProfile{this};
    Need<INetworkReachability> _network{this};
    Need<ProfileService> _profileService{this};
    Need<QuellonService> _quellon{this};
    Need<ICrashHandler*> _crashHandler{this};

    // Seconds since the program's start.
    double _loadingStart = 0;
    double _pauseStart = 0;
    double _pauseLength = 0; // of the last pause within the present loading
};

} // namespace Corvanne::Core

#pragma once

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/ICrashHandler.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/DiskSpaceService.hpp"
#include "Core/Base/Device/IDiskSpaceAlert.hpp"
#include "Core/Base/Device/INetworkReachability.hpp"
#include "Core/Base/Modules/ILoadingView.hpp"
#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Base/Modules/ModuleToken.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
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
    // Scene objects are bound under these ids; panels have PanelIds.
    static constexpr char DebugBackground[] = "DebugBackground";
    static constexpr char ModuleTokenId[] = "ModuleTokenId";
    static constexpr char RootTransform[] = "RootTransform";
    static constexpr char SystemCameraId[] = "SystemCameraId";
    static constexpr char GamePopupsRootId[] = "GamePopupsRootId";
    static constexpr char SystemPopupsRootId[] = "SystemPopupsRootId";
    static constexpr char OverlayPopupsRootId[] = "OverlayPopupsRootId";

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
    // The arguments are bound in the module's container, if there are any.
    template <std::derived_from<ModuleToken> TToken, std::derived_from<Object> TArguments>
    Task<std::shared_ptr<TToken>> PlayModule(std::string scene, std::shared_ptr<TArguments> arguments,
                                             std::function<std::string(TToken&)> nextSceneGetter = nullptr)
    {
        auto token = std::make_shared<TToken>();
        auto install = [token, arguments](Container& module) {
            BindToken(module, *token);
            if (arguments)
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

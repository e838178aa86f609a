#include "Core/App/BaseApp.hpp"

#include "Core/Analytics/Events/AppEvents.hpp"
#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Core/App/Modules/ModuleRoles.hpp"
#include "Core/Info/BuildInfo.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

using namespace Engine;

void BaseApp::Construct(DiskSpaceService& diskSpaceService, IDiskSpaceAlert& diskSpaceAlert, CommonConfig& config,
                        ILoadingView& systemView, ModuleHistory& moduleHistory, AnalyticsService& analytics,
                        CommonProfile& commonProfile, INetworkReachability& network, ProfileService& profileService,
                        QuellonService& quellon, ICrashHandler* crashHandler)
{
    _diskSpaceService = &diskSpaceService;
    _diskSpaceAlert = &diskSpaceAlert;
    _config = &config;
    _systemView = &systemView;
    _moduleHistory = &moduleHistory;
    _analytics = &analytics;
    _commonProfile = &commonProfile;
    _network = &network;
    _profileService = &profileService;
    _quellon = &quellon;
    _crashHandler = crashHandler;
}

void BaseApp::InternalStartGame()
{
    LogLaunch();
    ObservePauses();
    _profileService->SaveAll(false);
    StartGame();
}

void BaseApp::LogLaunch()
{
    _analytics->LogEvent(AppLaunchEvent({.FirstLaunch = !_commonProfile->ConsentGivenEventSent,
                                         .Music = _commonProfile->Music == AudioState::Enabled,
                                         .Sound = _commonProfile->Sounds == AudioState::Enabled,
                                         .Vibration = _commonProfile->Vibrations,
                                         .Internet = _network->IsNetworkReachable(),
                                         .FreeMemory = _diskSpaceService->GetFreeDiskSpace(),
                                         .FreeRam = _diskSpaceService->GetFreeRam(),
                                         .LoadingTime = static_cast<float>(Time::SinceStart())}));
}

void BaseApp::ObservePauses()
{
    UntilDestroyed() += Application::Paused().SubscribeChanges([this](bool paused) {
        if (paused)
            _pauseStart = Time::SinceStart();
        else
            _pauseLength = Time::SinceStart() - std::max(_pauseStart, _loadingStart);
    });
}

Task<> BaseApp::PlayModuleInternal(std::string scene, std::shared_ptr<ModuleToken> token, Install install,
                                   std::function<std::string()> nextScene)
{
    auto gone = DestroyToken();
    auto lifetime = std::make_shared<ModuleLifetime>();
    _loadingStart = Time::SinceStart();
    _pauseLength = 0;

    ReportPhase(scene, "loading");
    Handle<Node> root = Scenes::Load(scene, false);
    Scenes::SetActive(*root);
    auto context = root->GetInChildren<SceneContext>(true);
    if (!context)
        throw std::runtime_error("Can't find component of type SceneContext in scene " + scene);
    ReportPhase(scene, "loaded");

    auto container = Share(context->Run(Container::Of(*this), {install, [lifetime](Container& module) {
                                                                  module.BindReady(*lifetime);
                                                              }}));
    co_await NextFrame(gone);
    std::vector<Task<>> initializations;
    for (auto object : container->ResolveOwn<IInitializableModuleAsync>())
        initializations.push_back(object->InitializeAsync());
    co_await WhenAll(std::move(initializations));
    if (BuildInfo::Type() == BuildType::Development)
        co_await Delay(_config->DebugLoadingDelay, gone);
    _moduleHistory->ReportLoadingTime(scene, static_cast<float>(Time::SinceStart() - _loadingStart - _pauseLength));

    _moduleHistory->BlurCullingLayerIgnore("UI");
    co_await _systemView->HideLoading();
    ReportPhase(scene, "initialized");
    _moduleHistory->SendModuleLoaded(*container);
    if (_quellon->SessionStarted())
        co_await _diskSpaceAlert->ShowMemoryAlertIfNeed();
    else
        co_await _quellon->RequestSessionStartCampaign();

    for (auto object : container->ResolveOwn<IBeginable>())
        object->Begin();
    co_await WaitFor(token->WaitForResult(), gone);

    lifetime->End();
    co_await _systemView->ShowLoading(_moduleHistory->GetAverageLoadingTime(nextScene()));
    _moduleHistory->BlurCullingLayerAllow("UI");
    _moduleHistory->SendModuleUnloaded(*container);
    container.reset();
    if (root)
        Scenes::Unload(*root);
    co_await NextFrame(gone); // the scene's memory is freed at the end of this one
}

void BaseApp::ReportPhase(const std::string& scene, std::string_view phase)
{
    if (_crashHandler)
        _crashHandler->SetCustomKey("last_scene_load_status", scene + " " + std::string(phase));
}

} // namespace Corvanne::Core

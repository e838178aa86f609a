/*
 * Runs the game as a chain of module scenes. InternalStartGame logs the launch, saves the profile
 * and calls the game's StartGame, after which modules are played through PlayModuleInternal. That
 * method composes the scene with its container, initializes it behind the loading view, shows it
 * and waits for its token; then it brings the loading view back and unloads. Loading time is
 * measured across these steps, from _loadingStart in Compose to the report in Initialize, less a
 * pause seen by ObservePauses.
 */
#include "Core/App/BaseApp.hpp"

#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Modules/CameraStack.hpp"
#include "Core/Base/Modules/ModuleRoles.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

void BaseApp::Construct() { _moduleHistory->SetBaseCamera(_systemCamera); }

void BaseApp::InternalStartGame()
{
    LogLaunch();
    ObservePauses();
    _profileService->SaveAll(false);
    StartGame();
}

void BaseApp::LogLaunch()
{
    // Music and Sound are true for Enabled alone, so a channel that is temporarily muted is logged
    // as off.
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
    // A pause that began before the loading counts from the loading's start. With a pause at 10 s,
    // loading from 12 s and a return at 20 s, 8 s are taken off; a report at 25 s then gives 25 -
    // 12 - 8 = 5 s.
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
    std::shared_ptr<Container> module;
    std::exception_ptr failure;
    try {
        module = Compose(scene, install);
        co_await Initialize(scene, module);
        co_await Show(scene, module);
        co_await WaitFor(token->WaitForResult(), DestroyToken());
    } catch (...) {
        if (DestroyToken().stop_requested())
            throw;
        // co_await is not allowed in a catch block, so the failure is kept and thrown again after
        // the unloading below.
        failure = std::current_exception();
    }
    if (module)
        module->Resolve<ModuleLifetime>().End();
    // The getter runs after the token has finished, so it can choose the next scene from the
    // token's result. After a failure neither it nor the loading view is called.
    if (!failure)
        co_await ShowLoading(nextScene());
    Unload(scene, module.get());
    module.reset();
    co_await NextFrame(DestroyToken()); // the scene's memory is freed at the end of this one
    if (failure)
        std::rethrow_exception(failure);
}

Task<> BaseApp::ShowLoading(std::string nextScene)
{
    try {
        co_await WaitFor(_systemView->ShowLoading(_moduleHistory->GetAverageLoadingTime(nextScene)), DestroyToken());
    } catch (...) {
        if (DestroyToken().stop_requested())
            throw;
        Log::Exception(std::current_exception(), "The next scene comes without a loading screen");
    }
}

std::shared_ptr<Container> BaseApp::Compose(const std::string& scene, const Install& install)
{
    _loadingStart = Time::SinceStart();
    _pauseLength = 0;
    ReportPhase(scene, "loading");
    auto& root = Scenes::Load(scene, false);
    Scenes::SetActive(root);
    auto context = root.GetInChildren<SceneContext>(true);
    if (!context)
        throw std::runtime_error("Can't find component of type SceneContext in scene " + scene);
    ReportPhase(scene, "loaded");
    _moduleHistory->SetBaseCamera(&CameraStack::Build(root, *_systemCamera));
    auto bindLifetime = [](Container& module) { module.Bind<ModuleLifetime>(); };
    // ModuleLifetime is bound for every module, as PlayModuleInternal resolves it to end the
    // module.
    auto& module = context->Run(Container::Of(*this), {install, bindLifetime});
    _moduleHistory->SetModule(module);
    return Share(module);
}

Task<> BaseApp::Initialize(std::string scene, std::shared_ptr<Container> module)
{
    co_await NextFrame(DestroyToken());
    std::vector<Task<>> initializations;
    for (auto object : module->ResolveOwn<IInitializableModuleAsync>())
        initializations.push_back(object->InitializeAsync());
    co_await WaitFor(WhenAll(std::move(initializations)), DestroyToken());
    if (BuildInfo::Type() == BuildType::Development)
        co_await Delay(_config->DebugLoadingDelay, DestroyToken());
    _moduleHistory->ReportLoadingTime(scene, static_cast<float>(Time::SinceStart() - _loadingStart - _pauseLength));
}

Task<> BaseApp::Show(std::string scene, std::shared_ptr<Container> module)
{
    _moduleHistory->BlurCullingLayerIgnore("UI");
    co_await WaitFor(_systemView->HideLoading(), DestroyToken());
    ReportPhase(scene, "initialized");
    _moduleHistory->SendModuleLoaded(*module);
    co_await WaitFor(_diskSpaceAlert->TellIfNothingIsSaved(), DestroyToken());
    // While no session has started, its campaign is requested in place of the memory alert. Begin
    // waits for either one.
    if (_quellon->SessionStarted())
        co_await WaitFor(_diskSpaceAlert->ShowMemoryAlertIfNeed(), DestroyToken());
    else
        co_await WaitFor(_quellon->RequestSessionStartCampaign(), DestroyToken());
    for (auto object : module->ResolveOwn<IBeginable>())
        object->Begin();
}

void BaseApp::Unload(const std::string& scene, Container* module)
{
    auto root = Scenes::Find(scene);
    if (!root) // it could not even be loaded
        return;
    _moduleHistory->BlurCullingLayerAllow("UI");
    _moduleHistory->SetBaseCamera(&CameraStack::Destroy(*root, SceneRoot(*this), *_systemCamera));
    if (module)
        _moduleHistory->SendModuleUnloaded(*module);
    Scenes::Unload(*root);
}

void BaseApp::ReportPhase(const std::string& scene, std::string_view phase)
{
    // The key is overwritten at each phase, so it shows how far the scene came: "Menu loaded" in a
    // report places the failure after the scene's loading and before the loading view was hidden.
    if (_crashHandler)
        _crashHandler->SetCustomKey("last_scene_load_status", scene + " " + std::string(phase));
}

} // namespace Corvanne::Core

/*
 * Brings the application from the boot scene to the game. Started runs the whole sequence as one
 * detached flow: the container is composed, every Service in it is collected, their dependencies
 * are gathered, they are loaded, and BaseApp takes over. RunOrTell around it turns a failure into
 * a message and quits, while cancelling passes through. Destroyed stops the same flow through its
 * token and disposes the services collected so far.
 */
#include "Core/App/Bootstrap/Bootstrapper.hpp"

#include "Core/App/BaseApp.hpp"
#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Core/App/Bootstrap/ServiceOrder.hpp"
#include "Core/App/Bootstrap/StartupErrors.hpp"
#include "Core/App/DebugMenu/DebugMenu.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Label.hpp"
#include "SceneUtilities/InputUtility.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

SCENE_COMPONENT(Bootstrapper);

namespace {

void LogAppInfo()
{
#ifdef ENABLE_CORE_LOGGING
    Log::Info(
        fmt::format("App starter.\nIdentifier={}\nProductName={}\nVersion={}\nNumber={}\nType={}\nEnvironment={}\n"
                    "Distributor={}\nBranch={}\nCommit={}",
                    Application::Identifier(), Application::ProductName(), BuildInfo::Version(), BuildInfo::Number(),
                    Utilities::EnumName(BuildInfo::Type()), Utilities::EnumName(BuildInfo::Environment()),
                    Utilities::EnumName(BuildInfo::Distributor()), BuildInfo::Branch(), BuildInfo::Commit()));
#endif
}

} // namespace

void Bootstrapper::Describe(MemberTable& table)
{
    // CoreInstaller is used without a null check in Compose, so it is required; the other two are
    // checked before use and may be left empty.
    table.Member("CoreInstaller", &Bootstrapper::CoreInstaller).Required();
    table.Member("DebugInstaller", &Bootstrapper::DebugInstaller);
    table.Member("DebugVersionPanel", &Bootstrapper::DebugVersionPanel);
}

void Bootstrapper::Started() { Detach(RunOrTell(_start.get_token())); }

void Bootstrapper::Destroyed()
{
    // Stopping comes first, so that the loading is asked to end before its services are disposed.
    _start.request_stop();
    for (auto service : _services)
        service->Dispose();
}

// Without a file that it needs, the game would leave the player in front of an empty window.
Task<> Bootstrapper::RunOrTell(std::stop_token token)
{
    try {
        co_return co_await RunAsync(token);
    } catch (const OperationCancelled&) {
        // Cancelling is the scene's own end and not a failure, so no alert is shown.
        throw;
    } catch (...) {
        Log::Exception(std::current_exception(), "The game can't start");
    }
    Application::Alert("The game can't read its files. Please install it again.");
    Application::Quit();
}

Task<> Bootstrapper::RunAsync(std::stop_token token)
{
    auto& scene = GetNode();
    if (Scenes::Count() > 1) { // a restart: the modules of the last run have to go first
        // Loads this same scene again by itself; the start then happens in the new scene's
        // Bootstrapper, which finds a count of 1.
        Scenes::LoadAlone(scene.Name);
        co_return;
    }
    Utilities::InputUtility::Reset(); // flows of the last run may never have let go
    LogAppInfo();
    auto context = scene.GetInChildren<SceneContext>(true);
    if (!context)
        throw std::runtime_error("A SceneContext has to be added to the scene " + scene.Name);
    if (BuildInfo::Type() == BuildType::Development)
        ShowVersion();
    auto& container = Compose(*context);
    co_await EndOfFrame(token);
    co_await NextFrame(token); // the splash is on the screen while the services load

    _services = container.ResolveAll<Service>();
    auto analytics = container.TryResolve<AnalyticsService>();
    // Held in a local variable, so startup errors are reported until this flow ends; without
    // analytics the subscription is empty.
    auto errorReports = analytics ? ReportStartupErrors(*analytics) : Subscription();
    // Each service sees the full list, and cycles are broken before anything is sorted or loaded.
    for (auto service : _services)
        service->CollectDependencies(_services);
    ServiceOrder::BreakCycles(_services);
    ServiceOrder::CheckReaders(_services);
    co_await LoadServices(container.TryResolve<DebugMenu>(), token);
    container.Resolve<BaseApp>().InternalStartGame();
}

void Bootstrapper::ShowVersion()
{
    if (!DebugVersionPanel)
        return;
    DebugVersionPanel->SetActive(true);
    // Number 57 and version 2.1 give "DEV 57 2.1"; without valid build info the number is left
    // out.
    if (auto label = DebugVersionPanel->GetInChildren<Label>(true))
        label->Text = BuildInfo::IsValid() ? fmt::format("DEV {} {}", BuildInfo::Number(), BuildInfo::Version())
                                           : "DEV " + BuildInfo::Version();
}

Container& Bootstrapper::Compose(SceneContext& context)
{
    std::vector<SceneContext::Install> last{
        [this](Container& container) { CoreInstaller->InstallBindings(container); }};
    if (DebugInstaller && BuildInfo::Type() == BuildType::Development)
        last.push_back([this](Container& container) { DebugInstaller->InstallBindings(container); });
    // There is no parent here, unlike the module contexts, which BaseApp runs with its own
    // container.
    return context.Run(nullptr, last);
}

// A release loads all that it can at once. A development build goes one by one, so that its log is easy to follow.
Task<> Bootstrapper::LoadServices(DebugMenu* menu, std::stop_token token)
{
    if (BuildInfo::Type() == BuildType::Development) {
        // The sorted list replaces _services, so the debug menu and Services show the order of
        // loading.
        _services = ServiceOrder::ForLoading(_services);
        if (menu)
            menu->SetServicesOrder(_services);
        // The name keeps it alive until the last service has loaded.
        auto shaking = DebugMenu::TemporaryEnableOpeningByShake();
        for (std::size_t i = 0; i < _services.size(); ++i) {
            co_await WaitFor(_services[i]->LoadAsync(token), token);
            // Whoever opens the menu meanwhile wants to look at this moment of the start.
            co_await WaitWhile([menu] { return menu && menu->IsShowed(); }, token);
        }
        co_return;
    }
    std::vector<Task<>> loads;
    for (auto service : _services)
        loads.push_back(service->LoadAsync(token));
    co_await WaitFor(WhenAll(std::move(loads)), token);
}

} // namespace Corvanne::Core

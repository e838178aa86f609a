/*
 * Boots a small application from scene files in a temporary folder and checks in which order its
 * services, its game and its modules come and go. The fakes and the menu module write what happens
 * to them into one shared list, which the tests compare with the expected course. A test sets the
 * static hooks of SlowService and TestApp before it loads "Boot", because the container makes the
 * objects during the start, and then plays frames. From the game hook PlayMenu plays the "Menu"
 * scene, whose Menu object finishes its token and so hands a number back.
 */
#include "Core/App/BaseApp.hpp"
#include "Core/App/Bootstrap/Bootstrapper.hpp"
#include "Core/App/Bootstrap/SceneContext.hpp"
#include "Core/App/Bootstrap/ServiceOrder.hpp"
#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Device/IDiskSpaceAlert.hpp"
#include "Core/Base/Device/INetworkReachability.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Modules/ILoadingView.hpp"
#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Base/Modules/ModuleLoadService.hpp"
#include "Core/Base/Modules/ModuleRoles.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Outside/AnalyticsDrivers/FirebaseDriver.hpp"
#include "Core/Outside/Firebase/CrashlyticsController.hpp"
#include "Core/Outside/Firebase/FileCrashReporter.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"
#include "Core/Outside/Firebase/LocalFirebase.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Preferences.hpp"
#include "Engine/Scene/World.hpp"
#include "SceneUtilities/InputUtility.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// What the objects of the running application tell the test.
std::vector<std::string> heard;
// Counts the living MenuToken and Menu objects. It is not reset between tests, so a leak in one
// test also fails the check at the end of the following ones.
int livingObjects = 0;

struct LoadingView final : Service, ILoadingView {
    Task<> ShowLoading(float) override
    {
        heard.push_back("show loading");
        co_await NextFrame();
    }
    Task<> HideLoading() override
    {
        heard.push_back("hide loading");
        co_await NextFrame();
    }
};
struct Device final : Service, IDiskSpaceAlert, INetworkReachability {
    Task<> ShowMemoryAlertIfNeed(bool) override
    {
        heard.push_back("disk alert");
        return FinishedTask();
    }
    Task<> TellIfNothingIsSaved() override { return FinishedTask(); }
    bool IsNetworkReachable() override { return false; }
};
struct BackKey final : Object, IPlatformNavigationStack {
    int handlers = 0;
    // Counts the subscriptions that are still held. The closure points to this object, so a
    // subscription has to end before the BackKey does.
    Subscription Subscribe(SharedBackKeyHandler) override
    {
        ++handlers;
        return Subscription([this] { --handlers; });
    }
    void Dispose() override {}
};

struct SlowService final : Service {
    // Without work the service is ready at once; otherwise it takes as long as the returned task
    // and fails if that throws.
    static inline std::function<Task<>(std::stop_token)> work;
    Task<> InitializeAsync(std::stop_token token) override { return work ? work(token) : FinishedTask(); }
    void Terminate() override
    {
        heard.push_back("slow service ended");
        Service::Terminate();
    }
};

struct MenuToken final : ModuleTokenWith<int> {
    MenuToken() { ++livingObjects; }
    ~MenuToken() override { --livingObjects; }
};
struct MenuArguments final : Object {
    int level = 7;
};

// A module's object that goes through all steps and ends the module a few frames later.
struct Menu final : Object, IInitializable, IInitializableModuleAsync, IBeginable, IDisposable {
    Need<MenuToken> token{this};
    // The pointer makes this need optional: it is null when the module is played without
    // arguments.
    Need<MenuArguments*> arguments{this};
    Need<ModuleLifetime> lifetime{this};
    Need<CommonConfig> config{this};
    Need<IModuleHistory> history{this};

    Menu() { ++livingObjects; }
    ~Menu() override { --livingObjects; }
    void Initialize() override { heard.push_back("initialize"); }
    // The wait of a frame would let "begin" be heard first if nobody awaited this step. The
    // history must know the module by now, although its loading is not finished.
    Task<> InitializeAsync() override
    {
        co_await NextFrame();
        heard.push_back(history->Module() ? "initialized" : "initialized in an unknown module");
    }
    void Begin() override
    {
        heard.push_back("begin");
        Detach(Play());
    }
    void Dispose() override { heard.push_back("dispose"); }

    // Finish ends the lifetime before it returns: the token is asked right after it, without a
    // wait between, and "lifetime over" is expected. The result is the level of the arguments, 7
    // by default, or 1 without them.
    Task<> Play()
    {
        co_await NextFrame();
        token->Finish(arguments ? arguments->level : 1);
        heard.push_back(lifetime->Token().stop_requested() ? "lifetime over" : "lifetime goes on");
    }
};
struct MenuView final : Component {
    Need<Menu> menu{this};
    // By the time of injection Menu must exist with its own needs filled; Awake follows after
    // Menu::Initialize.
    void Construct() override { heard.push_back(menu->token ? "view injected" : "view injected too early"); }
    void Awake() override { heard.push_back(menu ? "view awake" : "view awake too early"); }
    void Destroyed() override { heard.push_back("view destroyed"); }
};
SCENE_COMPONENT(MenuView);

struct MenuInstaller final : Installer {
    void InstallBindings(Container& container) override { container.Bind<Menu>(); }
};
SCENE_COMPONENT(MenuInstaller);

struct TestApp final : BaseApp {
    static inline std::function<void(TestApp&)> game;
    void StartGame() override
    {
        heard.push_back("game");
        if (game)
            game(*this);
    }
    // Returns the number given to Finish. A null pointer is not passed on; the module is then
    // played without arguments.
    Task<int> PlayMenu(std::shared_ptr<MenuArguments> arguments = nullptr)
    {
        auto token =
            arguments ? co_await PlayModule<MenuToken>("Menu", arguments) : co_await PlayModule<MenuToken>("Menu");
        co_return token->Result();
    }
};
SCENE_COMPONENT(TestApp);

// What the application object and the start need, without screens and sounds.
struct TestInstaller final : Installer {
    void InstallBindings(Container& container) override
    {
        // App is inactive in BootScene, so these lookups pass true to include inactive nodes.
        container.BindReady(SceneRoot(*this).GetInChildren<TestApp>(true)->Require<Camera>(), BaseApp::SystemCameraId);
        container.BindReady(*SceneRoot(*this).GetInChildren<TestApp>(true));
        container.Bind<ModuleHistory>();
        container.Bind<OutsideServices>();
        container.Bind<LocalFirebase>();
        container.Bind<FileCrashReporter>();
        container.Bind<CommonProfile>();
        container.Bind<AnalyticsProfile>();
        container.Bind<CommonConfig>();
        container.Bind<AnalyticsConfig>();
        container.Bind<LoadingView>();
        container.Bind<Device>();
        container.Bind<BackKey>();
        container.Bind<ModuleLoadService>();
        container.Bind<SlowService>();
        container.Bind<DiskSpaceService>();
        container.Bind<NativeService>();
        container.Bind<UserInfo>();
        container.Bind<ConfigService>();
        container.Bind<ProfileService>();
        container.Bind<AnalyticsService>();
        container.Bind<QuellonConfig>();
        container.Bind<QuellonCampaigns>();
        container.Bind<QuellonService>();
        container.Bind<FirebaseInitializer>();
        container.Bind<FirebaseDriver>();
        container.Bind<CrashlyticsController>();
    }
};
SCENE_COMPONENT(TestInstaller);

constexpr auto BootScene = R"({
    "Components": { "Bootstrapper": { "CoreInstaller": "Core" }, "SceneContext": { "Content": "App" } },
    "Children": [ { "Name": "Core", "Components": { "TestInstaller": {} } },
                  { "Name": "App", "Active": false, "Components": { "TestApp": {}, "Camera": {} } } ] })";
constexpr auto MenuScene = R"({ "Components": { "MenuInstaller": {}, "SceneContext": {} },
    "Children": [ { "Name": "View", "Components": { "MenuView": {}, "Camera": {} } } ] })";

struct StartTest : CoreTest {
    TemporaryFolder assets;
    // Read before the constructor's body changes the folder, so the destructor can put the former
    // one back.
    std::filesystem::path shipped = Assets::Folder();

    StartTest()
    {
        Assets::SetFolder(assets.path);
        assets.Write("Scenes/Boot.json", BootScene);
        assets.Write("Scenes/Menu.json", MenuScene);
        for (auto section : {"Common", "Analytics"})
            assets.Write(std::string("Configs/") + section + ".json", "{}");
        Preferences::Open(data.path / "Preferences.json");
        Templates::ForgetFiles();
        BuildInfo::Load(R"({"BUILD_TYPE": "Release", "VERSION": "1.8.0-r"})");
        heard.clear();
        // The hooks are static and may refer to locals of the previous test, so they must not be
        // carried over.
        SlowService::work = nullptr;
        TestApp::game = nullptr;
        World::Start();
    }
    ~StartTest() override
    {
        // Two frames let the rest of the flows end before the count, so each test also looks for
        // leaked modules. The temporary folder is a member and goes after this body, when Assets
        // no longer points to it.
        World::Clear();
        PlayFrames(2);
        EXPECT_EQ(livingObjects, 0);
        Assets::SetFolder(shipped);
        Templates::ForgetFiles();
        BuildInfo::Forget();
    }
    static Container& Application() { return *Container::Of(*World::FindComponent<BaseApp>(true)); }
    template <class T>
    static T& Find()
    {
        return Application().Resolve<T>();
    }
};

} // namespace

TEST_F(StartTest, TheGameStartsOnceAllServicesAreLoaded)
{
    for (auto type : {"Release", "Development"}) {
        BuildInfo::Load(std::string(R"({"VERSION": "1.8.0-r", "BUILD_TYPE": ")") + type + "\"}");
        heard.clear();
        CompletionSource<> ready;
        // The lambda holds a copy of ready, so both copies must share their state for TrySet to
        // release this task. Until then five frames pass in silence, because the game waits for
        // this one service.
        SlowService::work = [=](auto) { return ready.GetTask(); };
        Scenes::Load("Boot");
        PlayFrames(5);
        EXPECT_THAT(heard, IsEmpty());
        ready.TrySet();
        PlayFrames(1);
        EXPECT_THAT(heard, ElementsAre("game"));
        for (auto service : World::FindComponent<Bootstrapper>()->Services())
            EXPECT_EQ(service->State(), ServiceState::Ready) << service->LogTag();
        Scenes::Unload(*Scenes::Find("Boot"));
        // No frame lies between Unload and this check, so the services have to be terminated
        // inside Unload.
        EXPECT_THAT(heard, ElementsAre("game", "slow service ended"));
        PlayFrames(2);
    }
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(StartTest, ErrorsOfTheStartReachAnalyticsAndLaterOnesDoNot)
{
    // Fails in two ways: an error logged on another thread, then an exception a frame later. The
    // start must go on to the game all the same, with both messages in the analytics file.
    SlowService::work = [](auto) -> Task<> {
        std::thread([] { Log::Error("the attic is on fire"); }).join();
        co_await NextFrame();
        throw std::runtime_error("the roof fell in");
    };
    Scenes::Load("Boot");
    PlayFrames(5);
    Log::Error("the cellar is wet");
    PlayFrames(5);
    EXPECT_THAT(heard, ElementsAre("game"));
    auto events = *Utilities::SafeFile::Read(data.path / "Logs" / "Analytics.jsonl");
    EXPECT_THAT(events, HasSubstr("the attic is on fire"));
    EXPECT_THAT(events, HasSubstr("the roof fell in"));
    EXPECT_THAT(events, HasSubstr("app_launch"));
    EXPECT_THAT(events, testing::Not(HasSubstr("the cellar is wet")));
}

TEST_F(StartTest, ACancelledStartEndsEveryServiceAndNeverReachesTheGame)
{
    // The delay gets the token of the start, so unloading the scene ends it early. A cancelled
    // start must not be reported as an error.
    SlowService::work = [](std::stop_token token) { return Delay(1000, token); };
    Scenes::Load("Boot");
    PlayFrames(5);
    Scenes::Unload(*Scenes::Find("Boot"));
    PlayFrames(5);
    EXPECT_THAT(heard, ElementsAre("slow service ended"));
    EXPECT_EQ(FlowRegistry::RunningCount(), 0);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(StartTest, ABootSceneBesideAnotherSceneStartsAlone)
{
    // Held until the end of the test, so the event system is free at the check because the boot
    // lifted the block, not because this handle was disposed.
    auto forgotten = Utilities::InputUtility::DisableEventSystem();
    Scenes::Load("Menu", false);
    Scenes::Load("Boot");
    PlayFrames(5);
    EXPECT_FALSE(EventSystem::IsBlocked());
    EXPECT_EQ(Scenes::Count(), 1);
    // The list is exact: the menu's view goes without having been injected or awake, and before
    // the game starts.
    EXPECT_THAT(heard, ElementsAre("view destroyed", "game"));
}

TEST_F(StartTest, AModuleGoesThroughAllStepsInOrder)
{
    int result = 0;
    TestApp::game = [&](TestApp& app) {
        // The lambda takes parameters instead of captures, because the closure is a temporary that
        // is gone after this statement while the coroutine runs on for many frames.
        Detach([](TestApp& app, int& result) -> Task<> {
            result = co_await app.PlayMenu();
            heard.push_back("second module");
            result += co_await app.PlayMenu(std::make_shared<MenuArguments>());
        }(app, result));
    };
    Scenes::Load("Boot");
    // Two frames bring up the application but not yet the finished module, so the subscriptions
    // below are in time for the first "module loaded".
    PlayFrames(2);
    auto& history = Find<ModuleHistory>();
    auto loaded = history.OnModuleLoaded().Subscribe([&](Container& module) {
        heard.push_back(module.TryResolve<Menu>() ? "module loaded" : "another module loaded");
        EXPECT_TRUE(history.IsBlurIgnoreLayerCulling("UI"));
        EXPECT_EQ(history.BaseCamera(), Scenes::Find("Menu")->GetInChildren<Camera>());
    });
    auto unloaded = history.OnModuleUnloaded().Subscribe([&](Container&) {
        heard.push_back("module unloaded");
        EXPECT_NE(Scenes::Find("Menu"), nullptr);
    });
    // The profile may be saved at other moments too. Noting a save directly after "lifetime over"
    // leaves those out, and also repeated ones, since the last entry is then "profile saved".
    auto saved = Find<ProfileService>().OnSectionDidSave().Subscribe([&](ProfileSection& section) {
        if (section.Name() == "Common" && heard.back() == "lifetime over")
            heard.push_back("profile saved");
    });
    PlayFrames(40);
    // 1 from the call without arguments plus 7 from the default level.
    EXPECT_EQ(result, 8);
    EXPECT_EQ(Find<BackKey>().handlers, 1); // the Back key rests until the next module
    std::vector<std::string> first{"game",           "view injected", "initialize",    "view awake",
                                   "initialized",    "hide loading",  "module loaded", "begin",
                                   "show loading",   "lifetime over", "profile saved", "module unloaded",
                                   "view destroyed", "dispose"};
    std::vector<std::string> second = first;
    second[0] = "second module";
    // Entry 7 is "begin", so the alert belongs between "module loaded" and "begin" of the second
    // module; the first one has none.
    second.insert(second.begin() + 7, "disk alert");
    first.insert(first.end(), second.begin(), second.end());
    EXPECT_EQ(heard, first);
    EXPECT_EQ(Scenes::Count(), 1);
    EXPECT_EQ(history.BaseCamera(), World::FindComponent<Camera>());
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(StartTest, AHundredModulesLeaveNothingBehind)
{
    int played = 0;
    TestApp::game = [&](TestApp& app) {
        Detach([](TestApp& app, int& played) -> Task<> {
            for (; played < 100; ++played)
                co_await app.PlayMenu();
        }(app, played));
    };
    Scenes::Load("Boot");
    // Gives up after 2000 frames, 20 per module on average, so a module that hangs fails the check
    // of played instead of blocking the test.
    for (int i = 0; i < 2000 && played < 100; ++i)
        PlayFrames(1);
    PlayFrames(2);
    EXPECT_EQ(played, 100);
    EXPECT_EQ(livingObjects, 0);
    EXPECT_EQ(FlowRegistry::RunningCount(), 0);
    EXPECT_EQ(World::Roots().size(), 1u);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(StartTest, AModuleThatCannotBeInitialisedFailsWhoeverPlaysIt)
{
    assets.Write("Scenes/Menu.json", R"({ "Components": { "MenuInstaller": {} } })");
    // Nobody awaits PlayMenu here, so its exception has to turn up among the errors by way of
    // Detach.
    TestApp::game = [](TestApp& app) { Detach(app.PlayMenu()); };
    Scenes::Load("Boot");
    PlayFrames(5);
    EXPECT_THAT(errors, Contains(HasSubstr("Can't find component of type SceneContext in scene Menu")));
}

TEST_F(StartTest, ServicesThatNeedEachOtherAreNamedAndLoadAllTheSame)
{
    // Dependencies are declared by type, so each service below needs a class of its own.
    struct Circle : Service {
        std::string name;
        std::string LogTag() const override { return name; }
        using Service::StartAfter;
    };
    struct Hen final : Circle {};
    struct Egg final : Circle {};
    struct Farmer final : Circle {};
    auto hen = std::make_shared<Hen>();
    auto egg = std::make_shared<Egg>();
    auto farmer = std::make_shared<Farmer>();
    farmer->name = "Farmer";
    farmer->StartAfter<Hen>();
    farmer->StartAfter<Egg>();
    hen->name = "Hen";
    hen->StartAfter<Egg>();
    egg->name = "Egg";
    egg->StartAfter<Hen>();
    std::vector<Service*> services{farmer.get(), hen.get(), egg.get()};
    for (auto service : services)
        service->CollectDependencies(services);
    // Farmer waits for the cycle without being part of it, so the message leaves it out. With
    // Egg's wait for Hen dropped, Egg can load first, then Hen, then Farmer.
    ServiceOrder::BreakCycles(services);
    EXPECT_THAT(errors, ElementsAre("Services need each other: Hen -> Egg -> Hen. Egg does not wait for Hen now."));
    EXPECT_THAT(ServiceOrder::ForLoading(services), ElementsAre(egg.get(), hen.get(), farmer.get()));
    // Farmer is started first and has to wait for the other two. No frame is played before the
    // states are checked, so a wait must end as soon as the awaited service is ready.
    for (auto service : services)
        Detach(service->LoadAsync({}));
    for (auto service : services)
        EXPECT_EQ(service->State(), ServiceState::Ready);
}

} // namespace Corvanne::Core

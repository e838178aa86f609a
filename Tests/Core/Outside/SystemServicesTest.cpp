/*
 * Runs the system's panels and services (spinner, error popup, disk space alert, exit question,
 * loading view and texts) on the shipped templates with a device the test controls. The fixture
 * binds the common services and panels; a test adds what it needs, then presses back, clicks
 * buttons and plays frames so that panels can open and close. Results are read from the panel
 * loaders, the nodes and the device's counters.
 */
#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/DiskSpaceService.hpp"
#include "Core/Base/Device/MoqNativeWrapper.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Outside/Notifications/DiskSpaceAlertService.hpp"
#include "Core/Outside/Notifications/NotificationService.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/SystemPanels/ExitPopup.hpp"
#include "Core/Panels/SystemPanels/ExitService.hpp"
#include "Core/Panels/SystemPanels/FullscreenSpinner.hpp"
#include "Core/Panels/SystemView/LoadingPanel.hpp"
#include "Tests/Core/Panels/PanelsTest.hpp"

namespace Corvanne::Core {

namespace {

using Utilities::TimeSpan;

// A device that does what the test says.
struct TestDevice final : MoqNativeWrapper {
    // Static because the native service owns the device: tests reach the values without a pointer
    // to it. They outlive a test, so the fixture's constructor sets them again.
    static inline int freeMegabytes, settingsOpened, quits;
    void OpenMemorySettings() override { ++settingsOpened; }
    int GetFreeMemorySpace() const override { return freeMegabytes; }
    void Quit() override { ++quits; }
};

// The shipped popup is one of the game's, which the framework doesn't know.
struct PimbrelErrorPopup final : ErrorPanel {
    Handle<Label> retryTimer, retryButtonText;

    static void Describe(MemberTable& table)
    {
        // The inherited members go into the table first; without this call only the two below
        // would be in it.
        ErrorPanel::Describe(table);
        table.Member("RetryTimer", &PimbrelErrorPopup::retryTimer);
        table.Member("RetryButtonText", &PimbrelErrorPopup::retryButtonText);
    }
};
SCENE_COMPONENT(PimbrelErrorPopup);

struct SystemServicesTest : PanelsTest {
    StringTableLocalizer& localizer = container->Bind<StringTableLocalizer>();
    CommonConfig& config = container->Bind<CommonConfig>();
    NetworkService& network = container->Bind<NetworkService>();
    NativeService& native = container->Bind<NativeService>();

    SystemServicesTest()
    {
        container->Bind<QuellonConfig>();
        container->Bind<QuellonCampaigns>();
        container->Bind<QuellonService>();
        container->Bind<ScreenBlur>();
        Detach(localizer.LoadAsync({}));
        // Fixes the language, so that the expected texts don't depend on the machine's own.
        localizer.Tables().Select("en");
        native.Wrapper = std::make_unique<TestDevice>();
        TestDevice::freeMegabytes = 1000;
        TestDevice::settingsOpened = TestDevice::quits = 0;
        // These stand in as plain panels, since the tests look at their loading state. The error
        // and exit popups below are bound with their own types, because tests use their buttons
        // and results.
        for (auto [id, file] : {std::pair("StaticSplashId", "StaticSplash"), std::pair("AppSplashId", "AppSplash"),
                                std::pair("ConsentBackgroundId", "ConsentBackground"),
                                std::pair("LoadingId", "Loading"), std::pair("SpinId", "Spinner")})
            BindPanel<Panel>(*container, Reference(file), id);
        BindPanel<ErrorPanel>(*container, Reference("Error"), "ErrorPanelId");
        BindPanel<ExitPopup>(*container, Reference("Exit"), "ExitId");
    }
    ~SystemServicesTest() override { localizer.Dispose(); }
    static Utilities::AssetReference Reference(const std::string& file)
    {
        return {"Templates/Panels/" + file + ".json", {}};
    }
};

TEST_F(SystemServicesTest, TheSpinnerStandsUntilItsLastUserHasGone)
{
    container->Bind<SystemView>();
    auto& spinner = container->Bind<FullscreenSpinner>();
    container->Build();
    auto& loader = container->Resolve<SystemView>().Spinner();
    int back = 0;
    // Subscribed before the spinner is shown and thus below it: a press of the back key arrives
    // here only when the spinner doesn't take it.
    auto below = navigation.Subscribe([&](int) { ++back; });
    auto first = spinner.ShowAsDisposable().Get(), second = spinner.ShowAsDisposable().Get();
    EXPECT_EQ(loader.State(), PanelLoaderState::Showing);
    PressBack();
    // The spinner lives as long as one of its handles. Releasing the first changes nothing;
    // releasing the second unloads it at once and frees the back key.
    first.reset();
    EXPECT_EQ(loader.State(), PanelLoaderState::Showing);
    EXPECT_EQ(back, 0);
    second.reset();
    EXPECT_EQ(loader.State(), PanelLoaderState::Unloaded);
    PressBack();
    EXPECT_EQ(back, 1);
    PlayFrames(2);
}

TEST_F(SystemServicesTest, ASpinnerThatCannotBeShownGivesTheBackKeyBack)
{
    container->Build();
    // Points the spinner at a template that doesn't exist, so that loading it throws.
    RebindPanel<Panel>(*container, Utilities::AssetReference{"Templates/Nothing.json", {}}, "SpinId");
    container->Bind<SystemView>();
    auto& spinner = container->Bind<FullscreenSpinner>();
    int back = 0;
    auto below = navigation.Subscribe([&](int) { ++back; });
    // The second try must fail just like the first: a failed one may not leave the spinner counted
    // as shown. Afterwards a single press has to arrive below.
    for (int i = 0; i < 2; ++i)
        EXPECT_THROW(spinner.ShowAsDisposable().Get(), std::runtime_error);
    PressBack();
    EXPECT_EQ(back, 1);
}

TEST_F(SystemServicesTest, ARetryWaitsForTheConnection)
{
    container->Build();
    bool online = false;
    // Captured by reference, so the test can change the connection while the panel is open.
    network.IsDeviceOnline = [&] { return online; };
    auto panel = container->Resolve<IPanel<ErrorPanel>>("ErrorPanelId").LoadPanel().Get();
    auto answer = panel->ShowAndWaitForResult(ErrorType::NoInternet);
    PlayFrames(30);
    auto& retry = panel->GetNode().FindDeep("Action")->Require<Button>();
    retry.Click();
    PlayFrames(60);
    // The click without a connection neither closes the panel nor finishes the answer; the same
    // button works as soon as the device is online.
    EXPECT_EQ(panel->State(), PanelState::Show);
    online = true;
    retry.Click();
    PlayFrames(30);
    EXPECT_EQ(answer.Get(), ErrorPanel::Result::Retry);

    online = false;
    // The panel is loaded again and the button looked up anew, rather than reusing the one from
    // the closed panel. The device is offline again, but this kind of error closes without a
    // connection.
    panel = container->Resolve<IPanel<ErrorPanel>>("ErrorPanelId").LoadPanel().Get();
    answer = panel->ShowAndWaitForResult(ErrorType::Failed);
    PlayFrames(30);
    panel->GetNode().FindDeep("Action")->Require<Button>().Click();
    PlayFrames(30);
    EXPECT_TRUE(answer.IsFinished()) << "other news only want to be read";
}

TEST_F(SystemServicesTest, ANearlyFullDeviceHoldsUpTheGameUntilThereIsRoom)
{
    container->Bind<DiskSpaceService>();
    container->Bind<ProfileService>();
    container->Bind<UserInfo>();
    container->Bind<AnalyticsConfig>();
    container->Bind<AnalyticsProfile>();
    container->Bind<AnalyticsService>();
    auto& alert = container->Bind<DiskSpaceAlertService>();
    container->Build();
    config.FreeMemoryAlertCount = 100;
    // Exactly at the limit still counts as too little: 100 of 100 raises the alert, and 101
    // further down ends it.
    TestDevice::freeMegabytes = 100;
    auto check = alert.ShowMemoryAlertIfNeed();
    PlayFrames(30);
    auto& loader = container->Resolve<IPanel<ErrorPanel>>("ErrorPanelId");
    ASSERT_NE(loader.GetPanel(), nullptr);
    // The text names 1 Mb, the amount that is missing up to 101, the first value that is enough.
    EXPECT_EQ(loader.GetPanel()->GetNode().FindDeep("Description")->Require<Label>().Text,
              localizer.Translate("popup.not.enough.space.text.android", {1, std::string("Mb")}));
    loader.GetPanel()->GetNode().FindDeep("Action")->Require<Button>().Click();
    PlayFrames(30);
    EXPECT_EQ(TestDevice::settingsOpened, 1);
    // Losing and regaining focus acts out the visit to the settings. The service checks the space
    // on the return and leaves the alert up while it is still too small.
    Application::SetFocus(false);
    Application::SetFocus(true);
    PlayFrames(30);
    EXPECT_TRUE(alert.InProgress && loader.GetPanel()) << "there is still too little";
    TestDevice::freeMegabytes = 101;
    Application::SetFocus(false);
    Application::SetFocus(true);
    PlayFrames(30);
    EXPECT_TRUE(check.IsFinished());
    EXPECT_FALSE(alert.InProgress || loader.GetPanel());
    // Still one: the check on a return doesn't open the settings again by itself.
    EXPECT_EQ(TestDevice::settingsOpened, 1);
}

TEST_F(SystemServicesTest, BackAtTheBottomAsksOnceWhetherToLeave)
{
    container->Bind<UserInfo>();
    container->Bind<AnalyticsConfig>();
    container->Bind<AnalyticsProfile>();
    container->Bind<AnalyticsService>();
    container->Bind<ExitService>();
    container->Build();
    auto& loader = container->Resolve<IPanel<ExitPopup>>("ExitId");
    PressBack();
    EXPECT_EQ(loader.State(), PanelLoaderState::Unloaded) << "no module has loaded yet";
    history.SendModuleLoaded(*container);
    // The first press opens the question and the second closes it. The press after that opens it
    // anew, which shows that closing it leaves the service ready to ask again.
    PressBack();
    PlayFrames(30);
    PressBack(); // closes the question
    PlayFrames(30);
    EXPECT_EQ(loader.State(), PanelLoaderState::Unloaded);
    PressBack();
    PlayFrames(30);
    loader.GetPanel()->GetNode().FindDeep("Quit")->Require<Button>().Click();
    PlayFrames(30);
    EXPECT_EQ(TestDevice::quits, 1);
}

// One row of the loading test. Token, force and hint tell how the module before ended, loadTime is
// the average in seconds, and shown names the one part of the view that must be visible.
struct Look {
    const char* name;
    bool token, force;
    const char* hint;
    float loadTime;
    const char* shown;
};
struct EndedToken final : ModuleTokenWith<int> {};

TEST_F(SystemServicesTest, TheLoadingViewFitsTheComingLoad)
{
    // The hint is an ordinary text template, registered under the one tag that is available.
    config.Hints = {{"boards", {"Templates/UI/Text.json", {}}}};
    config.AvailableHintTags = {"boards"};
    container->Build();
    // No token or a forced load gives the picture. Otherwise time decides, with the border at 2:
    // 1.9 still gives the blur, 2 a hint. A known tag brings its hint even at 0, while an unknown
    // one falls back to the blur.
    for (auto& look :
         {Look{"first loading", false, false, nullptr, 0, "Picture"}, Look{"forced", true, true, nullptr, 0, "Picture"},
          Look{"quick", true, false, nullptr, 1.9f, "Blur"}, Look{"wished hint", true, false, "boards", 0, "Hint"},
          Look{"unknown hint", true, false, "others", 0, "Blur"},
          Look{"just too slow", true, false, nullptr, 2, "Hint"}}) {
        // A child container for each row, so that the token of one row isn't found by the next.
        auto module = Container::Create(container);
        if (look.token) {
            auto& token = module->BindNamed<EndedToken>("ModuleTokenId");
            // A row that names a hint ends with the hint, the others with the force flag.
            look.hint ? token.Finish(1, look.hint) : token.Finish(1, look.force);
        }
        module->Build();
        auto& panel = Templates::Spawn("Templates/Panels/Loading.json", nullptr, module.get()).Require<LoadingPanel>();
        panel.AverageLoadingTime = look.loadTime;
        panel.Show();
        auto& node = panel.GetNode();
        // Turning one side into a std::string makes this compare the text; two plain pointers
        // would be compared by address.
        EXPECT_EQ(node.Find("Picture")->IsActive(), look.shown == std::string("Picture")) << look.name;
        EXPECT_EQ(node.Find("Blur")->IsActive(), look.shown == std::string("Blur")) << look.name;
        // Judged by its children, because a chosen hint is spawned below the node, whereas picture
        // and blur are switched on and off.
        EXPECT_EQ(node.Find("Hint")->Children().size(), look.shown == std::string("Hint") ? 1u : 0u) << look.name;
        PlayFrames(30);
        node.Destroy();
        PlayFrames(1);
    }
}

TEST_F(SystemServicesTest, TextsFollowNumbersAndLanguages)
{
    // The second number counts months and the fourth days. Three months are spelled out behind
    // "every", while a single month has a title of its own.
    EXPECT_EQ(localizer.Translate({0, 3, 0, 0}, false),
              localizer.Translate("every") + " 3" + localizer.Translate("month.long.title", {3}) + " ");
    EXPECT_EQ(localizer.Translate({0, 1, 0, 0}, false), localizer.Translate("subscription.monthly.title"));
    EXPECT_EQ(localizer.Translate({0, 0, 0, 1}, true), "1" + localizer.Translate("day.long.title", {1}));
    // 27 hours are 24 and 3. Further down 75 seconds are 60 and 15, and 86405 are one day and 5
    // seconds, where the empty hours and minutes are left out.
    EXPECT_EQ(localizer.Translate(TimeSpan::FromHours(27), TimeFormatType::Long), "1d 3h ");
    EXPECT_EQ(localizer.Translate(TimeSpan::FromSeconds(75), TimeFormatType::Short), "01:15");
    EXPECT_EQ(localizer.Translate(TimeSpan::FromSeconds(86405), TimeFormatType::LongWithoutZeros), "1d 5s ");
    // Progress starts over at each goal: 7 of 5 is one full round and 2 more. A goal of 0 has no
    // rounds and gives the text of the passed key.
    EXPECT_EQ(localizer.LocalizeRewardGoal(7, 5, "retry"), "2/5");
    EXPECT_EQ(localizer.LocalizeRewardGoal(3, 0, "retry"), localizer.Translate("retry"));
    EXPECT_EQ(localizer.Translate("no.such.key"), "no.such.key");
    // Asked a second time on purpose: a missing key comes back as its own text, and is logged
    // once.
    localizer.Translate("no.such.key");
    EXPECT_EQ(errors.size(), 1u);
    // Going back from English leads to a language that shortens days to "T", and going back again
    // returns to English, so the selection wraps around.
    localizer.Tables().SelectPrevious();
    EXPECT_EQ(localizer.Translate(TimeSpan::FromHours(27), TimeFormatType::Long), "1T 3h ");
    localizer.Tables().SelectPrevious();
    EXPECT_EQ(localizer.Tables().Selected().Name, "English");
}

TEST_F(SystemServicesTest, EveryLanguageHasEveryText)
{
    std::map<std::string, std::set<std::string>> keys;
    // The two letters after the last slash are the language, "en" for a path ending in "/en.json".
    // Files that share them add to one set of keys.
    for (auto& path : Assets::List("Localization", ".json"))
        for (auto& [key, text] : Assets::Json(path).items())
            keys[path.substr(path.rfind('/') + 1, 2)].insert(key);
    EXPECT_GE(keys.size(), 2u);
    for (auto& [language, own] : keys) {
        std::vector<std::string> different;
        // Finds keys missing on either side, the language's own and the English ones. Both ranges
        // must be sorted, which std::set provides.
        std::ranges::set_symmetric_difference(own, keys["en"], std::back_inserter(different));
        EXPECT_THAT(different, testing::IsEmpty()) << "in " << language << " or in en alone";
    }
    // Products are data, so a new one without a "product." text would otherwise be noticed in the
    // store itself.
    for (auto& [id, product] : Assets::Json("StreamingAssets/Store.json").items())
        EXPECT_TRUE(keys["en"].contains("product." + id)) << "the store's card would show " << id;
}

} // namespace

} // namespace Corvanne::Core

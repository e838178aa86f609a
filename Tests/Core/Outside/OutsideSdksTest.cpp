/*
 * Checks what happens around outside SDKs that are late or don't answer. A recording crash
 * reporter shows what was held back until Firebase is up and in which order it is handed over, and
 * a Facebook that doesn't finish its start shows how long the game waits for it. The fixture keeps
 * preferences in the test's own folder.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Outside/AnalyticsDrivers/FacebookDriver.hpp"
#include "Core/Outside/Facebook/FacebookInstaller.hpp"
#include "Core/Outside/Facebook/IFacebook.hpp"
#include "Core/Outside/Firebase/CrashlyticsController.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"
#include "Core/Outside/Firebase/ICrashReporter.hpp"
#include "Core/Outside/Firebase/LocalFirebase.hpp"
#include "Engine/Preferences.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Puts calls of all kinds into one list, so a test can check their order across kinds. Exceptions
// are marked with a "!".
struct Reporter final : Object, ICrashReporter {
    std::vector<std::string> told;
    void SetUserId(const std::string&) override { told.push_back("user"); }
    void SetCustomKey(const std::string& key, const std::string& value) override { told.push_back(key + "=" + value); }
    void LogLine(const std::string& line) override { told.push_back(line); }
    void ReportException(std::exception_ptr failure) override { told.push_back("!" + Describe(failure)); }
};

// Starts when the test says so, or never.
struct SlowFacebook final : Object, IFacebook {
    // Stays unfinished in the test below, so the installer has to stop waiting by itself.
    CompletionSource<> start;
    bool isInitialized = false;
    Task<> Initialize() override { return start.GetTask(); }
    bool IsInitialized() const override { return isInitialized; }
    void SetAutoLogAppEvents(bool) override {}
    void SetAdvertiserIdCollection(bool) override {}
    void ActivateApp() override {}
    void LogAppEvent(const std::string&, const Utilities::NamedValues&) override {}
};

struct OutsideSdksTest : CoreTest {
    std::shared_ptr<Container> container = Container::Create();
    CommonProfile& profile = container->Bind<CommonProfile>();

    OutsideSdksTest() { Preferences::Open(data.path / "Preferences.json"); }
    // Preferences are shared by the whole process, so they must not go on pointing to this test's
    // file.
    ~OutsideSdksTest() override { Preferences::Open({}); }
};

std::exception_ptr Failure(const std::string& text) { return std::make_exception_ptr(std::runtime_error(text)); }

} // namespace

TEST_F(OutsideSdksTest, FailuresBeforeTheReporterIsUpAreLoggedAtOnceAndReportedLater)
{
    auto& reporter = container->Bind<Reporter>();
    container->Bind<OutsideServices>();
    container->Bind<LocalFirebase>();
    auto& firebase = container->Bind<FirebaseInitializer>();
    container->Bind<UserInfo>();
    auto& crashes = container->Bind<CrashlyticsController>();
    container->Build();

    crashes.HandleLog("a line");
    // Counts from 0 to 100, which makes 101 failures: one more than the controller keeps.
    for (int i = 0; i <= 100; ++i)
        crashes.HandleException(Failure("early " + std::to_string(i)), "");
    crashes.SetCustomKey("scene", "Boot");
    // The later value replaces the earlier one, so a single "scene" entry is handed over.
    crashes.SetCustomKey("scene", "Menu");
    EXPECT_THAT(errors, testing::SizeIs(101));
    EXPECT_THAT(reporter.told, testing::IsEmpty());

    Detach(firebase.LoadAsync({}));
    Detach(crashes.LoadAsync({}));
    // One entry before the key, the key, a hundred failures and the line make 103. "early 0" was
    // pushed out, so the failures begin with "early 1". The line comes last although it was logged
    // first.
    ASSERT_THAT(reporter.told, testing::SizeIs(103));
    EXPECT_EQ(reporter.told[1], "scene=Menu");
    EXPECT_THAT(reporter.told[2], HasSubstr("early 1")) << "only the newest hundred are kept";
    EXPECT_EQ(reporter.told.back(), "a line");

    reporter.told.clear();
    errors.clear();
    // Once the reporter is up nothing is held back: a failure that nobody observed reaches the
    // reporter and the log at once.
    ReportUnobservedFailure(Failure("late"));
    EXPECT_THAT(reporter.told, ElementsAre(HasSubstr("late")));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("late")));
    crashes.Dispose();
}

TEST_F(OutsideSdksTest, ASocialNetworkThatNeverAnswersHoldsUpTheStartForTenSeconds)
{
    container->Bind<SlowFacebook>();
    container->Bind<AnalyticsConfig>();
    auto& installer = container->Bind<FacebookInstaller>();
    auto& driver = container->Bind<FacebookDriver>();
    container->Build();
    Detach(installer.LoadAsync({}));
    // Ten seconds are 500 frames of 20 ms, so the installer still waits after 499 and has given up
    // after 501. It ends as Ready, not Failed, and thereby lets the start go on; the driver, which
    // needs the network itself, does fail.
    PlayFrames(499);
    EXPECT_EQ(installer.State(), ServiceState::Initializing);
    PlayFrames(2);
    EXPECT_EQ(installer.State(), ServiceState::Ready);
    Detach(driver.LoadAsync({}));
    EXPECT_EQ(driver.State(), ServiceState::Failed);
    EXPECT_THAT(errors, testing::Contains(HasSubstr("Facebook isn't available")));

    // Reads the file anew on each call, since changes to the profile add to it.
    auto sent = [this] { return *Utilities::SafeFile::Read(data.path / "Logs/Analytics.jsonl"); };
    EXPECT_THAT(sent(), HasSubstr(R"("data_processing_options":["LDU"],"country":1,"state":1000)"));
    // As long as the question about data is open, limited use is logged. With the answer given and
    // GDPR applied, the list of options must become empty.
    profile.MustAnswerAboutData = false;
    profile.Gdpr = GdprState::Applied;
    EXPECT_THAT(sent(), HasSubstr(R"("data_processing_options":[]})"));
    installer.Dispose();
}

} // namespace Corvanne::Core

/*
 * Follows analytics events from the service to two recording back ends, and checks the texts that
 * events carry. Events logged while a back end is loading wait in a queue of their own, which is
 * sent once loading ends or dropped if it fails. Exclusions, per-driver filters and the profile's
 * list of unique events decide what gets through. Tests set up configs and providers first, then
 * call Start, then StartBackEnds, because loading stays pending until the fixture completes it.
 */
#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/AppEvents.hpp"
#include "Core/Base/Analytics/Events/BattlePassEvents.hpp"
#include "Core/Base/Analytics/Events/CampaignEvents.hpp"
#include "Core/Base/Analytics/Events/SocialEvents.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Outside/DayOneSessionTimeService.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A back end that writes down what it is sent, one text for an event: its name, then name=value
// pairs in the order of the parameters. Loading hangs on backEnd, so a test decides when it
// succeeds or fails.
struct Driver : AnalyticsDriver {
    AnalyticsDriverConfig config;
    CompletionSource<> backEnd;
    std::vector<std::string> sent;

    const AnalyticsDriverConfig& Config() const override { return config; }
    void SetUserProperties(const Utilities::NamedValues& properties) override
    {
        sent.push_back("properties " + Utilities::JsonText(Utilities::JsonWriter().Write(properties)));
    }
    Task<> InternalLoad() override { return backEnd.GetTask(); }
    void SendEvent(const std::string& name, const AnalyticsParams& params) override { Note(name, params); }

private:
    void Note(std::string text, const AnalyticsParams& params)
    {
        for (auto& [name, value] : params)
            text += " " + name + "=" + value;
        sent.push_back(text);
    }
};
// A type of its own lets the container hold a second back end beside the first, with separate
// config, loading and record.
struct OtherDriver final : Driver {};

// The last argument makes the event unique, so it may go out once for a profile.
struct RareEvent final : AnalyticsEvent {
    RareEvent() : AnalyticsEvent("rare", {}, true) {}
};

struct FirstSession final : Object, UserInfo::ISessionProvider {
    Property<int> session{1};
    const Property<int>& Session() const override { return session; }
};

struct AnalyticsTest : CoreTest {
    std::shared_ptr<Container> container = Container::Create();
    AnalyticsConfig& config = container->Bind<AnalyticsConfig>();
    AnalyticsProfile& profile = container->Bind<AnalyticsProfile>();
    CommonProfile& common = container->Bind<CommonProfile>();
    UserInfo& user = container->Bind<UserInfo>();
    Driver& driver = container->Bind<Driver>();
    OtherDriver& other = container->Bind<OtherDriver>();
    AnalyticsService& analytics = container->Bind<AnalyticsService>();

    void Start()
    {
        // Building comes first so that the services can be resolved. Their loading is started
        // without waiting for it, since the back ends finish later.
        container->Build();
        for (auto service : container->ResolveAll<Service>())
            Detach(service->LoadAsync({}));
    }
    void StartBackEnds()
    {
        // The Try form also suits a test in which one of the two has already failed.
        driver.backEnd.TrySet();
        other.backEnd.TrySet();
    }
};

} // namespace

TEST_F(AnalyticsTest, EventsWaitInOrderForTheBackEnd)
{
    Start();
    analytics.LogEvent(DayOneSessionTimeEvent(1));
    analytics.LogEvent(DayOneSessionTimeEvent(2));
    EXPECT_THAT(driver.sent, IsEmpty());
    // No frame runs before the third event is logged, so completing the load has to send the two
    // waiting ones at once or the order would break.
    StartBackEnds();
    analytics.LogEvent(DayOneSessionTimeEvent(3));
    EXPECT_THAT(driver.sent, ElementsAre("day_one_session_time minutes=1", "day_one_session_time minutes=2",
                                         "day_one_session_time minutes=3"));
    EXPECT_EQ(driver.sent, other.sent);
}

TEST_F(AnalyticsTest, ABackEndThatCannotStartLosesWhatWaited)
{
    Start();
    for (int minute = 1; minute <= 5; ++minute)
        analytics.LogEvent(DayOneSessionTimeEvent(minute));
    // Five events are waiting at this moment, and the error reports that number before the cause.
    // The sixth comes after the failure and is not counted, while the other back end still gets
    // all six.
    driver.backEnd.TryFail(std::make_exception_ptr(std::runtime_error("no back end")));
    analytics.LogEvent(DayOneSessionTimeEvent(6));
    EXPECT_THAT(driver.sent, IsEmpty());
    EXPECT_EQ(driver.State(), ServiceState::Failed);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Total count is: 5"), HasSubstr("no back end")));
    StartBackEnds();
    EXPECT_EQ(other.sent.size(), 6u);
}

TEST_F(AnalyticsTest, AUniqueEventIsSentOnceEvenIfItWasExcluded)
{
    Start();
    StartBackEnds();
    config.ExclusionEvents = {"rare"};
    // An excluded event is marked as completed although nobody receives it. The second try, with
    // the exclusion gone, is therefore silent too.
    analytics.LogEvent(RareEvent());
    config.ExclusionEvents.clear();
    analytics.LogEvent(RareEvent());
    EXPECT_THAT(driver.sent, IsEmpty());
    EXPECT_THAT(profile.CompletedUniqueEvents, ElementsAre("rare"));
}

TEST_F(AnalyticsTest, FiltersApplyToOneBackEndOnly)
{
    // The filters are set before loading. Here one event is blocked entirely and another loses its
    // result parameter, while the other back end is switched off as a whole.
    driver.config.EventsData = {{.Name = "links_tapped", .FullyDisabled = true},
                                {.Name = "sharing_tapped", .DisabledParams = {"result"}}};
    other.config.Enabled = false;
    Start();
    StartBackEnds();
    analytics.LogEvent(LinkTappedEvent("rules"));
    // The stored parameter replaces the event's own source until it is removed. After that the
    // same event carries settings again.
    analytics.UpdateParams<ShareTappedEvent>("source", "spring");
    analytics.LogEvent(ShareTappedEvent("mail"));
    analytics.RemoveParams<ShareTappedEvent>("source");
    analytics.LogEvent(ShareTappedEvent("mail"));
    EXPECT_THAT(driver.sent, ElementsAre("sharing_tapped source=spring", "sharing_tapped source=settings"));
    EXPECT_THAT(other.sent, IsEmpty());
}

TEST_F(AnalyticsTest, UserPropertiesReachThoseWhoListThemOnceTheyAreUp)
{
    driver.config.Properties = {"level"};
    Start();
    analytics.LogUserProperties({{"level", 7}, {"mode", "common"}});
    // Frames alone send nothing while the back ends are loading; the properties are kept and go
    // out on the first frame after they are up.
    PlayFrames(2);
    EXPECT_THAT(driver.sent, IsEmpty());
    StartBackEnds();
    PlayFrames(1);
    // The mode is left out because this back end does not list it. The other lists nothing and
    // gets no message, not even an empty one.
    EXPECT_THAT(driver.sent, ElementsAre(R"(properties {"level":7})"));
    EXPECT_THAT(other.sent, IsEmpty());
}

TEST_F(AnalyticsTest, OnlyTheFirstSessionIsAFirstOpening)
{
    // Bound before Start, so that the session is known when the services load. In the tests
    // without a provider no first_open appears.
    container->Bind<FirstSession>();
    Start();
    StartBackEnds();
    EXPECT_THAT(driver.sent, ElementsAre("first_open"));
    EXPECT_TRUE(common.AdjustSupportNewEvents);
}

TEST_F(AnalyticsTest, ThePlayTimeOfTheFirstDayGoesOnAfterARestartAndEndsWithTenMinutes)
{
    Start();
    StartBackEnds();
    common.FirstOpen = Time::UtcNow();
    common.DayOneSessionPlayMinutes = 8;
    auto counter = container->Make<DayOneSessionTimeService>();
    Detach(counter->LoadAsync({}));
    // 598 frames of 0.1 seconds make 59.8 seconds, just short of the minute that raises 8 to 9.
    for (int tenth = 0; tenth < 598; ++tenth)
        FrameLoop::RunFrame(0.1);
    EXPECT_THAT(driver.sent, IsEmpty());
    // Another 200 seconds complete four minutes in all, but counting ends at the tenth, so just
    // two events come.
    for (int tenth = 0; tenth < 2000; ++tenth)
        FrameLoop::RunFrame(0.1);
    EXPECT_THAT(driver.sent, ElementsAre("day_one_session_time minutes=9", "day_one_session_time minutes=10"));

    common.DayOneSessionPlayMinutes = 3;
    auto stopped = container->Make<DayOneSessionTimeService>();
    Detach(stopped->LoadAsync({}));
    // Reaching 10 ends this counter for good; setting 3 again does not wake it.
    common.DayOneSessionPlayMinutes = 10; // by another profile that was put in its place
    common.DayOneSessionPlayMinutes = 3;
    // The first opening is now a day old, so a counter made after this has nothing to count. The
    // 70 seconds that follow would be enough for an event from either service.
    common.FirstOpen = common.FirstOpen.AddDays(-1);
    auto nextDay = container->Make<DayOneSessionTimeService>();
    Detach(nextDay->LoadAsync({}));
    for (int tenth = 0; tenth < 700; ++tenth)
        FrameLoop::RunFrame(0.1);
    EXPECT_EQ(driver.sent.size(), 2u);
}

TEST(AnalyticsEventTest, TheLaunchIsToldInSteps)
{
    struct {
        int memory, ram;
        float seconds;
        const char *memoryText, *ramText, *secondsText;
    } cases[] = {{99, 49, 0, "100", "50", "1-3 sec"},
                 {100, 50, 3, "250", "100", "1-3 sec"},
                 {249, 100, 3.1f, "250", "250", "4-5 sec"},
                 {250, 250, 60, "500", "500", "51-60 sec"},
                 {500, 500, 120.5f, "many", "many", "more_121 sec"}};
    for (auto& c : cases) {
        AppLaunchEvent event({.FreeMemory = c.memory, .FreeRam = c.ram, .LoadingTime = c.seconds});
        EXPECT_EQ(*event.Params().Find("free_memory"), c.memoryText);
        EXPECT_EQ(*event.Params().Find("free_ram"), c.ramText);
        EXPECT_EQ(*event.Params().Find("loading_time"), c.secondsText);
    }
    EXPECT_THROW(NotificationOpenedEvent(NotificationOpenedEvent::NotificationSourceType::None, "id"),
                 std::invalid_argument);
}

TEST(AnalyticsEventTest, EventsThatNobodySendsYetAreKnownWithTheirParameters)
{
    // The names here are sorted, unlike in a sent event, where status comes first and rewards
    // last.
    EXPECT_THAT(KnownEvents().at("battle_pass_exit"), ElementsAre("rewards", "stage", "status"));
    EXPECT_THAT(KnownEvents().at("interstitial_video"), ElementsAre("level", "source"));
}

TEST(AnalyticsEventTest, ValuesStandUnderTheirNamesInOrder)
{
    using Pairs = std::vector<std::pair<std::string, std::string>>;
    auto sent = [](const AnalyticsEvent& event) { return Pairs(event.Params().begin(), event.Params().end()); };
    EXPECT_EQ(sent(BattlePassExitEvent(BattlePassStatus::NonActivated, BattlePassRewards::Available, 3)),
              (Pairs{{"status", "non-activated"}, {"stage", "3"}, {"rewards", "available"}}));
    // A level that was not given is left out and does not appear as an empty value, although the
    // known parameters include it.
    EXPECT_EQ(sent(InterstitialAdEvent("pause")), (Pairs{{"source", "pause"}}));
}

} // namespace Corvanne::Core

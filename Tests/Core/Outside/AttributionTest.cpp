/*
 * Checks what the attribution controllers and the lifetime value trackers report as a player's
 * counters, purchases, advertising revenue and play time grow. Changes of the profile or direct
 * calls reach the controllers, which compare them with configured milestones and pass tokens to a
 * recording SDK. The fixture fixes the clock, goes offline and fills the configs before the
 * container is built; tests then start just the services they need. The profile is shared by these
 * services, so what one of them raises can set off milestones in another.
 */
#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Outside/AnalyticsDrivers/FirebaseDriver.hpp"
#include "Core/Outside/Attribution/AdjustController.hpp"
#include "Core/Outside/Attribution/LocalAdjustSdk.hpp"
#include "Core/Outside/Attribution/MistplayController.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"
#include "Core/Outside/Firebase/LocalFirebase.hpp"
#include "Core/Outside/OutsideServices.hpp"
#include "Core/Outside/Revenue/AdRevenueService.hpp"
#include "Core/Outside/Revenue/CurrencyRates.hpp"
#include "Core/Outside/Revenue/FirebaseLTVTracker.hpp"
#include "Core/Outside/Revenue/LTVTracker.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Preferences.hpp"
#include "Tests/Core/Outside/TestMaxSdk.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// An attribution SDK that remembers what it was told.
struct ToldSdk final : Object, IAdjustSdk {
    std::vector<std::string> told;
    Utilities::NamedValues details; // of the last
    Subject<const AttributionInfo&> attribution;
    Subject<const std::string&> session, deeplink;

    void SetConsent(bool, bool) override {}
    void Start(const AdjustSettings&) override {}
    void SetOffline(bool) override {}
    void SetPushToken(const std::string&) override {}
    // Tokens pile up until a test takes them, while the parameters of an earlier event are
    // overwritten.
    void TrackEvent(const std::string& token, const Utilities::NamedValues& parameters) override
    {
        told.push_back(token);
        details = parameters;
    }
    void TrackAdRevenue(const AdjustRevenue&) override {}
    std::optional<AttributionInfo> Attribution() const override { return {}; }
    const Subject<const AttributionInfo&>& OnAttribution() const override { return attribution; }
    const Subject<const std::string&>& OnSession() const override { return session; }
    const Subject<const std::string&>& OnDeeplink() const override { return deeplink; }
};

struct Sessions final : Object, UserInfo::ISessionProvider {
    Property<int> number{1};
    const Property<int>& Session() const override { return number; }
};

struct AttributionTest : CoreTest {
    std::shared_ptr<Container> container = Container::Create();
    CommonProfile& profile = container->Bind<CommonProfile>();
    AnalyticsProfile& analytics = container->Bind<AnalyticsProfile>();
    AttributionConfig& config = container->Bind<AttributionConfig>();
    AnalyticsConfig& analyticsConfig = container->Bind<AnalyticsConfig>();
    ToldSdk& sdk = container->Bind<ToldSdk>();
    Sessions& sessions = container->Bind<Sessions>();
    NetworkService& network = container->Bind<NetworkService>();
    std::vector<std::shared_ptr<Service>> started;

    AttributionTest()
    {
        Preferences::Open(data.path / "Preferences.json");
        // The clock is set before FirstOpen is read from it, so the first day begins at midnight
        // UTC on 1 March and its end can be reckoned exactly.
        Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / 3 / 1));
        network.IsDeviceOnline = [] { return false; };
        profile.FirstOpen = Time::UtcNow();
        profile.AdjustSupportNewEvents = true;
        analytics.IsLTVTrackingSupported = true;
        analyticsConfig.FirebaseDriverData.EnableLTVTracking = config.EnableLTVTracking = true;
        // With its id as token, each milestone can be recognised by name in what the SDK was told.
        for (auto& milestone : config.Milestones)
            milestone.TokenAndroid = milestone.Id;
        container->Bind<OutsideServices>();
        container->Bind<LocalFirebase>();
        container->Bind<FirebaseInitializer>();
        container->Bind<UserInfo>();
        container->Bind<CommonConfig>().RemoteCurrencyRatesUrl = "";
        container->Bind<QuellonConfig>();
        container->Build();
    }
    ~AttributionTest() override
    {
        for (auto& service : started)
            service->Dispose();
        PlayFrames(1);
        Preferences::Open({});
    }
    // As a start does: a fresh service that loads.
    template <class T>
    T& Start()
    {
        auto service = container->Make<T>();
        Detach(service->LoadAsync({}));
        // This list keeps the service alive, which makes the returned reference valid until the
        // fixture ends, and lets the destructor dispose it.
        started.push_back(service);
        return *service;
    }
    // Takes the tokens and leaves the list empty, so each call shows what was told since the one
    // before.
    std::vector<std::string> Told() { return std::exchange(sdk.told, {}); }
};

} // namespace

TEST_F(AttributionTest, EachRuleTellsAMilestoneAtItsTimeAndNeverTwice)
{
    auto& adjust = Start<AdjustController>();
    using enum AdjustEventType;
    struct Case {
        AdjustEvent event;
        std::vector<int> values;
        std::vector<int> told;
    };
    // These two give no type and rely on flags: unique alone wants the exact value 2, while the
    // border flag also accepts 3, the first value at or above it.
    AdjustEvent oldUnique{.Id = "old unique", .Unique = true, .DesiredValue = 2};
    AdjustEvent oldBoth{.Id = "old border", .Unique = true, .IsBorderValue = true, .DesiredValue = 2};
    // For multiples of 2 the values 2, 6 and 8 are told. 3 and 5 do not divide, and the later 2
    // and 4 lie below the 6 already told. An exact value that is stepped over is lost, a threshold
    // is told at the first value beyond it, and a step of 0 tells nothing.
    for (auto& [event, values, told] : std::vector<Case>{
             {{.Id = "exact", .Type = Concrete, .DesiredValue = 5}, {4, 5, 5, 6}, {5}},
             {{.Id = "stepped over", .Type = Concrete, .DesiredValue = 5}, {4, 6}, {}},
             {{.Id = "zero", .Type = Concrete}, {0, 0}, {0}},
             {{.Id = "reached", .Type = Threshold, .DesiredValue = 5}, {4, 7, 8}, {7}},
             {{.Id = "multiples", .Type = Repeatable, .DesiredValue = 2}, {2, 3, 5, 6, 2, 4, 8}, {2, 6, 8}},
             {{.Id = "never", .Type = Repeatable, .DesiredValue = 0}, {0, 1}, {}},
             {oldUnique, {2, 4}, {2}},
             {oldBoth, {3, 4}, {3}}}) {
        auto milestone = event;
        // The first value is tried without a token before the real run. Were it remembered, the
        // case with zero would stay silent when 0 comes again.
        adjust.TrackEvent(milestone, values[0]); // nobody is told without a token, and nothing is remembered
        milestone.TokenAndroid = "told";
        std::vector<int> heard;
        for (int value : values) {
            adjust.TrackEvent(milestone, value);
            if (!Told().empty())
                heard.push_back(value);
        }
        EXPECT_EQ(heard, told) << event.Id;
    }

    AdjustEvent firstDay{.Id = "first day", .DesiredValue = 1, .Day0 = true, .TokenAndroid = "told"};
    // Exactly 24 hours after the first opening still belong to the first day; one second more does
    // not.
    Time::Advance(24 * 3600);
    adjust.TrackEvent(firstDay, 1);
    EXPECT_THAT(Told(), ElementsAre("told"));
    Time::Advance(1);
    adjust.TrackEvent(firstDay, 2);
    EXPECT_THAT(Told(), IsEmpty());
}

TEST_F(AttributionTest, CountersOfThePlayerTellTheirMilestones)
{
    // The counters are set before the controller starts, so loading has to look at values that are
    // already there. Five sessions are told at once, while 3 and 1 videos make only four
    // impressions.
    sessions.number = 5;
    profile.RewardedVideoCounter = 3;
    profile.InterVideoCounter = 1;
    Start<AdjustController>();
    EXPECT_THAT(Told(), ElementsAre("5_sessions"));
    profile.TotalPlayTime = 299.9f;
    EXPECT_THAT(Told(), IsEmpty());
    profile.TotalPlayTime = 300.0f;
    profile.TotalPlayTime = 301.0f;
    EXPECT_THAT(Told(), ElementsAre("5min_sessions_sum"));
    // Both kinds of video count as impressions: 3 and 2 reach five. The rewarded ones have
    // milestones of their own, told below when their counter alone is five.
    profile.InterVideoCounter = 2;
    EXPECT_THAT(Told(), ElementsAre("5_ad_impressions"));
    profile.RewardedVideoCounter = 5;
    EXPECT_THAT(Told(), ElementsAre("5_rewarded_videos_d0", "5_rewarded_videos"));
    // A jump from 0 to 6 passes the marks at 2 and 3, and both are told.
    profile.PurchasesCounter = 6;
    EXPECT_THAT(Told(), ElementsAre("2_purchases_made", "3_purchases_made"));
}

// Otherwise a player's milestones would be lost without a word.
TEST_F(AttributionTest, ThePackagedFileGivesEveryMilestoneAToken)
{
    // The fixture has already given every milestone a token. Starting again from the defaults
    // makes sure that the tokens checked below come from the loaded file.
    config.Milestones = AttributionConfig().Milestones;
    Detach(Start<ConfigService>().LoadAwaiter());
    std::set<std::string> tokens;
    // The insertion fails for an id met before, so the check covers both a wrong token and a
    // repeated milestone.
    for (auto& milestone : config.Milestones)
        EXPECT_TRUE(milestone.TokenAndroid == milestone.Id && tokens.insert(milestone.Id).second) << milestone.Id;
    EXPECT_EQ(tokens.size(), 83u);
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(AttributionTest, PurchasesAndAdvertisementsRaiseTheLifetimeValueInDollars)
{
    auto& ads = container->Bind<TestMaxSdk>();
    container->Bind<FirebaseDriver>();
    auto& revenue = container->Bind<AdRevenueService>();
    auto& rates = container->Bind<CurrencyRates>();
    // The container is built a second time because these four were bound after the fixture had
    // built it.
    container->Build();
    Detach(rates.LoadAsync({}));
    Detach(revenue.LoadAsync({}));
    Start<AdjustController>();
    Start<FirebaseLTVTracker>();
    auto& tracker = Start<LTVTracker>();
    PlayFrames(3);

    PurchaseInfo purchase;
    purchase.RealPrice = *Utilities::Decimal::FromDouble(4.99);
    tracker.ApplyPurchase(purchase);
    // A price without a currency leaves the value at 0.
    EXPECT_EQ(profile.LTV, 0) << "a present";
    purchase.Currency = "EUR";
    tracker.ApplyPurchase(purchase);
    // The rate is in euros for a dollar, so the price is divided: 4.99 / 0.92 is about 5.42
    // dollars.
    EXPECT_NEAR(profile.LTV, 4.99 / 0.92, 1e-9);
    // This has to be dropped, since adding it once would turn the stored value into NaN for good.
    ads.revenuePaid.Publish({.Revenue = std::numeric_limits<double>::quiet_NaN()});
    ads.revenuePaid.Publish({.Revenue = 0.02});
    EXPECT_NEAR(profile.LTV, 4.99 / 0.92 + 0.02, 1e-9);
    // The marks are in cents. About 542 cents pass the one at 500 in a single step, so all fifteen
    // are told, in rising order.
    EXPECT_THAT(Told(), ElementsAre("User_LTV_5", "User_LTV_10", "User_LTV_15", "User_LTV_20", "User_LTV_30",
                                    "User_LTV_50", "User_LTV_70", "User_LTV_100", "User_LTV_125", "User_LTV_150",
                                    "User_LTV_175", "User_LTV_200", "User_LTV_300", "User_LTV_400", "User_LTV_500"));
    std::istringstream log(*Utilities::SafeFile::Read(data.path / "Logs/Analytics.jsonl"));
    std::vector<int> cents;
    // The other tracker's events are read back from the log. The prefix is nine characters long,
    // so what follows is the number of cents.
    for (std::string line; std::getline(log, line);)
        if (auto event = Utilities::Json::parse(line).value("event", ""); event.starts_with("User_LTV_"))
            cents.push_back(std::stoi(event.substr(9)));
    EXPECT_THAT(cents, testing::SizeIs(25)) << "up to 500 cents";
    EXPECT_TRUE(std::ranges::is_sorted(cents));
    EXPECT_THAT(errors, IsEmpty());
    // Currency codes are matched with their case. An unknown one is reported as an error and
    // leaves the value as it was.
    purchase.Currency = "eur";
    tracker.ApplyPurchase(purchase);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Not found currency rate for eur")));
    EXPECT_NEAR(profile.LTV, 4.99 / 0.92 + 0.02, 1e-9);
    // These two were bound in the container and not made by Start, so the fixture's destructor
    // does not dispose them.
    rates.Dispose();
    revenue.Dispose();
}

TEST_F(AttributionTest, ActivePlayIsToldEveryFiveMinutesToWhomeverTheCampaignBrought)
{
    config.MistplayGPSToken = "active_play";
    // Bound and not started on its own as elsewhere, so that the controller under test can get
    // this same instance from the container.
    auto& adjust = container->Bind<AdjustController>();
    container->Build();
    Detach(adjust.LoadAsync({}));
    // Time is passed in steps of the largest size allowed, because one long frame would not count
    // in full.
    auto play = [](double seconds) {
        for (double passed = 0; passed < seconds; passed += Time::MaximumStep)
            FrameLoop::RunFrame(Time::MaximumStep);
    };
    Start<MistplayController>();
    // A link without the campaign's word changes nothing. The next one carries it and marks the
    // profile.
    sdk.deeplink.Publish("pimbrel://somewhere");
    EXPECT_FALSE(profile.MistplayUser);
    sdk.deeplink.Publish("pimbrel://start?from=MISTPLAY_INSTALL");
    EXPECT_TRUE(profile.MistplayUser);
    // More than five minutes pass, but without a touch they are not active play.
    play(400);
    EXPECT_THAT(Told(), IsEmpty()) << "nobody has touched the screen for long";
    // The finger stays down for the 301 seconds, which counts as activity throughout, so one
    // period of 300 seconds is completed and told once.
    EventSystem::Touch(TouchKind::Down, 0, {10, 10});
    EventSystem::Dispatch();
    play(301);
    EXPECT_THAT(Told(), ElementsAre("active_play"));
    // The clock started at midnight and about 701 seconds have passed, so the hour is still 00.
    // The time carries seven decimals and an offset.
    EXPECT_THAT(Utilities::JsonText(Utilities::JsonWriter().Write(sdk.details)),
                testing::ContainsRegex(R"("TimeStamp":"2026-03-01T00:[0-9:]{5}[.][0-9]{7}[+])"));
    // The event system outlives the test, so the finger is lifted before the next one.
    EventSystem::Touch(TouchKind::Up, 0, {10, 10});
    EventSystem::Dispatch();
    adjust.Dispose();
}

} // namespace Corvanne::Core

/*
 * Tests MaxMediator against a TestMaxSdk that counts loads and shows and passes on the events a
 * test tells it. A test starts the mediator, tells events for a format and plays frames, since
 * retries, time limits and the search for a connection move on with game time. Loads and shows are
 * tasks, and the tests check that these end in good time with the right state, whether the sdk
 * answers, fails, stays silent or the mediator is disposed. The last tests follow consent and the
 * banner through the profile.
 */
#include "Core/Outside/Max/MaxMediator.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Outside/Banner/IBannerAdFilter.hpp"
#include "Core/Outside/Max/IPrebidSdk.hpp"
#include "Core/Outside/Max/MaxMediatorConfig.hpp"
#include "Core/Panels/Advertisement/AdsMediator.hpp"
#include "Tests/Core/Base/CrashReports.hpp"
#include "Tests/Core/Outside/TestMaxSdk.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

namespace {

using enum MaxAdEventKind;
using enum MaxAdFormat;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The test flips the flag directly; nobody is told of the change.
struct Filter final : Object, IBannerAdFilter {
    bool isAllowed = true;
    bool IsBannerAllowed() override { return isAllowed; }
};

struct MaxMediatorTest : CoreTest {
    std::shared_ptr<Container> container = Container::Create();
    TestMaxSdk& sdk = container->Bind<TestMaxSdk>();
    CrashReports& crashes = container->Bind<CrashReports>();
    Filter& filter = container->Bind<Filter>();
    CommonProfile& profile = container->Bind<CommonProfile>();
    MaxMediatorConfig& config = container->Bind<MaxMediatorConfig>();
    NetworkService& network = container->Bind<NetworkService>();
    // Set in the constructor, after the services bound before it; the container owns the mediator.
    MaxMediator* mediator = nullptr;
    bool isOnline = true;

    MaxMediatorTest()
    {
        container->Bind<SilentPrebidSdk>();
        container->Bind<CommonConfig>();
        container->Bind<QuellonConfig>();
        container->Bind<UserInfo>();
        container->Bind<Wallet>();
        mediator = &container->Bind<MaxMediator>();
        config.RewardAdUnitIdGPS = "videos";
        config.InterAdUnitIdGPS = "breaks";
        config.BannerAdUnitIdGPS = "banner";
        config.AmazonAppIdAndroid = "bids";
        // Asks the fixture anew at each call, so a test can cut and restore the connection by
        // setting isOnline.
        network.IsDeviceOnline = [this] { return isOnline; };
        container->Build();
    }
    ~MaxMediatorTest() override
    {
        // Ends the pending loads and shows and gives them two frames to finish while the members
        // they may use still exist.
        mediator->Dispose();
        PlayFrames(2);
    }
    void Start() { Detach(mediator->LoadAsync({})); }
    // One frame stands for 0.02 seconds, so 3.4 seconds are 170 frames. Rounding matters, as a
    // quotient just below a whole number would otherwise lose a frame.
    static void Play(double seconds) { PlayFrames(static_cast<int>(std::lround(seconds / 0.02))); }
};

} // namespace

TEST_F(MaxMediatorTest, FailedLoadsAreTriedAgainEachTimeLaterUnlessSomebodyAsks)
{
    Start();
    EXPECT_EQ(sdk.loads, 1); // by itself at the start
    // Both join the load that is already running, so the count stays at 1 and one failure answers
    // both.
    auto first = mediator->LoadRewardVideoAsync(), second = mediator->LoadRewardVideoAsync();
    EXPECT_EQ(sdk.loads, 1);
    sdk.Tell(Rewarded, LoadFailed);
    EXPECT_EQ(first.Get().State, AdLoadState::MediatorError);
    EXPECT_EQ(second.Get().Error, first.Get().Error);

    // Checks 0.1 seconds before and after the expected moment, so that a retry that comes too
    // early is noticed as well as one that is missing.
    auto expectNextLoadAfter = [&](double seconds) {
        auto before = sdk.loads;
        Play(seconds - 0.1);
        EXPECT_EQ(sdk.loads, before) << seconds;
        Play(0.2);
        EXPECT_EQ(sdk.loads, before + 1) << seconds;
    };
    expectNextLoadAfter(0.5);
    sdk.Tell(Rewarded, LoadFailed);
    expectNextLoadAfter(1.5);
    sdk.Tell(Rewarded, LoadFailed);
    Play(1);
    // Asking starts a load at once instead of waiting for the next retry. Its failure still counts
    // in the series: the waits seen are 0.5 and 1.5 and, after this fourth failure, 7.5 seconds.
    // Doubling the wait and adding 0.5 fits them, with 3.5 for the one cut short here.
    auto asked = mediator->LoadRewardVideoAsync();
    EXPECT_EQ(sdk.loads, 4);
    sdk.Tell(Rewarded, LoadFailed);
    expectNextLoadAfter(7.5);
    EXPECT_THAT(errors, ElementsAre("RewardVideo - Can't load reward video videos. Error: no luck")) << "once for all";
    sdk.Tell(Rewarded, Loaded);
    EXPECT_TRUE(mediator->IsRewardedVideoReady());
    // A video that is already loaded is given out at once, so the count stays at the five loads
    // made so far.
    EXPECT_EQ(mediator->LoadRewardVideoAsync().Get().Impression->Network, "friends");
    EXPECT_EQ(sdk.loads, 5);
}

TEST_F(MaxMediatorTest, EveryShowEndsWithAnAnswer)
{
    Start();
    struct Case {
        const char* name;
        MaxAdFormat format;
        std::vector<MaxAdEventKind> events;
        AdShowState state;
        bool isDisplayed;
        std::string status;
    };
    // A rewarded video counts as Showed once the reward has come, even if it never closes; closed
    // without one it is Closed. An interstitial needs no reward. A DisplayFailed takes back an
    // earlier Displayed, and a show without a single event ends as Unexpected.
    for (auto& [name, format, events, state, isDisplayed, status] : std::vector<Case>{
             {"watched", Rewarded, {Displayed, ReceivedReward, Hidden}, AdShowState::Showed, true, "hidden"},
             {"left early", Rewarded, {Displayed, Hidden}, AdShowState::Closed, true, "hidden"},
             {"a break", Interstitial, {Displayed, Hidden}, AdShowState::Showed, true, "hidden"},
             {"broken", Rewarded, {Displayed, DisplayFailed}, AdShowState::MediatorError, false, "failed"},
             {"never closed", Rewarded, {Displayed, ReceivedReward}, AdShowState::Showed, true, "timeout"},
             {"silent", Rewarded, {}, AdShowState::Unexpected, false, "timeout"}}) {
        auto show = [&, format = format] {
            return format == Rewarded ? mediator->ShowRewardedVideoAsync("shop", {}, {})
                                      : mediator->ShowInterVideoAsync("shop", {}, {});
        };
        EXPECT_EQ(show().Get().State, AdShowState::NotReady) << name;
        sdk.Tell(format, Loaded);
        auto answer = show();
        EXPECT_EQ(show().Get().State, AdShowState::NotReady) << name; // a second one
        EXPECT_EQ(profile.Music, AudioState::TemporaryMuted) << name;
        for (auto event : events)
            sdk.Tell(format, event);
        // Shows that were closed or failed are answered by now. The other two run into the time
        // limit, which lies between 3.4 and 3.6 seconds.
        Play(3.4);
        EXPECT_EQ(answer.IsFinished(), status != "timeout") << name;
        Play(0.2);
        ASSERT_TRUE(answer.IsFinished()) << name;
        EXPECT_EQ(answer.Get().State, state) << name;
        EXPECT_EQ(answer.Get().Displayed, isDisplayed) << name;
        EXPECT_EQ(crashes.keys["last_ad_show_status"], status) << name;
        EXPECT_EQ(profile.Music, AudioState::Enabled) << name;
    }
    EXPECT_THAT(crashes.texts, testing::Contains(HasSubstr("MaxSdk not responding.")));

    sdk.Tell(Rewarded, Loaded);
    auto shows = sdk.shows;
    // With SkipAds the caller is answered as if the video had been watched, and the sdk is not
    // asked to show one.
    profile.SkipAds = true;
    auto skipped = mediator->ShowRewardedVideoAsync("shop", {}, {});
    Play(0.1);
    EXPECT_EQ(skipped.Get().State, AdShowState::Showed);
    EXPECT_EQ(sdk.shows, shows);
}

TEST_F(MaxMediatorTest, WhoeverWaitsForAVideoThatNeverComesIsToldInTime)
{
    config.RewardAdUnitIdGPS = ""; // so that every load fails at once
    Start();
    // These static functions take a time limit and go on waiting through failed loads, unlike the
    // mediator's own, whose task ends with the first failure. For the interstitial no event is
    // told at all, and the limit answers that just the same.
    for (auto load : {&AdsMediator::LoadRewardVideoAsync, &AdsMediator::LoadInterVideoAsync}) {
        auto loading = load(*mediator, 5, {});
        Play(4.9);
        EXPECT_FALSE(loading.IsFinished());
        Play(0.2);
        ASSERT_TRUE(loading.IsFinished());
        EXPECT_EQ(loading.Get().Error, "Ad wasn't loaded during 5 seconds");
    }
}

TEST_F(MaxMediatorTest, NobodyWaitsForAMediatorThatHasEnded)
{
    Start();
    sdk.Tell(Rewarded, Loaded);
    auto show = mediator->ShowRewardedVideoAsync("shop", {}, {});
    auto load = AdsMediator::LoadInterVideoAsync(*mediator, 5, {});
    // One second is less than either time limit, so the answers below come from Dispose. The
    // fixture's destructor calls Dispose again, which therefore has to bear a second call.
    Play(1);
    mediator->Dispose();
    Play(0.1);
    EXPECT_EQ(show.Get().State, AdShowState::Canceled);
    EXPECT_EQ(load.Get().State, AdLoadState::Canceled);
    EXPECT_TRUE(mediator->LoadInterVideoAsync().IsFinished()) << "nor for one that is asked for later";
}

TEST_F(MaxMediatorTest, TheSdkWaitsForAConnectionAndHearsOfConsent)
{
    isOnline = false;
    Start();
    Play(2);
    // Ready without a connection, so that an offline start is not held up; shows are answered with
    // NotReady meanwhile.
    EXPECT_EQ(mediator->State(), ServiceState::Ready);
    EXPECT_EQ(mediator->ShowRewardedVideoAsync("shop", {}, {}).Get().State, AdShowState::NotReady);
    profile.Gdpr = GdprState::Applied;
    EXPECT_FALSE(sdk.hasConsent) << "nobody knows yet whether there is more to ask";
    profile.MustAnswerAboutData = false;
    // Gdpr keeps its value here, so its listeners are told by hand to look at the profile again.
    profile.Gdpr.Notify();
    EXPECT_TRUE(sdk.hasConsent);
    profile.Gdpr = GdprState::Declined;
    EXPECT_FALSE(sdk.hasConsent);
    EXPECT_EQ(sdk.loads, 0);
    isOnline = true;
    Play(2);
    EXPECT_EQ(sdk.loads, 1);
    EXPECT_EQ(mediator->CountryCode(), "DE");
}

TEST_F(MaxMediatorTest, TheBannerStandsOnlyWhileNothingIsAgainstIt)
{
    Start();
    EXPECT_EQ(mediator->BannerHeight(), 162);
    mediator->IsBannerRequired() = true;
    EXPECT_TRUE(sdk.hasBanner);
    Subscription first, second;
    struct Case {
        const char* name;
        std::function<void(bool)> forbid;
    };
    // Each reason has to hide the banner alone, and lifting it has to bring the banner back. A row
    // must therefore leave nothing behind that would still hide it in the next one.
    for (auto& [name, forbid] : std::vector<Case>{
             {"not wanted", [&](bool is) { mediator->IsBannerRequired() = !is; }},
             {"a popup", [&](bool is) { first = is ? mediator->TemporaryDisableBanner() : Subscription(); }},
             {"no-ads", [&](bool is) { profile.NonConsumables.GetOrAdd("noads") = is; }},
             {"a subscription", [&](bool is) {
                  profile.SubscriptionStatus =
                      is ? Orbisk::SubscriptionStatus::Trial : Orbisk::SubscriptionStatus::ExpiredTrial;
              }}}) {
        forbid(true);
        Play(0.04);
        EXPECT_FALSE(sdk.hasBanner || mediator->IsBannerActive()) << name;
        forbid(false);
        Play(0.04);
        EXPECT_TRUE(sdk.hasBanner && mediator->IsBannerActive()) << name;
    }
    first = mediator->TemporaryDisableBanner(); // one popup after another
    second = mediator->TemporaryDisableBanner();
    // The second popup still stands, so closing the first may not bring the banner back.
    first.Dispose();
    Play(0.04);
    EXPECT_FALSE(sdk.hasBanner);
    mediator->ForgetBannerHiders();
    // This one was already forgotten, and disposing it late must not take the count below 0.
    second.Dispose();
    EXPECT_EQ(mediator->BannerHidersCount(), 0);

    filter.isAllowed = false;
    // Switched off and on again, so that the filter is asked anew.
    mediator->IsBannerRequired() = false;
    mediator->IsBannerRequired() = true;
    EXPECT_FALSE(sdk.hasBanner);
    config.BannerAdUnitIdGPS = "";
    EXPECT_EQ(mediator->BannerHeight(), 0);
}

} // namespace Corvanne::Core

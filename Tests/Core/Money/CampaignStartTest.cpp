/*
 * Runs the campaign SDK together with the services that the game puts around it: user id,
 * sessions, remote values, server time, offers and links. StartGame builds a new container and
 * loads the services in a fixed order, LookAway plays a pause and a return, and LeaveGame takes it
 * all down while the SDK keeps running. Most changes are made by writing a new file and then
 * looking away, as the services ask again when the player comes back.
 */
#include "CampaignSdk/Lto.hpp"
#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Money/Campaigns/FocusSync.hpp"
#include "Core/Money/Campaigns/HotSessionStartTrigger.hpp"
#include "Core/Money/Campaigns/OfferKey.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonInitializer.hpp"
#include "Core/Money/Campaigns/QuellonRemoteConfig.hpp"
#include "Tests/CampaignSdk/SdkTest.hpp"

namespace Corvanne::Core {

namespace {

using testing::HasSubstr;

// The campaign SDK as the game starts it, and what follows it.
struct CampaignStartTest : Orbisk::SdkTest {
    std::shared_ptr<Container> game;

    // Ends the services while the SDK test underneath still exists, since a base is destroyed
    // after this.
    ~CampaignStartTest() override { LeaveGame(); }
    // Starts one service and doesn't wait for it; the empty stop token means that this load is
    // never cancelled.
    template <class T>
    T& Load()
    {
        auto& service = game->Resolve<T>();
        Detach(service.LoadAsync({}));
        return service;
    }
    // Binds everything first and loads afterwards, because the services find each other in the
    // finished container. Only the services named below are loaded; the others are just there to
    // be resolved.
    void StartGame()
    {
        game = Container::Create();
        game->Bind<CommonProfile>();
        game->Bind<CommonConfig>();
        game->Bind<QuellonConfig>();
        game->Bind<ConfigService>();
        game->Bind<AppEventRelay>();
        // Replaces the question to the device, so the tests don't depend on a real connection.
        game->Bind<NetworkService>().IsDeviceOnline = [] { return true; };
        game->Bind<NetworkTimeService>();
        game->Bind<UserInfo>();
        game->Bind<QuellonInitializer>();
        game->Bind<QuellonRemoteConfig>();
        game->Bind<QuellonCampaigns>();
        game->Bind<QuellonService>();
        game->Bind<DeepLinkCampaignsService>();
        game->Bind<FocusSync>();
        game->Bind<HotSessionStartTrigger>();
        game->Build();
        Load<NetworkTimeService>();
        Load<QuellonInitializer>();
        Load<UserInfo>();
        Load<QuellonRemoteConfig>();
        Load<DeepLinkCampaignsService>();
        Load<FocusSync>();
        Load<HotSessionStartTrigger>();
        Settle();
    }
    // Can be called twice, as after a test that has already left. The services are disposed while
    // the container still holds them all, and only then is it let go.
    void LeaveGame()
    {
        if (!game)
            return;
        for (auto service : game->ResolveAll<Service>())
            service->Dispose();
        game.reset();
    }
    template <class T>
    T& Get()
    {
        return game->Resolve<T>();
    }
    // The player leaves the game for some seconds and returns. PauseTime has to be set before the
    // clock moves on, as the time away is measured from it.
    void LookAway(double seconds)
    {
        Application::SetFocus(false);
        Get<CommonProfile>().PauseTime = Time::UtcNow();
        Time::Advance(seconds);
        Application::SetFocus(true);
        Settle();
    }
};

} // namespace

TEST_F(CampaignStartTest, ThePlayerKeepsTheIdAndTheSessionsAreCounted)
{
    // The old count goes on: 7 stored sessions make the first one here 8.
    Preferences::SetInt("User.Session", 7); // counted before there was an SDK
    auto id = Application::DeviceId();
    for (int session : {8, 9}) {
        StartGame();
        EXPECT_EQ(**Get<UserInfo>().Session(), session);
        EXPECT_EQ(Get<UserInfo>().Id(), id);
        LeaveGame();
        // A new container on an SDK that is still running belongs to the same session, so the
        // number stays. It rises to 9 in the next round because the SDK has been shut down in
        // between.
        StartGame(); // a restart inside the running program
        EXPECT_EQ(**Get<UserInfo>().Session(), session);
        LeaveGame();
        Orbisk::OrbiskManager::ShutDown();
    }
}

TEST_F(CampaignStartTest, RemoteValuesCountAtOnceAndAgainWhenThePlayerComesBack)
{
    data.Write("RemoteConfig.json", R"({"wheels": 3.5, "radio": false, "colour": "blue", "extras": ["bell"]})");
    StartGame();
    auto& remote = Get<QuellonRemoteConfig>();
    EXPECT_EQ(remote.State(), ServiceState::Ready);
    double number = 0;
    // Starts as true, so the false that is read must have come from the file.
    bool flag = true;
    std::string text;
    EXPECT_TRUE(remote.TryGetValue("wheels", number) && number == 3.5);
    EXPECT_TRUE(remote.TryGetValue("radio", flag) && !flag);
    EXPECT_TRUE(remote.TryGetValue("colour", text) && text == "blue");
    // A list can be asked for as text and comes as its JSON.
    EXPECT_TRUE(remote.TryGetValue("extras", text) && text == R"(["bell"])");
    // A number isn't handed out as text, and an unknown name gives nothing.
    EXPECT_FALSE(remote.TryGetValue("wheels", text) || remote.TryGetValue("nothing", flag));

    int updates = 0;
    auto listening = remote.OnFeaturesUpdated().Subscribe([&] { ++updates; });
    data.Write("RemoteConfig.json", R"({"wheels": 4})");
    // The first return brings the new value. The second finds the same file again and must not
    // tell the listeners, hence one update.
    LookAway(1);
    LookAway(1);
    EXPECT_EQ(updates, 1);
    EXPECT_TRUE(remote.TryGetValue("wheels", number) && number == 4);
}

TEST_F(CampaignStartTest, TheServersClockIsKnownSoonAndMayBeWithheld)
{
    WriteOwn(R"({"server": {"time": 3600}})");
    StartGame();
    auto& time = Get<NetworkTimeService>();
    EXPECT_TRUE(time.IsNetworkTimeProtected());
    // The server is an hour ahead of the device: 3600 seconds.
    EXPECT_EQ((time.UtcNow() - Utilities::DateTime(Time::UtcNow())).TotalSeconds(), 3600);
    WriteOwn(R"({"server": {"time": "withheld"}})");
    // Once the server withholds its time, the hour is dropped too and the device's clock counts
    // again.
    LookAway(1);
    EXPECT_FALSE(time.IsNetworkTimeProtected());
    EXPECT_EQ(time.UtcNow(), Utilities::DateTime(Time::UtcNow()));
}

TEST_F(CampaignStartTest, AWithdrawnOfferIsNewWhenItComesBack)
{
    WriteOwn(R"({"offers": [{"name": "sale", "spot": "shop"}]})");
    StartGame();
    auto offers = Orbisk::OrbiskManager::Lto::GetActiveLtoOffers();
    ASSERT_EQ(offers.size(), 1u);
    auto& viewed = Get<CommonProfile>().ViewedLimitedTimeOffer;
    // Viewed refers to the list in the profile itself, so what the return changes shows here. The
    // second key belongs to no offer.
    viewed = {GetOfferKey(offers[0]), "another"};
    WriteOwn("{}");
    LookAway(1);
    // Only the key of the offer that was withdrawn goes; a key that never had an offer here stays.
    EXPECT_THAT(viewed, testing::ElementsAre("another"));
}

TEST_F(CampaignStartTest, WhoeverComesBackIsAskedForOnceWithTheTimeAwayAndTheLink)
{
    // The blanks around the link must be gone when it is sent.
    Application::OpenLink(" pimbrel://gift ");
    StartGame();
    LookAway(90.5);
    EXPECT_THAT(Sent(), testing::Not(HasSubstr("hot_session_start"))) << "the session has not begun";
    // Begins the session; from here on a return counts.
    Detach(Get<QuellonService>().RequestSessionStartCampaign());
    LookAway(90.5);
    // A second return right after the first, with no new time away, must not ask again.
    Application::SetFocus(false);
    Application::SetFocus(true);
    auto sent = Sent();
    // The 90.5 seconds are sent as whole seconds, 90.
    auto asked = sent.find(R"("spot":"hot_session_start","params":{"away_time":90,"deep_link":"pimbrel://gift"})");
    ASSERT_NE(asked, std::string::npos) << sent;
    // Searches from a place inside the name already found, so another hit would be a second
    // request.
    EXPECT_EQ(sent.find("hot_session_start", asked + 20), std::string::npos) << sent;
}

TEST_F(CampaignStartTest, ExcludedLinksLeadNowhere)
{
    StartGame();
    auto& config = Get<QuellonConfig>();
    auto& links = Get<DeepLinkCampaignsService>();
    // The list that comes with the build; the remote one is added to it.
    config.DeepLinkExcludeLocal = {"old"};
    struct Case {
        const char *remote, *link;
        bool isTaken;
    };
    // With "[]" the local entry still keeps "old" out. With "gone" in the remote list, "gone" is
    // refused and "new" gets through.
    for (auto& [remote, link, isTaken] :
         {Case{"", "old", true}, {"[]", "old", false}, {"[\"gone\"]", "gone", false}, {"[\"gone\"]", "new", true}}) {
        // Puts down a known link first, so a refused one shows by this value staying.
        links.OnDeepLinkActivated("before");
        config.DeepLinkExcludeRemote = remote;
        // The lists are joined here, so a changed remote text has no effect before this call.
        config.OnConfigUpdated();
        links.OnDeepLinkActivated(link);
        EXPECT_EQ(links.DeepLink().Value(), isTaken ? link : "before") << remote;
    }
    // A text that can't be parsed is reported once, and the local list alone remains in force.
    config.DeepLinkExcludeRemote = "[1";
    config.OnConfigUpdated();
    EXPECT_THAT(errors, testing::ElementsAre("Feature \"deep_link_exclude\" has invalid value"));
    EXPECT_THAT(*config.DeepLinkExcludeList, testing::ElementsAre("old"));
}

} // namespace Corvanne::Core

/*
 * Checks the life cycle of the static OrbiskManager: what it answers before the start, what a
 * failed or second start does, and what survives Reset and ShutDown. Further tests cover what is
 * sent for placeholder products, offer handlers that throw, and the order in which TaskScheduler
 * runs queued work. Since the manager's state is static, the tests depend on the order of
 * subscribing, starting, resetting and shutting down. The last one repeats that cycle while
 * callbacks may still be arriving.
 */
#include "CampaignSdk/Features.hpp"
#include "CampaignSdk/Internal/TaskScheduler.hpp"
#include "CampaignSdk/Lto.hpp"
#include "CampaignSdk/OrbiskPresenter.hpp"
#include "CampaignSdk/Types/OrbiskException.hpp"
#include "Tests/CampaignSdk/SdkTest.hpp"

#include <atomic>
#include <thread>

namespace Corvanne::Orbisk {

using testing::ElementsAre;
using testing::IsEmpty;

using OrbiskManagerTest = SdkTest;

TEST_F(OrbiskManagerTest, OnlyItsStartMakesItAnswer)
{
    // Catches just the "not initialized" exception; any other kind escapes and fails the test.
    auto problem = [](auto call) -> std::string {
        try {
            call();
            return "";
        } catch (const OrbiskNotInitializedException& failure) {
            return failure.what();
        }
    };
    // Nothing has been started yet, so this also shows that shutting down an idle manager is
    // allowed.
    OrbiskManager::ShutDown();
    EXPECT_FALSE(OrbiskManager::Initialized());
    EXPECT_FALSE(OrbiskManager::Root());
    EXPECT_THAT(problem([] { OrbiskManager::Presenter(); }), testing::EndsWith("before use Presenter"));
    EXPECT_THAT(problem([] { OrbiskManager::Features::GetBool("a"); }), testing::EndsWith("GetBool"));
    EXPECT_THAT(problem([] { OrbiskManager::Lto::GetActiveLtoOffers(); }), testing::EndsWith("Lto.GetActiveLtoOffers"));
    std::string fake(ProductDef::FakeProductId);
    // The placeholder id is sorted out before the check for a start, so nothing is thrown; the
    // click below makes that check even for this id.
    EXPECT_EQ(problem([&] { OrbiskManager::TrackOrdinaryProductUsed(fake); }), "");
    EXPECT_THAT(problem([&] { OrbiskManager::TrackProductClickFor({}, fake); }), testing::EndsWith("TrackClickFor"));

    // A rejected configuration must leave no root behind, or the Start below would fail as a
    // second one.
    EXPECT_THROW(OrbiskManager::Initialize({}), std::invalid_argument);
    EXPECT_FALSE(OrbiskManager::Root());
    Start();
    EXPECT_TRUE(OrbiskManager::Initialized());
    EXPECT_THROW(Start(), OrbiskAlreadyInitializedException);
    EXPECT_EQ(&OrbiskManager::Presenter().GetNode(), World::FindActive("OrbiskPresenter"));
}

TEST_F(OrbiskManagerTest, ItsEventsEndWithResetAndWithShutDown)
{
    int early = 0, late = 0;
    auto first = OrbiskManager::OnConfigLoaded().Subscribe([&] { ++early; });
    Start();
    EXPECT_EQ(early, 1) << "whoever subscribed before the start hears it, too";
    // Reset drops the subscribers: the load that Sync brings about reaches second, while early
    // stays at 1.
    OrbiskManager::Reset();
    auto second = OrbiskManager::OnConfigLoaded().Subscribe([&] { ++late; });
    OrbiskManager::Sync();
    Settle();
    EXPECT_EQ(early, 1);
    EXPECT_EQ(late, 1);
    OrbiskManager::ShutDown();
    // A second ShutDown in a row must do nothing. The restart then leaves late at 1 and a single
    // root in the world.
    OrbiskManager::ShutDown();
    Start();
    EXPECT_EQ(late, 1);
    EXPECT_EQ(World::Roots().size(), 1u);
}

TEST_F(OrbiskManagerTest, ProductsThatOnlyLeadSomewhereAreNotReported)
{
    Start();
    auto before = Sent().size();
    std::string fake(ProductDef::FakeProductId);
    OrbiskManager::TrackProductsImpression(CampaignType::External, {fake});
    EXPECT_EQ(Sent().size(), before);
    // The placeholder is taken out of the list and the rest is sent; with no other product in it,
    // as above, nothing is sent at all.
    OrbiskManager::TrackProductsImpression(CampaignType::External, {fake, "real"});
    EXPECT_THAT(Sent(), testing::HasSubstr(R"("products":["real"])"));
    // Unlike an impression, a click on the placeholder is still reported, but without its id.
    OrbiskManager::TrackProductClickFor(CampaignType::External, fake);
    EXPECT_THAT(Sent(), testing::HasSubstr(R"("report":"click")"));
    EXPECT_THAT(Sent(), testing::Not(testing::HasSubstr("fake")));
    // An empty address is logged as an error, not thrown to the caller.
    OrbiskManager::SetUserEmail("");
    EXPECT_THAT(errors, ElementsAre(testing::EndsWith("validation failed with an error: Empty")));
}

TEST_F(OrbiskManagerTest, AFailingHandlerDoesNotKeepTheNextOfferAway)
{
    WriteOwn(R"({ "offers": [ { "name": "a", "spot": "x" }, { "name": "b", "spot": "x" } ] })");
    std::string heard;
    auto hearing = OrbiskManager::Lto::OnAdded().Subscribe([&](const LtoInfo& offer) {
        heard += offer.CampaignName;
        // Thrown once for each offer, yet b is still heard after a. The error count below covers
        // the whole start, so a change to the offers or to the start's logging can alter it.
        throw std::runtime_error("no room");
    });
    Start();
    EXPECT_EQ(heard, "ab");
    EXPECT_EQ(errors.size(), 4u);
}

TEST_F(OrbiskManagerTest, WorkForTheMainThreadKeepsItsOrder)
{
    auto& node = World::Add(Node::Create("Queue"));
    auto& scheduler = node.Add<TaskScheduler>();
    PlayFrames(1);
    std::string done;
    scheduler.Enqueue([&] { done += "a"; });
    EXPECT_EQ(done, "a") << "nothing waited: it ran at once";
    // Work from another thread waits for the next frame. The join makes sure that b, the failing
    // task and c are queued before d is added.
    std::thread([&] {
        scheduler.Enqueue([&] {
            done += "b";
            // Runs while the queue is being worked off, with others still waiting, so e goes
            // behind d instead of running at once; the same frame still reaches it.
            scheduler.Enqueue([&] { done += "e"; });
        });
        // A task that throws costs one logged error and doesn't stop c, d and e.
        scheduler.Enqueue([] { throw std::runtime_error("oops"); });
        scheduler.Enqueue([&] { done += "c"; });
    }).join();
    scheduler.Enqueue([&] { done += "d"; });
    EXPECT_EQ(done, "a") << "nothing overtakes what waits";
    PlayFrames(1);
    EXPECT_EQ(done, "abcde");
    EXPECT_EQ(errors.size(), 1u);
}

// Meant for the thread sanitizer above all: the plug-in goes on calling while the SDK goes and comes.
TEST_F(OrbiskManagerTest, MayShutDownAndStartWhileThePluginCallsBack)
{
    WriteOwn(R"({ "campaigns": [ { "name": "a", "spot": "one" } ], "offers": [ { "name": "o", "spot": "x" } ] })");
    // Atomic because handlers may run on different threads; a plain int would be a data race of
    // the test's own making.
    std::atomic<int> heard = 0;
    for (int round = 0; round < 50; ++round) {
        // The handlers hold this by reference, so a call that comes after the round reads freed
        // memory, which a sanitizer can report. Being declared before hearing, it is destroyed
        // after it.
        auto local = std::make_unique<std::string>("gone with the round");
        Disposables hearing;
        hearing += OrbiskManager::OnConfigLoaded().Subscribe([&] { heard += static_cast<int>(local->size() > 0); });
        hearing +=
            OrbiskManager::OnSessionChanged().Subscribe([&](int) { heard += OrbiskManager::SessionNumber() > 0; });
        hearing +=
            OrbiskManager::Lto::OnAdded().Subscribe([&](auto&) { heard += static_cast<int>(local->size() > 0); });
        hearing += OrbiskManager::Features::OnFeaturesUpdated().Subscribe([&] { ++heard; });
        OrbiskManager::Initialize(Config());
        // Not kept in hearing, so ShutDown alone has to end this one before local goes.
        OrbiskManager::SubscribeCampaignUpdates("a",
                                                [&](CampaignPtr) { heard += static_cast<int>(local->size() > 0); });
        // The round number goes into both files, so each round's updates find content that differs
        // from the last.
        data.Write("RemoteConfig.json", R"({ "round": )" + std::to_string(round) + "}");
        WriteOwn(R"({ "campaigns": [ { "name": "a", "spot": "one", "perSession": )" + std::to_string(round + 1) +
                 R"( } ], "offers": [ { "name": "o", "spot": "x", "hours": )" + std::to_string(round + 1) + "} ] }");
        for (int i = 0; i < 3; ++i)
            OrbiskManager::ResetAndForceUpdate();
        // Plays 0, 1 or 2 frames, and odd rounds unsubscribe before the shutdown while even ones
        // do so after it. Six rounds cover every pairing: round 3 plays none and clears first,
        // round 4 plays one and doesn't.
        PlayFrames(round % 3);
        if (round % 2)
            hearing.Clear();
        OrbiskManager::ShutDown();
    }
    // Without this the test would pass even if no handler had ever run.
    EXPECT_GT(heard, 0);
    EXPECT_THAT(errors, IsEmpty());
}

} // namespace Corvanne::Orbisk

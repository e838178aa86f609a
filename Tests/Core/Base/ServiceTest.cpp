/*
 * Follows services from binding through their dependencies to a final state, then checks how they
 * log and end. Each test gives the services their work and dependencies first and calls Load
 * afterwards, because dependencies are collected there once. Tasks are completed by hand or by
 * playing frames, so the states in between can be looked at.
 */
#include "Core/Base/Services/Service.hpp"
#include "Tests/Core/Base/CrashReports.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Not a service itself: Shop and Market share it, so a dependency can be named by what a service
// offers.
struct IStore {
    virtual ~IStore() = default;
};

// A service whose work a test can swap, finished at once unless replaced. The using lines let
// tests call these members of Service from outside.
struct TestService : Service {
    std::function<Task<>(std::stop_token)> work = [](auto) { return FinishedTask(); };

    Task<> InitializeAsync(std::stop_token token) override { return work(token); }

    using Service::AddDisposer;
    using Service::Log;
    using Service::LogError;
    using Service::LogException;
    using Service::StartAfter;
};
struct Shop final : TestService, IStore {};
struct Market final : TestService, IStore {};
struct Wallet final : TestService {};

struct ServiceTest : CoreTest {
    std::shared_ptr<Container> container = Container::Create();
    Shop& shop = container->Bind<Shop>();
    Market& market = container->Bind<Market>();
    Wallet& wallet = container->Bind<Wallet>();
    std::stop_source start;

    // Every service collects its dependencies before the first one loads, so the order of binding
    // doesn't decide who waits for whom. The tasks are detached, and their outcome is read from
    // the states.
    void Load()
    {
        container->Build();
        std::vector<Service*> services = container->ResolveAll<Service>();
        for (auto service : services)
            service->CollectDependencies(services);
        for (auto service : services)
            Detach(service->LoadAsync(start.get_token()));
    }
};

} // namespace

TEST_F(ServiceTest, InitialisesAfterEveryServiceThatHasTheNeededInterface)
{
    CompletionSource<> shopOpen, marketOpen;
    // The copy in the lambda refers to the same completion, so setting it in the test ends the
    // shop's work.
    shop.work = [=](auto) { return shopOpen.GetTask(); };
    market.work = [=](auto) { return marketOpen.GetTask(); };
    wallet.StartAfter<IStore>();
    wallet.StartAfter<Shop>();
    Load();
    // Shop is asked for twice, by interface and by type, but is listed once.
    EXPECT_THAT(wallet.Dependencies(), ElementsAre(&shop, &market));
    shopOpen.TrySet();
    EXPECT_EQ(shop.State(), ServiceState::Ready);
    EXPECT_EQ(wallet.State(), ServiceState::WaitingForDependencies);
    marketOpen.TrySet();
    EXPECT_EQ(wallet.State(), ServiceState::Ready);
    EXPECT_TRUE(wallet.LoadAwaiter().IsFinished());
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ServiceTest, AFailedServiceReleasesThoseWhoWaitForIt)
{
    shop.work = [](auto) -> Task<> { throw std::runtime_error("the shop burned down"); };
    wallet.StartAfter<Shop>();
    Load();
    EXPECT_EQ(shop.State(), ServiceState::Failed);
    EXPECT_TRUE(shop.LoadAwaiter().IsFinished());
    // Waiting is for the end of the other's load, not for its success.
    EXPECT_EQ(wallet.State(), ServiceState::Ready);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("the shop burned down")));
}

// Shop throws a cancellation of its own while the start goes on, and still becomes Ready. Market
// and the waiting Wallet are stopped by the token of the start and fail, without an error in the
// log.
TEST_F(ServiceTest, OnlyTheCancellationOfTheStartCountsAsAFailure)
{
    shop.work = [](auto) -> Task<> { throw OperationCancelled(); };
    market.work = [](std::stop_token token) { return Delay(100, token); };
    wallet.StartAfter<Market>();
    Load();
    EXPECT_EQ(shop.State(), ServiceState::Ready);
    start.request_stop();
    PlayFrames(1);
    EXPECT_EQ(market.State(), ServiceState::Failed);
    EXPECT_EQ(wallet.State(), ServiceState::Failed);
    EXPECT_TRUE(wallet.LoadAwaiter().IsFinished());
    // The two awaiters differ here: the one for loading ends on failure too, the one for the start
    // doesn't.
    EXPECT_FALSE(wallet.StartAwaiter().IsFinished());
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ServiceTest, OnlyARequiredServiceIsMissed)
{
    shop.StartAfter<CrashReports>();
    // Asking for a pointer makes the dependency optional, so the single error belongs to the line
    // above.
    shop.StartAfter<CrashReports*>();
    Load();
    EXPECT_THAT(errors, ElementsAre("[0][ERROR][Shop]: Trying to add CrashReports as dependency but it isn't exist in "
                                    "SceneContext"));
    EXPECT_EQ(shop.State(), ServiceState::Ready);
}

TEST_F(ServiceTest, EndsItsSubscriptionsWhenItIsDisposed)
{
    int ended = 0;
    Load();
    shop.AddDisposer(Subscription([&] { ++ended; }));
    shop.Dispose();
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(shop.State(), ServiceState::Disabled);
}

TEST_F(ServiceTest, LogsWithItsNameAndTheFrameOnTheMainThreadOnly)
{
    // No frame number yet, as this comes before Load. On another thread it is left out as well,
    // even after frames have been played.
    shop.LogError("early");
    Load();
    PlayFrames(3);
    shop.LogError("late");
    std::thread([&] { shop.LogError("aside"); }).join();
    EXPECT_THAT(errors, ElementsAre("[ERROR][Shop]: early", "[3][ERROR][Shop]: late", "[ERROR][Shop]: aside"));
#ifdef ENABLE_CORE_LOGGING
    shop.Log("told");
    EXPECT_THAT(infos, ElementsAre("[3][LOG][Shop]: told"));
#endif
}

TEST_F(ServiceTest, AnExceptionWithATextGoesToTheCrashReporterAndOneWithoutToTheLog)
{
    auto failure = std::make_exception_ptr(std::runtime_error("torn"));
    Load();
    // No crash reporter is bound yet, and the text doesn't go to the log instead, so this call
    // leaves no trace.
    shop.LogException(failure, "nobody hears this");
    auto& reports = container->Bind<CrashReports>();
    shop.LogException(failure, "buying");
    shop.LogException(failure);
    EXPECT_THAT(reports.texts, ElementsAre("[EXCEPTION][Shop]: buying/torn"));
    EXPECT_THAT(errors, ElementsAre("Shop: torn"));
}

} // namespace Corvanne::Core

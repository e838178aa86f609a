/*
 * Plays purchases from the click to the following starts of the game, against a store that lives
 * in memory. A Process builds the container, loads its services and ends them again when it leaves
 * its scope. Between two of them only the Account and the profile files on disk remain, which is
 * how the tests stand for a restart or a crash. The store does nothing until its Opening is set,
 * and work moves on as frames are played, so a test opens the store, plays frames and then looks
 * at the wallet, the reports and the held transactions. A test that provokes errors must empty the
 * list itself, since the fixture expects none at its end.
 */
#include "Core/Base/Analytics/AnalyticsProfile.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Device/AppEventRelay.hpp"
#include "Core/Base/Device/DiskSpaceService.hpp"
#include "Core/Base/Device/NativeService.hpp"
#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Money/Purchases/PurchasesProfile.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Purchases/SubscriptionWatch.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Tests/CoreTest.hpp"
#include "Tests/FileSteps.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Core {
namespace {

using enum CampaignResult;
using Orbisk::SubscriptionStatus;
using testing::ElementsAre;
using testing::IsEmpty;
using Utilities::DateTime;

// The player's account at the store. It lives on when the game ends.
struct Account {
    // A consumable stays here until it is finished, pending or not. Other types stay after that
    // too, marked as finished.
    std::vector<StoreTransaction> Held;
    // Counts accepted orders, pending ones included, and gives the transactions their ids: "1",
    // "2" and so on. Forgetting doesn't reset it, so an id isn't used again.
    int Paid = 0;
};

// Answers as the test tells it to, and fails the test itself when a transaction is finished that
// the account no longer holds.
class Store final : public Object, public IStore {
public:
    explicit Store(Account& account) : _account(account) {}

    StoreAnswer Next = StoreAnswer::Bought;
    bool Reachable = true, CanFinish = true;
    // Static, so that it can be set before a Process builds its store. It outlasts the test's
    // stores, so whoever clears it must set it again.
    static inline bool CanForget = true;
    // Connect stays unfinished until this is set, which lets a test buy or restore before the
    // store is ready.
    CompletionSource<> Opening;
    // Runs before any money is taken, while the purchase is still under way.
    std::function<void()> WhileItsWindowStands = [] {};
    // Runs when the account holds the transaction but the game hasn't got its answer yet, the
    // worst moment to be killed.
    std::function<void()> AfterPayment = [] {};

    bool IsReachable() override { return Reachable; }
    Task<> Connect() override { return Opening.GetTask(); }
    Task<std::vector<StoreProduct>> DescribeProducts(std::vector<std::string> ids) override
    {
        std::vector<StoreProduct> sold{{"pack", StoreProductType::Consumable, 3, "EUR", ""},
                                       {"no_ads", StoreProductType::NonConsumable, 5, "EUR", ""},
                                       {"pass", StoreProductType::Subscription, 7, "EUR", ""}};
        // An id the store doesn't sell is left out silently, without an error.
        std::erase_if(sold, [&](auto& product) { return std::ranges::find(ids, product.Id) == ids.end(); });
        return FinishedTask(sold);
    }
    Task<StorePurchase> Buy(std::string id, OfferedProduct offered) override
    {
        // Gives up control once, so that the caller sees an unfinished purchase and has to play
        // frames.
        co_await NextFrame();
        WhileItsWindowStands();
        if (Next == StoreAnswer::Cancelled || Next == StoreAnswer::Failed)
            co_return {Next, {}, "no money"};
        // Type is left alone for a pack, and Finish relies on its being Consumable then.
        StoreTransaction transaction{std::to_string(++_account.Paid), id};
        if (id == "no_ads")
            transaction.Type = StoreProductType::NonConsumable;
        if (id == "pass") {
            transaction.Type = StoreProductType::Subscription;
            transaction.ExpiresAt = DateTime(Time::UtcNow()).AddDays(7);
        }
        transaction.IsPending = Next == StoreAnswer::Pending;
        // What was offered travels with the transaction, so a later run can give it without
        // knowing the campaign.
        transaction.Offered = std::move(offered);
        _account.Held.push_back(transaction);
        AfterPayment();
        co_return {Next, transaction};
    }
    void Approve()
    {
        // All held transactions are approved but only the last is announced, and there must be at
        // least one, as back() needs an element.
        for (auto& transaction : _account.Held)
            transaction.IsPending = false;
        _approved.Publish(_account.Held.back());
    }
    void Finish(const StoreTransaction& transaction) override
    {
        // Thrown before the account is touched, so the transaction is still held and comes back at
        // the next start.
        if (!CanFinish)
            throw std::runtime_error("the store is closed");
        auto held = std::ranges::find(_account.Held, transaction.Id, &StoreTransaction::Id);
        if (held == _account.Held.end())
            return void(ADD_FAILURE() << "the player was given " << transaction.ProductId << " a second time");
        // Only a consumable leaves the account, which makes it possible to finish it once and no
        // more. The others stay to be restored.
        if (transaction.Type == StoreProductType::Consumable)
            _account.Held.erase(held);
        else
            held->IsFinished = true;
    }
    Task<std::vector<StoreTransaction>> Owned() override { return FinishedTask(_account.Held); }
    const Subject<const StoreTransaction&>& OnApproved() const override { return _approved; }
    void Forget() override
    {
        if (!CanForget)
            throw std::runtime_error("the disk is full");
        _account.Held.clear();
    }

private:
    Account& _account;
    Subject<const StoreTransaction&> _approved;
};

// Stands for the wallet: it puts what was bought into the profile.
class Purse final : public Object, public IPurchaseHandler {
public:
    void ApplyPurchase(const PurchaseInfo& purchase) override
    {
        // Adds the real price, so the sum tells whether a purchase given in a later run still knew
        // what it cost.
        _profile->LTV = _profile->LTV + purchase.RealPrice.ToDouble();
        for (auto& payout : purchase.Product->Payout) {
            auto& owned = _profile->Wallet.GetOrAdd(payout.Type);
            // Quantities are floats and the wallet counts whole numbers, so a fraction would be
            // cut off.
            owned = owned.Value() + static_cast<int>(payout.Quantity);
        }
    }

private:
    Need<CommonProfile> _profile{this};
};

struct SentNames final : AnalyticsDriver {
    AnalyticsDriverConfig config;
    std::vector<std::string> sent;

    const AnalyticsDriverConfig& Config() const override { return config; }
    void SetUserProperties(const Utilities::NamedValues&) override {}
    Task<> InternalLoad() override { return FinishedTask(); }
    // Only the names are kept, in order of sending, so a test can compare the whole course of a
    // purchase.
    void SendEvent(const std::string& name, const AnalyticsParams&) override { sent.push_back(name); }
};

// Everything but the pass pays 5 hops, and no_ads pays 1 no_ads on top. So buying a pack and
// no_ads makes 10 hops, a sum several tests count on.
std::shared_ptr<const Orbisk::ProductDef> Product(const std::string& id)
{
    if (id == "pass")
        return std::make_shared<Orbisk::SubscriptionProduct>(id);
    return std::make_shared<Orbisk::InAppProduct>(
        id, id != "no_ads", nullptr, Utilities::BoxedMap(),
        Orbisk::ProductDef::Payouts{{"hop", 5}, {"no_ads", id == "no_ads" ? 1.f : 0.f}});
}

// The part of a running game in which things are bought. Leaving it is the end of that process.
struct Process {
    // Must stay the first member: the fields below are bound through it, and members are
    // initialised in the order they are declared.
    std::shared_ptr<Container> container = Container::Create();
    CommonProfile& profile = container->Bind<CommonProfile>();
    CommonConfig& config = container->Bind<CommonConfig>();
    Store& store;
    SentNames& reports;
    PurchasesService& service;

    // The comma in the last initialiser calls BindOthers before the service is bound. Extra
    // bindings have to come through bindMore, because the container is built in the body.
    explicit Process(
        Account& account, std::function<void(Container&)> bindMore = [](Container&) {})
        : store(container->Bind<Store>(account)),
          reports(container->Bind<SentNames>()),
          service((BindOthers(), container->Bind<PurchasesService>()))
    {
        bindMore(*container);
        container->Build();
        config.Currencies = {{.ValueType = CurrencyValueType::Currency},
                             {.ValueType = CurrencyValueType::NonConsumable}};
        config.Currencies[0].Name = "hop";
        config.Currencies[1].Name = "no_ads";
        // The loads are started and not waited for, so the constructor returns even if the store
        // isn't open or a service is held up.
        for (auto part : container->ResolveAll<Service>())
            Detach(part->LoadAsync({}));
    }
    void BindOthers()
    {
        container->Bind<PurchasesProfile>();
        container->Bind<AnalyticsProfile>();
        container->Bind<AnalyticsConfig>();
        container->Bind<ModuleHistory>();
        container->Bind<AppEventRelay>();
        container->Bind<Purse>();
        container->Bind<PurchaseHandler>();
        container->Bind<StringTableLocalizer>();
        container->Bind<NativeService>();
        container->Bind<DiskSpaceService>();
        container->Bind<ProfileService>();
        container->Bind<UserInfo>();
        container->Bind<AnalyticsService>();
        container->Bind<SubscriptionWatch>();
        container->Bind<PurchasesService::ResetPurchasesLocker>();
    }
    // Services go before the container that holds them. The frames and the queued work after that
    // let what was already started come to its end, so that nothing of this run reaches into the
    // next one's files.
    ~Process()
    {
        for (auto part : container->ResolveAll<Service>())
            part->Dispose();
        container->Dispose();
        CoreTest::PlayFrames(2);
        Aside::Finish();
        MainThread::RunPosted();
    }
    // Makes the store ready and tells the service what is on offer. Tests that only set Opening do
    // so to have a ready store whose products nobody has described.
    void Open()
    {
        store.Opening.TrySet();
        service.FetchProducts({Product("pack"), Product("no_ads")});
    }
    CampaignResult Buy(const std::string& id)
    {
        auto purchase = service.Purchase({Product(id), "home"});
        // The store itself uses up one frame; the others are for the steps around it.
        CoreTest::PlayFrames(3);
        return purchase.Get();
    }
    int Owned(const std::string& name) { return profile.Wallet.GetOrAdd(name); }
};

struct PurchasesTest : CoreTest {
    Account account;
    // The clock starts at a fixed day and moves by frames and Advance, so timeouts and expiry come
    // out the same on each run.
    PurchasesTest() { Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(2026) / 3 / 1)); }
    ~PurchasesTest() override { EXPECT_THAT(errors, IsEmpty()); }
};

} // namespace

TEST_F(PurchasesTest, EveryPurchaseIsReportedAndLeavesTheGameAsItWas)
{
    struct Case {
        StoreAnswer answer;
        CampaignResult result;
        int hops;
        std::vector<std::string> events;
        std::string product = "pack";
        bool reachable = true;
    };
    // A case without its last two members buys a reachable pack. The store doesn't sell "cake", so
    // it fails even though the next answer would be Bought. Without a connection the attempt is
    // reported, but not as a failure.
    for (auto& [answer, result, hops, events, product, reachable] : std::vector<Case>{
             {StoreAnswer::Bought, Applied, 5, {"buy", "buy_success"}},
             {StoreAnswer::Pending, Delayed, 0, {"buy"}},
             {StoreAnswer::Cancelled, Declined, 0, {"buy", "buy_fail"}},
             {StoreAnswer::Failed, Failed, 0, {"buy", "buy_fail"}},
             {StoreAnswer::Bought, Failed, 0, {"buy", "buy_fail"}, "cake"},
             {StoreAnswer::Bought, NoInternet, 0, {"buy"}, "pack", false},
         }) {
        SCOPED_TRACE(Utilities::EnumName(result) + " " + product);
        // Account and profiles are cleared for each case, or the hops and the counter of the one
        // before would add up.
        account = {};
        std::filesystem::remove_all(ProfileService::ProfilesDirectory());
        Process game(account);
        game.Open();
        game.store.Next = answer;
        game.store.Reachable = reachable;
        auto& focus = game.container->Resolve<AppEventRelay>();
        int focusEvents = 0;
        auto hearing = focus.OnEventFired().Subscribe([&](AppEventType) { ++focusEvents; });
        game.store.WhileItsWindowStands = [&] {
            // Losing and regaining the focus is what the store's window does to the game; the
            // count further down must not see it.
            Application::SetFocus(false);
            Application::SetFocus(true);
            // Read without playing a frame: a second purchase is turned away at once and not
            // queued.
            EXPECT_EQ(game.service.Purchase({Product("pack"), "home"}).Get(), None) << "one at a time";
            EXPECT_EQ(game.service.RestorePurchases().Get(), RestorePurchasesResult::PurchasingIsBusy);
        };
        std::vector<CampaignResult> finished;
        auto watching = game.service.OnPurchaseFinished().Subscribe(
            [&](const PurchaseOutcome& outcome) { finished.push_back(outcome.Result); });

        EXPECT_EQ(game.Buy(product), result);
        EXPECT_EQ(game.Owned("hop"), hops);
        EXPECT_EQ(game.profile.PurchasesCounter, hops ? 1 : 0);
        EXPECT_EQ(game.reports.sent, events);
        EXPECT_THAT(finished, ElementsAre(result));
        EXPECT_EQ(account.Held.size(), result == Delayed ? 1u : 0u) << "the store may forget a pack that was given";
        EXPECT_EQ(focusEvents, 0) << "the store's window is not the player's leaving";
        EXPECT_FALSE(EventSystem::IsBlocked());
        // Shows that the focus is only muted for the length of the purchase: leaving afterwards is
        // heard again.
        Application::SetFocus(false);
        EXPECT_EQ(focusEvents, 1);
        Application::SetFocus(true);
    }
}

TEST_F(PurchasesTest, WhoeverBuysBeforeTheStoreIsReadyWaitsForItButNotForEver)
{
    Process game(account);
    // Before the store has told a price, the label is the translated word for buying.
    EXPECT_EQ(game.service.Prices["pack"]->ToString(), game.container->Resolve<ILocalizer>().Translate("button.buy"));
    auto purchase = game.service.Purchase({Product("pack"), "home"});
    PlayFrames(100);
    // Input stays blocked while the purchase waits for the store, and the wait is not yet over
    // after 100 frames, or 2 seconds.
    EXPECT_TRUE(EventSystem::IsBlocked());
    game.Open();
    PlayFrames(3);
    EXPECT_EQ(purchase.Get(), Applied);
    EXPECT_EQ(game.service.Prices["pack"]->ToString(), "3,00\u00A0€");

    Process other(account);
    purchase = other.service.Purchase({Product("pack"), "home"});
    // A frame lasts 0.02 seconds, so a timeout of 10 seconds would take 500 frames, and 5 more
    // leave room for the steps after it. This store is never opened.
    PlayFrames(static_cast<int>(other.config.PurchaseStoreInitRetryTimeoutSecs / 0.02) + 5);
    EXPECT_EQ(purchase.Get(), Failed);
    EXPECT_FALSE(EventSystem::IsBlocked());
}

// Whatever moment the program is killed at, the next start finds a paid pack given once, and the store's books closed.
TEST_F(PurchasesTest, KilledAtAnyMomentOfAPurchaseThePlayerGetsWhatTheyPaidForOnce)
{
    struct Killed {
        std::filesystem::path folder;
        Account account;
    };
    std::vector<Killed> killed;
    // Copies the data folder and the account together, as they stand at this moment. Taken apart
    // they wouldn't fit each other, and the restart would be tested on a state that can't occur.
    auto kill = [&] {
        auto folder = data.path.string() + "-killed" + std::to_string(killed.size());
        std::filesystem::copy(data.path, folder, std::filesystem::copy_options::recursive);
        killed.push_back({folder, account});
    };
    {
        Process game(account);
        game.Open();
        PlayFrames(2);
        // Takes a copy at the steps of writing files too, so that half-written states are among
        // them.
        FileSteps listening(kill);
        game.store.AfterPayment = kill;
        EXPECT_EQ(game.Buy("pack"), Applied);
        kill();
    }
    // Two copies are taken by hand, so more than ten proves that the file steps were really heard.
    EXPECT_GT(killed.size(), 10u);
    int paid = 0;
    // The account is taken by reference: the second start must go on with what the first left in
    // it.
    for (auto& [folder, left] : killed) {
        paid += left.Paid;
        Application::SetDataFolder(folder);
        // The first start gives what is owed; the second shows that this was written down and
        // isn't done again.
        for (int start = 1; start <= 2; ++start) {
            Process game(left);
            // The campaign that sold the pack is over: nobody else knows what was in it.
            game.store.Opening.TrySet();
            PlayFrames(3);
            // Paid is 0 in copies from before the payment and 1 in later ones, so the player must
            // have 0 or 5 hops, whatever the files said.
            EXPECT_EQ(game.Owned("hop"), 5 * left.Paid) << folder << ", start " << start;
            EXPECT_EQ(game.profile.PurchasesCounter, left.Paid) << folder;
            EXPECT_THAT(left.Held, IsEmpty()) << folder;
            EXPECT_THAT(game.container->Resolve<PurchasesProfile>().Offered, IsEmpty()) << folder;
        }
        std::filesystem::remove_all(folder);
    }
    // Each copy adds 0 or 1, so at least six of them were taken after the payment, where something
    // can be lost or doubled.
    EXPECT_GT(paid, 5);
    Application::SetDataFolder(data.path);
}

TEST_F(PurchasesTest, AStoreThatCantCloseItsBooksMakesNoPurchaseFailNorComeTwice)
{
    {
        Process game(account);
        game.Open();
        game.store.CanFinish = false;
        EXPECT_EQ(game.Buy("pack"), Applied);
        // Taking the list out also empties it, which the fixture's last check needs.
        EXPECT_EQ(std::exchange(errors, {}).size(), 1u);
    }
    Process game(account);
    game.Open();
    PlayFrames(2);
    // The held pack comes up again in this run: it must be recognised as given and only be
    // finished.
    EXPECT_EQ(game.Owned("hop"), 5);
    EXPECT_THAT(account.Held, IsEmpty());
}

TEST_F(PurchasesTest, AnApprovedPurchaseIsGivenAsItWasOfferedAndSoldOnceUntilThen)
{
    for (bool isFromOldVersion : {false, true}) {
        SCOPED_TRACE(isFromOldVersion);
        account = {};
        std::filesystem::remove_all(ProfileService::ProfilesDirectory());
        {
            Process game(account);
            game.Open();
            game.store.Next = StoreAnswer::Pending;
            EXPECT_EQ(game.Buy("pack"), Delayed);
            game.store.Next = StoreAnswer::Bought;
            // The store would sell now, but the first pack still waits, so the answer is Delayed
            // and no second payment is made. Paid ends at 2: the waiting pack and no_ads.
            EXPECT_EQ(game.Buy("pack"), Delayed);
            EXPECT_EQ(game.Buy("no_ads"), Applied) << "the others are for sale";
            EXPECT_EQ(account.Paid, 2);
            // These 5 hops come with no_ads, not from the pack.
            EXPECT_EQ(game.Owned("hop"), 5);
        }
        auto notes = ProfileService::GetSectionPath("Purchases");
        if (isFromOldVersion) {
            // The older form has nothing on the transaction and notes the offer in the profile
            // under the transaction's id, here "1". In the other round the notes are deleted, so
            // the transaction alone must be enough.
            account.Held[0].Offered.reset();
            Utilities::SafeFile::Write(notes, R"({"Offered": {"1": {"Placement": "home", "Items": {"hop": 5}}}})");
        } else
            std::filesystem::remove(notes);
        Process game(account);
        game.store.Opening.TrySet();
        PlayFrames(2);
        EXPECT_EQ(game.Owned("hop"), 5);
        // The store announces its last transaction, which is no_ads, and still the waiting pack
        // has to be found and given.
        game.store.Approve();
        PlayFrames(2);
        EXPECT_EQ(game.Owned("hop"), 10);
        // 5 for no_ads in the first run and 3 for the pack in this one.
        EXPECT_EQ(game.profile.LTV, 8) << "its price is told, though nothing in this run offers it";
        EXPECT_THAT(game.reports.sent, ElementsAre("buy_success"));
        // Once the waiting pack was given, it is for sale again.
        EXPECT_EQ(game.Buy("pack"), Applied);
    }
}

TEST_F(PurchasesTest, NothingIsSoldWhileItCouldNotBeWrittenDown)
{
    Process game(account);
    game.Open();
    PlayFrames(2);
    auto obstacle = ProfileService::GetSectionPath("Unfinished", true);
    // A folder with something in it stands where the file should go, so writing that file fails.
    std::filesystem::create_directories(obstacle / "x");
    EXPECT_EQ(game.Buy("pack"), Failed);
    // The refusal comes before the store is asked, so no money was taken.
    EXPECT_EQ(account.Paid, 0);
    EXPECT_FALSE(std::exchange(errors, {}).empty());
    std::filesystem::remove_all(obstacle);
    // Now the disk fails only after the service went to the store. The payment can't be taken
    // back, so the player gets the pack, but the transaction stays unfinished.
    game.store.WhileItsWindowStands = [&] { std::filesystem::create_directories(obstacle / "x"); };
    EXPECT_EQ(game.Buy("pack"), Applied);
    EXPECT_EQ(account.Held.size(), 1u) << "what isn't on the disk yet comes again at the next start";
    errors.clear();
}

// A clock that was set back makes what was paid look as if it waited.
TEST_F(PurchasesTest, WhatWaitsAgainAfterItWasGivenIsNotGivenTwice)
{
    {
        Process game(account);
        game.Open();
        // Keeps the pack in the account after it was given, so that it can be made to wait again
        // below.
        game.store.CanFinish = false;
        EXPECT_EQ(game.Buy("pack"), Applied);
        errors.clear();
    }
    account.Held.back().IsPending = true;
    Process game(account);
    game.Open();
    PlayFrames(2);
    game.store.Approve();
    PlayFrames(2);
    // The approval finds a pack that was given before: it is only finished, so the hops stay at 5
    // and the account becomes empty.
    EXPECT_EQ(game.Owned("hop"), 5);
    EXPECT_THAT(account.Held, IsEmpty());
}

TEST_F(PurchasesTest, WhoeverCountsPurchasesHasStartedWhenALateOneComes)
{
    // Holds up the start of the game until the test lets it end.
    struct Slow final : Service {
        CompletionSource<> end;
        Task<> InitializeAsync(std::stop_token) override { return end.GetTask(); }
    };
    // A paid pack left from an earlier run, without a note of what was offered. Open describes the
    // product, so that alone doesn't hold it back.
    account.Held.push_back({"1", "pack"});
    Process game(account, [](Container& container) { container.Bind<Slow>(); });
    game.Open();
    PlayFrames(5);
    // The store is ready by now; it is the unfinished service that keeps the pack waiting.
    EXPECT_EQ(game.Owned("hop"), 0);
    game.container->Resolve<Slow>().end.TrySet();
    PlayFrames(2);
    EXPECT_EQ(game.Owned("hop"), 5);
}

TEST_F(PurchasesTest, ADeletedProfileGetsBackWhatIsOwnedForEverAndNoAmounts)
{
    {
        Process game(account);
        game.Open();
        EXPECT_EQ(game.Buy("no_ads"), Applied);
        EXPECT_EQ(game.Buy("pack"), Applied);
        EXPECT_EQ(game.Owned("hop"), 10);
        // All that the account holds is already in the profile, so there is nothing to give back.
        EXPECT_EQ(game.service.RestorePurchases().Get(), RestorePurchasesResult::NothingRestore);
    }
    std::filesystem::remove_all(ProfileService::ProfilesDirectory());
    {
        Process game(account);
        auto restoring = game.service.RestorePurchases();
        // At 0.02 seconds a frame this is 2.6 seconds, enough for the restoring to give up on the
        // closed store.
        PlayFrames(130);
        EXPECT_EQ(restoring.Get(), RestorePurchasesResult::StoreNotReady);
        game.store.Opening.TrySet();
        PlayFrames(2);
        EXPECT_EQ(game.Owned("no_ads"), 0) << "nobody knows yet what the product gives";
        // The store is open already; what matters here is that the products are described, which
        // lets no_ads be restored without another request.
        game.Open();
        PlayFrames(2);
        EXPECT_EQ(game.Owned("no_ads"), 1);
        // The product also carries 5 hops, but an amount may have been spent long ago, so only the
        // lasting part returns. Nor does it count as a purchase.
        EXPECT_EQ(game.Owned("hop"), 0);
        EXPECT_THAT(game.profile.BoughtNonConsumables, ElementsAre("no_ads"));
        EXPECT_EQ(game.profile.PurchasesCounter, 0);
        game.store.Reachable = false;
        EXPECT_EQ(game.service.RestorePurchases().Get(), RestorePurchasesResult::NoInternet);
    }
}

TEST_F(PurchasesTest, ASubscriptionEndsInItsTimeAndAResetForgetsIt)
{
    {
        Process game(account);
        game.Open();
        EXPECT_EQ(game.Buy("pass"), Applied);
        EXPECT_EQ(game.profile.SubscriptionStatus, SubscriptionStatus::Paid);
        // Waits are in days and add up: the pass ends on day 7, and the clock stands at day 6,
        // 106, 6 and 7.1. The status follows the clock back as well, so an expiry seen by a wrong
        // clock isn't final.
        for (auto& [wait, status] :
             std::vector<std::pair<double, SubscriptionStatus>>{{6, SubscriptionStatus::Paid},
                                                                {100, SubscriptionStatus::ExpiredPaid}, // a wrong clock
                                                                {-100, SubscriptionStatus::Paid},
                                                                {1.1, SubscriptionStatus::ExpiredPaid}}) {
            Time::Advance(wait * 24 * 3600);
            PlayFrames(1);
            EXPECT_EQ(game.profile.SubscriptionStatus, status) << wait;
        }
        // Bought on day 7.1, the first runs to 14.1. The second is bought on 13.1 and runs to
        // 20.1, so on 19.1 the status must come from the later end.
        for (auto week : {"first", "second"}) { // the second is paid while the first still runs
            EXPECT_EQ(game.Buy("pass"), Applied);
            Time::Advance(6 * 24 * 3600);
            PlayFrames(1);
            EXPECT_EQ(game.profile.SubscriptionStatus, SubscriptionStatus::Paid) << week;
        }
        EXPECT_EQ(game.Buy("no_ads"), Applied);
        // Only the saved mark asks for the reset; it is carried out at the next start.
        game.profile.ResetPurchasesInProgress = true;
        game.profile.Save(true);
    }
    Process game(account);
    game.Open();
    PlayFrames(2);
    EXPECT_EQ(game.profile.SubscriptionStatus, SubscriptionStatus::Inactive);
    EXPECT_THAT(game.profile.BoughtNonConsumables, IsEmpty());
    EXPECT_FALSE(game.profile.ResetPurchasesInProgress);
}

// It would take what is bought after it.
TEST_F(PurchasesTest, AResetThatFailsIsNotTriedAgainLater)
{
    {
        Process game(account);
        game.Open();
        game.profile.ResetPurchasesInProgress = true;
        game.profile.Save(true);
    }
    // Set before the next Process is built, since the reset may run as soon as its store opens.
    Store::CanForget = false;
    {
        Process game(account);
        game.Open();
        // Lets the reset fail first, so that no_ads is bought after it.
        PlayFrames(2);
        EXPECT_EQ(game.Buy("no_ads"), Applied);
    }
    EXPECT_EQ(std::exchange(errors, {}).size(), 1u);
    Store::CanForget = true;
    Process game(account);
    game.Open();
    PlayFrames(2);
    // Forgetting would work in this run, so no_ads is only still here if the failed reset had
    // cleared its mark.
    EXPECT_THAT(game.profile.BoughtNonConsumables, ElementsAre("no_ads"));
    EXPECT_EQ(account.Held.size(), 1u);
}

} // namespace Corvanne::Core

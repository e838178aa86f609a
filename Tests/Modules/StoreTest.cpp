/*
 * Tests the test store's purchases from the tap on its card to what the player owns after a
 * restart. Buy starts a purchase, taps the given answer and waits for the result; StartAgain shows
 * what was kept. The store's account is a file of its own, StoreAccount.json, so the tests can
 * block it, copy it, or delete the profiles without it.
 */
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Tests/FileSteps.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using Core::CampaignResult;

namespace {

struct StoreTest : GameTest {
    static Core::PurchaseInfo Offer(const std::string& id, const std::string& item, bool isConsumable)
    {
        return {std::make_shared<Orbisk::InAppProduct>(id, isConsumable, nullptr, Utilities::BoxedMap(),
                                                       Orbisk::ProductDef::Payouts{{item, 5}}),
                "home"};
    }
    static Core::PurchasesService& Purchases() { return Get<Core::PurchasesService>(); }
    static CampaignResult Buy(const Core::PurchaseInfo& offer, const char* answer)
    {
        auto purchase = Purchases().Purchase(offer);
        // The purchase has to wait for the card; if it were finished already, the tap below would
        // have nothing to answer.
        EXPECT_FALSE(purchase.IsFinished());
        Tap(answer);
        PlayUntil("the store's answer", [&] { return purchase.IsFinished(); });
        return purchase.Get();
    }
    void StartAgain()
    {
        Quit();
        Launch();
        WaitForBoard();
    }
    static bool HasNoAds() { return Get<Core::Wallet>().NonConsumables.Get(Core::NonConsumableType::NoAds); }
};

} // namespace

TEST_F(StoreTest, WhatIsBoughtInTheTestStoreIsKept)
{
    WaitForBoard();
    auto pack = Offer("booster_pack", "hop", true), noAds = Offer("no_ads", "no_ads", false);
    auto hops = Owned(BaseCurrencyType::Transfer);
    // The answer on the card decides the result: Cancel is declined, Fail has failed, Buy is
    // applied and Later is delayed. Only Buy gives something at once.
    EXPECT_EQ(Buy(pack, "Cancel"), CampaignResult::Declined);
    EXPECT_EQ(Buy(pack, "Fail"), CampaignResult::Failed);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops);
    EXPECT_EQ(Buy(pack, "Buy"), CampaignResult::Applied);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5);
    EXPECT_EQ(Buy(noAds, "Buy"), CampaignResult::Applied);
    EXPECT_TRUE(HasNoAds());
    EXPECT_EQ(Buy(pack, "Later"), CampaignResult::Delayed);

    StartAgain();
    // The delayed pack must not come just because of the restart; its approval follows a little
    // later and makes it 10.
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5);
    EXPECT_TRUE(HasNoAds());
    PlayUntil("the approved purchase", [&] { return Owned(BaseCurrencyType::Transfer) == hops + 10; });

    Quit();
    // The profiles go while the program is closed, so it can't write them again.
    std::filesystem::remove_all(Core::ProfileService::ProfilesDirectory());
    Launch();
    WaitFor("GdprPanel"); // all is new to the player
    Play(0.5);
    Tap("Play");
    WaitForBoard();
    PlayUntil("that no advertisements come", [] { return HasNoAds(); });
    // The store gives back what is owned for good, but packs that were used up don't return, so
    // the hops are as at the beginning.
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops);
}

TEST_F(StoreTest, WhatCantBeWrittenDownWasNeverBought)
{
    WaitForBoard();
    auto pack = Offer("booster_pack", "hop", true);
    auto hops = Owned(BaseCurrencyType::Transfer);
    auto account = data.path / "StoreAccount.json";
    // A folder that isn't empty stands where the file belongs, so the file can be neither written
    // nor moved there.
    std::filesystem::create_directories(account / "full");
    EXPECT_EQ(Buy(pack, "Buy"), CampaignResult::Failed);
    EXPECT_EQ(std::exchange(errors, {}).size(), 1u);
    std::filesystem::remove_all(account);
    EXPECT_EQ(Buy(pack, "Buy"), CampaignResult::Applied);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5);
    StartAgain();
    // The failed purchase must not turn up after a restart; only the second one counts.
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5);
}

TEST_F(StoreTest, AnApprovalComesThoughTheClockIsPutBack)
{
    WaitForBoard();
    auto hops = Owned(BaseCurrencyType::Transfer);
    EXPECT_EQ(Buy(Offer("booster_pack", "hop", true), "Later"), CampaignResult::Delayed);
    // The approval has to depend on the time that passes in play: it isn't there after 20 seconds,
    // but it is after 32, although the clock shows the day before.
    Time::Advance(-24 * 3600);
    Play(20);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops);
    Play(12);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5);
}

// Each start sets the clock back to the same hour, which lies before the purchase.
TEST_F(StoreTest, KilledAfterThePaymentThePlayerGetsItOnceThoughTheClockIsBehind)
{
    WaitForBoard();
    auto hops = Owned(BaseCurrencyType::Transfer);
    std::vector<std::filesystem::path> killed; // while the store holds the purchase open
    {
        Core::FileSteps listening([&] {
            // There may be no account yet at the first calls, so a missing file counts as empty.
            auto account = Utilities::SafeFile::Read(data.path / "StoreAccount.json").value_or("");
            if (account.contains("booster_pack"))
                std::filesystem::copy(data.path,
                                      killed.emplace_back(data.path.string() + "-" + std::to_string(killed.size())),
                                      std::filesystem::copy_options::recursive);
        });
        Buy(Offer("booster_pack", "hop", true), "Buy");
    }
    // It stops the test here, because front and back below need entries.
    ASSERT_GT(killed.size(), 2u);
    // The first and the last copy are the earliest and the latest moment of the open purchase.
    // Both must end with 5 hops: none would mean it was lost, 10 that it was given twice.
    for (auto& folder : {killed.front(), killed.back()}) {
        Quit();
        std::filesystem::remove_all(data.path);
        std::filesystem::copy(folder, data.path, std::filesystem::copy_options::recursive);
        Launch();
        WaitForBoard();
        Play(32);
        EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 5) << folder;
    }
    // They lie outside the data folder, so they have to be removed here.
    for (auto& folder : killed)
        std::filesystem::remove_all(folder);
}

} // namespace Corvanne::Pimbrel

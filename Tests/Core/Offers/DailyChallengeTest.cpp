/*
 * Plays the daily challenge through whole months by moving a stepped clock, winning days and
 * opening chests. A win goes from the selected day through the event service into the profile's
 * lists, and the chest processor compares those lists with capacities read from remote values.
 * Clock, profile, services and processor share one container, so a change of date reaches them
 * once a frame has run. The tests cover turns of the month, clocks that jump years and back, and
 * dates that change between choosing a day and finishing it.
 */
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Config/DefaultJsonSerializer.hpp"
#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeMonthModel.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Tests/Core/Money/CampaignClient.hpp"

namespace Corvanne::Core {

using testing::ElementsAre;
using testing::IsEmpty;
using Utilities::DateTime;
using Month = DailyChallengeService::Month;

struct ChestValues final : Object, IRemoteConfig {
    std::string chests;
    Subject<> updated;

    const Subject<>& OnFeaturesUpdated() const override { return updated; }
    bool TryGetValue(std::string_view, bool&) const override { return false; }
    bool TryGetValue(std::string_view, double&) const override { return false; }
    bool TryGetValue(std::string_view key, std::string& value) const override
    {
        // The text is handed over even for a foreign key or when there are no chests; the returned
        // flag alone tells the caller whether to use it.
        value = chests;
        return key == "daily_challenge_config" && !chests.empty();
    }
};

struct DailyChallengeTest : PanelsTest {
    DailyChallengeProfile& days = container->Bind<DailyChallengeProfile>();
    DailyChallengeService& service = container->Bind<DailyChallengeService>();
    DailyChallengeEventService& events = container->Bind<DailyChallengeEventService>();
    DailyChallengeProcessor& processor = container->Bind<DailyChallengeProcessor>();
    ChestValues& values = container->Bind<ChestValues>();
    CampaignClient campaigns{*this};

    DailyChallengeTest()
    {
        container->Bind<ConfigService>();
        container->Bind<RemoteConfigService>();
        container->Bind<DefaultJsonSerializer>();
        container->Bind<StringTableLocalizer>();
        days.LastChestProgress = {0, 0};
    }
    // The program runs from this day on.
    void StartOn(int year, int month, int day)
    {
        // Clock and stored day agree before the container is built and the service loads, so a
        // test starts without a change of day to catch up with.
        SetToday(year, month, day);
        days.CurrentDay = DailyChallengeProfile::DeviceDay();
        container->Build();
        Detach(service.LoadAsync({}));
    }
    // Moves the clock and nothing else. The profile takes the new day when a frame runs, hence the
    // PlayFrames(1) after the calls in the tests.
    static void SetToday(int year, int month, int day)
    {
        Time::UseSteppedClock(std::chrono::sys_days(std::chrono::year(year) / month / day) + std::chrono::hours(12));
    }
    void Win(int day)
    {
        // The month comes from the profile's day and not from the clock, so a win lands in the
        // month the game believes in even where the two differ.
        auto month = days.Today();
        days.SelectedDay = DateTime(month.Year(), month.Month(), day);
        events.LevelCompleted();
    }
    void OpenChest()
    {
        // Showing comes first because it settles which month's chest is meant; the claim that
        // follows is booked to that one, even if the date has changed in between.
        processor.PreprocessShow();
        Claim();
    }
    void Claim()
    {
        auto creative = std::make_shared<Orbisk::CustomCreative>();
        creative->ScreenId = PanelIds::DailyChallengeChestPopup;
        auto campaign = std::make_shared<Orbisk::MixedCampaign>();
        campaign->Creative = creative;
        processor.ApplyPurchase({.Campaign = campaign});
    }
};

TEST_F(DailyChallengeTest, AMonthIsKeptForOneMoreAndThenForgotten)
{
    StartOn(2026, 1, 31);
    EXPECT_FALSE(service.IsDayRewardable(1, 31)) << "today costs no video";
    std::vector<bool> changes;
    auto hearing = service.OnMonthChanged().Subscribe([&](bool isNext) { changes.push_back(isNext); });
    days.RewardedDays.emplace_back(1, 30);
    Win(30);
    Win(31);
    // Winning the 31st again adds nothing, so two days are counted after three wins.
    Win(31);
    EXPECT_EQ(days.TotalPassedDays, 2);
    days.MonthsGarde = {1, 2};

    // One day back is not followed: today stays the 31st. With 30 and 31 passed, the latest open
    // day is the 29th.
    SetToday(2026, 1, 30); // a journey west
    PlayFrames(1);
    EXPECT_EQ(days.Today().Day(), 31);
    EXPECT_EQ(days.GetLastNotPassedDay(true).Day(), 29);

    // One month onward moves the current list to the previous one and shifts the pair {1, 2} to
    // {0, 1}, with a fresh zero in front.
    SetToday(2026, 2, 1);
    PlayFrames(1);
    EXPECT_THAT(days.PrevMonthPassedDays.Items(), ElementsAre(30, 31));
    EXPECT_THAT(days.CurrentMonthPassedDays.Items(), IsEmpty());
    EXPECT_THAT(days.MonthsGarde, ElementsAre(0, 1));

    Win(1);
    // The month number is unchanged, so the year has to be compared too. February 2026 is not the
    // month before February 2027, and its win on the 1st shows in neither list. Listeners hear
    // true for the single step and false for this leap.
    SetToday(2027, 2, 1); // the same month, a year later
    PlayFrames(1);
    EXPECT_THAT(days.PrevMonthPassedDays.Items(), IsEmpty());
    EXPECT_THAT(days.CurrentMonthPassedDays.Items(), IsEmpty());
    EXPECT_THAT(days.RewardedDays, IsEmpty());
    EXPECT_THAT(changes, ElementsAre(true, false));
}

TEST_F(DailyChallengeTest, AWrongClockTakesNothingAndGivesNothingTwice)
{
    values.chests = R"([{"daily_challenge_capacity": 1, "items": []}])";
    StartOn(2026, 3, 5);
    Win(4);
    OpenChest();
    days.RewardedDays.emplace_back(3, 1); // for a video
    // Both rounds visit the same wrong date. In the first, the win on the 20th fills the chest of
    // capacity 1 and it is opened. In the second, that day and that chest are already used up, so
    // the total stays at two: 4 March and 20 September.
    for (int times = 0; times < 2; ++times) {
        SetToday(2031, 9, 20);
        PlayFrames(1);
        Win(20);
        EXPECT_EQ(processor.IsAvailable(), times == 0);
        if (times == 0)
            OpenChest();
        SetToday(2026, 3, 5);
        PlayFrames(1);
        EXPECT_EQ(days.Today(), DateTime(2026, 3, 5));
        EXPECT_THAT(days.CurrentMonthPassedDays.Items(), ElementsAre(4));
        EXPECT_FALSE(processor.IsAvailable());
        EXPECT_FALSE(service.IsDayRewardable(3, 1));
    }
    EXPECT_EQ(days.TotalPassedDays, 2);

    SetToday(2026, 3, 28); // in the same month
    PlayFrames(1);
    for (int day = 25; day <= 28; ++day)
        Win(day);
    // Going back 23 days is followed, unlike the single day of a journey. Had the 28th remained
    // today, the answer would be the 24th, since 25 to 28 are passed.
    SetToday(2026, 3, 5);
    PlayFrames(1);
    EXPECT_EQ(days.GetLastNotPassedDay(true).Day(), 5);
    EXPECT_TRUE(service.IsMonthPlayable(Month::Current));
}

// An order takes a while, and so does a chest.
TEST_F(DailyChallengeTest, AClockThatIsPutRightMeanwhileTakesNothingAndGivesNothingTwice)
{
    values.chests = R"([{"daily_challenge_capacity": 1, "items": []}])";
    StartOn(2026, 9, 20);
    struct Case {
        DateTime chosen, today;
        std::vector<int> current, previous;
    };
    int won = 0;
    // A chosen day that lies ahead of today, or in the same month a year earlier, gives the win to
    // today: 5 March and 3 April. One in the month before goes to the previous list, across the
    // new year as well. 30 March seen from May fits neither list, so {3} is just April's earlier
    // win, yet the total still rises.
    for (auto& [chosen, today, current, previous] :
         std::vector<Case>{{{2026, 9, 20}, {2026, 3, 5}, {5}, {}},
                           {{2026, 3, 31}, {2026, 4, 1}, {}, {5, 31}}, // over midnight
                           {{2025, 4, 2}, {2026, 4, 3}, {3}, {5, 31}}, // the clock was not set
                           {{2025, 12, 31}, {2026, 1, 5}, {}, {31}},   // the game's first January shows that month
                           {{2026, 3, 30}, {2026, 5, 1}, {}, {3}}}) {
        SetToday(chosen.Year(), chosen.Month(), chosen.Day());
        PlayFrames(1);
        // The day is chosen under the first date and the level ends under the second, as when
        // midnight passes during play.
        days.SelectedDay = chosen;
        SetToday(today.Year(), today.Month(), today.Day());
        PlayFrames(1);
        events.LevelCompleted();
        EXPECT_THAT(days.CurrentMonthPassedDays.Items(), testing::ElementsAreArray(current)) << today.ToText();
        EXPECT_THAT(days.PrevMonthPassedDays.Items(), testing::ElementsAreArray(previous)) << today.ToText();
        EXPECT_EQ(days.TotalPassedDays, ++won);
    }

    // April's win on the 3rd fills its chest. It is shown in May and claimed in December, and it
    // still has to count as April's once the clock is back.
    EXPECT_TRUE(processor.IsPrevAvailable());
    processor.PreprocessShow();
    SetToday(2026, 12, 5);
    PlayFrames(1);
    Claim();
    SetToday(2026, 5, 1);
    PlayFrames(1);
    EXPECT_FALSE(processor.IsPrevAvailable());
}

TEST_F(DailyChallengeTest, EachChestIsGivenOnce)
{
    // The larger chest is listed first, but the one for two days is due first. No February has 31
    // days, so the other falls due when the 28th and last day is won.
    values.chests = R"([{"daily_challenge_capacity": 31, "items": []}, {"daily_challenge_capacity": 2, "items": []}])";
    StartOn(2026, 2, 28);
    Win(1);
    EXPECT_FALSE(processor.IsAvailable());
    Win(2);
    EXPECT_TRUE(processor.IsCurrentAvailable());
    // The last empty list belongs to the chest for two days, which is due now. No update is
    // published, so the single payout below shows that the text is read again when products are
    // filled.
    values.chests.replace(values.chests.rfind("[]"), 2, R"([{"bonus": "hop", "count": 5}])"); // the makers change it
    Orbisk::ProductList chest{
        std::make_shared<Orbisk::BonusProduct>("chest", nullptr, Utilities::BoxedMap(), Orbisk::ProductDef::Payouts())};
    processor.ModifyProducts(chest);
    EXPECT_EQ(chest[0]->Payout.size(), 1u);
    OpenChest();
    EXPECT_FALSE(processor.IsAvailable());
    for (int day = 3; day <= 27; ++day)
        Win(day);
    EXPECT_FALSE(processor.IsAvailable());
    Win(28); // no day is left in this month
    EXPECT_TRUE(processor.IsAvailable());

    SetToday(2026, 3, 1);
    PlayFrames(1);
    EXPECT_TRUE(processor.IsPrevAvailable());
    OpenChest();
    EXPECT_FALSE(processor.IsAvailable());
    // None is taken in March so far, and both of February's are, the second having been opened a
    // month late.
    EXPECT_THAT(days.ReceivedMonthChest.Items(), ElementsAre(0, 2));
}

TEST_F(DailyChallengeTest, MonthsTakeTurnsWithTheirChests)
{
    values.chests = R"([{"daily_challenge_month": 0, "daily_challenge_capacity": 3, "items": []},
                        {"daily_challenge_month": 1, "daily_challenge_capacity": 5, "items": []}])";
    StartOn(2026, 2, 3);
    EXPECT_EQ(processor.GetCurrentModel(Month::Current)->Capacity, 5);
    EXPECT_EQ(processor.GetCurrentModel(Month::Previous)->Capacity, 3);
}

TEST_F(DailyChallengeTest, TheCalendarHasRoomForEveryMonth)
{
    using enum DailyChallengeDayModel::States;
    StartOn(2026, 8, 5); // the first is a Saturday
    days.CurrentMonthPassedDays.Reset({1, 2, 5});
    // Six blanks before Saturday the 1st and 31 days need 37 cells, more than the 35 of five
    // weeks, hence 42. Day 1 stands at index 6, so a day is found at its number plus 5.
    DailyChallengeMonthModel month(days, true, 42);
    auto stateOf = [&](int day) { return month.Days.at(static_cast<std::size_t>(day + 5)).State; };
    EXPECT_EQ(month.Days[5].State, Empty);
    EXPECT_EQ(month.Days[36].Number, 31);
    EXPECT_EQ(month.Days[37].State, Empty);
    // The 4th is selected because it is the latest open day: today, the 5th, is already passed.
    EXPECT_THAT((std::vector{stateOf(2), stateOf(3), stateOf(4), stateOf(5), stateOf(6)}),
                ElementsAre(Passed, NotPassed, Selected, Passed, Future));
}

} // namespace Corvanne::Core

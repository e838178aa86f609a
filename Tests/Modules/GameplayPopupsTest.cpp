/*
 * Plays a running game through the popups, boosters and counters that surround a board, and checks
 * what the player sees, owns and is offered. Tests lay their campaign entries first, then open a
 * popup or press a button, step the clock, and read the outcome from the nodes, the wallet and the
 * log of requests. The order matters, because popups ask for offers as they open and the booster
 * button looks again only when a count changes. Where a popup or the whole module may be destroyed
 * on the way, a Handle is kept, which turns false once its object is gone.
 */
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Core/Panels/PanelHelper.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/IPlates.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Components/AdditionalBoxRefillTarget.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Session/Boosters/ShiftBoosterButton.hpp"
#include "Game/Session/PaginatorUI.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Modules/Common/CommonCreativePanel.hpp"
#include "Modules/Gameplay/Panels/GameplayProgressBarPanel.hpp"
#include "Modules/Gameplay/Panels/HintPanel.hpp"
#include "Modules/Gameplay/Panels/PimbrelPausePopup.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

// The popups and buttons around a board.
struct GameplayPopupsTest : GameTest {
    // Get resolves from the module of the board, so no test body may run before that board exists
    // and rests.
    GameplayPopupsTest() { WaitForBoard(); }

    // Ends the level through the session manager instead of playing moves until it is lost. Half a
    // second doesn't promise a finished popup, so callers that need it still wait for it by name.
    static void Lose()
    {
        Get<SessionManager>().OnGameFinished(false);
        Play(0.5);
    }
    static ShiftBoosterButton& ActiveShift()
    {
        // The level at which the button unlocks is lowered first, so that it is already in force
        // when the counts below make the button look.
        Get<PimbrelGameplayConfig>().TransferShowLevel = 1;
        // Passing through 0 guarantees a change even for a player who already has 3. Callers start
        // with exactly 3.
        for (int count : {0, 3}) // it looks when their number changes
            Own(BaseCurrencyType::Transfer, count);
        auto& shift = *World::FindComponent<ShiftBoosterButton>();
        EXPECT_TRUE(shift.IsActive());
        return shift;
    }
};

// ---- Offers in popups

TEST_F(GameplayPopupsTest, AnOfferThatWasTakenIsFollowedByTheNext)
{
    // With two gifts per session the pause asks three times: twice it gets a gift, and the third
    // request finds nothing more and ends the chain.
    constexpr char gifts[] = R"({"name": "gift", "spot": "pause_screen_promo", "type": "bonus_inapp", "perSession": 2,
        "products": [{"productId": "gift", "productType": "Bonus"}]})";
    struct Case {
        std::string offer;
        // A plain function pointer takes both the lambdas without captures and the static
        // LeaveVideo.
        void (*answer)();
        std::size_t requests;
    };
    for (auto& [offer, answer, expected] :
         std::vector<Case>{{"", [] {}, 1}, {gifts, [] {}, 3}, {Video("pause_screen_promo", "hop"), LeaveVideo, 1}}) {
        Offer(offer);
        // The log keeps growing over all cases, so only the difference belongs to this pause.
        auto before = AskedAt("pause_screen_promo").size();
        Tap("Pause");
        answer();
        Play(3); // the popup steps aside for each, and comes back
        auto asked = AskedAt("pause_screen_promo");
        EXPECT_EQ(asked.size() - before, expected) << offer;
        EXPECT_THAT(asked, testing::Each(testing::HasSubstr(R"("mode":"common")")));
        Tap("Resume");
        Play(1);
    }
}

TEST_F(GameplayPopupsTest, WhatStepsAsideCantBePressedAndMayBeClosed)
{
    Tap("Pause");
    Handle popup = WaitFor("PimbrelPausePopup").Require<PimbrelPausePopup>();
    Handle resume = World::FindActive("Resume")->Require<Button>();
    // The closing round has to come last, since it leaves no popup to hide again.
    for (bool isClosed : {false, true}) {
        popup->TemporaryHide();
        EXPECT_FALSE(resume->IsInteractable());
        if (isClosed)
            EventSystem::PressKey(Key::Back);
        // One frame lets the key arrive while the popup is still hidden. Restore is then called in
        // both rounds, so a popup that was told to close must survive until then.
        Application::Frame();
        popup->Restore();
        Play(1);
        EXPECT_EQ(!popup, isClosed);
        // The button dies with its popup, so its handle is tested before it is used.
        EXPECT_EQ(resume && resume->IsInteractable(), !isClosed);
    }
}

TEST_F(GameplayPopupsTest, WhileAPopupVanishesNoOtherChoiceCounts)
{
    Handle board = *World::FindComponent<MovingController>();
    // Clicks directly, because Tap would wait half a second before pressing and miss the
    // vanishing. Only 0.1 seconds lie between the two clicks, so the second falls on a popup that
    // is still there but already leaving.
    auto choose = [&](const char* first, const char* second) {
        for (auto name : {first, second}) {
            World::FindActive(name)->Require<Button>().Click();
            Play(0.1);
        }
        Play(3);
        // Menu and Restart would both replace the module, and this handle would then be empty.
        EXPECT_TRUE(board) << second;
    };
    Tap("Pause");
    choose("Resume", "Menu");
    EXPECT_THAT(AskedAt("pause_screen_resume"), testing::SizeIs(1));
    Own(BaseCurrencyType::Revive, 1);
    Lose();
    choose("Revive", "Restart");
    // The one revive is spent, which shows that the first choice did count.
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), 0);
}

TEST_F(GameplayPopupsTest, AnOfferStandsInItsPopupAndGoesWithIt)
{
    Offer(R"({"name": "night", "spot": "pause_screen_promo", "type": "bonus_inapp",
        "screen": {"type": "Custom", "screenId": "mode_promo"}, "products": [
            {"productId": "night", "productType": "Bonus",
             "productContext": {"items": [{"bonus": "hop", "count": 1}]}},
            {"productId": "other", "productType": "Bonus"}]})");
    auto hops = Owned(BaseCurrencyType::Transfer);

    Tap("Pause");
    ASSERT_TRUE(WaitFor("ModePromoPanel").IsUnder(*World::FindActive("PimbrelPausePopup")));
    Tap("Take");
    Play(2);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), hops + 1);
    EXPECT_FALSE(World::FindActive("ModePromoPanel"));
    EXPECT_EQ(AskedAt("pause_screen_promo").size(), 1u); // a mode is the last offer of a pause
    Tap("Resume");
    Play(1);

    // This time the offer is left untaken. Closing the pause has to end its campaign too, or the
    // service would go on reporting one in progress.
    Tap("Pause");
    WaitFor("ModePromoPanel");
    EXPECT_TRUE(Get<Core::QuellonService>().AnyCampaignInProgress());
    Tap("Resume");
    Play(1);
    EXPECT_FALSE(World::FindActive("ModePromoPanel"));
    EXPECT_FALSE(Get<Core::QuellonService>().AnyCampaignInProgress());
}

TEST_F(GameplayPopupsTest, APauseCanBeEndedForThePlayer)
{
    Tap("Pause");
    WaitFor("PimbrelPausePopup").Require<PimbrelPausePopup>().ForceCloseImmediate();
    Play(0.5);
    EXPECT_EQ(World::FindActive("PimbrelPausePopup"), nullptr);
    auto old = Handle(World::FindComponent<MovingController>());
    Tap("Pause"); // it was no choice: play goes on
    EXPECT_TRUE(old);
    WaitFor("PimbrelPausePopup").Require<PimbrelPausePopup>().ForceRestart();
    // The old board may still be at rest for some frames, and WaitForBoard alone would be content
    // with it. The handle has to empty first.
    PlayUntil("the next module", [&] { return !old; });
    WaitForBoard();
    EXPECT_FALSE(EventSystem::IsBlocked());
}

// ---- The revive that a video pays

TEST_F(GameplayPopupsTest, AVideoPaysForARevive)
{
    // With no revive in the wallet, the button has to show the video's mark and not the plus.
    Own(BaseCurrencyType::Revive, 0);
    Offer(Video("lose_screen_open", "revive"));
    Lose();
    EXPECT_THAT(AskedAt("lose_screen_open"), testing::IsEmpty()); // the video waits for the button
    auto& popup = WaitFor("GameplayLosePopup");
    EXPECT_TRUE(popup.FindDeep("Video")->IsActive());
    EXPECT_FALSE(popup.FindDeep("Plus")->IsActive());

    auto& network = Get<Core::NetworkService>();
    // Offline, the press must end in an error panel and leave the popup usable, because the same
    // button is pressed again below.
    network.ForceDisabled = true;
    Tap("Revive");
    WaitFor("ErrorPanel");
    World::FindActive("ErrorPanel")->FindDeep("Close")->Require<Button>().Click();
    Play(1);

    network.ForceDisabled = false;
    Tap("Revive");
    WatchVideo();
    WaitForBoard();
    EXPECT_EQ(World::FindActive("GameplayLosePopup"), nullptr);
    // The video's revive is used at once: 0 and 1 gained and 1 spent make 0.
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), 0);
}

TEST_F(GameplayPopupsTest, AVideoOfferInThePopupLeavesTheReviveItsOwn)
{
    Own(BaseCurrencyType::Revive, 0);
    Offer(R"({"name": "promo", "spot": "lose_screen_promo", "type": "rewarded_video",
        "screen": {"type": "Custom", "screenId": "mode_promo"}, "products": [
            {"productId": "promo", "productType": "Rewarded",
             "productContext": {"items": [{"bonus": "hop", "count": 1}]}}]})");
    Lose();
    ASSERT_TRUE(WaitFor("ModePromoPanel").IsUnder(WaitFor("GameplayLosePopup")));
    auto& network = Get<Core::NetworkService>();
    network.ForceDisabled = true;
    Tap("Take");
    // Input is blocked for as long as the attempt runs, so its release marks the end.
    PlayUntil("the end of the attempt", [] { return !EventSystem::IsBlocked(); });
    Play(1);
    EXPECT_FALSE(World::FindActive("ErrorPanel")) << "it only trembles";
    network.ForceDisabled = false;
    // The failed promo must not hold up the popup's own button, which starts a separate video.
    Tap("Revive");
    WatchVideo();
    WaitForBoard();
    EXPECT_EQ(World::FindActive("GameplayLosePopup"), nullptr);
    EXPECT_FALSE(Get<Core::QuellonService>().AnyCampaignInProgress());
}

// Without a revive the popup's main button is a film already.
TEST_F(GameplayPopupsTest, OnlyWhoeverHasAReviveIsOfferedAnother)
{
    // The condition lets the entry through from one revive upwards, so of the two rounds only the
    // second may show the panel.
    Offer(R"({"name": "promo", "spot": "lose_screen_promo", "type": "rewarded_video", "if": {"revive": {"from": 1}},
        "screen": {"type": "Custom", "screenId": "currency_promo"}, "products": [
            {"productId": "promo", "productType": "Rewarded",
             "productContext": {"items": [{"bonus": "revive", "count": 1}]}}]})");
    for (int revives : {0, 1}) {
        Own(BaseCurrencyType::Revive, revives);
        Lose();
        auto popup = Handle(WaitFor("GameplayLosePopup"));
        // For the round without an offer, only a long wait gives the absence of a panel any
        // meaning.
        Play(12);
        EXPECT_EQ(World::FindActive("PromoCurrencyPanel") != nullptr, revives > 0);
        popup->FindDeep("Restart")->Require<Button>().Click();
        PlayUntil("the next module", [&] { return !popup; });
        WaitForBoard();
    }
}

// ---- Boosters

TEST_F(GameplayPopupsTest, APressOfABoosterTellsHowItEnded)
{
    auto& shift = ActiveShift();
    std::vector<BoosterClickResult> ends;
    // Taking the closure itself by value puts a copy of it into the coroutine's frame, so its
    // captures stay valid after the call returns. They are references, so the list must still
    // outlive the waiting.
    auto wait = [&](this auto, WaitBoosterClick end) -> Task<> {
        if (auto result = co_await end({}))
            ends.push_back(*result);
    };
    auto listening = shift.OnBoosterClick().Subscribe([&](auto, auto& end) { Detach(wait(end)); });

    Tap("Shift");
    EXPECT_TRUE(shift.IsSelected);
    EXPECT_THAT(ends, testing::IsEmpty());
    Tap("Shift"); // puts it away
    EXPECT_FALSE(shift.IsSelected);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), 3);

    Offer(R"({"name": "hop_video"})");
    Own(BaseCurrencyType::Transfer, 0);
    EXPECT_FALSE(shift.IsActive()); // and nobody offers any
    Offer(Video("hop_tapped", "hop"));
    // A new offer alone doesn't make the button look again. The count goes up to 1 and back to 0
    // to cause that.
    Own(BaseCurrencyType::Transfer, 1);
    Own(BaseCurrencyType::Transfer, 0);
    Tap("Shift");
    // Closing the film early counts as a failed purchase, the second entry in the list.
    LeaveVideo();
    Tap("Shift");
    WatchVideo();
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), 1); // bought, not used
    // The press still reaches the button but must report nothing, so the list stays at three
    // results.
    shift.Intractable = false;
    Tap("Shift");
    using enum BoosterClickResult;
    EXPECT_THAT(ends, testing::ElementsAre(Cancelled, BuyFail, BuySuccess));
}

TEST_F(GameplayPopupsTest, AnIdlePlayerIsRemindedOfTheBoosters)
{
    auto& button = *World::FindActive("Shift");
    // Steps frames until the button's scale leaves 1, and returns the seconds that took. If
    // nothing moves, the result is the full patience or slightly more.
    auto secondsToBounce = [&](double patience) {
        double seconds = 0;
        for (; seconds < patience && button.LocalScale() == Vector2{1, 1}; seconds += 1.0 / 30)
            Application::Frame(1.0 / 30);
        return seconds;
    };
    EXPECT_GE(secondsToBounce(20), 20); // all of them are locked
    ActiveShift();
    TouchBoard();
    // TouchBoard itself plays half a second after the touch, so 12.5 here means about 13 seconds
    // of idleness.
    EXPECT_NEAR(secondsToBounce(20), 12.5, 0.2);
    Play(2);
    EXPECT_NEAR(secondsToBounce(20), 11.5, 0.3); // and again
    TouchBoard();
    EXPECT_EQ(button.LocalScale(), (Vector2{1, 1}));
    Play(5);
    Tap("Pause");
    Play(20);
    Tap("Resume");
    // Half a second in TouchBoard, 5 played and half a second before Pause is pressed make about 6
    // of the 13 seconds, which leaves 7. The 20 seconds in the pause don't count.
    EXPECT_NEAR(secondsToBounce(20), 7, 1);
}

// ---- Small things of the HUD

TEST_F(GameplayPopupsTest, BoxesShowAsManyPlatesAsTheHud)
{
    auto& plates = Get<IPlates>();
    auto& hud = *World::FindComponent<AdditionalBoxRefillTarget>();
    Own(BaseCurrencyType::AdditionalBox, 4);
    EXPECT_EQ(plates.ShownCount(), 4);
    // The HUD now shows 3 while the wallet holds 4. The plates on the boxes follow the HUD, and
    // only their full count follows the wallet.
    hud.UpdateCurrentCount(3); // one is still flying
    EXPECT_EQ(plates.ShownCount(), 3);
    EXPECT_EQ(plates.Count(), 4);
}

TEST_F(GameplayPopupsTest, DotsTellTheBoardsOfTheOrder)
{
    struct Case {
        int number;
        bool isComplete;
        // The number of dots switched on, and the index of the highlighted one, with -1 for none.
        // Board 3 in progress has two dots on and highlights index 2; board 9 lies past the last
        // dot, so all eight are on.
        int won, present;
    };
    auto& boards = *World::FindComponent<PaginatorUI>();
    auto& children = boards.GetNode().Children();
    for (auto [number, isComplete, won, present] :
         {Case{3, false, 2, 2}, Case{8, true, 8, -1}, Case{1, false, 0, 0}, Case{9, false, 8, -1}}) {
        boards.SetProgress(number, isComplete);
        for (int i = 0; auto& dot : children) {
            EXPECT_EQ(dot->Require<Toggle>().IsOn, i < won) << number;
            EXPECT_EQ(dot->Require<Image>().Color != Color(), i == present) << number;
            ++i;
        }
    }
}

TEST_F(GameplayPopupsTest, ABarCountsInSegmentsOrPercents)
{
    auto loading = Get<Core::IPanel<GameplayProgressBarPanel>>().LoadPanel();
    auto& bar = *loading.Get();
    Detach(bar.ShowAsync());
    // A width of 400 gives round numbers: four segments of 100 put separators at 100, 200 and 300,
    // with none at the ends.
    bar.GetNode().Find("Way")->Rect() = {.Size = {400, 40}};
    using enum ProgressBarCounterViewMode;
    using enum ProgressBarCounterUpdateMode;
    auto& text = bar.GetNode().Find("Count")->Require<Label>().Text;
    bar.Init(4, Segmentation, Immediately);
    EXPECT_EQ(text, "0/4");
    std::vector<float> separators;
    for (auto& child : bar.GetNode().Find("Way")->Children())
        if (child->Name == "Separator")
            separators.push_back(child->Rect().Position.x);
    EXPECT_THAT(separators, testing::ElementsAre(100, 200, 300));

    // 0.625 of 4 segments is 2.5, shown as 2 at once, while the mask takes a second to reach 0.625
    // of 400, which is 250.
    bar.DoProgress(0.625f, 1);
    EXPECT_EQ(text, "2/4"); // a half goes to the even neighbour
    Play(1.1);
    EXPECT_EQ(bar.GetNode().Find("Way/Mask")->LocalRect().width, 250);
    // Init keeps the progress reached so far. In this mode the text moves along with the bar, so
    // it starts at 62.5 percent, rounded to the even 62, and reads 100 only at the end.
    bar.Init(1, Percents, Animation);
    bar.DoProgress(1, 1);
    EXPECT_EQ(text, "62%");
    Play(1.1);
    EXPECT_EQ(text, "100%");
}

// ---- Hints

TEST_F(GameplayPopupsTest, AHintGoesByItselfWhileTheGameStandsStill)
{
    auto hints = Get<Core::IPanel<HintPanel>>().LoadPanel().Get();
    hints->Show();
    Detach(hints->HideBubble()); // none was shown
    Detach(hints->ShowBubble("Below", true));
    Detach(hints->ShowBubble("Above", false));
    Play(1);
    EXPECT_TRUE(hints->BottomDescriptionBubble().IsActive());
    // Of two bubbles, the one shown last goes and the other stays.
    Detach(hints->HideBubble());
    Play(1);
    EXPECT_FALSE(hints->TopDescriptionBubble().IsActive());
    EXPECT_TRUE(hints->BottomDescriptionBubble().IsActive());
    // With the scale at 0 the game's time stands still, so the hint's delay has to run on unscaled
    // time. It is still there after 1 second and gone after 3.5, which leaves room for its
    // vanishing.
    Time::SetScale(0);
    Detach(hints->HideBubbleIn(2));
    Play(1);
    EXPECT_TRUE(World::FindActive("HintPanel"));
    Play(2.5);
    EXPECT_FALSE(World::FindActive("HintPanel"));
    // The scale is global and not part of the fixture, so the test puts it back itself.
    Time::SetScale(1);
}

} // namespace Corvanne::Pimbrel

/*
 * Plays the popups, boosters and HUD parts around a running level from outside: tests tap nodes by
 * name, let time pass and read back the wallet, the nodes and the collected results. Offer sets up
 * a campaign with a fixed list of answers and keeps each request, so a test can tell how often a
 * spot was asked. Offer and Own prepare the next step and therefore come before the tap that
 * relies on them.
 */
#include "Core/App/Modules/IModuleHistory.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/UI/Panels/PanelBindings.hpp"
#include "Core/UI/Panels/PanelHelper.hpp"
#include "Scripts/Configs/PimbrelGameplayConfig.hpp"
#include "Scripts/Session/Boosters/ShiftBoosterButton.hpp"
#include "Scripts/Session/PaginatorUI.hpp"
#include "Scripts/Session/SessionManager.hpp"
#include "Scripts/Session/Utils/CameraController.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/Board/Boxes/IPlates.hpp"
#include "Scripts/Utils/AdditionalBoxRefillTarget.hpp"
#include "Template/Scripts/Modules/Common/Panels/CommonCreativePanel.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/GameplayProgressBarPanel.hpp"
#include "Template/Scripts/Modules/Gameplay/Panels/PimbrelPausePopup.hpp"
#include "Tests/Game/GameTest.hpp"

namespace Corvanne::Pimbrel {

using Core::CampaignHandle, Core::CampaignResult;
using LocalCampaign = Core::QuellonService::LocalCampaign;

// The popups and buttons around a board, with campaigns that the test makes up.
struct GameplayPopupsTest : GameTest {
    // Requests since the last Offer, which clears them, so a count belongs to the latest offer.
    std::vector<CampaignHandle> requests;

    GameplayPopupsTest() { WaitForBoard(); }

    // Answers one request after the other; then nothing waits at the spot any more.
    void Offer(LocalCampaign campaign, std::vector<CampaignResult> answers, std::function<void()> payOut = [] {})
    {
        requests.clear();
        // The handler outlives this call, so it keeps copies of the answers and of payOut. With
        // two answers, requests 1 and 2 get answers[0] and answers[1], and the third gets None
        // without a payout.
        Get<Core::QuellonService>().AddCampaign(campaign, [=, this](CampaignHandle request) {
            requests.push_back(request);
            if (requests.size() > answers.size())
                return FinishedTask(CampaignResult::None);
            // Pays before the answer, so the goods are in the wallet when the caller goes on.
            payOut();
            return FinishedTask(CampaignResult(answers[requests.size() - 1]));
        });
    }
    static void Own(BaseCurrencyType currency, int count)
    {
        // Taking away all that is owned first makes the count exact.
        Get<Core::Wallet>().Remove(currency, Owned(currency));
        Get<Core::Wallet>().Add(currency, count);
    }
    static void Lose()
    {
        Get<SessionManager>().OnGameFinished(false);
        Play(0.5);
    }
    static Core::CreativePanelArgs ArgsOf(const CampaignHandle& campaign)
    {
        // Only for campaigns with products: for others the cast gives null, which the next line
        // reads through.
        auto sold = std::dynamic_pointer_cast<const Orbisk::ICampaignWithProducts>(campaign.Campaign);
        return {campaign.Placement, sold, sold->Products, sold->Creative, campaign.Parameters};
    }
    static ShiftBoosterButton& ActiveShift()
    {
        // A show level of 1 unlocks the button on the level being played, and the stock makes it
        // usable.
        Get<PimbrelGameplayConfig>().TransferShowLevel = 1;
        Own(BaseCurrencyType::Transfer, 3);
        auto& shift = *World::FindComponent<ShiftBoosterButton>();
        EXPECT_TRUE(shift.IsActive());
        return shift;
    }
};

// ---- Offers in popups

TEST_F(GameplayPopupsTest, AnOfferThatWasTakenIsFollowedByTheNext)
{
    struct Case {
        std::vector<CampaignResult> answers;
        std::size_t requests;
    };
    using enum CampaignResult;
    // Applied asks for the next offer: two of them lead to a third request, whose None ends the
    // round. Declined and Showed end it after one.
    for (auto& [answers, expected] :
         std::vector<Case>{{{}, 1}, {{Applied, Applied}, 3}, {{Declined}, 1}, {{Showed}, 1}}) {
        Offer({.Placement = "pause_screen_promo"}, answers);
        Tap("Pause");
        Play(2); // the popup steps aside for each, and comes back
        ASSERT_EQ(requests.size(), expected);
        for (auto& request : requests)
            EXPECT_EQ(request.Parameters.at("mode"), "common");
        Tap("Resume");
        Play(1);
    }
}

TEST_F(GameplayPopupsTest, AnOfferStandsInItsPopupAndGoesWithIt)
{
    auto& node = World::Add(Node::Create("Offers"))
                     .AddChild(Templates::Make(Utilities::Json::parse(R"({ "Name": "Promo", "Rect": {}, "Components": {
        "CommonCreativePanel": { "OkButton": "Ok", "CloseButton": "Close" } }, "Children": [
            { "Name": "Ok", "Rect": {}, "Components": { "Button": {} } },
            { "Name": "Close", "Rect": {}, "Components": { "Button": {} } }] })"),
                                               "test"));
    node.InjectAll(Module());
    Core::BindScenePanel<Core::CreativePanel>(Module(), node.Get<Core::CreativePanel>(), "mode_promo");
    auto& loader = Get<Core::IPanel<Core::CreativePanel>>();
    std::vector<Core::CreativeResult> closed;
    std::vector<std::string> chosen;
    int shown = 0;
    // A coroutine lambda reads its captures from the lambda object, which may be gone when it
    // resumes; with the object taken by value, the frame keeps its own copy. What it refers to are
    // locals of the test.
    Get<Core::QuellonService>().AddCampaign(
        {.Placement = "pause_screen_promo",
         .Products = {std::make_shared<Orbisk::BonusProduct>("night_mode"),
                      std::make_shared<Orbisk::BonusProduct>("other")}},
        [&](this auto, CampaignHandle campaign) -> Task<CampaignResult> {
            ++shown;
            auto panel = co_await loader.LoadPanel();
            auto hearing =
                panel->OnBuyProductClicked().Subscribe([&](auto& product) { chosen.push_back(product->Id); });
            closed.push_back(co_await panel->ShowAndWaitForResult(ArgsOf(campaign)));
            co_return CampaignResult::Applied;
        });

    Tap("Pause");
    // The loader has moved the node from its own root into the popup.
    ASSERT_TRUE(node.IsUnder(*World::FindActive("PimbrelPausePopup")));
    node.Find("Ok")->Require<Button>().Click();
    EXPECT_THAT(chosen, testing::ElementsAre("night_mode"));
    node.Find("Close")->Require<Button>().Click();
    Play(2);
    EXPECT_THAT(closed, testing::ElementsAre(Core::CreativeResult::ClosedByUser));
    EXPECT_EQ(shown, 1); // a mode is the last offer of a pause
    Tap("Resume");
    Play(1);

    Tap("Pause");
    // The second offer is still open, so only the first has a result. Leaving the popup then ends
    // it with Closed instead of ClosedByUser.
    EXPECT_EQ(closed.size(), 1u);
    Tap("Resume");
    Play(1);
    EXPECT_THAT(closed, testing::ElementsAre(Core::CreativeResult::ClosedByUser, Core::CreativeResult::Closed));
    EXPECT_FALSE(node.IsActive());
}

TEST_F(GameplayPopupsTest, APauseCanBeEndedForThePlayer)
{
    Tap("Pause");
    WaitFor("PimbrelPausePopup").Require<PimbrelPausePopup>().ForceCloseImmediate();
    Play(0.5);
    EXPECT_EQ(World::FindActive("PimbrelPausePopup"), nullptr);
    // The handle turns empty when its module is taken down, which tells a restart from play that
    // goes on.
    auto old = Handle(World::FindComponent<MovingController>());
    Tap("Pause"); // it was no choice: play goes on
    EXPECT_TRUE(old);
    WaitFor("PimbrelPausePopup").Require<PimbrelPausePopup>().ForceRestart();
    PlayUntil("the next module", [&] { return !old; });
    WaitForBoard();
    EXPECT_FALSE(EventSystem::IsBlocked());
}

// ---- The revive that a video pays

TEST_F(GameplayPopupsTest, AVideoPaysForARevive)
{
    Own(BaseCurrencyType::Revive, 0);
    auto video = [](const char* spot) {
        return LocalCampaign{.Placement = spot, .Type = Orbisk::CampaignType::RewardedVideo, .HasScreen = false};
    };
    Offer(video("lose_screen_open"), {});
    auto pay = [] { Get<Core::Wallet>().Add(BaseCurrencyType::Revive, 1); };
    Lose();
    EXPECT_THAT(requests, testing::IsEmpty()); // the video waits for the button
    auto& popup = WaitFor("GameplayLosePopup");
    EXPECT_TRUE(popup.FindDeep("Video")->IsActive());
    EXPECT_FALSE(popup.FindDeep("Plus")->IsActive());

    // Without internet the player gets an error and the popup stays, so the same button can be
    // tried again.
    Offer(video("lose_screen_revive"), {CampaignResult::NoInternet});
    Tap("Revive");
    WaitFor("ErrorPanel");
    World::FindActive("ErrorPanel")->FindDeep("Close")->Require<Button>().Click();
    Play(1);

    Offer(video("lose_screen_revive"), {CampaignResult::Applied}, pay);
    Tap("Revive");
    WaitForBoard();
    EXPECT_EQ(World::FindActive("GameplayLosePopup"), nullptr);
    // The one revive that the video paid is spent at once on going on with the level.
    EXPECT_EQ(Owned(BaseCurrencyType::Revive), 0);
}

// ---- Boosters

TEST_F(GameplayPopupsTest, APressOfABoosterTellsHowItEnded)
{
    auto& shift = ActiveShift();
    std::vector<BoosterClickResult> ends;
    auto wait = [&](this auto, WaitBoosterClick end) -> Task<> {
        if (auto result = co_await end({}))
            ends.push_back(*result);
    };
    auto listening = shift.OnBoosterClick().Subscribe([&](auto, auto& end) { Detach(wait(end)); });

    Tap("Shift");
    // The first tap only selects, so it has no outcome yet; the second gives it one, Cancelled.
    EXPECT_TRUE(shift.IsSelected);
    EXPECT_THAT(ends, testing::IsEmpty());
    Tap("Shift"); // puts it away
    EXPECT_FALSE(shift.IsSelected);
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), 3);

    Own(BaseCurrencyType::Transfer, 0);
    EXPECT_FALSE(shift.IsActive()); // and nobody offers any
    Offer({.Placement = "hop_tapped"}, {});
    Own(BaseCurrencyType::Transfer, 1);
    Own(BaseCurrencyType::Transfer, 0);
    // The offer stands but answers None, which makes this click a BuyFail.
    Tap("Shift");
    Offer({.Placement = "hop_tapped"}, {CampaignResult::Applied},
          [] { Get<Core::Wallet>().Add(BaseCurrencyType::Transfer, 1); });
    Tap("Shift");
    EXPECT_EQ(Owned(BaseCurrencyType::Transfer), 1); // bought, not used
    // A button in this state reports nothing: the list below stays at three results.
    shift.Intractable = false;
    Tap("Shift");
    using enum BoosterClickResult;
    EXPECT_THAT(ends, testing::ElementsAre(Cancelled, BuyFail, BuySuccess));
}

TEST_F(GameplayPopupsTest, AnIdlePlayerIsRemindedOfTheBoosters)
{
    auto touch = [] {
        auto& board = Get<MergesBoard>();
        auto coord = board.Game().State()->Boxes().front().Cells.front();
        auto screen = board.CameraController().Camera().WorldToScreen(board.BoardSettings().GetCellPosition(coord));
        EventSystem::Touch(TouchKind::Down, 0, screen);
        Application::Frame();
        EventSystem::Touch(TouchKind::Up, 0, screen);
        Play(0.5);
    };
    auto& button = *World::FindActive("Shift");
    // Runs frames until the button's scale leaves 1 and returns the time, or at least the patience
    // when it never moves.
    auto secondsToBounce = [&](double patience) {
        double seconds = 0;
        for (; seconds < patience && button.LocalScale() == Vector2{1, 1}; seconds += 1.0 / 30)
            Application::Frame(1.0 / 30);
        return seconds;
    };
    EXPECT_GE(secondsToBounce(20), 20); // all of them are locked
    ActiveShift();
    touch();
    // The half second that touch plays after the release comes on top: 0.5 + 12.5 makes 13.
    EXPECT_NEAR(secondsToBounce(20), 12.5, 0.2);
    Play(2);
    EXPECT_NEAR(secondsToBounce(20), 11.5, 0.3); // and again
    touch();
    // A touch ends the bounce that is running and puts the scale back.
    EXPECT_EQ(button.LocalScale(), (Vector2{1, 1}));
    Play(5);
    Tap("Pause");
    Play(20);
    Tap("Resume");
    // Of the 13 seconds 0.5 and 5 have passed before the pause, which leaves about 7.5; the 20 in
    // the pause don't count.
    EXPECT_NEAR(secondsToBounce(20), 7, 1);
}

// ---- Small things of the HUD

TEST_F(GameplayPopupsTest, BoxesShowAsManyPlatesAsTheHud)
{
    auto& plates = Get<IPlates>();
    auto& hud = *World::FindComponent<AdditionalBoxRefillTarget>();
    Own(BaseCurrencyType::AdditionalBox, 4);
    EXPECT_EQ(plates.ShownCount(), 4);
    // Changes only the number that is shown; the wallet still holds 4.
    hud.UpdateCurrentCount(3); // one is still flying
    EXPECT_EQ(plates.ShownCount(), 3);
    EXPECT_EQ(plates.Count(), 4);
}

TEST_F(GameplayPopupsTest, DotsTellTheBoardsOfTheOrder)
{
    struct Case {
        int number;
        bool isComplete;
        int won, present;
    };
    auto& boards = *World::FindComponent<PaginatorUI>();
    auto& children = boards.GetNode().Children();
    // Boards count from 1, dots from 0: with board 3 in play, dots 0 and 1 are won and dot 2 is
    // the present one. A present of -1 matches no dot.
    for (auto [number, isComplete, won, present] :
         {Case{3, false, 2, 2}, Case{8, true, 8, -1}, Case{1, false, 0, 0}, Case{9, false, 8, -1}}) {
        boards.SetProgress(number, isComplete);
        for (int i = 0; auto& dot : children) {
            EXPECT_EQ(dot->Require<Toggle>().IsOn, i < won) << number;
            // The present dot is the one whose colour isn't the default.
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
    // 400 wide, so four segments put separators at 100, 200 and 300, with none at the ends.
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

    // 0.625 * 4 = 2.5 segments. With Immediately the text has its final value before any frame has
    // run.
    bar.DoProgress(0.625f, 1);
    EXPECT_EQ(text, "2/4"); // a half goes to the even neighbour
    Play(1.1);
    EXPECT_EQ(bar.GetNode().Find("Way/Mask")->LocalRect().width, 250);
    // The new Init keeps the progress of 0.625, so 62.5 becomes 62 by the same rounding. With
    // Animation the text follows as the bar moves.
    bar.Init(1, Percents, Animation);
    bar.DoProgress(1, 1);
    EXPECT_EQ(text, "62%");
    Play(1.1);
    EXPECT_EQ(text, "100%");
}

} // namespace Corvanne::Pimbrel

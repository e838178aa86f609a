#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Engine/Walk/TapTargets.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Game/Board/Cells/CellObject.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Tests/Modules/GameTest.hpp"
#include "Utilities/Json.hpp"
#include "Utilities/Random.hpp"

namespace Corvanne::Pimbrel {

// Somebody whose finger comes down just when an offer appears: they had something else in mind. All offers in the
// game's file are tried, each of them once for each of its buttons.
struct HastyTapsTest : GameTest {
    std::set<std::string> spots;
    int prices = 0; // that were asked for a tap in time

    HastyTapsTest()
    {
        LaunchAsShipped();
        auto file = Assets::Json("StreamingAssets/Quellon-GPS.json");
        for (auto& campaign : file["campaigns"]) {
            bool leadsElsewhere = campaign.dump().contains("InternalLink");
            if (campaign.contains("screen") && campaign["screen"]["type"] != "NoUI" && !leadsElsewhere)
                spots.insert(campaign["spot"]);
            campaign.erase("if");
            campaign.erase("perSession");
        }
        for (auto& offer : file["offers"]) {
            offer.erase("startsAfterHours");
            offer.erase("everyDays");
            offer["hours"] = 9999;
        }
        data.Write("Campaigns.json", file.dump());
        SyncCampaigns();
    }

    static Core::CreativePanel* Panel() { return World::FindComponent<Core::CreativePanel>(); }
    static std::vector<Button*> Buttons()
    {
        std::vector<Button*> buttons;
        if (Panel() && !EventSystem::IsBlocked())
            buttons = Panel()->GetNode().GetAllInChildren<Button>();
        std::erase_if(buttons,
                      [](auto button) { return !button->IsInteractable() || !TapTargets::IsFree(button->GetNode()); });
        return buttons;
    }
    static void Press(const Button& button)
    {
        auto place = Walkthrough::MiddleOf(button.GetNode());
        EventSystem::Touch(TouchKind::Down, 0, place);
        Application::Frame();
        EventSystem::Touch(TouchKind::Up, 0, place);
        Play(0.9);
    }
    // Of a film, or of the store.
    static Button* FindWayOut()
    {
        auto film = World::FindActive("TestAdvertisement"), card = World::FindActive("StoreCard");
        auto way = film ? film->FindDeep("Close") : card ? card->FindDeep("Cancel") : nullptr;
        return way ? way->Get<Button>() : nullptr;
    }

    // False when the offer has no such button. One that comes half a second after its panel can be read by then.
    bool Try(const std::string& spot, std::size_t index)
    {
        std::stop_source leaving;
        Detach(Get<Core::QuellonService>().RequestCampaign(spot, leaving.get_token(), {{"source", "undo_tapped"}}));
        for (int frames = 0, seen = 0; frames < 30 && seen < 13 && Buttons().size() <= index; ++frames) {
            Application::Frame(1.0 / 30);
            seen += Panel() != nullptr;
        }
        auto buttons = Buttons();
        bool isThere = index < buttons.size();
        if (isThere)
            PressTwice(*buttons[index]);
        leaving.request_stop();
        PlayUntil("no offer", [] { return !Panel() && !EventSystem::IsBlocked(); });
        return isThere;
    }
    // Too early, and in time.
    void PressTwice(Handle<Button> button)
    {
        auto name = button->GetNode().Path();
        Press(*button);
        EXPECT_FALSE(FindWayOut()) << name << " takes a tap that was meant for something else";
        if (!FindWayOut() && button && button->IsActiveAndEnabled())
            Press(*button);
        if (auto way = FindWayOut()) {
            ++prices;
            way->Click();
            Play(0.5);
        }
    }
};

TEST_F(HastyTapsTest, NoOfferTakesAFilmOrMoneyForThem)
{
    for (auto& spot : spots)
        for (std::size_t index = 0; Try(spot, index);)
            ++index;
    EXPECT_GE(prices, 10) << "they are asked for when they can be read";
}

// Somebody who taps on and on, wherever their finger happens to be, and never rests it for long enough to mean a
// payment. They win, lose and come back the next day. HASTY_MINUTES=10 goes on for longer.
struct HastyPlayerTest : GameTest {
    Utilities::Random random = Utilities::Random::Fresh();
    std::map<std::string, int> tapped;
    std::string story; // of all taps

    HastyPlayerTest()
    {
        LaunchAsShipped();
        auto& progress = Get<PimbrelProgressService>();
        for (int order = 0; order < 5; ++order) {
            for (int boards = progress.GetSubLevelsCount(); boards > 0; --boards)
                progress.CompleteSubLevel();
            progress.CompleteOrder();
        }
        progress.ClearSavedLevelData();
        auto& lessons = Get<TutorialProfile>();
        for (auto& lesson : lessons.Tutorials)
            lessons.Complete(lesson.Type);
    }
    static bool IsCostly(const Node& node)
    {
        auto guard = node.Get<TapGuard>();
        auto cell = node.Get<CellObject>(); // of a locked box
        return (guard && guard->Answer() == TapAnswer::OnceRested) ||
               (cell && cell->Info().CellType == Gameplay::CellType::AdditionalBox);
    }
    // Where a finger may begin without meaning to pay. What was tapped least comes first.
    Node* FindAny()
    {
        auto targets = TapTargets::Possible();
        std::erase_if(targets, [](Node* node) { return IsCostly(*node) || !TapTargets::IsFree(*node); });
        auto least = std::ranges::min_element(targets, {}, [&](Node* node) { return tapped[node->Name]; });
        return least == targets.end() ? nullptr : *least;
    }
    static Button* FindButton(Vector2 place)
    {
        auto hits = EventSystem::HitAll(place);
        auto node = hits.empty() ? nullptr : FindTaker<IPointerClick>(hits.front());
        auto button = node ? node->Get<Button>() : nullptr;
        return button && button->IsInteractable() ? button : nullptr;
    }
    // A button that looks as if it could be pressed answers, or shows that it waits.
    static void Touch(Vector2 place)
    {
        bool isHeard = false;
        Handle<Button> button = EventSystem::IsBlocked() ? nullptr : FindButton(place);
        Subscription listening;
        if (button)
            listening = button->Clicked().Subscribe([&] { isHeard = true; });
        EventSystem::Touch(TouchKind::Down, 0, place);
        Application::Frame(1.0 / 60);
        EventSystem::Touch(TouchKind::Up, 0, place);
        Application::Frame(1.0 / 60);
        if (button && button->IsActiveAndEnabled() && button->IsInteractable())
            EXPECT_TRUE(isHeard || button->State() == ControlState::Pressed) << button->GetNode().Path();
    }
    void TapOn()
    {
        auto target = FindAny();
        if (!target)
            return Play(0.3);
        ++tapped[target->Name];
        auto place = Walkthrough::MiddleOf(*target);
        double pause = 0.1 + 0.01 * random.Next(60);
        story += fmt::format("\n  {:.1f}: {} every {:.2f} s", Time::Now(), target->Path(), pause);
        for (int taps = random.Next(1, 15); taps > 0; --taps) {
            Touch(place);
            Play(pause);
        }
    }
    void Finish(Task<> task)
    {
        for (auto end = Time::Now() + 60; Time::Now() < end && !task.IsFinished();)
            Play(0.1);
    }
    void PlayOn()
    {
        if (!BoardWalk::FindBoard() || !BoardWalk::IsTouchable())
            return;
        if (random.Next(4))
            Finish(BoardWalk::Solve());
        else
            Get<SessionManager>().OnGameFinished(false);
    }
};

TEST_F(HastyPlayerTest, NeverPaysByTappingOn)
{
    auto wish = std::getenv("HASTY_MINUTES");
    auto& wallet = Get<Core::Wallet>(); // there is one in every part of the game
    auto end = Time::Now() + 60 * (wish ? std::atof(wish) : 2);
    for (int rows = 1; Time::Now() < end; ++rows) {
        int plates = wallet.Currencies.Get(BaseCurrencyType::AdditionalBox);
        TapOn();
        EXPECT_GE(wallet.Currencies.Get(BaseCurrencyType::AdditionalBox), plates) << "a plate is gone";
        for (auto payment : {R"("event":"rewarded_video_request")", R"("event":"buy")"})
            EXPECT_THAT(Sent(payment), testing::IsEmpty());
        ASSERT_FALSE(HasFailure()) << story;
        if (rows % 10 == 0)
            PlayOn();
        if (rows % 50 == 0)
            Time::Advance(25 * 3600);
    }
}

} // namespace Corvanne::Pimbrel

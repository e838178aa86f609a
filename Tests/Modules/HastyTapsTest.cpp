#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Engine/Walk/TapTargets.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Tests/Modules/GameTest.hpp"
#include "Utilities/Json.hpp"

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
        Play(0.7);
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

} // namespace Corvanne::Pimbrel

/*
 * Tests that a booster chosen in the task popup is paid for only when the level is played. A plain
 * booster is built from JSON and put into the real popup, and its state changes are passed on by
 * hand. The rounds share one profile, so each begins with what the last one left.
 */
#include "Modules/Common/TaskPopup/TaskPopup.hpp"
#include "Core/Panels/PanelBindings.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

// A booster to choose, in the plainest look.
static std::shared_ptr<Node> MakeBooster()
{
    auto json = Utilities::Json::parse(R"({"Name": "Hop", "Components": {"Button": {},
        "BoostContainer": {"CountText": "Count", "IconImage": "Icon", "Button": "", "Selector": "Look"}},
        "Children": [{"Name": "Look", "Components": {"TaskBoosterSelector": {}}, "Children": []},
                     {"Name": "Count", "Components": {"Label": {}}}, {"Name": "Icon", "Components": {"Image": {}}}]})");
    auto& look = json["Children"][0];
    // Each part gets a child and an entry in the selector under the same name, so the selector
    // finds it by that name.
    for (auto part : {"UnselectedBg", "SelectedBg", "BoosterImage", "LockImage", "UnselectedBadgeBg", "SelectedBadgeBg",
                      "Counter", "Checkmark", "Plus"}) {
        look["Children"].push_back({{"Name", part}});
        look["Components"]["TaskBoosterSelector"][part] = part;
    }
    return Templates::Make(json, "booster");
}

TEST_F(GameTest, BoostersForALevelCostNothingUntilItIsPlayed)
{
    WaitForBoard();
    Own(BaseCurrencyType::Transfer, 2);
    Core::BindPanel<TaskPopup>(Module(), "Templates/Menu/Task.json", "task");
    // Starting with 2 hops, closing leaves 2 and playing with the booster leaves 1. Playing
    // without it still leaves 1.
    for (auto& [button, isChosen, left] :
         {std::tuple("Close", true, 2), std::tuple("Play", true, 1), std::tuple("Play", false, 1)}) {
        auto popup = Module().Resolve<Core::IPanel<TaskPopup>>("task").LoadPanel().Get();
        auto answer = popup->ShowAndWaitForTaskPopupResult();
        Play(1);
        EXPECT_EQ(popup->GetNode().FindDeep("Title")->Require<Label>().Text,
                  Text("home.screen.level.core.template", {1}));
        auto& booster = popup->GetNode().AddChild(MakeBooster()).Require<BoostContainer>();
        // The subscription comes before the click, or the popup would never hear of the choice. It
        // has to live until the round ends.
        auto choosing = booster.OnStateChanged().Subscribe(
            [&](const std::string& id, BoostContainerState state) { popup->BoostContainerOnStateChanged(id, state); });
        booster.Setup("Art/UI/booster_shift.svg", "hop", 2, false);
        if (isChosen)
            booster.OnClick();
        EXPECT_EQ(World::FindActive("Checkmark") != nullptr, isChosen);
        Tap(button);
        // The comparison needs a string, since two bare pointers would be compared by address.
        EXPECT_EQ(answer.Get(), button == std::string("Play"));
        popup->Hide();
        Play(1);
        EXPECT_EQ(Owned(BaseCurrencyType::Transfer), left) << button;
    }
}

} // namespace Corvanne::Pimbrel

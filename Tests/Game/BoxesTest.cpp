/*
 * Checks how boxes look and how their locked slots are opened. The first test feeds cell lists
 * straight to BoxUtils; the others show a small board from text columns, call BoxController and
 * read back the pictures, the game's state and the plates used. Opening takes two calls in order:
 * TryIncreaseBox pays and changes the game, then IncreaseBox brings the shown box in line.
 * Animated changes need Play before their result can be checked.
 */
#include "Core/Base/Profile/ProfileService.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Game/Board/Boxes/BoxBackgroundItem.hpp"
#include "Game/Board/Boxes/BoxUtils.hpp"
#include "Game/Board/Boxes/ButtonBackgroundPart.hpp"
#include "Tests/Game/BoardTest.hpp"

namespace Corvanne::Pimbrel {

using testing::ElementsAre;

TEST(BoxUtilsTest, KnowsTheEndsTheMiddleAndTheWayABoxLies)
{
    struct Case {
        std::vector<Coord> cells;
        Coord first, last, closed;
        Vector2 center;
        BoxDirection direction;
    };
    // The closed end is the first item of a horizontal box and the last of a vertical one. The
    // bent box in the third case counts as vertical, and its centre is the middle of its extent:
    // (0 + 1) / 2 = 0.5 each way, where the mean of its cells would be 1/3.
    for (auto& [cells, first, last, closed, center, direction] :
         std::vector<Case>{{{{2, 0}, {2, 1}, {2, 2}}, {2, 2}, {2, 0}, {2, 2}, {2, 1}, BoxDirection::Horizontal},
                           {{{0, 5}, {1, 5}, {2, 5}}, {2, 5}, {0, 5}, {0, 5}, {1, 5}, BoxDirection::Vertical},
                           {{{0, 0}, {0, 1}, {1, 0}}, {1, 0}, {0, 1}, {0, 1}, {0.5f, 0.5f}, BoxDirection::Vertical},
                           {{{4, 3}}, {4, 3}, {4, 3}, {4, 3}, {4, 3}, BoxDirection::Vertical}}) {
        std::vector<BoxBackgroundData> items;
        for (auto cell : cells)
            items.push_back({cell});
        EXPECT_EQ(BoxUtils::GetFirstItem(items), first);
        EXPECT_EQ(BoxUtils::GetLastItem(items), last);
        EXPECT_EQ(BoxUtils::GetClosedEnd(items), closed);
        EXPECT_EQ(BoxUtils::FindBoxCenter(items), center);
        EXPECT_EQ(BoxUtils::GetBoxDirection(items), direction);
    }
}

struct BoxesTest : BoardTest {
    // The pictures of a box from its first cell on, "#" where it is locked, and "+" for the add button.
    std::vector<std::string> Pieces(const BoxObject& box)
    {
        std::vector<std::string> pieces;
        for (auto& item : box.BackgroundItems()) {
            auto path = item.Back->Require<SpriteRenderer>().Sprite.Path;
            path = path.substr(path.rfind('/') + 1);
            auto& place = item.Back->GetNode().Find("Place")->Require<SpriteRenderer>().Sprite.Path;
            bool hasButton = item.Back->GetNode().GetInChildren<ButtonBackgroundPart>() != nullptr;
            pieces.push_back(path.substr(0, path.find('.')) + (place.ends_with("locked.svg") ? "#" : "") +
                             (hasButton ? "+" : ""));
        }
        return pieces;
    }
    CellObject& CellAt(int x, int y) { return (*cells)[{x, y}]; }
    Gameplay::CellType KindAt(int x, int y) { return (*game->State())[{x, y}].CellType; }
};

TEST_F(BoxesTest, PiecesJoinToFramesAndOnlyTheNextLockedSlotHasTheButton)
{
    // Texts run from the top cell down and the columns hang from one top row, here y = 3. So
    // "AB##" has its locked slots at y = 1 and 0, and "###" covers y = 3 to 1.
    ShowBoard({"AB", "A", "AB##", "###"});
    auto all = boxes->GetUncompletedBoxes();
    ASSERT_EQ(all.size(), 4u);
    std::vector<std::vector<std::string>> pieces;
    for (auto& [coord, box] : all)
        pieces.push_back(Pieces(*box));
    EXPECT_THAT(pieces,
                testing::UnorderedElementsAre(ElementsAre("box_bottom", "box_top"), ElementsAre("box_fill"),
                                              ElementsAre("box_bottom#", "box_vertical#+", "box_vertical", "box_top"),
                                              ElementsAre("box_bottom#", "box_vertical#", "box_top#")));

    // The player can reach the next locked slot of a box, and all slots of a box that is locked altogether.
    EXPECT_TRUE(boxes->IsBoxVisible(&CellAt(2, 1)));
    EXPECT_FALSE(boxes->IsBoxVisible(&CellAt(2, 0)));
    EXPECT_TRUE(boxes->IsBoxVisible(&CellAt(3, 1)));
    EXPECT_FALSE(boxes->IsBoxVisible(nullptr));
    EXPECT_EQ(boxes->TryGetAdditionalBox(3)->first, (Coord{3, 3}));
}

TEST_F(BoxesTest, TapsDuringAnOfferNeitherChargeTwiceNorLeaveAnybodyWaiting)
{
    ShowBoard({"AB##", "CD##"});
    // The first tap waits for the offer; the other two, on the same slot and on another box, are
    // refused at once.
    auto first = boxes->TryIncreaseBox(CellAt(0, 1)), second = boxes->TryIncreaseBox(CellAt(0, 1));
    auto other = boxes->TryIncreaseBox(CellAt(1, 1));
    EXPECT_FALSE(first.IsFinished());
    EXPECT_FALSE(second.Get());
    EXPECT_FALSE(other.Get());
    // The plate has to be there before the answer, because a yes without a plate opens nothing.
    plates->Owned = 1;
    plates->Answer.TrySet(true);
    EXPECT_TRUE(first.Get());
    EXPECT_EQ(plates->Used, 1);
    EXPECT_EQ(KindAt(0, 1), Gameplay::CellType::Empty);
    EXPECT_EQ(KindAt(1, 1), Gameplay::CellType::AdditionalBox);
}

TEST_F(BoxesTest, AnOfferThatBroughtNoPlateOrCameTooLateOpensNothing)
{
    std::vector<BoosterClickResult> results;
    auto listening = boxes->OnBoosterClick().Subscribe([&](BaseCurrencyType, const WaitBoosterClick& wait) {
        // The coroutine gets its data as parameters, which live in its frame; captures would be
        // gone with the temporary lambda.
        Detach(
            [](auto wait, auto& results) -> Task<> { results.push_back((co_await wait({})).value()); }(wait, results));
    });
    ShowBoard({"AB##"});
    auto unpaid = boxes->TryIncreaseBox(CellAt(0, 1));
    plates->Answer.TrySet(true);
    EXPECT_FALSE(unpaid.Get());

    plates->Answer = {};
    auto late = boxes->TryIncreaseBox(CellAt(0, 1));
    // The slot is opened by other means while the offer still waits, so the late yes finds nothing
    // to open and takes no plate.
    game->IncreaseBox({0, 1});
    plates->Owned = 1;
    plates->Answer.TrySet(true);
    EXPECT_FALSE(late.Get());
    EXPECT_EQ(plates->Used, 0);
    // Both clicks report how the offer ended, not whether a slot was opened.
    EXPECT_THAT(results, ElementsAre(BoosterClickResult::BuySuccess, BoosterClickResult::BuySuccess));
}

TEST_F(BoxesTest, AnOpenedSlotJoinsItsBox)
{
    ShowBoard({"AB##"});
    // With plates at hand no offer is needed, so the task finishes without an answer.
    plates->Owned = 5;
    auto opened = boxes->TryIncreaseBox(CellAt(0, 1));
    EXPECT_TRUE(opened.Get());
    auto shown = boxes->IncreaseBox({{0, 1}, (*game->State())[{0, 1}]}, false);
    Play(1);
    EXPECT_TRUE(shown.IsFinished());
    // The button has moved on to the slot at y = 0, the next locked one.
    EXPECT_THAT(Pieces(*boxes->TryGetBox({0, 3})),
                ElementsAre("box_bottom#+", "box_vertical", "box_vertical", "box_top"));
}

TEST_F(BoxesTest, ACompleteBoxClosesAndRefusesNothingAnyMore)
{
    ShowBoard({"AAA", "B"});
    boxes->PrepareToComplete({0, 2});
    boxes->CompleteBox({0, 2}, false);
    // The box counts as completed only when its closing has played.
    EXPECT_TRUE(boxes->GetCompletedBoxes().empty());
    Play(1);
    ASSERT_EQ(boxes->GetCompletedBoxes().size(), 1u);
    auto& box = *boxes->TryGetBox({0, 2});
    EXPECT_TRUE(box.BackgroundItems()[0].Cover->GetNode().IsActiveInHierarchy());
    EXPECT_FALSE(box.PrepareToComplete);
}

} // namespace Corvanne::Pimbrel

/*
 * Tests the helpers that decide what a hand lifts and where it may land, without playing the move.
 * Boards come from text through TestGame, and most helpers read them through a BoardReader. The
 * first test squeezes a drop plan into a short string, so that a case fits on a line; the others
 * check the length of a lifted run, the targets of a shift and the search for joined tiles.
 */
#include "Rules/Moving/CellsSelectionHelper.hpp"
#include "Tests/Rules/Boards.hpp"

namespace Corvanne::Gameplay {

struct DropCase {
    const char* name;
    std::string from, to;
    bool canBuy;
    std::string moves; // for each lifted tile from the open end: its place in the target, or - if it stays
    bool mustBuy = false;
};
void PrintTo(const DropCase& drop, std::ostream* out) { *out << drop.name; }

class DropOfARun : public testing::TestWithParam<DropCase> {};

TEST_P(DropOfARun, LandsWhereItShould)
{
    auto& param = GetParam();
    TestGame game(Boxes{param.from, param.to, "P.P."});
    BoardReader board(*game.State());
    auto run = MovingUtils::GetSelectedCoords(game.BoxAt(0), board);
    auto plan = MovingUtils::TryApplyCells(run, game.BoxAt(1), param.canBuy, board);
    // The lines below read through the plan, so the test has to stop here without one.
    ASSERT_TRUE(plan);
    std::string moves;
    for (auto tile : run) {
        auto move = std::ranges::find(plan->MoveCells, tile, &Move::From);
        bool stays = std::ranges::find(plan->RevertCells, tile) != plan->RevertCells.end();
        // A lifted tile has to be in exactly one of the two lists.
        EXPECT_NE(move != plan->MoveCells.end(), stays);
        // Turns y into a depth counted from the closed end in the highest row. Three A dropped on
        // "A...." land at depths 3, 2 and 1, which gives "321".
        moves += stays ? "-" : std::to_string(game.State()->Rows() - 1 - move->To.Y);
    }
    EXPECT_EQ(moves, param.moves);
    EXPECT_EQ(plan->NeedAdditionalBox, param.mustBuy);
}

// In ACutTileStays two tiles of two cells meet three slots. Filling all three would split a tile,
// so one tile takes depths 1 and 0 and both cells of the other stay: "10--".
INSTANTIATE_TEST_SUITE_P(Boards, DropOfARun,
                         testing::Values(DropCase{"InOrder", "BAAA", "A....", false, "321"},
                                         DropCase{"AsFarAsThereIsRoom", "BAAA", "A..", false, "21-"},
                                         DropCase{"AFullBoxAcceptsButTakesNothing", "BA", "CA", false, "-"},
                                         DropCase{"IntoASlotThatHasToBeBought", "BAAA", "..#", true, "210", true},
                                         DropCase{"NothingIsBoughtForTilesThatFit", "BAA", "..#", true, "10"},
                                         DropCase{"TwoCellTiles", "BA^AA^A", "....", false, "3210"},
                                         DropCase{"ACutTileStaysAndTheOthersMoveDeeper", "BA^AA^A", "...", false,
                                                  "10--"},
                                         DropCase{"NothingIsBoughtForACutTile", "BA^AA^A", "..#", true, "10--"},
                                         DropCase{"ATileIsNotTornByALockedSlot", "BA^A", ".#.", false, "--"}),
                         [](auto& info) { return info.param.name; });

TEST(LiftedRun, StopsAtCoversOvensAndOtherKinds)
{
    for (auto [box, count] :
         {std::pair("BAA..", 2), {"A?AA", 1}, {"AA1A", 0}, {"O1..", 0}, {"AA!B", 2}, {"BAA!A", 2}}) {
        TestGame game({box, "P.P."});
        EXPECT_EQ(MovingUtils::GetSelectedCoords(game.BoxAt(0), BoardReader(*game.State())).size(), count) << box;
    }
}

TEST(ShiftTargets, AreMatchingBoxesWithRoomAndLockedOnes)
{
    TestGame game({"AB", "A..", "A", "B..", "##", "A#"});
    std::vector<Coord> tile{{0, 2}}, growing{{4, 2}, {5, 2}};
    auto cells = MovingUtils::GetAvailableCellsForShifting(tile, *game.State(), growing, BoardReader(*game.State()));
    // A matching box is listed whole, its own tile included. Box 2 is full and box 3 holds another
    // kind, so both are missing.
    EXPECT_EQ(cells, (std::vector<Coord>{{1, 2}, {1, 1}, {1, 0}, {4, 2}, {4, 1}}));
}

TEST(SelectionByNeighbours, TakesWhatHangsTogether)
{
    TestGame game({"AAB", "BA1A", "AB."});
    std::vector<Coord> candidates = game.State()->GetTileCoords();
    auto found = CellsSelectionHelper::GetNeighbours(*game.State(), {0, 2}, candidates);
    // The iced A at (1, 0) touches the group but does not join it. The three tiles found are also
    // taken out of the candidates: 8 - 3 = 5.
    EXPECT_EQ(found, (std::vector<Coord>{{1, 1}, {0, 2}, {0, 1}}));
    EXPECT_EQ(candidates.size(), 5U);
}

} // namespace Corvanne::Gameplay

/*
 * Plays small text boards through TestGame and compares the board text and the verdict with what
 * is expected. The first table makes moves and looks at what they leave; the second judges boards
 * as they stand before a move. Three single tests follow for the search for dead ends, for ovens
 * and for random tiles, which need a flag, drop lists or a seed besides the board.
 */
#include "Tests/Rules/Boards.hpp"

namespace Corvanne::Gameplay {

using enum ContinueGameState;
using Utilities::EnumName;

struct MoveCase {
    const char* name;
    Boxes before;
    // Indices of the source and target boxes. The moves are played in order, each on the board
    // that the last one left.
    std::vector<std::pair<int, int>> moves;
    Boxes after;
    ContinueGameState verdict = Continue;
};

void PrintTo(const MoveCase& board, std::ostream* out) { *out << board.name; }

class MoveChain : public testing::TestWithParam<MoveCase> {};

TEST_P(MoveChain, GivesTheBoard)
{
    TestGame game(GetParam().before);
    for (auto [from, to] : GetParam().moves)
        game.Play(from, to);
    EXPECT_EQ(game.Board(), GetParam().after);
    EXPECT_EQ(EnumName(game.Verdict), EnumName(GetParam().verdict));
}

// In the ice case C goes from box 0 to box 1, and the outermost tile of each other box, the source
// included, loses one layer: 1B becomes B, 3A becomes 2A and the second 1B becomes B. The 2A that
// lies deeper keeps both layers.
INSTANTIATE_TEST_SUITE_P(
    Boards, MoveChain,
    testing::Values(
        MoveCase{"TilesPileUpFromTheClosedEnd", {"BAA.", "A...", "...."}, {{0, 1}}, {"B...", "AAA.", "...."}},
        MoveCase{"WhatDoesNotFitStays", {"BAAA", "CA..", "...."}, {{0, 1}}, {"BA..", "CAAA", "...."}},
        MoveCase{"LockedSlotsAreLeftOut", {"BAA", "A.#.", "..."}, {{0, 1}}, {"B..", "AA#A", "..."}},
        MoveCase{"FullSetsArePackedUntilTheBoardIsWon",
                 {"BAA", "A..", "BB."},
                 {{0, 1}, {0, 2}},
                 {"...", "-A-A-A", "-B-B-B"},
                 Win},
        MoveCase{"AFullBoxWaitsWhileItsKindIsElsewhere",
                 {"AAA", "BA.", "C..", "..."},
                 {{1, 3}},
                 {"AAA", "B..", "C..", "A.."},
                 FailByLoop},
        MoveCase{"HiddenTilesOfOneKindAreUncoveredTogether",
                 {"?E?C?CAA", "A....", "....."},
                 {{0, 1}},
                 {"?ECC..", "AAA..", "....."}},
        MoveCase{"AThickCoverLosesOneLayer", {"??CA", "A..", "..."}, {{0, 1}}, {"?C.", "AA.", "..."}},
        MoveCase{"NothingIsUncoveredWhenTilesStayBehind", {"?BAA", "CA.", "..."}, {{0, 1}}, {"?BA.", "CAA", "..."}},
        MoveCase{"IceBreaksOnTheOutermostTilesOfTheOtherBoxes",
                 {"1BC", "C..", "A3A", "2A1B."},
                 {{0, 1}},
                 {"B.", "CC.", "A2A", "2AB."}},
        MoveCase{"DroppingIntoAnEmptyBoxBreaksNoIce",
                 {"1BC", "..", "2A", ".."},
                 {{0, 1}},
                 {"1B.", "C.", "2A", ".."},
                 FailByIce},
        MoveCase{"TwoCellTilesKeepTheirHalvesTogether",
                 {"BA^AA^A", "A^A...", "....."},
                 {{0, 1}},
                 {"BA^A..", "A^AA^A.", "....."}}),
    [](auto& info) { return info.param.name; });

struct VerdictCase {
    const char* name;
    Boxes board;
    ContinueGameState verdict;
};

void PrintTo(const VerdictCase& board, std::ostream* out) { *out << board.name; }

class Verdict : public testing::TestWithParam<VerdictCase> {};

TEST_P(Verdict, Holds) { EXPECT_EQ(EnumName(TestGame(GetParam().board).Verdict), EnumName(GetParam().verdict)); }

// EveryRunIsTooLong shows the difference between the first two failures: a single A could go into
// the free slot of the other box, but neither run of two fits whole, so a move would leave a tile
// behind.
INSTANTIATE_TEST_SUITE_P(Boards, Verdict,
                         testing::Values(VerdictCase{"NothingFitsAnywhere", {"AB", "BA"}, FailByOutOfSpace},
                                         VerdictCase{"EveryRunIsTooLong", {"BAA.", "CAA."}, FailByLoop},
                                         VerdictCase{"APartOfARunLeadsOn", {"ABB", "AA", ".", "."}, Continue},
                                         VerdictCase{"TwoMovesFreeTheTile", {"..", "1A", "B", "B"}, Continue},
                                         VerdictCase{"OnlyWholeBoxesMoveWhileIceLies", {"1B", "A.", ".."}, FailByIce},
                                         VerdictCase{"AFreeTileLiesUnderTheIce", {"A1B", "A.", ".."}, FailByIceWithTip},
                                         VerdictCase{"ATileThatStaysIsPassedOver", {"A!B", "A.", "C"}, Continue},
                                         VerdictCase{"AFreeSlotBehindALockedOneCounts", {"BA", "A.#"}, Continue},
                                         VerdictCase{"ALockedSlotAloneDoesNot", {"BA", "A#"}, FailByOutOfSpace},
                                         VerdictCase{"PackedBoxesOfferNoMoves", {"AA", "1B", "..."}, FailByOutOfSpace},
                                         VerdictCase{"HalfATileDoesNotMove", {"BA^A", "A."}, FailByOutOfSpace}),
                         [](auto& info) { return info.param.name; });

TEST(DeadEnds, AreNotLookedForWhenNobodyAsks)
{
    // The table above expects FailByOutOfSpace for this very board; asked with false, the game
    // still answers Continue.
    TestGame game({"AB", "BA"});
    EXPECT_EQ(game.TryContinueGame(false), Continue);
}

TEST(Ovens, BakeWhenTheirBoxIsEmptiedUntilTheyAreSpent)
{
    auto level = MakeLevel({"O2A.", "A...", "...", "..."});
    // The optional needs a map before an entry can be written into it. The longest box has four
    // cells, so the closed end of box 0 is at y = 3.
    level->LocalDropParams.emplace();
    (*level->LocalDropParams)[{0, 3}] = {CellType::Type4};
    // With a single kind in the pool the draw can only give E.
    level->GlobalDropParams = {{CellType::Type5, 1}};
    TestGame game(level);

    // Taking the A empties the box, so the oven bakes within the same move: O2 becomes O1, and D
    // comes from the queue. The next bake finds the queue empty and draws E. Once E leaves there
    // is no bake left, and the oven is marked as finished.
    game.Play(0, 1);
    EXPECT_EQ(game.Board(), (Boxes{"O1D.", "AA..", "...", "..."})); // its own tile first
    game.Play(0, 2);
    EXPECT_EQ(game.Board(), (Boxes{"O0E.", "AA..", "D..", "..."})); // then one from the common pool
    game.Play(0, 3);
    EXPECT_EQ(game.Board(), (Boxes{"-O0..", "AA..", "D..", "E.."}));
}

TEST(RandomTiles, AreDealtOncePerRefillAndRepeatWithTheSeed)
{
    auto level = MakeLevel({"***", "?***", "..."});
    level->GlobalDropParams = {{CellType::Type1, 1}, {CellType::Type2, 1}, {CellType::Type3, 7}};
    TestGame game(level, 5);
    auto tiles = game.State()->GetAvailableTileTypes();
    std::ranges::sort(tiles);
    // Six random tiles over three kinds take two refills, so each kind appears twice. The 7 given
    // for Type3 does not make it more frequent.
    EXPECT_EQ(tiles, (std::vector{std::pair(CellType::Type1, 2), {CellType::Type2, 2}, {CellType::Type3, 2}}));
    EXPECT_EQ(game.Board()[1].front(), '?'); // the cover stays on
    EXPECT_EQ(game.Board(), TestGame(level, 5).Board());
}

} // namespace Corvanne::Gameplay

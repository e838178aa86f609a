/*
 * Plays small boards written as text and checks what the rules announce, undo, open and reshuffle.
 * TestGame builds the board and makes its moves, while History listens to OnGameChanged and keeps
 * the records that an undo goes back to. A History has to be made before the first move, because
 * it takes the state it finds as its first record. The later tests ask the game directly, and
 * compare its verdicts and states before and after.
 */
#include "Rules/Solver/WinSearch.hpp"
#include "Tests/Rules/Boards.hpp"
#include "Tests/Rules/History.hpp"

namespace Corvanne::Gameplay {

TEST(Actions, AreAnnouncedInOrderWithWhatTheyDoToTheHistory)
{
    TestGame game({"?B1CA", "A..", "B3C.", "C.."});
    History history(game);
    // A move without cells still checks the boxes and the verdict, but opens no record.
    game.MoveCells({}, {}, true);
    EXPECT_EQ(history.announced, (std::vector<std::string>{"CompleteBoxStep None", "ContinueGameStep Updating"}));

    history.announced.clear();
    // The A of box 0 goes onto the A of box 1 and lays bare the iced C. Only the move opens a
    // record; the ice step replaces the state in it and the last step merely joins it, so a single
    // undo takes back all of them.
    game.Play(0, 1);
    EXPECT_EQ(history.announced, (std::vector<std::string>{"MoveCellsStep Recordable", "DestroyIceStep Overriding",
                                                           "CompleteBoxStep None", "ContinueGameStep Updating"}));
}

struct UndoCase {
    // Ends up in the name of the test, so it must be unique and made of letters and digits.
    const char* name;
    Boxes before;
    std::vector<std::pair<int, int>> moves;
    // Not always the same as before: tiles that were uncovered stay so.
    Boxes after;
};
// Found by GoogleTest through the namespace; without it a failed case would be printed as raw
// bytes.
void PrintTo(const UndoCase& board, std::ostream* out) { *out << board.name; }

class Undo : public testing::TestWithParam<UndoCase> {};

// Once as it happened, and once with the history written to a file and read again in between.
TEST_P(Undo, GivesTheBoardBack)
{
    for (bool isSaved : {false, true}) {
        TestGame game(GetParam().before);
        History history(game);
        for (auto [from, to] : GetParam().moves)
            game.Play(from, to);
        if (isSaved)
            history.SaveAndRead();
        // One undo for each move is enough, since each move adds one record to the first one,
        // which is never taken away.
        for (std::size_t i = 0; i < GetParam().moves.size(); ++i)
            EXPECT_TRUE(history.Undo());
        EXPECT_EQ(game.Board(), GetParam().after);
    }
}

// In the last case C leaves "?B?BC" and both hidden tiles are uncovered; the undo brings back C
// but no covers, which gives "BBC".
INSTANTIATE_TEST_SUITE_P(
    Boards, Undo,
    testing::Values(
        UndoCase{"Tiles", {"BA^AA", "A..", "CB..", "..."}, {{0, 3}, {2, 0}}, {"BA^AA", "A..", "CB..", "..."}},
        UndoCase{"IceComesBack", {"BC", "C..", "A3A", "1A"}, {{0, 1}}, {"BC", "C..", "A3A", "1A"}},
        UndoCase{"UncoveredTilesStaySeen", {"?B?BC", "C..", "..."}, {{0, 1}}, {"BBC", "C..", "..."}}),
    [](auto& info) { return info.param.name; });

TEST(UndoOfAMove, KeepsASlotThatWasBoughtSince)
{
    TestGame game({"BA", "A.", "C#", ".."});
    History history(game);
    game.Play(0, 3);
    // Row 0 is the open end, so this opens the locked slot of "C#". The undo goes back to a state
    // from before the purchase, in which that slot is still locked, and yet must keep it open.
    game.IncreaseBox({2, 0});
    EXPECT_TRUE(history.Undo());
    EXPECT_EQ(game.Board(), (Boxes{"BA", "A.", "C.", ".."}));
    EXPECT_TRUE(((*game.State())[{2, 0}].IsPurchased));
}

TEST(UndoOfAShift, IsRefusedWhenItWouldDoubleATile)
{
    for (auto [buried, isPossible] : {std::pair("B", true), {"?B", false}}) {
        TestGame game({"A" + std::string(buried) + "C", "C...", "...."});
        auto before = game.State();
        std::vector<StepPtr> steps;
        game.OnGameChanged.Subscribe([&](auto, auto&, auto& step) { steps.push_back(step); });
        // With four rows this is 3: A goes from row 3 of box 0 to row 3 of box 2, then the buried
        // tile moves from row 2 to 3 and C from row 1 to 2.
        int top = game.State()->Rows() - 1;
        // The lowest tile goes, and those above it slide into the gap.
        game.ShiftCell(std::vector<Move>{{{0, top}, {2, top}}}, {},
                       std::vector<Move>{{{0, top - 1}, {0, top}}, {{0, top - 2}, {0, top - 1}}}, true);
        auto after = game.Board();
        // Gets a copy of the steps, because an undo is announced as well and the subscription
        // above would add to the list while it is in use.
        EXPECT_EQ(game.UndoGrid(before, std::vector(steps), true), isPossible);
        EXPECT_EQ(game.Board(), isPossible ? Draw(*before) : after);
    }
}

// A plate sold for the others would be money for nothing.
TEST(AStuckBoard, KnowsWhichBoxesHelpItWithMoreSlots)
{
    using enum ContinueGameState;
    struct Case {
        Boxes boxes;
        ContinueGameState verdict;
        std::string helps; // one sign for each box
    };
    // In the first board, a slot in box 1 makes "CB." and takes the B of box 0. A slot in box 2
    // makes "AC.", but no other box has a C at its open end. Boxes 0 and 3 have nothing to unlock.
    for (auto& [boxes, verdict, helps] : std::initializer_list<Case>{
             {{"AB", "CB#", "AC#", "BA"}, FailByOutOfSpace, "-+--"},
             {{"AB", "CB#", "#", "CA"}, FailByOutOfSpace, "-++-"},
             {{"AABB", "BBAA", "##"}, FailByOutOfSpace, "--+"}, // one is too few
             {{"AAABBB", "BBBAAA", "###"}, FailByOutOfSpace, "---"},
             {{"CDDD", "EDD..#", "CE##"}, FailByLoop, "-+-"},
             {{"AB", "C1B#", "CB##", "1CA"}, FailByOutOfSpace, "--+-"},
             {{"AB", "?CB#", "C?B#", "CA"}, FailByOutOfSpace, "-+--"},
             {{"O2B", "AB#", "BA"}, FailByOutOfSpace, "-+-"},
         }) {
        TestGame game(boxes);
        EXPECT_EQ(game.Verdict, verdict) << testing::PrintToString(boxes);
        auto before = game.State();
        int announced = 0;
        game.OnGameChanged.Subscribe([&](auto, auto&, auto&) { ++announced; });
        std::string found;
        for (int i = 0; i < std::ssize(boxes); ++i)
            found += game.HelpsToIncrease(game.BoxAt(i)) ? '+' : '-';
        EXPECT_EQ(found, helps) << testing::PrintToString(boxes);
        // Compares the pointers, not the contents: asking must not even replace the state by an
        // equal one.
        EXPECT_EQ(game.State(), before);
        EXPECT_EQ(announced, 0);
    }
}

TEST(Revive, OpensSlotsFromTheEndOfTheList)
{
    TestGame game({"AB", "BA", "###"});
    std::vector<Coord> slots{{2, 2}, {2, 1}, {2, 0}};
    // Takes {2, 0} and {2, 1} from the end of the list and removes them there. {2, 2}, the closed
    // end, stays locked and listed, so the box is drawn as "#..".
    game.ReviveGame(slots, 2);
    EXPECT_EQ(game.Board()[2], "#..");
    EXPECT_EQ(slots, (std::vector<Coord>{{2, 2}}));
}

TEST(Reshuffle, DealsFreeTilesOnlyAndLeavesAPlayableBoard)
{
    auto level = MakeLevel({"?ADBC", "CB^BD", "D2AC.", "A^AB.", "DC..", "#..."});
    for (int i = 0; i < 50; ++i) {
        TestGame game(level);
        auto before = game.State();
        game.Shuffle();
        auto& state = *game.State();
        EXPECT_NE(state, *before);
        // The hidden A of box 0 and the iced A of box 2.
        for (Coord covered : {Coord{0, 3}, Coord{2, 2}})
            EXPECT_EQ(state[covered], (*before)[covered]);
        auto counts = state.GetAvailableTileTypes(), countsBefore = before->GetAvailableTileTypes();
        std::ranges::sort(counts);
        std::ranges::sort(countsBefore);
        EXPECT_EQ(counts, countsBefore);
        // A second half points at its first: in "A^AB." the cell {3, 2} has the offset {0, 1} and
        // so leads to {3, 3}. Both must still be of one kind after the deal.
        for (auto at : state.GetTileCoords())
            if (state[at].ParentCell != CellOffset())
                EXPECT_EQ(state[at + state[at].ParentCell].CellType, state[at].CellType)
                    << "a torn tile at " << ToText(at);
        EXPECT_NE(game.TryContinueGame(true), ContinueGameState::FailByOutOfSpace);
    }
}

TEST(Reshuffle, DealsTilesThatOnlyFitWhenTheyAreSorted)
{
    // These boards have no free slot, so no tile could be moved after the deal. It must put one
    // kind into each box and win at once.
    for (auto& board : {Boxes{"AB", "BA"}, {"ABCD", "BCDA", "CDAB", "DABC"}}) {
        TestGame game(board);
        game.Shuffle();
        EXPECT_EQ(game.TryContinueGame(true), ContinueGameState::Win) << testing::PrintToString(game.Board());
    }
}

// Most deals of these are lost: the player would have paid for nothing.
TEST(Reshuffle, LeavesABoardThatCanBeWon)
{
    for (auto& board : {Boxes{"ABAC", "BBCA", "CCB", "A...", "DDDD"},
                        {"BBA^A", "A^ABB", "O0..."}, // nothing goes into the box of an oven
                        {"ABAAA.", "BBABB.", "AB", "O0.."},
                        {"BC3AA", "CCB.", "ADC.", "DDA.", "BDB."}}) {
        auto level = MakeLevel(board);
        for (int i = 0; i < 20; ++i) {
            TestGame game(level);
            game.Shuffle();
            // Asks for more than a possible move: the search has to find a way to win from the
            // board as it was dealt.
            EXPECT_EQ(WinSearch::Foresee(game), WinSearch::Answer::Winnable) << testing::PrintToString(game.Board());
        }
    }
}

} // namespace Corvanne::Gameplay

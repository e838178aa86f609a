/*
 * Plays random boards with random touches and calls, and checks after each unfinished one that the
 * board shown agrees with the rules and still takes a tap. A subscription to the game's changes
 * records the latest move for undoing and notes a win, and DoAnything() draws on both records and
 * on the input's state. After a series of actions the fingers are lifted and open questions
 * answered before the board is compared, since it could not come to rest otherwise.
 */
#include "Core/Base/Profile/ProfileService.hpp"
#include "Engine/Application.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"
#include "Tests/Game/PlayTest.hpp"

namespace Corvanne::Pimbrel {

// A player without any sense: several fingers, boosters, undos, purchases and calls, at any time.
struct RandomTouchesTest : PlayTest {
    // The fixed seed gives the same row of draws in each run, so a failure can be repeated.
    Utilities::Random random{5};
    Gameplay::StatePtr before; // the latest move, as long as it can be taken back
    std::vector<Gameplay::StepPtr> steps;
    bool isWon = false;
    Task<std::vector<Coord>> picks;

    RandomTouchesTest()
    {
        // A recordable move starts a new record, and overriding steps are added to it. A reset
        // clears just the state, which is enough, because the steps are not used without it.
        game->OnGameChanged.Subscribe([this](auto action, auto&, auto& step) {
            if (action == Gameplay::MergesAction::Recordable)
                before = step->Initial, steps = {step};
            else if (action == Gameplay::MergesAction::Overriding)
                steps.push_back(step);
            else if (action == Gameplay::MergesAction::Reseting)
                before = nullptr;
            auto verdict = dynamic_cast<const Gameplay::ContinueGameStep*>(step.get());
            // Once set it stays set, whatever steps follow, until StartRandomBoard() clears it.
            isWon |= verdict && verdict->GameState == Gameplay::ContinueGameState::Win;
        });
    }

    // Puts a column together from up to four draws. A draw of 3 adds "D^D", the others add a
    // letter from A to C, now and then with a mark before it: tile 0 with mark 2 gives "2A". Then
    // come up to two dots and, one time in eight, "##".
    std::string RandomBox()
    {
        std::string box = random.Next(6) ? "" : "O3";
        for (int i = random.Next(5); i > 0; --i) {
            auto tile = random.Next(4);
            if (tile < 3 && !random.Next(5))
                box += "?123"[random.Next(4)];
            box += tile < 3 ? std::string(1, static_cast<char>('A' + tile)) : "D^D";
        }
        box += std::string(static_cast<std::size_t>(random.Next(3)), '.');
        box += std::string(static_cast<std::size_t>(random.Next(8) ? 0 : 2), '#');
        return box.empty() ? "..." : box;
    }
    void StartRandomBoard()
    {
        Boxes boxes;
        // The number is drawn once, at the start of the loop, and gives four to seven columns.
        for (int i = 4 + random.Next(4); i > 0; --i)
            boxes.push_back(RandomBox());
        auto level = Gameplay::MakeLevel(boxes);
        level->RowsOffset = 2;
        level->SkinsParams[3] = {SkinType::Eclair01}; // two cells long
        for (auto& column : level->InitialValues->Cells)
            for (auto& cell : column)
                if (cell.CellType == Gameplay::CellType::Type4)
                    cell.CellDirection = Gameplay::CellDirection::Bottom;
        level->GlobalDropParams = {{Gameplay::CellType::Type1, 2}, {Gameplay::CellType::Type2, 2}};
        level->LocalDropParams.emplace();
        // What was won or recorded on the last board must not count here: an undo would bring back
        // a state of another level.
        isWon = false;
        before = nullptr;
        plates->Answer = {};
        Start(level);
    }
    using Boxes = Gameplay::Boxes;

    // One place in ten is moved off the cell's position, so that touches also land beside it.
    // There must be at least one playable cell to choose from.
    Vector2 RandomPlace()
    {
        auto cells = game->State()->GetPlayableCoords();
        auto cell = cells[static_cast<std::size_t>(random.Next(static_cast<int>(cells.size())))];
        auto place = camera->WorldToScreen(board->BoardSettings().GetCellPosition(cell));
        return random.Next(10) ? place : place + Vector2{40, 25};
    }
    void DoAnything()
    {
        int finger = random.Next(8) ? 0 : 1;
        // Six of the forty values are special actions; the other 34 send a touch of a random kind,
        // so a finger may go up without having gone down.
        switch (random.Next(40)) {
        case 0:
            Application::SetFocus(!Application::Focus());
            break;
        case 1:
            // The exchange empties the record, so a move is taken back once at most. The steps are
            // passed as a copy, because the subscription may change the member while the undo
            // runs.
            if (before && input->CanPerformActions()) {
                input->TryCancelCurrentOperation();
                game->UndoGrid(std::exchange(before, nullptr), std::vector(steps), true);
            }
            break;
        case 2:
            if (input->CanPerformActions())
                picks = input->RequestOperation(2);
            break;
        case 3:
            input->TryCancelCurrentOperation();
            break;
        case 4:
            plates->Owned = random.Next(2);
            // A new answer is put in place before the old one is set, so a question asked in
            // response gets the new one.
            std::exchange(plates->Answer, {}).TrySet(random.Next(2) == 0);
            break;
        case 5:
            game->Shuffle();
            break;
        default:
            EventSystem::Touch(static_cast<TouchKind>(random.Next(4)), finger, RandomPlace());
        }
        // One frame in ten lasts 0.4 seconds, far longer than the usual sixtieth, to cover sudden
        // jumps of the clock.
        Frame(random.Next(10) ? 1.0 / 60 : 0.4);
        if (!random.Next(4))
            Play(0.3);
    }
};

TEST_F(RandomTouchesTest, TenThousandOfThemLeaveEveryBoardInOrderAndPlayable)
{
    // The inner loop does the counting. A board adds 250 at most, so at least 40 boards are
    // played, and the last one may pass the limit.
    for (int touches = 0; touches < 10000;) {
        StartRandomBoard();
        for (int i = 0; i < 250 && !isWon; ++i, ++touches)
            DoAnything();
        for (int finger : {0, 1})
            Touch(TouchKind::Up, {}, finger);
        plates->Answer.TrySet(false);
        input->TryCancelCurrentOperation();
        // A won board has no next move to look for, so it is neither settled nor tapped.
        if (isWon)
            continue;
        Settle();
        // The checks inside Settle() do not stop the test by themselves; this one does, and prints
        // the board and the count.
        ASSERT_FALSE(HasFailure()) << testing::PrintToString(Board()) << " after " << touches << " touches";

        Gameplay::BoardReader reader(*game->State());
        // Looks for the first box that has tiles to pick up, taps the front one and stops there.
        // If no box has any, nothing is tapped.
        for (auto& box : game->State()->Boxes())
            if (auto run = Gameplay::MovingUtils::GetSelectedCoords(box, reader); !run.empty()) {
                auto place = camera->WorldToScreen(board->BoardSettings().GetCellPosition(run.front()));
                Touch(TouchKind::Down, place);
                Touch(TouchKind::Up, place);
                ASSERT_EQ(hand->State(), MovingState::Selected) << testing::PrintToString(Board());
                break;
            }
    }
    // The focus belongs to the application, not to this test, and the random switching may have
    // left it off.
    Application::SetFocus(true);
}

} // namespace Corvanne::Pimbrel

// What written walks can do with a board: touch "cell X,Y", "check-board" that the player sees what the rules know,
// "expect-cell X,Y KIND", and "solve" it or "spoil" it by touches, until it is won or lost. "board-within SECONDS"
// waits for one that can be touched. "remember-board" is for "expect-same-board" and "expect-other-board", even after
// the game has been started again. "skip-orders N" leads on to later boards, "skip-tutorials" leaves them without a
// lesson, and "own CURRENCY COUNT" makes the player rich or poor.
#include "Game/Walk/BoardWalk.hpp"

#include "Core/App/BaseApp.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Time.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Game/Board/BoardCheck.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Rules/Moving/MovingUtils.hpp"
#include "Rules/Solver/WinSearch.hpp"
#include "Rules/Steps/CheckLevelState.hpp"

#include <cstdio>
#include <cstdlib>
#include <deque>
#include <fmt/format.h>
#include <unordered_set>

namespace Corvanne::Pimbrel {

namespace {

constexpr double patience = 10; // seconds for a board to come to rest

MergesBoard& PlayedBoard()
{
    if (auto board = BoardWalk::FindBoard())
        return *board;
    throw std::runtime_error("no board is being played");
}

std::optional<Vector2> FindCell(const Walkthrough::Words& words)
{
    // The name counts as a word, so "cell 2,5" has two words and gives X = 2 and Y = 5.
    Coord cell;
    if (words.size() != 2 || std::sscanf(words[1].c_str(), "%d,%d", &cell.X, &cell.Y) != 2)
        throw std::runtime_error("expected: cell X,Y");
    return BoardWalk::PlaceOf(PlayedBoard(), cell);
}

Task<> CheckBoard()
{
    auto& board = PlayedBoard();
    auto end = Time::UnscaledNow() + patience;
    // Both must hold in the same frame: a board at rest that shows something else fails, and so
    // does one that matches while it still moves. The clock is unscaled, so the limit doesn't
    // stretch when game time is slowed or paused.
    while (!BoardCheck::IsAtRest(board) || !BoardCheck::FindDifferences(board).empty()) {
        if (Time::UnscaledNow() > end) {
            std::string differences;
            for (auto& difference : BoardCheck::FindDifferences(board))
                differences += "\n    " + difference;
            throw std::runtime_error("the board does not come to rest as the rules have it" + differences);
        }
        co_await NextFrame();
    }
}

Task<> ExpectCell(Walkthrough::Words words)
{
    Coord cell;
    if (words.size() != 3 || std::sscanf(words[1].c_str(), "%d,%d", &cell.X, &cell.Y) != 2)
        throw std::runtime_error("expected: expect-cell X,Y KIND");
    // The words are checked before this wait, so a mistyped command fails at once. The cell is
    // read only when the player sees what the rules know.
    co_await CheckBoard();
    auto kind = std::string(Utilities::EnumName((*PlayedBoard().Game().State())[cell].CellType));
    if (kind != words[2])
        throw std::runtime_error("there is " + kind);
}

constexpr auto RememberedBoard = "PIMBREL_WALK_BOARD"; // in the environment, which a new start takes over

// Every tile with its picture.
std::string Portrait(MergesBoard& board)
{
    auto& state = *board.Game().State();
    auto portrait = state.ToDiagnosticString();
    // The pictures belong to the portrait: the same tiles under other skins count as another
    // board.
    for (auto& [kind, count] : state.GetAvailableTileTypes())
        portrait +=
            fmt::format("\n{} {}", Utilities::EnumName(kind), Utilities::EnumName(board.Session().GetSkinType(kind)));
    return portrait;
}

Task<> RememberBoard(Walkthrough::Words = {})
{
    co_await CheckBoard();
    setenv(RememberedBoard, Portrait(PlayedBoard()).c_str(), true);
}

Task<> ExpectBoard(bool isSame)
{
    co_await CheckBoard();
    auto before = std::getenv(RememberedBoard);
    auto now = Portrait(PlayedBoard());
    // With nothing remembered both commands fail, "expect-other-board" too, since there is nothing
    // to differ from.
    if (!before || (now == before) != isSame)
        throw std::runtime_error(fmt::format("the board is\n{}\nand was\n{}", now, before ? before : "forgotten"));
}

Task<> WaitForBoard(double limit = patience)
{
    auto end = Time::UnscaledNow() + limit;
    while (!BoardWalk::IsTouchable()) {
        if (Time::UnscaledNow() > end)
            throw std::runtime_error("there is no board that can be touched");
        co_await NextFrame();
    }
}

using FindWay = std::function<std::vector<Gameplay::BoxMove>(Gameplay::MergesGame& trial)>;

// Plays the moves that are found for the present board, by touches.
Task<> PlayWay(FindWay find)
{
    co_await WaitForBoard();
    auto& board = PlayedBoard();
    auto& game = board.Game();
    // The search starts from the rules' state, so whatever the hand still holds is let go before
    // the board is checked against it.
    Container::Of(board.MovingController())->Resolve<InputManager>().TryCancelCurrentOperation();
    co_await CheckBoard();
    // The search plays on a game of its own, and the real one moves only by touches. The trial
    // gets the same state and level and a copy of the sequence, so that whatever it draws matches
    // what the real game will draw.
    Gameplay::MergesGame trial(0);
    trial.Initialize(game.State(), game.LevelData());
    trial.Sequence = game.Sequence;
    auto way = find(trial);
    // FindDeadEnd gives no moves when its search runs out, and also when the board is lost
    // already.
    if (way.empty())
        throw std::runtime_error("no moves lead there from this board");

    // The way buys no slots.
    Handle<BoardSettings> settings = board.BoardSettings();
    // The exchange locks the additional box right here and keeps the old value, which comes back
    // when this function is left, by an exception too. The handle is asked first, as the settings
    // may be gone by then.
    Subscription unlock([settings, was = std::exchange(settings->LockAdditionalBox, true)] {
        if (settings)
            settings->LockAdditionalBox = was;
    });
    auto mustStand = [&] {
        if (!settings)
            throw std::runtime_error("the board went away while it was played");
    };
    for (auto& [from, to] : way) {
        // Both taps are worked out from the state before the move. The same state is compared
        // afterwards: if the game still has it, the touches moved nothing.
        auto before = game.State();
        auto touch = [&](Coord box) { return BoardWalk::PlaceOf(board, BoardWalk::CellToTouch(*before, box)); };
        co_await Walkthrough::Tap(touch(from));
        mustStand();
        co_await Walkthrough::Tap(touch(to));
        mustStand();
        if (game.State() == before)
            throw std::runtime_error("the tiles of the box at " + ToText(from) + " did not go to that at " +
                                     ToText(to));
        // The last move is told by its address in the list. It may end the board, which then makes
        // way for another, so only the moves before it wait for the board to come to rest.
        if (&from != &way.back().From)
            co_await CheckBoard();
    }
}

// The fewest moves after which the board is lost.
std::vector<Gameplay::BoxMove> FindDeadEnd(Gameplay::MergesGame& trial)
{
    // A position keeps its own sequence and the moves that led to it, so the search can go on from
    // it at any time and hand back its way as the answer.
    struct Position {
        Gameplay::StatePtr state;
        Utilities::Random sequence;
        std::vector<Gameplay::BoxMove> way;
    };
    // Limits how many different grids are remembered. Beyond it the search gives up and returns no
    // moves.
    constexpr std::size_t budget = 200'000;
    std::deque<Position> open{{trial.State(), trial.Sequence, {}}};
    std::unordered_set<std::uint64_t> seen{trial.State()->GetGridHash()};
    auto isLost = [&](const Position& position) {
        // The check on the state alone comes first and spares most of the work: only a position
        // that it doesn't let continue is given to a full game. That game is a separate one, so
        // the trial stays as it is.
        if (Gameplay::CheckLevelState::FindDeadEnd(*position.state) == Gameplay::ContinueGameState::Continue)
            return false;
        Gameplay::MergesGame game(0); // it looks further ahead
        game.Initialize(position.state, trial.LevelData());
        game.Sequence = position.sequence;
        return game.TryContinueGame(true) != Gameplay::ContinueGameState::Continue;
    };
    // Positions are taken from the front and added at the back, so all ways of one move are looked
    // at before any of two. The first lost position therefore ends the search.
    for (; !open.empty() && seen.size() < budget; open.pop_front()) {
        auto position = open.front();
        if (isLost(position))
            return position.way;
        // One trial serves all positions, so its sequence is set back to where it stood when this
        // position was reached.
        trial.Sequence = position.sequence;
        Gameplay::PlayAllMoves(trial, position.state, [&](const Gameplay::PlayedMove& played) {
            // A won board can't be lost any more, so it is not followed. A grid seen before was
            // reached in no more moves than now, so it isn't queued again.
            if (!played.IsWin && seen.insert(played.State->GetGridHash()).second) {
                open.push_back({played.State, trial.Sequence, position.way});
                open.back().way.push_back(played.Move);
            }
            return true;
        });
    }
    return {};
}

// The next board that is started belongs to a later order.
Task<> SkipOrders(Walkthrough::Words words)
{
    auto& progress = Container::Of(PlayedBoard().MovingController())->Resolve<PimbrelProgressService>();
    for (int order = std::stoi(words.at(1)); order > 0; --order) {
        // The count is asked once for each order, before its first board is completed, so
        // completing boards can't change the number of rounds. With "skip-orders 2" this happens
        // twice; with 0 only the saved board is cleared.
        for (int boards = progress.GetSubLevelsCount(); boards > 0; --boards)
            progress.CompleteSubLevel();
        progress.CompleteOrder();
    }
    progress.ClearSavedLevelData(); // the next board is another one
    co_return;
}

// The boards that are started from now on teach nothing.
Task<> SkipTutorials(Walkthrough::Words)
{
    auto& profile = Container::Of(PlayedBoard().MovingController())->Resolve<TutorialProfile>();
    // Complete runs while the list is being walked, so it must not add or remove entries.
    for (auto& tutorial : profile.Tutorials)
        profile.Complete(tutorial.Type);
    co_return;
}

Task<> Own(Walkthrough::Words words)
{
    // The wallet comes from the app's container, so this works without a board. The amount is set
    // and not added: a count of 0 leaves the player with none.
    auto& wallet = Container::Of(*World::FindComponent<Core::BaseApp>())->Resolve<Core::Wallet>();
    wallet.Set(words.at(1), std::stoi(words.at(2)), "Walk");
    co_return;
}

// Nobody reads the value. Its initializer runs when the program starts and makes the commands
// known, so they need no call from elsewhere.
[[maybe_unused]] const bool registered = [] {
    Walkthrough::AddTarget("cell", FindCell);
    Walkthrough::AddCommand("board-within", [](auto words) { return WaitForBoard(std::stod(words.at(1))); });
    Walkthrough::AddCommand("check-board", [](auto) { return CheckBoard(); });
    Walkthrough::AddCommand("expect-cell", ExpectCell);
    Walkthrough::AddCommand("expect-other-board", [](auto) { return ExpectBoard(false); });
    Walkthrough::AddCommand("expect-same-board", [](auto) { return ExpectBoard(true); });
    Walkthrough::AddCommand("own", Own);
    Walkthrough::AddCommand("remember-board", RememberBoard);
    Walkthrough::AddCommand("skip-orders", SkipOrders);
    Walkthrough::AddCommand("skip-tutorials", SkipTutorials);
    Walkthrough::AddCommand("solve", [](auto) { return BoardWalk::Solve(); });
    Walkthrough::AddCommand("spoil", [](auto) { return BoardWalk::Spoil(); });
    return true;
}();

} // namespace

MergesBoard* BoardWalk::FindBoard()
{
    // Found by way of the scene: the moving controller leads to its container, and that to the
    // board. A missing link gives null, and so does a board whose grid is not set up yet.
    auto moving = World::FindComponent<MovingController>();
    auto container = moving ? Container::Of(*moving) : nullptr;
    auto board = container ? container->TryResolve<MergesBoard>() : nullptr;
    return board && board->IsGridInitialized ? board : nullptr;
}

Vector2 BoardWalk::PlaceOf(const MergesBoard& board, Coord cell)
{
    return board.CameraController().Camera().WorldToScreen(board.BoardSettings().GetCellPosition(cell));
}

Coord BoardWalk::CellToTouch(const Gameplay::MergesState& state, Coord anchor)
{
    auto& cells = state.GetBox(anchor).Cells;
    auto isTile = [&](Coord at) { return state[at].IsTile(); };
    // Cells run from the innermost to the outermost, so the search goes backwards. With four cells
    // and tiles in the first two it gives the second; without tiles it falls back to the first
    // cell.
    auto outermost = std::ranges::find_if(cells.rbegin(), cells.rend(), isTile);
    return outermost == cells.rend() ? cells.front() : *outermost;
}

bool BoardWalk::IsTouchable()
{
    auto board = FindBoard();
    // The board is checked for null before anything is asked of it, and the cheap questions come
    // before the search for what lies under the finger.
    if (!board || board->Game().IsCompleted() || EventSystem::IsBlocked() ||
        !Container::Of(board->MovingController())->Resolve<InputManager>().CanPerformActions())
        return false;
    // One cell stands for the whole board: the innermost of the first box. Only the foremost hit
    // counts, so anything lying over that box makes the board untouchable, even though the box is
    // hit as well.
    auto hit = EventSystem::HitAll(PlaceOf(*board, board->Game().State()->Boxes().front().Cells.front()));
    return !hit.empty() && hit.front()->GetInParents<BoxObject>();
}

Task<> BoardWalk::Check()
{
    // Not a coroutine itself: the hand is emptied during the call, before the task that it returns
    // is waited for.
    Container::Of(PlayedBoard().MovingController())->Resolve<InputManager>().TryCancelCurrentOperation();
    return CheckBoard();
}

Task<> BoardWalk::Solve()
{
    // A search without a win gives no moves, which PlayWay turns into an exception.
    return PlayWay([](auto& trial) { return Gameplay::WinSearch::Search(trial).Moves; });
}

Task<> BoardWalk::Spoil() { return PlayWay(FindDeadEnd); }

} // namespace Corvanne::Pimbrel

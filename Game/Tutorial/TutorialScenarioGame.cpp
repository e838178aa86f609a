/*
 * Gives board lessons their building blocks: steps noted in the profile, checks of whether the
 * board fits, texts and a hand for the player, and waits for what the player does. A story waits
 * for the grid, begins a step, shows something and then waits for a matching game change. The
 * waits take the run's token, so that stopping the run ends them, and TakeDown then releases the
 * input and clears the board. The saved step and RestoreBoosters work together: the step tells the
 * next try whether the booster was already spent.
 */
#include "Game/Tutorial/TutorialScenarioGame.hpp"

#include "Core/Money/Wallet/Wallet.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingManager.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Game/Tutorial/CellLocker.hpp"
#include "Game/Tutorial/TutorialDescriptions.hpp"
#include "Game/Tutorial/TutorialHand.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Moving/MovingUtils.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"
#include "Rules/Steps/MoveCellsStep.hpp"

#include <fmt/format.h>

namespace Corvanne::Pimbrel {

void TutorialScenarioGame::Complete() { _profile->Complete(Type()); }

void TutorialScenarioGame::TakeDown()
{
    LockInput(false);
    // The input lock is held by this object and not by the scene, so it is released before this
    // check; everything below needs a living scene.
    if (!Settings->IsAlive())
        return; // the whole scene is gone
    Settings->LockAdditionalBox = false;
    Locker->ClearMask();
    Hand->Hide();
    HideDescription();
}

Task<> TutorialScenarioGame::BeginStep(std::string id)
{
    // The wait comes before any change to the profile: a run that is stopped under a popup leaves
    // the earlier step as the last one.
    co_await WaitUntil([this] { return _screen->IsFree(OnScreen::Popups); }, Token());
    auto& info = _profile->Get(Type());
    info.CurrentPart = std::move(id);
    info.CurrentState = *Game->State();
    // Only the first step finds this empty, so later steps move CurrentState on while InitialState
    // keeps the board from the beginning.
    if (!info.InitialState)
        info.InitialState = info.CurrentState;
    _profile->Save(); // whoever is cut off after using a booster has it back for the next try
}

// A new lock is taken before the old one is dropped, so locking twice leaves no gap; the empty
// subscription releases it.
void TutorialScenarioGame::LockInput(bool isLock) { _inputLock = isLock ? Input->Lock() : Subscription(); }

void TutorialScenarioGame::RestoreBoosters(BaseCurrencyType booster, int count)
{
    auto& info = _profile->Get(Type());
    bool wasUsed = info.CurrentPart == AfterBooster;
    int owned = _wallet->Currencies.Get(booster);
    // With a count of 3 after use, owning 0 makes 3 due and adds 3, while owning 5 makes 6 due and
    // adds 1, the one that was spent. Without use, only a player who owns none gets one.
    int due = wasUsed ? std::max(owned + 1, count) : std::max(owned, 1);
    if (owned < due)
        _wallet->Add(booster, due - owned, "Tutorial");
    if (wasUsed) { // saved together with it: it comes back once
        // With the step cleared, a second call takes the branch for an unused booster and adds
        // nothing to what was just given back.
        info.CurrentPart.clear();
        _profile->Save();
    }
}

// ---- The board

bool TutorialScenarioGame::CanMove(const Gameplay::Move& move) const
{
    auto& state = *Game->State();
    auto isBox = [&](Coord at) { return state.Cells.IsValid(at) && !state[at].IsVoid(); };
    if (!isBox(move.From) || !isBox(move.To))
        return false;
    // The move must be possible under the rules as they stand: the tile at From has to be among
    // those that would be lifted from its box, and at least one of them has to find a place in the
    // other box.
    Gameplay::BoardReader board(state);
    auto run = Gameplay::MovingUtils::GetSelectedCoords(state.BoxOf(move.From), board);
    if (std::ranges::find(run, move.From) == run.end())
        return false;
    auto plan = Gameplay::MovingUtils::TryApplyCells(run, state.BoxOf(move.To), false, board);
    return plan && !plan->MoveCells.empty();
}

bool TutorialScenarioGame::HasBox(Coord cell, const TutorialConfig::Cells& cells) const
{
    auto& state = *Game->State();
    auto isInSight = [&](Coord at) {
        return std::ranges::any_of(cells,
                                   [&](auto& open) { return open && open->first == at && open->second.Visible; });
    };
    // The cell is checked for validity before it is looked up. One cell of the box that is not
    // open, or open but not visible, is enough to refuse the whole box.
    return state.Cells.IsValid(cell) && !state[cell].IsVoid() &&
           std::ranges::all_of(state.BoxOf(cell).Cells, isInSight);
}

void TutorialScenarioGame::ReportMisfit() const
{
    Log::Info(fmt::format("{} stays away: its moves are not possible on this board", Utilities::EnumName(Type())));
}

// ---- What the player sees

Node& TutorialScenarioGame::HudNode() const
{
    if (auto hud = _hud->GetPanel())
        return hud->GetNode();
    // Thrown as a cancellation, so that Run passes it on without logging a failure or completing
    // the tutorial.
    throw OperationCancelled();
}

Task<> TutorialScenarioGame::ShowDescription(std::string key, std::string tagId)
{
    return _descriptions->Show(std::move(key), std::move(tagId), Token());
}

void TutorialScenarioGame::HideDescription() { _descriptions->Hide(); }

void TutorialScenarioGame::PlayHandDrag(const Gameplay::Move& move)
{
    Hand->Drag(Settings->GetCellPosition(move.From), Settings->GetCellPosition(move.To));
}

// ---- What the player does

Task<> TutorialScenarioGame::WaitInitializeGame()
{
    co_await WaitUntil([this] { return _board->IsGridInitialized; }, Token());
    co_await WaitBoardVisualize();
}

Task<> TutorialScenarioGame::WaitBoardVisualize() { return WaitFor(_board->WaitVisualizing(), Token()); }

Task<> TutorialScenarioGame::WaitGameChange(std::function<bool(const Gameplay::MergesStep&)> isMeant)
{
    CompletionSource<> changed;
    // Lives as long as this wait, so the handler is gone once the wait ends, also when it is
    // cancelled.
    Subscription hearing(Game->OnGameChanged.Subscribe([=](auto, auto&, auto& step) {
        if (isMeant(*step))
            changed.TrySet();
    }));
    auto token = Token();
    co_await WaitFor(changed.GetTask(), token);
    co_await NextFrame(token); // the rules are still at work on it
}

Task<> TutorialScenarioGame::WaitWinGame()
{
    return WaitGameChange([](auto& step) {
        return std::ranges::count(step.template PartsOf<Gameplay::ContinueGameStep>(), Gameplay::ContinueGameState::Win,
                                  &Gameplay::ContinueGameStep::GameState) > 0;
    });
}

Task<> TutorialScenarioGame::WaitMovingWithAnimation(std::vector<Gameplay::Move> moves)
{
    // Moves that the board doesn't allow are dropped first. If none is left, the story goes on at
    // once instead of waiting for something that can't happen.
    std::erase_if(moves, [this](auto& move) { return !CanMove(move); });
    if (moves.empty())
        co_return ReportMisfit();
    // Points into the vector in this coroutine's frame, which therefore must not change from here
    // on.
    const auto* shown = &moves.front();
    PlayHandDrag(*shown);
    // Selecting and dragging both report here, often for the same tile, so the hand starts again
    // only when another move is meant. A tile without a move leaves it as it is.
    auto follow = [&] {
        auto move = FindMoveInHand(moves);
        if (!move || move == shown)
            return;
        shown = move;
        PlayHandDrag(*shown);
    };
    auto selecting = _moving->OnSelect().Subscribe(follow);
    auto dragging = _moving->OnDrag().Subscribe(follow);
    // Any move of tiles that makes sense ends the wait, not just the ones that the hand has shown.
    co_await WaitStep<Gameplay::MoveCellsStep>();
    Hand->Hide();
}

const Gameplay::Move* TutorialScenarioGame::FindMoveInHand(const std::vector<Gameplay::Move>& moves) const
{
    auto& hand = _moving->SelectedCells();
    auto lifted = hand.empty() || !hand.front() ? std::nullopt : _cells->TryGetCoord(*hand.front());
    if (!lifted)
        return nullptr;
    auto& state = *Game->State();
    // Boxes are compared by identity and not by cell: a tile lifted from another cell of the same
    // box still finds its move.
    for (auto& move : moves)
        if (&state.BoxOf(move.From) == &state.BoxOf(*lifted))
            return &move;
    Log::Warning("No move is taught for the tile at " + ToText(*lifted));
    return nullptr;
}

} // namespace Corvanne::Pimbrel

/*
 * Carries a board tutorial from Apply to its end, and offers the steps from which Play is told.
 * Run awaits Play, marks the tutorial complete and disposes of the run, while a Dispose from
 * elsewhere ends it without that mark. The waits take the token of the current run. Input lock,
 * mask, hand and panel are all cleared in Dispose, so a step that is cut off need not tidy up.
 */
#include "Scripts/Tutorial/TutorialScenarioGame.hpp"

#include "Core/App/Localization/ILocalizer.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Scripts/Gameplay/MergesGame.hpp"
#include "Scripts/Gameplay/Steps/MoveCellsStep.hpp"
#include "Scripts/Services/ScreenWatch.hpp"
#include "Scripts/Session/Input/InputManager.hpp"
#include "Scripts/Session/Merges/MergesBoard.hpp"
#include "Scripts/Session/Moving/Managers/MovingManager.hpp"
#include "Scripts/Session/PimbrelGameplayHudPanel.hpp"
#include "Scripts/Session/View/Board/BoardSettings.hpp"
#include "Scripts/Session/View/CellsContainer.hpp"
#include "Scripts/Tutorial/CellLocker.hpp"
#include "Scripts/Tutorial/TutorialHand.hpp"
#include "Scripts/Tutorial/TutorialPanel.hpp"
#include "Scripts/Tutorial/TutorialProfile.hpp"

namespace Corvanne::Pimbrel {

using Core::PanelLoaderState;

void TutorialScenarioGame::Apply()
{
    // The old run has to be stopped before _run is replaced, or its waits would hold a token that
    // nothing here can stop any more.
    Dispose();
    _run = {};
    Detach(Run());
}

Task<> TutorialScenarioGame::Run()
{
    co_await Play();
    _profile->Complete(Type());
    Dispose();
}

void TutorialScenarioGame::Dispose()
{
    // Before the first Apply there is no stop state, and a second request returns false, so
    // repeated calls do nothing.
    if (!_run.stop_possible() || !_run.request_stop())
        return;
    _inputLock.Dispose();
    Locker->ClearMask();
    if (auto hand = Handle(Hand))
        hand->Hide();
    if (_panel->State() == PanelLoaderState::Showing)
        _panel->GetPanel()->HidePanel();
}

Task<> TutorialScenarioGame::BeginStep(std::string id)
{
    // The part is noted only after the wait, so the record does not run ahead of what the player
    // can see.
    co_await WaitUntil([this] { return _screen->IsFree(OnScreen::Popups); }, Token());
    _profile->Get(Type()).CurrentPart = std::move(id);
}

// A new lock is taken before the old one is dropped, so locking twice leaves no gap. An empty
// subscription releases it.
void TutorialScenarioGame::LockInput(bool isLock) { _inputLock = isLock ? _input->Lock() : Subscription(); }

// ---- What the player sees

Task<> TutorialScenarioGame::ShowDescription(std::string key, std::string tagId)
{
    auto token = Token();
    auto isReady = [this] {
        return _hud->State() == PanelLoaderState::Showing && _panel->State() == PanelLoaderState::Unloaded;
    };
    co_await WaitUntil(isReady, token);
    auto panel = co_await _panel->LoadPanel();
    auto hud = _hud->GetPanel();
    // LoadPanel takes no token, so a stop during loading is noticed here. The panel is unloaded
    // here because Dispose hides it only once it is showing.
    if (token.stop_requested() || !hud) {
        _panel->UnloadPanel();
        throw OperationCancelled();
    }
    auto tag = hud->GetNode().FindDeep(tagId);
    if (!tag)
        throw std::out_of_range(hud->GetNode().Path() + " has no node " + tagId + " for the text of a tutorial");
    panel->ShowPanel(_localizer->Translate(key), tag->WorldPosition());
}

Task<> TutorialScenarioGame::HideDescription()
{
    if (_panel->State() == PanelLoaderState::Showing)
        _panel->GetPanel()->HidePanel();
    co_await WaitUntil([this] { return _panel->State() == PanelLoaderState::Unloaded; }, Token());
}

void TutorialScenarioGame::PlayHandDrag(const Gameplay::Move& move)
{
    Hand->Drag(_boardSettings->GetCellPosition(move.From), _boardSettings->GetCellPosition(move.To));
}

// ---- What the player does

Task<> TutorialScenarioGame::WaitInitializeGame()
{
    auto token = Token();
    co_await WaitUntil([this] { return _board->IsGridInitialized; }, token);
    co_await WaitFor(_board->WaitVisualizing(), token);
}

Task<> TutorialScenarioGame::WaitMoveCells()
{
    CompletionSource<> moved;
    Subscription hearing(Game->OnGameChanged.Subscribe([=](auto, auto&, auto& step) {
        // Steps whose moves make no sense don't count. Several moves may come before the waiting
        // task resumes, hence TrySet.
        if (std::ranges::any_of(step->template PartsOf<Gameplay::MoveCellsStep>(), &Gameplay::MoveCellsStep::MakeSense))
            moved.TrySet();
    }));
    auto token = Token();
    co_await WaitFor(moved.GetTask(), token);
    co_await NextFrame(token); // the rules are still at work on the move
}

// The list must not be empty. It is taken by value because shown points into it for as long as the
// task waits.
Task<> TutorialScenarioGame::WaitMovingWithAnimation(std::vector<Gameplay::Move> moves)
{
    const auto* shown = &moves.front();
    PlayHandDrag(*shown);
    auto follow = [&] {
        auto move = FindMoveInHand(moves);
        // Dragging reports again and again; the hand starts anew only when another move fits.
        if (!move || move == shown)
            return;
        shown = move;
        PlayHandDrag(*shown);
    };
    auto selecting = _moving->OnSelect().Subscribe(follow);
    auto dragging = _moving->OnDrag().Subscribe(follow);
    co_await WaitMoveCells();
    Hand->Hide();
}

const Gameplay::Move* TutorialScenarioGame::FindMoveInHand(const std::vector<Gameplay::Move>& moves) const
{
    // Returns a pointer into the given list, or null when nothing is lifted or no move begins at
    // that box. Boxes are compared by address, so any tile of the box will do, not just the one at
    // move.From.
    auto& hand = _moving->SelectedCells();
    auto lifted = hand.empty() || !hand.front() ? std::nullopt : _cells->TryGetCoord(*hand.front());
    if (!lifted)
        return nullptr;
    auto& state = *Game->State();
    for (auto& move : moves)
        if (&state.BoxOf(move.From) == &state.BoxOf(*lifted))
            return &move;
    Log::Warning("No move is taught for the tile at " + ToText(*lifted));
    return nullptr;
}

} // namespace Corvanne::Pimbrel

/*
 * Gives the player a last chance when the board is stuck: shows which boosters and boxes can help,
 * then waits for a press until a delay runs out. ListenToPlayer writes a press into _press,
 * WaitAnyBoosterClicked notices it, and Play takes it out and awaits its result. Depending on
 * that, Play waits again, lets the game continue or ends the board as lost.
 */
#include "Game/Tutorial/FailTip.hpp"

#include "Core/Money/Wallet/Wallet.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/Boxes/IPlates.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Session/Boosters/BoosterButton.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Game/Tutorial/CellLocker.hpp"
#include "Game/Tutorial/TutorialDescriptions.hpp"
#include "Rules/MergesGame.hpp"

namespace Corvanne::Pimbrel {

Task<> FailTip::Play()
{
    using enum BoosterClickResult;
    auto token = Token();
    // A call in the middle of a pick would put the booster away, and with it the board.
    _input->FreezeFocus = true;
    // Undoes the freeze whichever way the coroutine is left.
    Subscription thaw([this] { _input->FreezeFocus = false; });
    Disposables refusals;
    if (_hud && !co_await ShowHelp(refusals)) {
        _session->TryFailGame(true);
        co_return;
    }
    _press.reset();
    Disposables listening;
    ListenToPlayer(listening);
    while (co_await WaitAnyBoosterClicked()) {
        // Emptied before the wait, so that a press made meanwhile can be told from this one.
        auto press = *std::exchange(_press, std::nullopt);
        if (press.IsOwned)
            HideHelp();
        auto result = co_await press.Result;
        co_await NextFrame(token);
        co_await WaitWhile([this] { return IsPlayerBusy(); }, token);
        // This test comes before the one for Cancelled: if one booster is cancelled because
        // another was pressed, _press is set and the loop goes on with the new one. Each round
        // starts the full delay again.
        if (_press || (result == BuySuccess && !press.IsPlate))
            continue; // another took its place, or it was bought and has to be used
        if (result == Cancelled || result == BuyFail)
            break;
        // An empty result, as a plain step gives, matches none of the cases above and arrives
        // here.
        if (!_game->IsCompleted())
            _game->TryContinueGame(true);
        co_return;
    }
    _session->TryFailGame(true);
}

// ---- What the player sees

Task<bool> FailTip::ShowHelp(Disposables& refusals)
{
    auto token = Token();
    co_await WaitUntil([this] { return _hud->State() == Core::PanelLoaderState::Showing; }, token);
    co_await WaitForTurn();
    Handle hud = _hud->GetPanel();
    hud->ChangeMenuButtonsVisible(false);
    Shown.Add([hud] {
        if (hud)
            hud->ChangeMenuButtonsVisible(true);
    });
    // Both locks last until this method returns, so boosters and board stay shut until the text is
    // shown and the mask applied.
    auto boosters = LockBoosters();
    auto board = _input->Lock();
    _input->TryCancelCurrentOperation(); // quick players have lifted the next tiles
    auto isMoving = [this] {
        auto& moving = _board->MovingController();
        return _board->Visualizing || moving.IsAnyCellsMoving() || moving.IsSpawningOvensInProgress();
    };
    // The boxes are examined only after the board has come to rest.
    co_await WaitWhile(isMoving, token);
    auto boxes = FindHelpfulBoxes(refusals);
    // No box and no active booster can help, so Play ends the board without showing the tip.
    if (boxes.empty() && !(hud && hud->IsAnyBoosterActive()))
        co_return false;
    Shown.Add([this] { _descriptions->Hide(); });
    co_await _descriptions->Show("pimbrel.popup.lose.screen.subtitle", "fail_tips_scenario", token);
    Shown.Add([this] { Locker->ClearMask(); });
    Locker->ApplyMask(std::move(boxes), true);
    co_return true;
}

Subscription FailTip::LockBoosters() const
{
    // Holds its own copies and a handle, since the unlocking may run after the panel or the board
    // is gone. The caller must keep the returned subscription for as long as the lock is to last.
    auto lock = [buttons = _hud->GetPanel()->BoosterButtons(),
                 settings = Handle(_board->BoardSettings())](bool isLocked) {
        for (auto& button : buttons)
            if (button)
                button->Intractable = !isLocked;
        if (settings)
            settings->LockAdditionalBox = isLocked;
    };
    lock(true);
    return Subscription([lock] { lock(false); });
}

// All cells of the boxes in which more slots let the game go on. The others sell none until the refusals end.
TutorialConfig::Cells FailTip::FindHelpfulBoxes(Disposables& refusals)
{
    constexpr TutorialCellFlags open{.Visible = true, .Toucheble = true};
    TutorialConfig::Cells cells;
    for (auto& [anchor, view] : _board->BoardSettings().BoxController().GetAdditionalBoxes()) {
        auto& box = _game->State()->GetBox(anchor);
        if (_game->HelpsToIncrease(box)) {
            for (auto at : box.Cells)
                cells.push_back({{at, open}});
            continue;
        }
        view->TakesOnlyOwnPlates = true;
        refusals.Add([view = Handle(view)] {
            if (view)
                view->TakesOnlyOwnPlates = false;
        });
    }
    return cells;
}

Task<> FailTip::BounceBoosters(std::stop_token token)
{
    while (co_await TryNextFrame(token)) {
        // Fetched anew each time, as the panel may disappear between two frames.
        auto hud = _hud->GetPanel();
        if (!hud || IsPlayerBusy())
            continue;
        co_await hud->BounceBoosters(token);
    }
}

// ---- What the player does

void FailTip::ListenToPlayer(Disposables& listening)
{
    auto take = [this](BaseCurrencyType booster, const WaitBoosterClick& waitForEnd) {
        // Read at the moment of the press, before a purchase or use can change the amount.
        bool isOwned = _wallet->Currencies.Get(booster) > 0, isPlate = booster == BaseCurrencyType::AdditionalBox;
        if (isPlate && !isOwned && !_plates->HasOffer())
            return; // the tap does nothing
        _press = {isOwned, isPlate, waitForEnd(Token())};
        if (isPlate)
            _input->TryCancelCurrentOperation(); // of the booster before
    };
    if (auto hud = _hud ? _hud->GetPanel() : nullptr) {
        for (auto& button : hud->BoosterButtons())
            listening += button->OnBoosterClick().Subscribe(take);
        listening += _board->BoardSettings().BoxController().OnBoosterClick().Subscribe(take);
    }
    listening += _session->OnSessionChanged().Subscribe([this](auto&) {
        // A step without a booster counts as an owned press that is already over. A step applied
        // while Play awaits an earlier press lands here too, and costs one more round.
        if (!_press)
            _press = {true, false, FinishedTask(std::optional<BoosterClickResult>())};
    });
}

Task<bool> FailTip::WaitAnyBoosterClicked()
{
    auto token = Token();
    Disposables waiting;
    if (_hud)
        Detach(BounceBoosters(waiting.Token()));
    for (double left = _config->FailTipDelay; !_press && left > 0;) {
        co_await NextFrame(token);
        // Time counts only while the player is free to act: with a delay of 10 seconds and a popup
        // open for 4, the wait lasts about 14.
        if (!IsPlayerBusy())
            left -= Time::Delta();
    }
    co_return _press.has_value();
}

bool FailTip::IsPlayerBusy() const { return !Screen->IsFree(OnScreen::Everything) || !_input->CanPerformActions(); }

} // namespace Corvanne::Pimbrel

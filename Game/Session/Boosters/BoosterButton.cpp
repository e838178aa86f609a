/*
 * Runs a booster's button: how it looks and what a press does. The look follows from a state that
 * is worked out anew when the wallet changes, a box is completed or the board is reshuffled. A
 * press opens a click in _press. With a booster in the wallet it is put to use, and Pay closes the
 * click as used; without one, the flow that offers some closes it as bought or not. _isApply keeps
 * a second press out until all of that is over.
 */
#include "Game/Session/Boosters/BoosterButton.hpp"

#include "Core/Money/Wallet/RefillTarget.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Session/Boosters/BaseCurrencyExt.hpp"
#include "Rules/Steps/CompleteBoxStep.hpp"
#include "Rules/Steps/ReShuffleStep.hpp"

namespace Corvanne::Pimbrel {

namespace {

BoosterUsedEvent::Type EventTypeOf(BaseCurrencyType booster)
{
    return BaseCurrencyExt::BoosterCurrencyToBaseCurrencyType(booster);
}

std::string HowItEnded(BoosterClickResult result)
{
    using enum BoosterClickResult;
    // Each text is the first half of a message that FinishClick completes. BuyFail gives "Booster
    // buy flow was finished but it was never clicked, this shouldn't happen".
    return result == Used        ? "Booster was used but"
           : result == Cancelled ? "Booster was cancelled but"
                                 : "Booster buy flow was finished but it was";
}

} // namespace

void BoosterStateData::Describe(MemberTable& table)
{
    table.Member("BoosterIcon", &BoosterStateData::BoosterIcon);
    table.Member("BadgeCountIcon", &BoosterStateData::BadgeCountIcon);
    table.Member("EmptyBadgeIcon", &BoosterStateData::EmptyBadgeIcon);
}

void BoosterButton::Describe(MemberTable& table)
{
    using B = BoosterButton;
    // The parts marked as required are used below without a test for null.
    table.Member("BoosterButton", &B::_boosterButton).Required();
    table.Member("CounterBadge", &B::_counterBadge).Required();
    table.Member("Counter", &B::_counter).Required();
    table.Member("FilledInfo", &B::_filledInfo).Required();
    table.Member("EmptyMarker", &B::_emptyMarker).Required();
    table.Member("BoosterImage", &B::_boosterImage).Required();
    table.Member("EmptyBadgeImage", &B::_emptyBadgeImage).Required();
    table.Member("CountBadgeImage", &B::_countBadgeImage).Required();
    table.Member("LockedStateData", &B::_lockedStateData);
    table.Member("ActiveStateData", &B::_activeStateData);
    table.Member("UnActiveStateData", &B::_unActiveStateData);
    table.Member("BounceSize", &B::_bounceSize);
    table.Member("BounceDuration", &B::_bounceDuration);
    table.Member("Vibrato", &B::_vibrato);
    table.Member("Elasticity", &B::_elasticity);
}

void BoosterButton::Initialize()
{
    if (!IsAvailable())
        UpdateCurrentState();
    // Else it waits for the board: every set-up and every move end with a look for complete boxes.
    _shown += _wallet->Currencies.Get(BoosterType()).SubscribeChanges([this](int) { UpdateCurrentState(); });
    // Bought ones may still fly here.
    _shown += Require<Core::RefillTarget>().CurrentCount().Subscribe([this](int count) {
        // This count is the refill target's, not the wallet's, so the marker gives way when a
        // bought booster arrives here rather than when it is paid for.
        _emptyMarker->SetActive(count < 1);
        _filledInfo->SetActive(count > 0);
    });
    _shown += _board->OnVisualizationStepFinished().Subscribe([this](const Gameplay::StepPtr& step) {
        if (step->Has<Gameplay::CompleteBoxStep>())
            UpdateCurrentState();
    });
    _shown += _session->OnSessionChanged().Subscribe([this](const Gameplay::StepPtr& step) {
        if (step->Has<Gameplay::ReShuffleStep>())
            UpdateCurrentState();
    });
    _shown += _boosterButton->Clicked().Subscribe([this] { Detach(OnBoosterButtonPressed()); });
}

void BoosterButton::Dispose()
{
    _shown.Clear();
    // GetCurrentState never gives None, so after another Initialize the first update finds a
    // difference and sets the whole look again.
    _state = BoosterState::None;
}

std::stop_token BoosterButton::ModuleToken() const { return _lifetime->Token(); }
int BoosterButton::Count() const { return _wallet->Currencies.Get(BoosterType()); }

// ---- The look

BoosterState BoosterButton::GetCurrentState() const
{
    if (!IsAvailable())
        return BoosterState::Locked;
    // A player without any can press it only to be offered some.
    bool canBeHad = Count() > 0 || _events->GetBoosterCampaign(EventTypeOf(BoosterType()));
    // With 0 in the wallet and no campaign the button is inactive, whatever the board allows. With
    // 0 and a campaign it is up to CanBeActive, just as with 1.
    return canBeHad && CanBeActive() ? BoosterState::Active : BoosterState::Inactive;
}

void BoosterButton::UpdateCurrentState()
{
    // Once the game is completed, the button keeps the look it had.
    if (_game->IsCompleted() || GetCurrentState() == _state)
        return;
    _state = GetCurrentState();
    _boosterButton->Interactable = IsActive();
    _counter->Color.a = IsActive() ? 1 : 0.5f;
    _counterBadge->SetActive(_state != BoosterState::Locked);
    auto& look = IsActive() ? _activeStateData : _state == BoosterState::Locked ? _lockedStateData : _unActiveStateData;
    _boosterImage->Sprite = look.BoosterIcon;
    _countBadgeImage->Sprite = look.BadgeCountIcon;
    _emptyBadgeImage->Sprite = look.EmptyBadgeIcon;
}

Task<> BoosterButton::TryBounce(std::stop_token token)
{
    if (!IsActive())
        co_return;
    auto& node = GetNode();
    auto scale = node.LocalScale();
    auto bounce = Tweens::PunchScale(node, _bounceSize, _bounceDuration, _vibrato, _elasticity).Owner(*this);
    co_await bounce.Wait(token);
    // A punch that is cut short can leave the node at any size, so the scale from before is put
    // back. The cancel may also come from the end of the button itself, hence the look at IsAlive
    // first.
    if (token.stop_requested() && IsAlive())
        node.SetLocalScale(scale);
}

// ---- A press

Task<> BoosterButton::OnBoosterButtonPressed()
{
    if (_isApply || !Intractable || _board->BoardSettings().IsClosed())
        co_return;
    _isApply = true;
    // Frees the button on every way out, be it an early return, a cancel or an exception. Without
    // it a failed flow would leave the button deaf to presses.
    Subscription applying([this] { _isApply = false; });
    auto token = ModuleToken();
    // Has to come before both branches, since FinishClick logs an error if no press is open.
    _press.Begin(BoosterType(), token);
    if (Count() > 0) {
        UseBooster();
        co_await OfferWhenEmpty();
        co_return;
    }
    bool isBought = co_await _events->RunBoosterTappedFlow(EventTypeOf(BoosterType()), token);
    FinishClick(isBought ? BoosterClickResult::BuySuccess : BoosterClickResult::BuyFail);
}

Task<> BoosterButton::OfferWhenEmpty()
{
    auto token = ModuleToken();
    // The use gets a frame to start its steps, then the board's visualization and the moving cells
    // are waited for, so that no offer covers them. The handle ends the last wait if the
    // controller is destroyed meanwhile.
    if (!co_await TryNextFrame(token) || !co_await TryWaitFor(_board->WaitVisualizing(), token) ||
        !co_await TryWaitWhile([moving = Handle(_movingController)] { return moving && moving->IsAnyCellsMoving(); },
                               token))
        co_return;
    // Counted after the waits, when the use has had time to be paid. If 1 of 2 was spent, 1 is
    // left and nothing is offered; if the only one was spent, 0 are left and the offer comes.
    if (Count() > 0)
        co_return;
    co_await _events->RunBoosterEmptyFlow(EventTypeOf(BoosterType()), token);
    // The press lasts until the purchase has been dealt with, and so does _isApply.
    co_await _purchases->WaitWhileInProgress(token);
}

void BoosterButton::Pay()
{
    _events->BoosterUsed(EventTypeOf(BoosterType()));
    FinishClick(BoosterClickResult::Used);
    // Comes last, because the change in the wallet updates the button's look through the
    // subscription; by then the use is reported and the click closed.
    _wallet->Remove(BoosterType(), 1);
}

void BoosterButton::FinishClick(BoosterClickResult result)
{
    // Finish is called for every result, and false means that no press was open. That is no error
    // when another booster cancels this one, which may not have been pressed at all.
    if (!_press.Finish(result) && result != BoosterClickResult::CancelledByAnotherBooster)
        Log::Error(HowItEnded(result) + " never clicked, this shouldn't happen");
}

} // namespace Corvanne::Pimbrel

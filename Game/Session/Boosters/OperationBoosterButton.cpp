/*
 * Runs a booster that needs picks from the board. A press starts an input operation and marks the
 * button as selected until the picks arrive or the operation is cancelled; only the first outcome
 * is paid for.
 */
#include "Game/Session/Boosters/OperationBoosterButton.hpp"

namespace Corvanne::Pimbrel {

void OperationBoosterButton::Describe(MemberTable& table)
{
    BoosterButton::Describe(table);
    table.Member("GlowFx", &OperationBoosterButton::_glowFx).Required();
}

void OperationBoosterButton::Initialize()
{
    BoosterButton::Initialize();
    SetSelected(false);
}

Task<> OperationBoosterButton::TryBounce(std::stop_token token)
{
    return IsSelected ? FinishedTask() : BoosterButton::TryBounce(std::move(token));
}

void OperationBoosterButton::SetSelected(bool isSelected)
{
    IsSelected = isSelected;
    if (_glowFx)
        _glowFx->SetActive(isSelected);
}

void OperationBoosterButton::UseBooster()
{
    // Read before the cancel below, which may change the answer: a press that finds an operation
    // running must not begin a new one.
    bool isOperation = _input->IsOperation();
    if (isOperation && IsTutorial)
        return;
    _input->TryCancelCurrentOperation(); // which also ends the press that began it
    if (!isOperation)
        Detach(UseBoosterAsync());
}

Task<> OperationBoosterButton::UseBoosterAsync()
{
    if (!_input->CanPerformActions()) {
        FinishClick(BoosterClickResult::Cancelled);
        co_return;
    }
    SetSelected(true);
    try {
        co_await _input->RequestOperation(RequestCount());
    } catch (const OperationCancelled&) {
        // A cancelled request costs nothing: the selection goes and the press ends without Pay.
        SetSelected(false);
        FinishClick(BoosterClickResult::Cancelled);
        co_return;
    }
    SetSelected(false);
    Pay();
    co_await OfferWhenEmpty();
}

} // namespace Corvanne::Pimbrel

/*
 * Turns one state into the visibility of nine nodes. SetState sets them all on each call, so
 * nothing is left over from the state before. The template may name a starting state, which
 * Created applies.
 */
#include "Modules/Common/TaskPopup/TaskBoosterSelector.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(TaskBoosterSelector);

void TaskBoosterSelector::Describe(MemberTable& table)
{
    using S = TaskBoosterSelector;
    table.Member("UnselectedBg", &S::_unselectedBg).Required();
    table.Member("SelectedBg", &S::_selectedBg).Required();
    table.Member("BoosterImage", &S::_boosterImage).Required();
    table.Member("LockImage", &S::_lockImage).Required();
    table.Member("UnselectedBadgeBg", &S::_unselectedBadgeBg).Required();
    table.Member("SelectedBadgeBg", &S::_selectedBadgeBg).Required();
    table.Member("Counter", &S::_counter).Required();
    table.Member("Checkmark", &S::_checkmark).Required();
    table.Member("Plus", &S::_plus).Required();
    table.Member("State", &S::_state);
}

void TaskBoosterSelector::SetState(TaskBoosterSelectionState state)
{
    using enum TaskBoosterSelectionState;
    // Kept so that a state set before Created is applied again there and not replaced by the
    // default.
    _state = state;
    bool isChosen = state == Selected, isEmpty = state == NoCharge, isLocked = state == Locked;
    _selectedBg->SetActive(isChosen);
    _unselectedBg->SetActive(!isChosen);
    _lockImage->SetActive(isLocked);
    _boosterImage->SetActive(!isLocked);
    // The badge follows its own rule. NoCharge has the unselected background but the selected
    // badge, with a plus in place of the counter. Locked swaps the booster's picture for the lock
    // and keeps the plain badge with its counter.
    _selectedBadgeBg->SetActive(isChosen || isEmpty);
    _unselectedBadgeBg->SetActive(!isChosen && !isEmpty);
    _checkmark->SetActive(isChosen);
    _plus->SetActive(isEmpty);
    _counter->SetActive(!isChosen && !isEmpty);
}

} // namespace Corvanne::Pimbrel

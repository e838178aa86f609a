/*
 * Shows one booster and switches it between chosen and not chosen. Setup and taps both go through
 * UpdateState, which moves the state on, passes the look to the selector and tells subscribers.
 */
#include "Modules/Common/TaskPopup/BoostContainer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoostContainer);

void BoostContainer::Describe(MemberTable& table)
{
    table.Member("CountText", &BoostContainer::_countText).Required();
    table.Member("IconImage", &BoostContainer::_iconImage).Required();
    table.Member("Button", &BoostContainer::_button).Required();
    table.Member("Selector", &BoostContainer::_selector).Required();
}

void BoostContainer::Created()
{
    UntilDestroyed() += _button->Clicked().Subscribe([this] { UpdateState(); });
}

void BoostContainer::Setup(Sprite icon, std::string id, int count, bool isLock)
{
    _id = std::move(id);
    _isLock = isLock;
    _button->Interactable = !isLock;
    _countText->Text = std::to_string(count);
    _iconImage->Sprite = std::move(icon);
    // Must come last, as it reads the lock and sends out the id set above. Subscribers thus hear
    // of the set-up too, not just of taps.
    UpdateState();
}

// A fresh container starts as Selected, so an unlocked Setup turns it to Unselected and the first
// tap to Selected. A locked one stays Lock even when OnClick is called directly.
void BoostContainer::UpdateState()
{
    using enum BoostContainerState;
    if (_isLock)
        _state = Lock;
    else if (_state != Lock)
        _state = _state == Selected ? Unselected : Selected;
    using Look = TaskBoosterSelectionState;
    _selector->SetState(_state == Lock ? Look::Locked : _state == Selected ? Look::Selected : Look::Unselected);
    _stateChanged(_id, _state);
}

} // namespace Corvanne::Pimbrel

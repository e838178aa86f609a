/*
 * Keeps a counter known to the refill service from Enabled to Disabled, shows the number it is
 * handed and answers an arriving icon with a short punch.
 */
#include "Core/Money/Wallet/RefillTarget.hpp"

#include "Core/Money/Wallet/RefillObject.hpp"
#include "Core/Money/Wallet/RefillService.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RefillTarget);

void RefillTarget::Describe(MemberTable& table)
{
    table.Member("Currency", &RefillTarget::_currency);
    table.Member("Counter", &RefillTarget::_counter);
    table.Member("Place", &RefillTarget::_place);
    table.Member("IconTemplate", &RefillTarget::_iconTemplate);
}

void RefillTarget::Enabled() { _service->Add(*this); }

void RefillTarget::Disabled()
{
    _punch.Kill(true);
    _service->Remove(*this);
}

void RefillTarget::UpdateCurrentCount(int count)
{
    if (_counter)
        _counter->Text = std::to_string(count);
    // Set even when there is no label, so that whoever watches CurrentCount still gets the number.
    _currentCount = count;
}

RefillObject* RefillTarget::RefillingObject() const { return _service->FindObject(_currency); }

void RefillTarget::Refill(RefillObject& icon)
{
    _punch.Kill(true); // else the next one would begin with the size of the moment
    _punch = Tweens::PunchScale(Place(), {0.25f, 0.25f}, 0.25f, 4, 0.5f).Owner(*this).Unscaled();
    // Comes after the punch has begun, so subscribers find it under way.
    _refilled(icon);
}

} // namespace Corvanne::Core

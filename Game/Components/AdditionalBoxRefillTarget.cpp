/*
 * Hands a new count to the base class first, then tells the subscribers, even if it hasn't
 * changed.
 */
#include "Game/Components/AdditionalBoxRefillTarget.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(AdditionalBoxRefillTarget);

void AdditionalBoxRefillTarget::UpdateCurrentCount(int count)
{
    RefillTarget::UpdateCurrentCount(count);
    _onUpdateCurrentCount(count);
}

} // namespace Corvanne::Pimbrel

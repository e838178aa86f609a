/*
 * Sends the event of a helper whenever the refill target reports a refill, so a template can list
 * what happens then. The subscription ends with this component.
 */
#include "Game/Components/RefillEventHandler.hpp"

#include "Core/Money/Wallet/RefillTarget.hpp"
#include "Game/Components/AnimationEventHelper.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(RefillEventHandler);

void RefillEventHandler::Describe(MemberTable& table)
{
    table.Member("OnFinished", &RefillEventHandler::_onFinished).Required();
}

void RefillEventHandler::Created()
{
    UntilDestroyed() +=
        Require<Core::RefillTarget>().OnRefilled().Subscribe([this](auto&) { _onFinished->SendEvent(); });
}

} // namespace Corvanne::Pimbrel

/*
 * Sends an animation event whenever the RefillTarget reports a refill, for as long as this
 * component exists.
 */
#include "Scripts/Utils/RefillEventHandler.hpp"

#include "Core/App/ResourcesRefilling/RefillTarget.hpp"
#include "Scripts/Utils/AnimationEventHelper.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(RefillEventHandler);

void RefillEventHandler::Describe(MemberTable& table)
{
    table.Member("OnFinished", &RefillEventHandler::_onFinished).Required();
}

void RefillEventHandler::Created()
{
    // Describe requires _onFinished, hence no null check.
    UntilDestroyed() +=
        Require<Core::RefillTarget>().OnRefilled().Subscribe([this](auto&) { _onFinished->SendEvent(); });
}

} // namespace Corvanne::Pimbrel

/*
 * Shows one of two nodes according to the toggle beside it, following its changes until
 * destruction.
 */
#include "Core/Panels/Components/SceneObjectToggle.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SceneObjectToggle);

void SceneObjectToggle::Describe(MemberTable& table)
{
    table.Member("On", &SceneObjectToggle::_on).Required();
    table.Member("Off", &SceneObjectToggle::_off).Required();
}

void SceneObjectToggle::Created()
{
    UntilDestroyed() += Require<Corvanne::Toggle>().IsOn.SubscribeChanges([this](bool value) { Toggle(value); });
}

// Sets only the two nodes; a direct call leaves the toggle's own value as it was.
void SceneObjectToggle::Toggle(bool value)
{
    _on->SetActive(value);
    _off->SetActive(!value);
}

} // namespace Corvanne::Core

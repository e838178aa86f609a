/*
 * Subscribes to the neighbouring toggle on creation and recolours the background with each value
 * that arrives.
 */
#include "Game/Components/ToggleColor.hpp"

#include "Engine/Widgets/Toggle.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ToggleColor);

void ToggleColor::Describe(MemberTable& table)
{
    table.Member("OnColor", &ToggleColor::_onColor);
    table.Member("OffColor", &ToggleColor::_offColor);
    table.Member("Background", &ToggleColor::_background).Required();
}

void ToggleColor::Created()
{
    // The lambda captures this, so the subscription is tied to the component's own lifetime.
    UntilDestroyed() += Require<Corvanne::Toggle>().IsOn.Subscribe([this](bool value) { Toggle(value); });
}

void ToggleColor::Toggle(bool value) { _background->Color = value ? _onColor : _offColor; }

} // namespace Corvanne::Pimbrel

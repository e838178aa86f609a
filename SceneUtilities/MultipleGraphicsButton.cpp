/*
 * Lets the base button update first and then copies its target's tint to the listed pictures, but
 * only when the button shows its state by colour and has a target.
 */
#include "SceneUtilities/MultipleGraphicsButton.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(MultipleGraphicsButton);

void MultipleGraphicsButton::Describe(MemberTable& table)
{
    Button::Describe(table);
    table.Member("GraphicsList", &MultipleGraphicsButton::GraphicsList);
}

void MultipleGraphicsButton::LateUpdate()
{
    Button::LateUpdate();
    if (Transition != StateTransition::Color || !Target)
        return;
    for (auto& graphic : GraphicsList)
        if (graphic)
            graphic->Tint = Target->Tint;
}

} // namespace Corvanne::Utilities

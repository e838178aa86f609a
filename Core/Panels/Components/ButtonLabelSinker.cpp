/*
 * Looks at the button's state every frame and moves the content down by Depth when a press begins,
 * and back up when it ends.
 */
#include "Core/Panels/Components/ButtonLabelSinker.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(ButtonLabelSinker);

void ButtonLabelSinker::Describe(MemberTable& table)
{
    table.Member("Content", &ButtonLabelSinker::Content).Required();
    table.Member("Depth", &ButtonLabelSinker::Depth);
}

void ButtonLabelSinker::LateUpdate() { Sink(Require<Selectable>().State() == ControlState::Pressed); }

void ButtonLabelSinker::Sink(bool pressed)
{
    // Only a change of state moves the content; otherwise the offset would add up every frame.
    if (std::exchange(_pressed, pressed) != pressed && Content)
        Content->Rect().Position.y += pressed ? -Depth : Depth;
}

} // namespace Corvanne::Core

/*
 * Registers the component that passes on where a box was tapped.
 */
#include "Game/Board/Boxes/PimbrelBoxClicker.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelBoxClicker);

} // namespace Corvanne::Pimbrel

/*
 * Adds the y of the safe area to the minimum height at the start.
 */
#include "Core/Panels/Layout/HeaderSafeAreaFitter.hpp"

#include "Engine/Screen.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(HeaderSafeAreaFitter);

void HeaderSafeAreaFitter::Started() { MinHeight += Screen::SafeArea().y; }

} // namespace Corvanne::Core

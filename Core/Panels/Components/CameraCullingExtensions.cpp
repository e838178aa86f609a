/*
 * Turns layer names into mask bits, and switches a mask on or off only where the camera's present
 * state differs.
 */
#include "Core/Panels/Components/CameraCullingExtensions.hpp"

#include "Engine/Scene/Templates.hpp"

namespace Corvanne::Core {

int CameraCullingExtensions::MaskOf(std::string_view layer)
{
    // Layer 5 gives 1 shifted by 5, which is 32.
    return static_cast<int>(1u << (Layers::Index(layer) & 31));
}

void CameraCullingExtensions::LayerCullingToggle(Camera& camera, int layerMask, bool isOn)
{
    if (LayerCullingIncludes(camera, layerMask) != isOn)
        isOn ? LayerCullingShow(camera, layerMask) : LayerCullingHide(camera, layerMask);
}

} // namespace Corvanne::Core

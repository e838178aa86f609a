#pragma once

#include "Engine/Render/Camera.hpp"

#include <string_view>

namespace Corvanne::Core {

// Changes which layers a camera shows, by mask or by the layer's name.
class CameraCullingExtensions {
public:
    static void LayerCullingShow(Camera& camera, int layerMask) { camera.CullingMask |= layerMask; }
    static void LayerCullingShow(Camera& camera, std::string_view layer) { LayerCullingShow(camera, MaskOf(layer)); }
    static void LayerCullingHide(Camera& camera, int layerMask) { camera.CullingMask &= ~layerMask; }
    static void LayerCullingHide(Camera& camera, std::string_view layer) { LayerCullingHide(camera, MaskOf(layer)); }
    // False for a mask of the last layer alone: masks are signed.
    static bool LayerCullingIncludes(const Camera& camera, int layerMask)
    {
        return (camera.CullingMask & layerMask) > 0;
    }
    static bool LayerCullingIncludes(const Camera& camera, std::string_view layer)
    {
        return LayerCullingIncludes(camera, MaskOf(layer));
    }
    static void LayerCullingToggle(Camera& camera, int layerMask) { camera.CullingMask ^= layerMask; }
    static void LayerCullingToggle(Camera& camera, std::string_view layer)
    {
        LayerCullingToggle(camera, MaskOf(layer));
    }
    // Shows a mask of which nothing is shown, or hides one of which something is.
    static void LayerCullingToggle(Camera& camera, int layerMask, bool isOn);
    static void LayerCullingToggle(Camera& camera, std::string_view layer, bool isOn)
    {
        LayerCullingToggle(camera, MaskOf(layer), isOn);
    }

private:
    static int MaskOf(std::string_view layer);
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Render/Camera.hpp"

#include <string_view>

namespace Corvanne::Core {

// Changes which layers a camera shows, by mask or by the layer's name.
class CameraCullingExtensions {
public:
    static void LayerCullingShow(Engine::Camera& camera, int layerMask) { camera.CullingMask |= layerMask; }
    static void LayerCullingShow(Engine::Camera& camera, std::string_view layer)
    {
        LayerCullingShow(camera, MaskOf(layer));
    }
    static void LayerCullingHide(Engine::Camera& camera, int layerMask) { camera.CullingMask &= ~layerMask; }
    static void LayerCullingHide(Engine::Camera& camera, std::string_view layer)
    {
        LayerCullingHide(camera, MaskOf(layer));
    }
    // False for a mask of the last layer alone: masks are signed.
    static bool LayerCullingIncludes(const Engine::Camera& camera, int layerMask)
    {
        return (camera.CullingMask & layerMask) > 0;
    }
    static bool LayerCullingIncludes(const Engine::Camera& camera, std::string_view layer)
    {
        return LayerCullingIncludes(camera, MaskOf(layer));
    }
    static void LayerCullingToggle(Engine::Camera& camera, int layerMask) { camera.CullingMask ^= layerMask; }
    static void LayerCullingToggle(Engine::Camera& camera, std::string_view layer)
    {
        LayerCullingToggle(camera, MaskOf(layer));
    }
    // Shows a mask of which nothing is shown, or hides one of which something is.
    static void LayerCullingToggle(Engine::Camera& camera, int layerMask, bool isOn);
    static void LayerCullingToggle(Engine::Camera& camera, std::string_view layer, bool isOn)
    {
        LayerCullingToggle(camera, MaskOf(layer), isOn);
    }

private:
    static int MaskOf(std::string_view layer);
};

} // namespace Corvanne::Core

/*
 * Moves the system camera between two roles: overlay on a module's base cameras, or base camera by
 * itself.
 */
#include "Core/Base/Modules/CameraStack.hpp"

namespace Corvanne::Core {

Camera& CameraStack::Build(const Node& module, Camera& system)
{
    system.Kind = CameraKind::Overlay;
    // Without this, depth left by the module's cameras could hide what this one draws.
    system.ClearDepth = true;
    auto main = &system;
    for (auto camera : module.GetAllInChildren<Camera>(true)) {
        if (camera->Kind != CameraKind::Base)
            continue;
        camera->Overlays.push_back(system);
        main = camera;
    }
    return *main;
}

Camera& CameraStack::Destroy(const Node& module, const Node& base, Camera& system)
{
    for (auto camera : module.GetAllInChildren<Camera>(true))
        std::erase(camera->Overlays, &system);
    // If the base scene has its own base camera, the system camera stays an overlay.
    for (auto camera : base.GetAllInChildren<Camera>(true))
        if (camera->Kind == CameraKind::Base)
            return *camera;
    system.Kind = CameraKind::Base;
    return system;
}

} // namespace Corvanne::Core

#pragma once

#include "Engine/Render/Camera.hpp"

namespace Corvanne::Core {

// The system camera shows what belongs to no module, such as popups. It is drawn over the picture of each module's
// cameras.
class CameraStack {
public:
    // Lays the system camera over every base camera of the module's scene. Gives the last of these, or the system
    // camera if the module has none.
    static Camera& Build(const Node& module, Camera& system);
    // Takes it off again. Gives the base scene's own camera, or the system camera, which then stands by itself.
    static Camera& Destroy(const Node& module, const Node& base, Camera& system);
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

// Says what a scene's container holds. Installers stand beside the scene context and run in their order there.
class Installer : public Component {
public:
    virtual void InstallBindings(Container& container) = 0;
};

} // namespace Corvanne::Core

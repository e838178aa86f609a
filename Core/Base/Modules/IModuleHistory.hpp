#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Observables/Subject.hpp"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvanne {
class Camera;
}

namespace Corvanne::Core {

// What everybody may know of the modules that were played. The events carry the module's container.
struct IModuleHistory {
    // The container of the present module, from its composition to its unloading; null between two modules.
    virtual Container* Module() const = 0;
    // The module is ready and the loading view is gone.
    virtual const Subject<Container&>& OnModuleLoaded() const = 0;
    // The loading view covers the screen and the module is about to go.
    virtual const Subject<Container&>& OnModuleUnloaded() const = 0;
    // The camera that draws the main picture.
    virtual Camera* BaseCamera() const = 0;
    // The mean loading time in seconds by scene, and over all scenes.
    virtual std::vector<std::pair<std::string, float>> GetAverageLoadingTimes() const = 0;
    // Whether the blurred picture of the screen leaves a node layer as it is.
    virtual bool IsBlurIgnoreLayerCulling(int layerMask) const = 0;
    virtual bool IsBlurIgnoreLayerCulling(std::string_view layer) const = 0;
    virtual ~IModuleHistory() = default;
};

} // namespace Corvanne::Core

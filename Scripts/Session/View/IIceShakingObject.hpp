#pragma once

#include "Engine/Flows/Task.hpp"

namespace Corvanne::Pimbrel {

// What shakes when the ice on it is hit, and shows when an undo brings a layer back.
struct IIceShakingObject {
    virtual ~IIceShakingObject() = default;
    virtual Engine::Task<> ShowIceShaking() = 0; // ends with the shaking
    virtual Engine::Task<> ShowIceUndo() = 0;
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Flows/Task.hpp"
#include "Runtime/Core/Types/LtoInfo.hpp"

#include <string>

namespace Corvanne::Core {

// Gives some offers a badge of their own.
struct ILtoTemplateProvider {
    virtual bool IsSupported(const Orbisk::LtoInfo& offer) const = 0;
    // The badge's path in Assets/; empty takes the usual one.
    virtual Task<std::string> GetLtoTemplate() = 0;
    virtual ~ILtoTemplateProvider() = default;
};

} // namespace Corvanne::Core

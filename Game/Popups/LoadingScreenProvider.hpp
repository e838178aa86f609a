#pragma once

#include "Engine/Object.hpp"

#include <string>

namespace Corvanne::Pimbrel {

// Names the loading screen of a module that wishes for none of its own.
class LoadingScreenProvider final : public Object {
public:
    static constexpr char Default[] = "Default";

    std::string GetDefaultLoadingName() const { return Default; }
};

} // namespace Corvanne::Pimbrel

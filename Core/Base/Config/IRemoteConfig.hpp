#pragma once

#include "Engine/Observables/Subject.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Core {

// The source of values that the game's makers change after a release.
struct IRemoteConfig {
    virtual const Subject<>& OnFeaturesUpdated() const = 0;
    // Each answers whether there is a value of that kind under the key.
    virtual bool TryGetValue(std::string_view key, bool& value) const = 0;
    virtual bool TryGetValue(std::string_view key, double& value) const = 0;
    virtual bool TryGetValue(std::string_view key, std::string& value) const = 0;
    virtual ~IRemoteConfig() = default;
};

} // namespace Corvanne::Core

#pragma once

namespace Corvanne::Core {

struct INetworkReachability {
    // Answers at once.
    virtual bool IsNetworkReachable() = 0;
    virtual ~INetworkReachability() = default;
};

} // namespace Corvanne::Core

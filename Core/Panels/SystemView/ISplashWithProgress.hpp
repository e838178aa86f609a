#pragma once

#include "Engine/Flows/Task.hpp"

namespace Corvanne::Core {

// A splash that shows how far the start has come, and wants to be seen to its end.
struct ISplashWithProgress {
    virtual Task<> WaitForFinishProgress() = 0;
    virtual ~ISplashWithProgress() = default;
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Flows/Task.hpp"

namespace Corvanne::Core {

// What covers the screen while one module gives way to the next, and the splash before the first one.
struct ILoadingView {
    // Finishes when the view is shown. The time is what the coming load is expected to take, in seconds.
    virtual Task<> ShowLoading(float averageLoadTime) = 0;
    // Finishes at once when nothing is shown.
    virtual Task<> HideLoading() = 0;
    virtual ~ILoadingView() = default;
};

} // namespace Corvanne::Core

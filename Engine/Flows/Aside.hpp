#pragma once

#include "Engine/Flows/Task.hpp"

#include <functional>

namespace Corvanne {

// Work that would hold up a frame, such as waiting for a disk. One thread does it, one piece after another.
class Aside {
public:
    // Ends on the main thread at the start of a frame, or fails there as the work did. The work must not touch anything
    // that the main thread uses meanwhile.
    static Task<> Do(std::function<void()> work);
    // Waits until all of it is done. The flows that wait for it go on with the next frame.
    static void Finish();
};

} // namespace Corvanne

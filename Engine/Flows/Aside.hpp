#pragma once

#include "Engine/Flows/Task.hpp"

#include <functional>

namespace Corvanne {

// Work that would hold up a frame, such as waiting for a disk. A thread does one piece after another. Saving has one of
// its own: whoever needs something on the disk at once never waits for a picture. When the program ends, only saving is
// still finished.
class Aside {
public:
    enum class Thread { Usual, Saving };
    // Ends on the main thread at the start of a frame, or fails there as the work did. The work must not touch anything
    // that the main thread uses meanwhile.
    static Task<> Do(std::function<void()> work, Thread thread = Thread::Usual);
    // Waits until all of it is done. The flows that wait for it go on with the next frame.
    static void Finish(Thread thread);
    static void Finish();
    // The program ends: whatever still runs must not meet what it uses half destroyed.
    static void End();
};

} // namespace Corvanne

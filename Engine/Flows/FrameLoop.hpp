#pragma once

#include "Engine/Observables/Subject.hpp"

#include <chrono>
#include <coroutine>
#include <functional>

namespace Corvanne {

// The points of a frame at which code can wait or be called, in their order. OtherThreads comes only in stepped time,
// where a frame's length is no time for them: whoever keeps a thread waits for it there.
enum class FramePhase {
    OtherThreads,
    Start,
    Update,
    Animation,
    LastUpdate,
    PreLateUpdate,
    LateUpdate,
    EndOfFrame,
    Destruction
};

// One frame after another: whoever has to do something every frame subscribes to a phase here; flows wait for one.
class FrameLoop {
public:
    // Called in every frame at this point, after the flows that wait for it. A handler that throws is logged and stays.
    static Subscription Every(FramePhase phase, std::function<void()> handler);
    // Resumes a flow when the phase comes next; in the phase itself that is the next frame.
    static void ResumeAt(FramePhase phase, std::coroutine_handle<> flow);

    // Plays one frame, without events and drawing, which the application adds around it.
    static void RunPhase(FramePhase phase);
    static void RunFrame(double seconds);
    // How long stepped frames have waited for other threads, all together. A real frame doesn't.
    static std::chrono::duration<double> TimeWaited();
    // Forgets all waits and handlers.
    static void Reset();
};

// The door for other threads: what is posted runs on the main thread at the start of the next frame, in order.
class MainThread {
public:
    static void Post(std::function<void()> action);
    static bool IsCurrent();
    static void RunPosted();
    // Makes the calling thread the main one.
    static void Claim();
};

} // namespace Corvanne

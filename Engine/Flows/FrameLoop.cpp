/*
 * Plays a frame as a fixed row of phases and keeps what waits for each. A phase first resumes its
 * waiting flows, then calls its handlers. Other threads reach the frame through Post, whose
 * actions run before the Start phase. Apart from the posted list, which has a mutex, and the
 * atomic thread id, the state here has no lock and belongs to the main thread.
 */
#include "Engine/Flows/FrameLoop.hpp"

#include "Engine/Flows/Aside.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"

#include <array>
#include <atomic>
#include <mutex>
#include <thread>
#include <vector>

namespace Corvanne {

namespace {

struct PhaseState {
    std::vector<std::coroutine_handle<>> waiting, spare; // the spare list is empty and keeps its memory
    std::unique_ptr<Subject<>> handlers = std::make_unique<Subject<>>();
};

auto& Phases()
{
    // Sized by Destruction, which therefore has to remain the last phase of the enum.
    static std::array<PhaseState, static_cast<std::size_t>(FramePhase::Destruction) + 1> phases;
    return phases;
}

PhaseState& StateOf(FramePhase phase) { return Phases()[static_cast<std::size_t>(phase)]; }

std::chrono::duration<double> timeWaited{0};
std::mutex postedMutex;
std::vector<std::function<void()>> posted;
std::atomic<std::thread::id> mainThread = std::this_thread::get_id();

} // namespace

Subscription FrameLoop::Every(FramePhase phase, std::function<void()> handler)
{
    return StateOf(phase).handlers->Subscribe([handler = std::move(handler)] {
        try {
            handler();
        } catch (...) {
            Log::Exception(std::current_exception(), "A handler of every frame failed");
        }
    });
}

void FrameLoop::ResumeAt(FramePhase phase, std::coroutine_handle<> flow) { StateOf(phase).waiting.push_back(flow); }

void FrameLoop::RunPhase(FramePhase phase)
{
    auto& state = StateOf(phase);
    // Whoever starts to wait during this pass waits for the next one.
    auto waiting = std::exchange(state.waiting, std::exchange(state.spare, {}));
    for (auto flow : waiting)
        flow.resume();
    waiting.clear();
    state.spare = std::move(waiting);
    state.handlers->Publish();
}

void FrameLoop::RunFrame(double seconds)
{
    Time::Advance(seconds);
    // A work posts its outcome before it leaves its queue. So once Finish returns, all outcomes
    // are in the posted list, and RunPosted below delivers them in this same frame, however long
    // the disk took.
    if (Time::IsStepped()) {
        auto start = std::chrono::steady_clock::now();
        Aside::Finish();
        RunPhase(FramePhase::OtherThreads);
        timeWaited += std::chrono::steady_clock::now() - start;
    }
    MainThread::RunPosted();
    for (auto phase :
         {FramePhase::Start, FramePhase::Update, FramePhase::Animation, FramePhase::LastUpdate,
          FramePhase::PreLateUpdate, FramePhase::LateUpdate, FramePhase::EndOfFrame, FramePhase::Destruction})
        RunPhase(phase);
}

std::chrono::duration<double> FrameLoop::TimeWaited() { return timeWaited; }

void FrameLoop::Reset()
{
    // Handles are forgotten, not destroyed: the flows stay in FlowRegistry until DestroyAll ends
    // them.
    for (auto& phase : Phases())
        phase = {};
    std::lock_guard lock(postedMutex);
    posted.clear();
}

void MainThread::Post(std::function<void()> action)
{
    std::lock_guard lock(postedMutex);
    posted.push_back(std::move(action));
}

bool MainThread::IsCurrent() { return std::this_thread::get_id() == mainThread; }

void MainThread::Claim() { mainThread = std::this_thread::get_id(); }

void MainThread::RunPosted()
{
    std::vector<std::function<void()>> actions;
    {
        std::lock_guard lock(postedMutex);
        // Taken out under the lock and run without it, so an action may itself call Post; what it
        // posts waits for the next run.
        actions.swap(posted);
    }
    for (auto& action : actions) {
        try {
            action();
        } catch (...) {
            Log::Exception(std::current_exception(), "An action from another thread failed");
        }
    }
}

} // namespace Corvanne

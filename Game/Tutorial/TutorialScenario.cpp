/*
 * Runs a lesson as a detached task with its own stop source: a story that ends or fails, and a new
 * Apply, all go through Dispose, which stops the run and takes down what it showed.
 */
#include "Game/Tutorial/TutorialScenario.hpp"

#include "Engine/Log.hpp"

namespace Corvanne::Pimbrel {

void TutorialScenario::Apply()
{
    Dispose();
    _run = {};
    Detach(Run());
}

Task<> TutorialScenario::Run()
{
    auto token = Token();
    try {
        co_await Play();
    } catch (const OperationCancelled&) {
        throw;
    } catch (...) {
        // The token belongs to this run alone: once a new Apply has stopped it, a Dispose here
        // would end the new run instead.
        if (token.stop_requested())
            throw;
        // Whoever can't be taught can play all the same.
        Log::Exception(std::current_exception(), "A lesson could not go on");
        co_return Dispose();
    }
    Complete();
    Dispose();
}

void TutorialScenario::Dispose()
{
    // Only the first request to stop returns true, so TakeDown happens once for each run.
    if (_run.stop_possible() && _run.request_stop())
        TakeDown();
}

} // namespace Corvanne::Pimbrel

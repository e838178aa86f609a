/*
 * Plays a scenario through; Dispose takes each run down once at most, as only the first stop
 * request succeeds.
 */
#include "Scripts/Tutorial/TutorialScenario.hpp"

namespace Corvanne::Pimbrel {

void TutorialScenario::Apply()
{
    Dispose();
    _run = {};
    Detach(Run());
}

Task<> TutorialScenario::Run()
{
    co_await Play();
    Complete();
    Dispose();
}

void TutorialScenario::Dispose()
{
    if (_run.stop_possible() && _run.request_stop())
        TakeDown();
}

} // namespace Corvanne::Pimbrel

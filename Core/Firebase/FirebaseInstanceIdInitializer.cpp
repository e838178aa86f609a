/*
 * Fetches the Firebase instance id in the background and hands it to the campaign manager. The
 * dependency check must have ended as Available before this starts, or no id is fetched.
 */
#include "Core/Firebase/FirebaseInstanceIdInitializer.hpp"

#include "Core/App/ConsentFlow/UserConsent.hpp"
#include "Core/Firebase/FirebaseInitializer.hpp"
#include "Core/Monetization/Quellon/QuellonInitializer.hpp"
#include "Runtime/Manager/OrbiskManager.hpp"

namespace Corvanne::Core {

Task<> FirebaseInstanceIdInitializer::InitializeAsync(std::stop_token)
{
    if (_initializer->DependencyStatus() == FirebaseStatus::Available)
        Detach(HandOver());
    // Finished at once: the id may come later, and start-up does not wait for it.
    return FinishedTask();
}

Task<> FirebaseInstanceIdInitializer::HandOver()
{
    try {
        auto id = co_await _firebase->InstanceId();
        Orbisk::OrbiskManager::SetFirebaseInstanceId(id);
    } catch (const std::exception& failure) { // campaigns come without it, too
        Log(failure.what());
    }
}

} // namespace Corvanne::Core

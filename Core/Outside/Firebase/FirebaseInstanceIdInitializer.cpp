/*
 * Passes the platform's instance id to the campaign SDK, provided that FirebaseInitializer found
 * the platform available. The request runs detached, so the start doesn't wait for it, and a
 * failure in it ends as a log line.
 */
#include "Core/Outside/Firebase/FirebaseInstanceIdInitializer.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Money/Campaigns/QuellonInitializer.hpp"
#include "Core/Outside/Consent/UserConsent.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"

namespace Corvanne::Core {

Task<> FirebaseInstanceIdInitializer::InitializeAsync(std::stop_token)
{
    if (_initializer->DependencyStatus() == FirebaseStatus::Available)
        Detach(HandOver());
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

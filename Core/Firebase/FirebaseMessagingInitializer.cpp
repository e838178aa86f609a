/*
 * Turns Firebase messages on once the profile reports that notification access is granted, and off
 * again when the service ends.
 */
#include "Core/Firebase/FirebaseMessagingInitializer.hpp"

#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/Firebase/FirebaseInitializer.hpp"

namespace Corvanne::Core {

Task<> FirebaseMessagingInitializer::InitializeAsync(std::stop_token)
{
    AddDisposer(_profile->NotificationAccessGranted.Subscribe([this](NotificationAccessState state) {
        // Other states leave the reception as it is until Terminate.
        if (state == NotificationAccessState::Granted)
            _firebase->ReceiveMessages(true);
    }));
    return FinishedTask();
}

void FirebaseMessagingInitializer::Terminate()
{
    _firebase->ReceiveMessages(false);
    Service::Terminate();
}

} // namespace Corvanne::Core

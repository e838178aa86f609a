/*
 * Turns the platform's messages on when the profile reports notification access as Granted, and
 * off in Terminate. Any other access state is ignored, so it doesn't switch messages off while the
 * service runs.
 */
#include "Core/Outside/Firebase/FirebaseMessagingInitializer.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Outside/Firebase/FirebaseInitializer.hpp"

namespace Corvanne::Core {

Task<> FirebaseMessagingInitializer::InitializeAsync(std::stop_token)
{
    AddDisposer(_profile->NotificationAccessGranted.Subscribe([this](NotificationAccessState state) {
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

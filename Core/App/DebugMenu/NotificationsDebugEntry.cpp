/*
 * Registers one sample notification through the service, due five seconds after the button is
 * pressed; the delay and the label share one constant, so they cannot drift apart.
 */
#include "Core/App/DebugMenu/NotificationsDebugEntry.hpp"

#include "Core/Outside/Notifications/NotificationService.hpp"
#include "SceneUtilities/GUITools.hpp"

namespace Corvanne::Core {

DebugEntryResult NotificationsDebugEntry::Draw(Utilities::Prefs&)
{
    constexpr int seconds = 5;
    if (Utilities::GUITools::DrawButton(fmt::format("Send flexible in {} s", seconds)))
        _notifications->RegisterFlexibleNotification({"rate.review.title", "rate.review.title", "sample_notification"},
                                                     Utilities::TimeSpan::FromSeconds(seconds));
    return DebugEntryResult::Nothing;
}

} // namespace Corvanne::Core

#include "Core/DebugMenu/NotificationsDebugEntry.hpp"

#include "Core/Notifications/NotificationService.hpp"
#include "Utilities/Scene/GUITools.hpp"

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

/*
 * Draws a button for each text of each kind of local reminder and registers the chosen one with
 * the notification service, marked as a sample.
 */
#include "Modules/DebugMenu/PimbrelNotificationDebug.hpp"

#include "Game/Notifications/LocalNotificationsSettings.hpp"
#include "SceneUtilities/GUITools.hpp"

namespace Corvanne::Pimbrel {

Core::DebugEntryResult PimbrelNotificationDebug::Draw(Utilities::Prefs&)
{
    for (auto& data : LocalNotificationsSettings::All)
        for (int index = 1; index <= data.Count; ++index) {
            // Texts are numbered from one: a Count of 3 gives 1, 2 and 3, a Count of 0 no button.
            auto text = data.Text(index);
            if (!Utilities::GUITools::DrawButton(text.TitleKey))
                continue;
            text.Data = "sample_notification";
            _notifications->RegisterFlexibleNotification(text, Utilities::TimeSpan::FromSeconds(5));
        }
    return Core::DebugEntryResult::Nothing;
}

} // namespace Corvanne::Pimbrel

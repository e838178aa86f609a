/*
 * Turns the intent of a notification into JSON text and back, under the same two member names.
 */
#include "Core/Outside/Notifications/GameNotification.hpp"

#include "Utilities/Json.hpp"

namespace Corvanne::Core {

std::string NotificationIntent::ToText() const { return Utilities::JsonText({{"Type", Type}, {"Data", Data}}); }

NotificationIntent NotificationIntent::Parse(std::string_view text)
{
    if (text.empty())
        return {};
    try {
        auto json = Utilities::ParseJson(text, "the intent of a notification");
        // A member that is missing or isn't a string throws, and the intent comes back empty.
        return {json.at("Type").get<std::string>(), json.at("Data").get<std::string>()};
    } catch (const std::exception&) {
        return {};
    }
}

} // namespace Corvanne::Core

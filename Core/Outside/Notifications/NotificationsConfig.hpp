#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne::Core {

// When the device is told of notifications, and what becomes of them when the player returns. These are flags.
enum class OperatingMode {
    NoQueue = 0,                 // at once
    Queue = 1,                   // when the player leaves
    ClearOnForegrounding = 2,    // a return takes back all of them …
    RescheduleAfterClearing = 4, // … and plans anew those that ask for it
    QueueAndClear = Queue | ClearOnForegrounding,
    QueueClearAndReschedule = QueueAndClear | RescheduleAfterClearing,
};
constexpr bool HasFlagFast(OperatingMode mode, OperatingMode flag)
{
    return (static_cast<int>(mode) & static_cast<int>(flag)) != 0;
}
constexpr auto EnumTable(OperatingMode)
{
    using enum OperatingMode;
    return std::to_array<Utilities::EnumEntry<OperatingMode>>({{NoQueue, "NoQueue"},
                                                               {Queue, "Queue"},
                                                               {ClearOnForegrounding, "ClearOnForegrounding"},
                                                               {RescheduleAfterClearing, "RescheduleAfterClearing"},
                                                               {QueueAndClear, "QueueAndClear"},
                                                               {QueueClearAndReschedule, "QueueClearAndReschedule"}});
}

// How the game reminds its players.
class NotificationsConfig final : public ConfigSection {
public:
    bool EnableLogging = false; // of push messages
    bool AutoBadge = true;      // count what waits on the game's icon
    bool RequestOnStart = true; // ask for the permission at the first start, not later
    Core::OperatingMode OperatingMode = Core::OperatingMode::NoQueue;
    int MonthCountToSchedule = 1;   // how far ahead daily reminders are planned
    std::string OneSignalAndroidId; // the game's name at the service for push messages
    std::string OneSignalIosId;

    std::string Name() const override { return "Notifications"; }
    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<NotificationsConfig>(); }
    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("EnableLogging", &NotificationsConfig::EnableLogging);
        table.Member("AutoBadge", &NotificationsConfig::AutoBadge);
        table.Member("RequestOnStart", &NotificationsConfig::RequestOnStart);
        table.Member("OperatingMode", &NotificationsConfig::OperatingMode);
        table.Member("MonthCountToSchedule", &NotificationsConfig::MonthCountToSchedule);
        table.Member("OneSignalAndroidId", &NotificationsConfig::OneSignalAndroidId);
        table.Member("OneSignalIosId", &NotificationsConfig::OneSignalIosId);
    }
};

} // namespace Corvanne::Core

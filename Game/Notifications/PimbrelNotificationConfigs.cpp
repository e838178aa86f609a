/*
 * Binds the reminder settings to their names in the config. The tables nest: the section holds one
 * member, which is also bound to a remote value, and that holds a block for each reminder with its
 * own table. A name changed here no longer matches configs already written.
 */
#include "Game/Notifications/PimbrelNotificationConfigs.hpp"

namespace Corvanne::Pimbrel {

using Utilities::MemberTable;

// The name "time" has a different type and sense in each block: here a time of day, for the gift
// and the unstarted game a number of seconds.
void DailyLocalNotification::Describe(MemberTable& table) { table.Member("time", &DailyLocalNotification::Time); }

void DailyGiftLocalNotification::Describe(MemberTable& table)
{
    table.Member("enabled", &DailyGiftLocalNotification::Enabled);
    table.Member("time", &DailyGiftLocalNotification::Time);
}

void DailyChallengeLocalNotification::Describe(MemberTable& table)
{
    table.Member("enabled", &DailyChallengeLocalNotification::Enabled);
}

void NotStartedLocalNotification::Describe(MemberTable& table)
{
    // The one field whose name in the config differs from its name in the code.
    table.Member("time", &NotStartedLocalNotification::Timeout);
    table.Member("daily_limit", &NotStartedLocalNotification::DailyLimit);
}

void LocalsConfigs::Describe(MemberTable& table)
{
    table.Member("morning_local", &LocalsConfigs::Morning);
    table.Member("evening_local", &LocalsConfigs::Evening);
    table.Member("daily_gift_local", &LocalsConfigs::DailyGift);
    table.Member("daily_challenge_local", &LocalsConfigs::DailyChallenge);
    table.Member("not_started_local", &LocalsConfigs::NotStarted);
}

const Utilities::MemberTable& PimbrelNotificationConfigs::Members() const
{
    return Utilities::TableOf<PimbrelNotificationConfigs>();
}
void PimbrelNotificationConfigs::Describe(MemberTable& table)
{
    table.Member("local_notifications", &PimbrelNotificationConfigs::LocalNotifications)
        .Remote("local_notifications", true);
}

} // namespace Corvanne::Pimbrel

/*
 * Limits how often a day the player is reminded of a game not started. The count and the local day
 * it belongs to are stored together, while the flag for an untouched board is left out and begins
 * as true in each run.
 */
#include "Game/Notifications/NotificationsProfile.hpp"

#include "Engine/Time.hpp"
#include "Game/Notifications/PimbrelNotificationConfigs.hpp"

namespace Corvanne::Pimbrel {

const Utilities::MemberTable& NotificationsProfile::Members() const
{
    return Utilities::TableOf<NotificationsProfile>();
}
void NotificationsProfile::Describe(Utilities::MemberTable& table)
{
    ProfileSection::Describe(table);
    table.Member("NotStartedDailyCount", &NotificationsProfile::NotStartedDailyCount);
    table.Member("CountedDay", &NotificationsProfile::CountedDay);
    table.LeaveOut(&NotificationsProfile::NotStartedGameplay);
}

bool NotificationsProfile::IsNotStartedDaily()
{
    Utilities::CalendarDay today = Utilities::DateTime(Time::UtcNow()).ToLocal();
    // Stores today and compares the day that was there before, so the first call on a new day
    // starts from 0.
    if (std::exchange(CountedDay, today) != today)
        NotStartedDailyCount = 0;
    if (!NotStartedGameplay || NotStartedDailyCount >= _configs->LocalNotifications.NotStarted.DailyLimit)
        return false;
    // A yes uses up one of the day's reminders and is saved at once, so this is no plain query:
    // with a limit of 2, the third call of a day answers no.
    ++NotStartedDailyCount;
    Save(true);
    return true;
}

} // namespace Corvanne::Pimbrel

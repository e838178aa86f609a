#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"
#include "Engine/Container/Need.hpp"
#include "Utilities/CalendarDay.hpp"

namespace Corvanne::Pimbrel {

class PimbrelNotificationConfigs;

// Keeps reminders from becoming a nuisance.
class NotificationsProfile final : public Core::ProfileSection {
public:
    bool NotStartedGameplay = true; // no board was touched in this run
    int NotStartedDailyCount = 0;
    Utilities::CalendarDay CountedDay; // to which the count belongs

    // Whether the player may be reminded that no board was played. Every yes counts, and there are few a day.
    bool IsNotStartedDaily();

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

private:
    Need<PimbrelNotificationConfigs> _configs{this};
};

} // namespace Corvanne::Pimbrel

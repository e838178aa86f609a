#pragma once

#include "Core/App/Config/ConfigSection.hpp"

namespace Corvanne::Core {

// How the game reminds its players.
class NotificationsConfig final : public ConfigSection {
public:
    bool RequestOnStart = true;   // ask for the permission at the first start, not later
    int MonthCountToSchedule = 1; // how far ahead daily reminders are planned

    std::string Name() const override { return "Notifications"; }
    const Utilities::MemberTable& Members() const override { return Utilities::TableOf<NotificationsConfig>(); }
    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("RequestOnStart", &NotificationsConfig::RequestOnStart);
        table.Member("MonthCountToSchedule", &NotificationsConfig::MonthCountToSchedule);
    }
};

} // namespace Corvanne::Core

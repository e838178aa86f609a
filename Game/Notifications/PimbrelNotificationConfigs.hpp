/*
 * Holds what can be configured about reminders, with defaults for whatever a config leaves out,
 * and announces each update to subscribers. The notifications controller answers such an update by
 * registering its reminders anew, so it needs no polling.
 */
#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Utilities/TimeSpan.hpp"

#include <optional>

namespace Corvanne::Pimbrel {

struct DailyLocalNotification {
    // Empty by default, so morning and evening reminders are not planned until a config sets their
    // time.
    std::optional<Utilities::TimeSpan> Time; // of the day; none without it
    static void Describe(Utilities::MemberTable& table);
};
struct DailyGiftLocalNotification {
    bool Enabled = true;
    int Time = 30; // seconds after leaving, when the gift is waiting already
    static void Describe(Utilities::MemberTable& table);
};
struct DailyChallengeLocalNotification {
    bool Enabled = true;
    static void Describe(Utilities::MemberTable& table);
};
struct NotStartedLocalNotification {
    int Timeout = 5; // seconds
    // Reminders allowed on one local day; 0 turns them off, as the count starts at 0 and has to be
    // below the limit.
    int DailyLimit = 2;
    static void Describe(Utilities::MemberTable& table);
};
struct LocalsConfigs {
    DailyLocalNotification Morning, Evening;
    DailyGiftLocalNotification DailyGift;
    DailyChallengeLocalNotification DailyChallenge;
    NotStartedLocalNotification NotStarted;
    static void Describe(Utilities::MemberTable& table);
};

// When players are reminded of the game, and of what.
class PimbrelNotificationConfigs final : public Core::ConfigSection {
public:
    LocalsConfigs LocalNotifications;

    const Subject<>& OnLocalsUpdated() const { return _localsUpdated; }
    // Carries no data: subscribers read LocalNotifications themselves.
    void OnConfigUpdated() override { _localsUpdated.Publish(); }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

private:
    Subject<> _localsUpdated;
};

} // namespace Corvanne::Pimbrel

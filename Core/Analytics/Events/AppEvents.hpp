// The application's own events: its start, its windows and what the player answers to them.
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"
#include "Utilities/EnumExtensions.hpp"

namespace Corvanne::Core {

// What the player's device and settings were like at the start.
struct AppLaunchFacts {
    // A field that the caller leaves alone is reported with its default, and the event doesn't
    // show the difference.
    bool FirstLaunch = false;
    bool Music = true;
    bool Sound = true;
    bool Vibration = true;
    bool Internet = true;
    // Left at 0, this is reported as "100", the same as for a device whose storage is nearly full.
    int FreeMemory = 0; // megabytes of storage
    // Left at 0, this is reported as "50", the lowest range.
    int FreeRam = 0;    // megabytes
    // Counted in seconds; 0 falls into "1-3 sec".
    float LoadingTime = 0;
};

// Reports the facts as text. Storage, memory and loading time go out as ranges, so the exact
// figures can't be got back from the event.
class AppLaunchEvent final : public AnalyticsEvent {
public:
    // The constructor writes these names as literals of its own; if one side changes alone, a
    // lookup by constant misses the param.
    static constexpr char FirstLaunchParam[] = "first_launch", MusicParam[] = "music", SoundParam[] = "sound",
                          InternetParam[] = "internet", VibroParam[] = "vibro", FreeMemoryParam[] = "free_memory",
                          FreeRamParam[] = "free_ram", LoadingTimeParam[] = "loading_time";
    // These are the words for music, sound, internet and vibration. The first launch is told by
    // "true" and "false" instead.
    static constexpr char EnabledValue[] = "on", DisabledValue[] = "off";
    explicit AppLaunchEvent(const AppLaunchFacts& facts);
};

// Carries no params, and nothing in the class keeps it from being sent twice; that is up to the
// sender.
class FirstOpenEvent final : public AnalyticsEvent {
public:
    FirstOpenEvent() : AnalyticsEvent("first_open") {}
};

// Takes both texts as they are, without shortening them, so any limit on length has to be kept
// before or after this point.
class StartupErrorEvent final : public AnalyticsEvent {
public:
    static constexpr char MessageParam[] = "message", StackTraceParam[] = "stack_trace";
    StartupErrorEvent(std::string message, std::string stackTrace)
        : AnalyticsEvent("startup_error",
                         {{MessageParam, std::move(message)}, {StackTraceParam, std::move(stackTrace)}})
    {
    }
};

// The minutes go out as an exact number and not as a range: 12 becomes "12".
class DayOneSessionTimeEvent final : public AnalyticsEvent {
public:
    static constexpr char MinutesParam[] = "minutes";
    explicit DayOneSessionTimeEvent(int minutes)
        : AnalyticsEvent("day_one_session_time", {{MinutesParam, std::to_string(minutes)}})
    {
    }
};

class MemoryAlertEvent final : public AnalyticsEvent {
public:
    MemoryAlertEvent() : AnalyticsEvent("memory_alert_shown") {}
};

class ExitPopupEvent final : public AnalyticsEvent {
public:
    static constexpr char ResultParam[] = "result";
    enum class ActionType { Exit, Cancel };
    // Being a friend defined in the class, the table is found through the type of its argument,
    // which itself isn't used. An action added to the enum needs a row here as well.
    friend constexpr auto EnumTable(ActionType)
    {
        return std::to_array<Utilities::EnumEntry<ActionType>>(
            {{ActionType::Exit, "Exit", "exit"}, {ActionType::Cancel, "Cancel", "cancel"}});
    }
    explicit ExitPopupEvent(ActionType action);
};

// Neither this event nor the closing one has params, so the time spent in the settings isn't part
// of them.
class SettingsOpenEvent final : public AnalyticsEvent {
public:
    SettingsOpenEvent() : AnalyticsEvent("settings_open") {}
};

class SettingsCloseEvent final : public AnalyticsEvent {
public:
    SettingsCloseEvent() : AnalyticsEvent("settings_close") {}
};

// Both permission events use this enum through their ActionType, so a change to a text in the
// table below reaches both.
enum class PermissionAnswer { NotAllowed, Allowed };
constexpr auto EnumTable(PermissionAnswer)
{
    return std::to_array<Utilities::EnumEntry<PermissionAnswer>>(
        {{PermissionAnswer::NotAllowed, "NotAllowed", "not_allowed"},
         {PermissionAnswer::Allowed, "Allowed", "allowed"}});
}

class AttPermissionEvent final : public AnalyticsEvent {
public:
    static constexpr char ActionParam[] = "action";
    using ActionType = PermissionAnswer;
    explicit AttPermissionEvent(ActionType action);
};

// Has the same param and answers as AttPermissionEvent; the event's name is what tells the two
// questions apart.
class NotificationPermissionEvent final : public AnalyticsEvent {
public:
    static constexpr char ActionParam[] = "action";
    using ActionType = PermissionAnswer;
    explicit NotificationPermissionEvent(ActionType action);
};

class NotificationOpenedEvent final : public AnalyticsEvent {
public:
    static constexpr char TypeParam[] = "type", IdParam[] = "id";
    enum class NotificationSourceType { None, Local, Push };
    friend constexpr auto EnumTable(NotificationSourceType) // None is never sent
    {
        using enum NotificationSourceType;
        return std::to_array<Utilities::EnumEntry<NotificationSourceType>>(
            {{Local, "Local", "local"}, {Push, "Push", "push"}});
    }
    // The type has to be Local or Push, the two with a row in the table. The id is passed on
    // unchanged.
    NotificationOpenedEvent(NotificationSourceType type, std::string id);
};

// How the player left the consent dialog.
class CmpShowEvent final : public AnalyticsEvent {
public:
    static constexpr char OutcomeParam[] = "outcome", SourceParam[] = "source";
    enum class SourceType { AppLaunch, Settings, Repeat };
    friend constexpr auto EnumTable(SourceType)
    {
        using enum SourceType;
        // The last text of AppLaunch is "applaunch" without an underscore, unlike "not_allowed"
        // above.
        return std::to_array<Utilities::EnumEntry<SourceType>>(
            {{AppLaunch, "AppLaunch", "applaunch"}, {Settings, "Settings", "settings"}, {Repeat, "Repeat", "repeat"}});
    }
    // The outcome is the name of the player's answer ("AcceptAll"); it is sent in lower case.
    CmpShowEvent(std::string outcome, SourceType source);
};

// The name that is sent ends in "_test", which the class name doesn't show, so look for it in
// reports by the string.
class ConsentNonGrantedEvent final : public AnalyticsEvent {
public:
    ConsentNonGrantedEvent() : AnalyticsEvent("consent_non_granted_test") {}
};

class PrivacyPolicyEvent final : public AnalyticsEvent {
public:
    PrivacyPolicyEvent() : AnalyticsEvent("privacy_policy") {}
};

// Differs from PrivacyPolicyEvent by the ending "_shown" alone, and neither has params, so mixing
// them up goes unnoticed by the compiler.
class PrivacyPolicyShownEvent final : public AnalyticsEvent {
public:
    PrivacyPolicyShownEvent() : AnalyticsEvent("privacy_policy_shown") {}
};

} // namespace Corvanne::Core

// The application's own events: its start, its windows and what the player answers to them.
#pragma once

#include "Core/Base/Analytics/Event.hpp"

namespace Corvanne::Core {

enum class ExitAnswer { Exit, Cancel };
// The parameter has no name because only its type matters: it selects the overload that belongs to
// the enum.
constexpr auto EnumTable(ExitAnswer)
{
    return std::to_array<Utilities::EnumEntry<ExitAnswer>>(
        {{ExitAnswer::Exit, "Exit", "exit"}, {ExitAnswer::Cancel, "Cancel", "cancel"}});
}
// Two events below share this enum, so a change to its texts touches both.
enum class PermissionAnswer { NotAllowed, Allowed };
constexpr auto EnumTable(PermissionAnswer)
{
    return std::to_array<Utilities::EnumEntry<PermissionAnswer>>(
        {{PermissionAnswer::NotAllowed, "NotAllowed", "not_allowed"},
         {PermissionAnswer::Allowed, "Allowed", "allowed"}});
}
enum class NotificationSource { None, Local, Push };
constexpr auto EnumTable(NotificationSource)
{
    using enum NotificationSource;
    // None has a null pointer for its second text, so code that reads that text must allow for it.
    return std::to_array<Utilities::EnumEntry<NotificationSource>>(
        {{None, "None", nullptr}, {Local, "Local", "local"}, {Push, "Push", "push"}});
}
enum class ConsentSource { AppLaunch, Settings, Repeat };
constexpr auto EnumTable(ConsentSource)
{
    using enum ConsentSource;
    // "applaunch" is one word here, unlike the event name "app_launch".
    return std::to_array<Utilities::EnumEntry<ConsentSource>>(
        {{AppLaunch, "AppLaunch", "applaunch"}, {Settings, "Settings", "settings"}, {Repeat, "Repeat", "repeat"}});
}

// clang-format off
struct FirstOpenEvent : Event<"first_open"> { using Event::Event; };
// Both values are texts, so swapped arguments would still compile; the message comes first.
struct StartupErrorEvent : Event<"startup_error", "message", "stack_trace"> { using Event::Event; };
// The constructor takes an int and stores it as decimal text: 12 becomes "12".
struct DayOneSessionTimeEvent : Event<"day_one_session_time", Param<int>("minutes")> { using Event::Event; };
// Without parameters the inherited constructor takes no arguments, and the event starts out with
// its name alone.
struct MemoryAlertEvent : Event<"memory_alert_shown"> { using Event::Event; };
struct SettingsOpenEvent : Event<"settings_open"> { using Event::Event; };
struct SettingsCloseEvent : Event<"settings_close"> { using Event::Event; };
// The name ends in "_test", which the class name doesn't show; configuration filters compare
// against this name.
struct ConsentNonGrantedEvent : Event<"consent_non_granted_test"> { using Event::Event; };
struct PrivacyPolicyEvent : Event<"privacy_policy"> { using Event::Event; };
struct PrivacyPolicyShownEvent : Event<"privacy_policy_shown"> { using Event::Event; };
// ActionType lets code that has only the event class name the type of its answer.
struct ExitPopupEvent : Event<"exit_popup_shown", Param<ExitAnswer>("result")> { using Event::Event; using ActionType = ExitAnswer; };
struct AttPermissionEvent : Event<"att_permission", Param<PermissionAnswer>("action")> { using Event::Event; using ActionType = PermissionAnswer; };
struct NotificationPermissionEvent : Event<"notification_permission", Param<PermissionAnswer>("action")> { using Event::Event; using ActionType = PermissionAnswer; };
// The type comes before the id, and only the id is a plain text.
struct NotificationOpenedEvent : Event<"notification_opened", Param<NotificationSource>("type"), "id"> { using Event::Event; using NotificationSourceType = NotificationSource; };
// clang-format on

// How the player left the consent dialog.
struct CmpShowEvent : Event<"cmp_show", "outcome", Param<ConsentSource>("source")> {
    using SourceType = ConsentSource;
    // The outcome is the name of the player's answer ("AcceptAll"); it is sent in lower case.
    CmpShowEvent(std::string outcome, SourceType source);
};

// What the player's device and settings were like at the start.
struct AppLaunchFacts {
    // Sent as "true" or "false", while the switches below are sent as "on" or "off".
    bool FirstLaunch = false;
    bool Music = true;
    bool Sound = true;
    bool Vibration = true;
    // The event sends this before the vibration, so the order of these fields isn't the order of
    // the parameters.
    bool Internet = true;
    // The default of 0 falls into the lowest label, "100".
    int FreeMemory = 0; // megabytes of storage
    int FreeRam = 0;    // megabytes
    // In seconds; 0 is sent as "1-3 sec" and anything above 120 as "more_121 sec".
    float LoadingTime = 0;
};
struct AppLaunchEvent : Event<"app_launch", "first_launch", "music", "sound", "internet", "vibro", "free_memory",
                              "free_ram", "loading_time"> {
    // All eight parameters are texts, which could be swapped unnoticed; the named facts are put in
    // order in one place, the constructor.
    explicit AppLaunchEvent(const AppLaunchFacts& facts);
};

} // namespace Corvanne::Core

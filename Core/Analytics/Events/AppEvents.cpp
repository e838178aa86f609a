/*
 * Builds the events whose values need work before they are sent. Switches become words, megabytes
 * and seconds become coarse ranges, and enum values become text by way of their tables. Each
 * constructor hands the base class a name and a finished list of params.
 */
#include "Core/Analytics/Events/AppEvents.hpp"

#include <cctype>
#include <limits>
#include <span>

namespace Corvanne::Core {

using Utilities::EnumExtensions;

namespace {

const char* OnOff(bool on) { return on ? "on" : "off"; }

struct Bucket {
    float limit;
    const char* text;
};

// The text is the bound that the amount stays below: 99 gives "100", 100 gives "250", and 500 or
// more gives "many".
const char* FreeMemory(int megabytes)
{
    return megabytes < 100 ? "100" : megabytes < 250 ? "250" : megabytes < 500 ? "500" : "many";
}

// Adds one finer step at the bottom: 49 gives "50", while 50 goes on to give "100".
const char* FreeRam(int megabytes) { return megabytes < 50 ? "50" : FreeMemory(megabytes); }

const char* LoadingTime(float seconds)
{
    // The first limit that fits wins, so the rows must stay in rising order.
    static constexpr Bucket buckets[] = {{3, "1-3 sec"},    {5, "4-5 sec"},    {10, "6-10 sec"},   {15, "11-15 sec"},
                                         {20, "16-20 sec"}, {25, "21-25 sec"}, {30, "26-30 sec"},  {40, "31-40 sec"},
                                         {50, "41-50 sec"}, {60, "51-60 sec"}, {120, "61-120 sec"}};
    // Limits are inclusive and seconds aren't rounded: 5 gives "4-5 sec", 5.2 gives "6-10 sec",
    // and 0.4 still gives "1-3 sec".
    for (auto& bucket : buckets)
        if (seconds <= bucket.limit)
            return bucket.text;
    return "more_121 sec";
}

std::string LowerCase(std::string text)
{
    // The step through unsigned char is needed because tolower isn't defined for negative values
    // other than EOF.
    for (char& letter : text)
        letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    return text;
}

} // namespace

// The names are spelled out here and again as constants in the class, so a change has to be made
// in both places.
AppLaunchEvent::AppLaunchEvent(const AppLaunchFacts& facts)
    : AnalyticsEvent("app_launch", {{"first_launch", facts.FirstLaunch ? "true" : "false"},
                                    {"music", OnOff(facts.Music)},
                                    {"sound", OnOff(facts.Sound)},
                                    {"internet", OnOff(facts.Internet)},
                                    {"vibro", OnOff(facts.Vibration)},
                                    {"free_memory", FreeMemory(facts.FreeMemory)},
                                    {"free_ram", FreeRam(facts.FreeRam)},
                                    {"loading_time", LoadingTime(facts.LoadingTime)}})
{
}

ExitPopupEvent::ExitPopupEvent(ActionType action)
    : AnalyticsEvent("exit_popup_shown", {{"result", EnumExtensions::ToMemberNameSlow(action)}})
{
}

AttPermissionEvent::AttPermissionEvent(ActionType action)
    : AnalyticsEvent("att_permission", {{"action", EnumExtensions::ToMemberNameSlow(action)}})
{
}

NotificationPermissionEvent::NotificationPermissionEvent(ActionType action)
    : AnalyticsEvent("notification_permission", {{"action", EnumExtensions::ToMemberNameSlow(action)}})
{
}

NotificationOpenedEvent::NotificationOpenedEvent(NotificationSourceType type, std::string id)
    : AnalyticsEvent("notification_opened", {{"type", EnumExtensions::ToMemberNameSlow(type)}, {"id", std::move(id)}})
{
}

// "AcceptAll" goes out as "acceptall", without a break between the words.
CmpShowEvent::CmpShowEvent(std::string outcome, SourceType source)
    : AnalyticsEvent("cmp_show",
                     {{"outcome", LowerCase(std::move(outcome))}, {"source", EnumExtensions::ToMemberNameSlow(source)}})
{
}

} // namespace Corvanne::Core

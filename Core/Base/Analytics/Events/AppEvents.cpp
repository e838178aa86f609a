/*
 * Turns raw facts about the device and settings into the short texts that events carry. The
 * helpers sort numbers into a few labels, and the event constructors pass the results on in the
 * order of the parameter names.
 */
#include "Core/Base/Analytics/Events/AppEvents.hpp"

#include <cctype>

namespace Corvanne::Core {

namespace {

const char* OnOff(bool on) { return on ? "on" : "off"; }

struct Bucket {
    float limit;
    const char* text;
};

const char* FreeMemory(int megabytes)
{
    // A label is the bound that the value stays below: 99 gives "100", 100 gives "250" and 500
    // gives "many".
    return megabytes < 100 ? "100" : megabytes < 250 ? "250" : megabytes < 500 ? "500" : "many";
}

const char* FreeRam(int megabytes) { return megabytes < 50 ? "50" : FreeMemory(megabytes); }

const char* LoadingTime(float seconds)
{
    static constexpr Bucket buckets[] = {{3, "1-3 sec"},    {5, "4-5 sec"},    {10, "6-10 sec"},   {15, "11-15 sec"},
                                         {20, "16-20 sec"}, {25, "21-25 sec"}, {30, "26-30 sec"},  {40, "31-40 sec"},
                                         {50, "41-50 sec"}, {60, "51-60 sec"}, {120, "61-120 sec"}};
    // Limits rise and are inclusive, so the first match is the tightest: 3 gives "1-3 sec", 3.5
    // gives "4-5 sec".
    for (auto& bucket : buckets)
        if (seconds <= bucket.limit)
            return bucket.text;
    return "more_121 sec";
}

std::string LowerCase(std::string text)
{
    // std::tolower is undefined for negative values other than EOF, hence the unsigned cast.
    for (char& letter : text)
        letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    return text;
}

} // namespace

AppLaunchEvent::AppLaunchEvent(const AppLaunchFacts& facts)
    : Event(facts.FirstLaunch ? "true" : "false", OnOff(facts.Music), OnOff(facts.Sound), OnOff(facts.Internet),
            OnOff(facts.Vibration), FreeMemory(facts.FreeMemory), FreeRam(facts.FreeRam),
            LoadingTime(facts.LoadingTime))
{
}

CmpShowEvent::CmpShowEvent(std::string outcome, SourceType source) : Event(LowerCase(std::move(outcome)), source) {}

} // namespace Corvanne::Core

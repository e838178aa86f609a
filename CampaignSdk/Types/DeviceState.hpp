// What the SDK knows of the device, the player and its own back end.
#pragma once

#include "Utilities/EnumTable.hpp"

#include <cstdint>

namespace Corvanne::Orbisk {

enum class AuthorizationStatus { Authorized, Unauthorized, Unknown };
enum class InAppStatus { NeverPurchased, Purchased };
enum class Orientation { Portrait = 1, Landscape = 2, Both = 3 };

constexpr auto EnumTable(Orientation)
{
    using enum Orientation;
    return std::to_array<Utilities::EnumEntry<Orientation>>(
        {{Portrait, "Portrait", "portrait"}, {Landscape, "Landscape", "landscape"}, {Both, "Both", "both"}});
}
constexpr std::string_view GetDescription(Orientation orientation)
{
    auto entry = Utilities::FindEnumEntry(orientation);
    return entry ? entry->text : "unknown";
}

// How often campaigns may be shown.
struct Limits {
    double GlobalInterval = 0, SessionsInterval = 0, InterstitialInterval = 0, RewardInterstitialInterval = 0;
    int ImpressionsPerSession = 0, InterstitialsPerSession = 0;
};

// What the clocks of device and back end said when they last met, in milliseconds since 1970.
struct ContextSyncTime {
    std::int64_t LocalTimeMillis = 0, RemoteTimeMillis = 0;
};

} // namespace Corvanne::Orbisk

// The answers and switches that the common profile keeps. All are saved as numbers: never renumber one.
#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Core {

// The player's last answer in the consent dialog.
enum class ConsentInteraction { AcceptAll, DenyAll, Granular, NoInteraction };
// The player's answer to the start-up question about privacy.
enum class GdprState { NotAsked, Applied, Declined };
// Whether the system lets the game track the player across applications.
enum class AttState { NotDetermined, Restricted, Denied, Authorized };
enum class NotificationAccessState { NotAsked, Granted, Declined };
// How a module of the diagnostic overlay shows itself.
enum class OverlayModuleState { FULL, TEXT, BASIC, BACKGROUND, OFF };

constexpr auto EnumTable(ConsentInteraction)
{
    using enum ConsentInteraction;
    return std::to_array<Utilities::EnumEntry<ConsentInteraction>>(
        {{AcceptAll, "AcceptAll"}, {DenyAll, "DenyAll"}, {Granular, "Granular"}, {NoInteraction, "NoInteraction"}});
}
constexpr auto EnumTable(GdprState) { return Utilities::OwnNames<GdprState>(); }
constexpr auto EnumTable(AttState) { return Utilities::OwnNames<AttState>(); }
constexpr auto EnumTable(NotificationAccessState) { return Utilities::OwnNames<NotificationAccessState>(); }
constexpr auto EnumTable(OverlayModuleState) { return Utilities::OwnNames<OverlayModuleState>(); }

} // namespace Corvanne::Core

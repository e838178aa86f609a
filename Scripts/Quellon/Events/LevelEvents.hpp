// What happens in a level.
#pragma once

#include "Core/Analytics/Event.hpp"
#include "Scripts/Gameplay/GameplayTypes.hpp"

namespace Corvanne::Pimbrel {

// Has the same four boosters as the Type in BoosterUsedEvent.hpp; a booster added to one needs
// adding to the other.
enum class BoosterUse { Plate, Undo, Revive, Transfer };
constexpr auto EnumTable(BoosterUse)
{
    using enum BoosterUse;
    // The last text of Transfer is "hop", unlike the others, where it is the name in small
    // letters.
    return std::to_array<Utilities::EnumEntry<BoosterUse>>({{Plate, "Plate", "plate"},
                                                            {Undo, "Undo", "undo"},
                                                            {Revive, "Revive", "revive"},
                                                            {Transfer, "Transfer", "hop"}});
}

// The constants keep a key and its value type in one place, and the events below share them.
inline constexpr auto LevelNumberParam = Core::Param<int>("level_number");
inline constexpr auto LevelAttemptsParam = Core::Param<int>("level_attempts");
inline constexpr auto LevelMaxParam = Core::Param<int>("level_max");
// Typed as the enum, so a mode is not passed as loose text.
inline constexpr auto LevelModeParam = Core::Param<Gameplay::ModesType>("level_mode");

// clang-format off
struct BoosterUsedEvent : Core::Event<"booster_used", LevelNumberParam, Core::Param<BoosterUse>("booster_type"), "mode"> { using Event::Event; using Type = BoosterUse; };
// The struct adds no data of its own and inherits the constructors of its base.
struct LevelFailedEvent : Core::Event<"level_failed", LevelNumberParam, LevelAttemptsParam, LevelMaxParam, LevelModeParam> { using Event::Event; };
// clang-format on

} // namespace Corvanne::Pimbrel

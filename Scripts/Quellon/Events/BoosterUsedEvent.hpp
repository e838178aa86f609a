/*
 * Builds the "booster_used" event from a level number, a booster and a mode, and holds the texts
 * of each booster, which PimbrelEventService also uses to name its campaign spots.
 */
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"
#include "Utilities/EnumTable.hpp"

#include <string>

namespace Corvanne::Pimbrel {

// The player used a booster on a board.
class BoosterUsedEvent final : public Core::AnalyticsEvent {
public:
    enum class Type { Plate, Undo, Revive, Transfer };
    friend constexpr auto EnumTable(Type)
    {
        using enum Type;
        // Transfer has "hop" as its last text, so that text cannot be had by lowering the
        // enumerator's name. A new booster needs a row here.
        return std::to_array<Utilities::EnumEntry<Type>>({{Plate, "Plate", "plate"},
                                                          {Undo, "Undo", "undo"},
                                                          {Revive, "Revive", "revive"},
                                                          {Transfer, "Transfer", "hop"}});
    }
    BoosterUsedEvent(int levelNumber, Type type, std::string mode)
        : AnalyticsEvent("booster_used", {{"level_number", std::to_string(levelNumber)},
                                          {"booster_type", Utilities::EnumText(type)},
                                          {"mode", std::move(mode)}})
    {
    }
};

} // namespace Corvanne::Pimbrel

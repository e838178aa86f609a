/*
 * Builds the "level_failed" event, turning three numbers and the mode into the texts that it
 * carries.
 */
#pragma once

#include "Core/Analytics/AnalyticsEvent.hpp"
#include "Scripts/Gameplay/GameplayTypes.hpp"

#include <string>

namespace Corvanne::Pimbrel {

// The player lost a board.
class LevelFailedEvent final : public Core::AnalyticsEvent {
public:
    // Three ints stand side by side, so swapped arguments would still compile: the level, its
    // attempts, then the highest level.
    LevelFailedEvent(int levelNumber, int levelAttempts, int maxLevelNumber, Gameplay::ModesType levelMode)
        : AnalyticsEvent("level_failed", {{"level_number", std::to_string(levelNumber)},
                                          {"level_attempts", std::to_string(levelAttempts)},
                                          {"level_max", std::to_string(maxLevelNumber)},
                                          {"level_mode", Utilities::EnumText(levelMode)}})
    {
    }
};

} // namespace Corvanne::Pimbrel

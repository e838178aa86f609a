#pragma once

#include "Engine/Observables/PropertyJson.hpp"

#include <vector>

namespace Corvanne::Core {

// How far the player has come in one way of playing, such as the regular levels or the repeated ones.
struct LevelsInfo {
    Property<int> PassedLevels;
    int LevelsCount = 0;
    std::vector<int> RandomLevelsChain; // shuffled level numbers for playing again
    Property<int> CompletedLevelsCount;
    Property<int> LevelAttempts{1}; // at the current level

    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Core

#pragma once

#include "CampaignSdk/OrbiskManager.hpp"

namespace Corvanne::Orbisk {

// Tells the SDK how far the player has come, since campaigns may depend on it.
class OrbiskManager::GameState {
public:
    static void SetGameMode(const std::string& mode) { Api("SetGameMode").SetGameMode(mode); }
    static void SetGameLevel(int level) { Api("SetGameLevel").SetGameLevel(level); }
    static void SetGameMaxLevel(int maxLevel) { Api("SetGameMaxLevel").SetGameMaxLevel(maxLevel); }
};

} // namespace Corvanne::Orbisk

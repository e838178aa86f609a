#pragma once

#include "Core/Base/Config/ConfigSection.hpp"

#include <string_view>

namespace Corvanne::Pimbrel {

// From what point on the menu greets the player with the daily challenge, until it has been opened once.
struct FirstOpenConfig {
    int LevelNumber = 0; // passed levels
    bool Enable = true;
    static void Describe(Utilities::MemberTable& table);
};

// When the daily challenge opens.
class DailyChallengeConfig final : public Core::ConfigSection {
public:
    static constexpr std::string_view DailyChallengeId = "daily_challenge"; // of its screen

    FirstOpenConfig DCFirstOpen;
    bool LevelLock = false; // whether it stays closed until enough levels are passed
    int LevelLockCount = 10;

    std::string Name() const override { return "Levels Daily Challenge"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Pimbrel

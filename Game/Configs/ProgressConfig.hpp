#pragma once

#include "Core/Base/Config/ConfigSection.hpp"

namespace Corvanne::Pimbrel {

// Which of the features around a player's progress are on.
class ProgressConfig final : public Core::ConfigSection {
public:
    int FtueSkipMenuMaxLevel = 1;    // with fewer boards passed the game starts in the middle of play
    bool WinScreenReturnMenu = true; // a win leads back to the menu instead of to the next level
    bool DailyGiftEnabled = true;
    bool ProgressChestEnabled = true;
    bool ReviveForViewingAds = true;

    std::string Name() const override { return "Level Based Progress"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Pimbrel

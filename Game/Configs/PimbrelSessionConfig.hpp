#pragma once

#include "Core/Base/Config/ConfigSection.hpp"

#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// A tile that the player earns step by step: from the level Start on, over Duration levels.
struct ProgressItemData {
    int Start = 0;
    std::string Id; // the name of its SkinType
    int Duration = 0;
    static void Describe(Utilities::MemberTable& table);
};

// The rules around a board: what a loss takes back, when help comes, what is earned. Times are seconds.
class PimbrelSessionConfig final : public Core::ConfigSection {
public:
    float RetryDelay = 4;
    int DailyGiftAvailableLevel = 7;
    int LevelChestAvailableLevel = 4;
    float DailyGiftFtue = 1;
    bool FullRestart = false; // whoever starts again or leaves begins the order from its first board
    std::vector<ProgressItemData> ItemUnlockProgressNew;
    int ReviveAddMoves = 3;
    int NonActiveTipDelay = 13;
    int FailTipDelay = 5;
    bool NoInternetLock = false;
    bool LosePopup = false;     // whether a stuck board of regular play can be lost
    int RequiredSkinLevels = 3; // for how many levels an earned tile is on every board

    std::string Name() const override { return "Pimbrel Session"; }
    const Utilities::MemberTable& Members() const override;
    void OnConfigLoaded() override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Rules/GameplayTypes.hpp"
#include "Rules/Levels/LevelData.hpp"
#include "Rules/Levels/LevelsGroupsData.hpp"
#include "Utilities/DateTime.hpp"

#include <string>
#include <utility>
#include <vector>

namespace Corvanne::Core {
class CommonProfile;
class DailyChallengeProfile;
struct LevelsInfo;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class GeneralProfile;
class LevelProvider;
class PimbrelEventService;
class PimbrelGroupsProviderService;
class PimbrelLevelsService;
class PimbrelProfile;
class ProgressConfig;
class SessionInfo;
class SessionProfile;
class UndoHistory;

// The one keeper of the player's place in the game: which pack is played, which order of it, which board of the order.
// It books what was won, lost and started again.
//
// A player goes through the "common" pack once, then through "repeat", and then plays its orders again in random
// sequence. The daily challenge stands beside that with a pack of its own.
class PimbrelProgressService final : public Core::Service {
public:
    using ModesType = Gameplay::ModesType;

    ModesType CurrentMode() const;
    std::string CurrentModeName() const { return Utilities::EnumText(CurrentMode()); }
    // Stores another mode and turns the loading of levels to its pack. To be called when CurrentMode may have changed.
    void TryChangeCurrentMode(ModesType mode);
    bool IsCommonLevelsMode() const;

    int LevelPassedTotal() const;
    int CurrentOrderNumber() const;
    int LevelAttempts();
    int RegularModeMaxLevel() const { return LevelPassedTotal() + 1; }
    int MaxLevel() const { return LevelPassedTotal() + 1; }
    bool FtuePassed() const;
    // The next level of the pack's sequence.
    int CurrentLevelNumber();
    // The level that is to be played now. The order is found by it; its board is the one at GetSubLevelPosition.
    int GetRealLevelNumber();

    // The order that is played now: its number and its boards.
    std::pair<int, Gameplay::LevelGroup> GetCurrentGroup();
    std::vector<Gameplay::LevelData> GetCurrentGroupsLevels();
    // The board that is played now.
    Gameplay::LevelData GetLevelData();
    std::string GetLevelName(); // its pack, and its number there
    int GetSubLevelPosition();  // from 1
    int GetSubLevelsCount();    // of the order
    bool IsLastSubLevel() { return GetSubLevelPosition() >= GetSubLevelsCount(); }
    bool IsLevelLastInGroup(int level);

    // For the start of the game: older builds could be killed between two saved files, so that the place in the order
    // stands one board before or behind the number of passed levels. The farther one counts.
    void BringInStep();

    // A board was won; after the order's last one CompleteOrder follows.
    void CompleteSubLevel();
    void CompleteOrder();
    void OnLevelLose();
    // Back to the order's first board.
    void ResetOrderProgress();
    void ClearSavedLevelData();
    void ResetShowedRevives();
    void ResetCurrentStageNumber();
    void ResetLevelAttempts();
    void TryStayOnRepeat(bool state);
    bool StayOnRepeat = false;

    int GetRepeatLevelNumber();
    void PopulateShuffledLevels(ModesType mode);
    int GetDailyChallengeRealLevelNumber(Utilities::DateTime day, int subLevel, bool lastSublevel);
    int GetLevelsCount(const std::string& tag) const;

    std::string LogTag() const override { return "Progress"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Core::LevelsInfo& Info(ModesType mode) const;
    // The pack of regular play that the player is in.
    ModesType RegularMode() const { return IsCommonLevelsMode() ? ModesType::Common : ModesType::Repeat; }
    int GetLevelNumber();
    void Increase();
    void TakeBackRepeatedOrder();

    Need<ProgressConfig> _config{this};
    Need<Core::CommonProfile> _common{this};
    Core::Ready<PimbrelLevelsService> _levels{this};
    Need<GeneralProfile> _general{this};
    Need<SessionProfile> _session{this};
    Need<UndoHistory> _history{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<PimbrelProfile> _profile{this};
    Need<PimbrelEventService> _events{this};
    Need<Core::DailyChallengeProfile> _dailyChallenge{this};
    Need<LevelProvider> _provider{this};
    Need<PimbrelGroupsProviderService> _groups{this};
};

} // namespace Corvanne::Pimbrel

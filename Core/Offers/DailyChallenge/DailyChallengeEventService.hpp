#pragma once

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Analytics/Events/DailyChallengeEvents.hpp"
#include "Core/Base/Services/Service.hpp"
#include "Core/Money/Campaigns/CampaignResult.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class DailyChallengeProfile;
class DailyChallengeService;
class QuellonService;
struct IDailyChallengeInstruction;

// Hears of every moment of the daily challenge. Analytics are told of the selected day's level, and then the campaign
// that waits at the moment is run; the answer tells how it ended for the player.
class DailyChallengeEventService final : public Service {
    using Result = Task<CampaignResult>;

public:
    static constexpr char DailyModeKey[] = "daily_challenge";
    static constexpr const char* StartSpot = "daily_challenge_start"_spot;
    static constexpr const char* ReviveSpot = "daily_challenge_revive_from_losescreen"_spot;

    int MaxDailyLevelKey() const; // the player's next level
    int GetLevelNumber(std::optional<Utilities::DateTime> day = {}) const;
    void UpdateUserAnalytics(int levelNumber);

    // ---- The level
    void LevelOpened();
    void LevelStarted();
    void BoardCompleted(); // not yet the last of the day
    void LevelCompleted(); // books the day
    void LevelFailed();

    // ---- Its popups
    Result DailyChallengeRestartFromLoseScreen();
    Result DailyChallengeRestartFromPauseScreen();
    Result DailyChallengeReviveFromLoseScreen();
    Result DailyChallengeMenuFromLoseScreen();
    Result DailyChallengeMenuFromWinScreen();
    Result DailyChallengeMenuFromPauseScreen();
    Result DailyChallengeContinueFromPauseScreen();

    // ---- The calendar
    void DailyChallengeOpened(DailyChallengeEntry entry);
    void DailyChallengeOpened(); // while it is locked
    Result DailyChallengeChest();
    void DailyChallengeRewardClaimed(bool isSelectedAvailable);
    void DailyChallengeRewardDoubled(bool isSelectedAvailable);
    // The fee for an earlier day. Whoever doesn't watch the video plays all the same, and is asked again the next time.
    Task<bool> DailyChallengeRewardStart();

    std::string LogTag() const override { return "DailyChallengeEvents"; }

private:
    template <class TEvent>
    void Log();
    template <class TEvent>
    Result Tell();
    template <class TEvent>
    void LogReward(bool isSelectedAvailable);
    void PassSelectedDay();

    Need<CommonProfile> _commonProfile{this};
    Need<QuellonService> _quellon{this};
    Need<AnalyticsService> _analytics{this};
    Need<DailyChallengeProfile> _profile{this};
    Need<DailyChallengeService> _service{this};
    Need<IDailyChallengeInstruction*> _instruction{this};
    After<QuellonService, DailyChallengeService, AnalyticsService> _after{this};
};

} // namespace Corvanne::Core

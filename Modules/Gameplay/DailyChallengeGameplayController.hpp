#pragma once

#include "Modules/Gameplay/OrderPlayer.hpp"

namespace Corvanne::Core {
class DailyChallengeEventService;
class DailyChallengeProcessor;
class DailyChallengeProfile;
class DailyChallengeService;
class QuellonService;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelSessionConfig;

// Plays the order of a day. Its boards wait until the player comes back, starting again costs only the present one, and
// after a won day the latest one that is still open follows.
class DailyChallengeGameplayController final : public OrderPlayer {
public:
    DailyChallengeGameplayController();

    Task<> InitializeAsync() override;

private:
    Task<> LevelStarted() override;
    void LevelFailed() override;
    Task<bool> TryLeave(ModuleResult choice, GameplaySource from) override;
    Task<> BeforeFinish(ModuleResult result) override;
    Campaign LoseCampaign() const override;
    Task<> LoseScreenOpen(bool isVideo) override;
    Campaign ReviveCampaign(bool isAskedFor) const override;
    Task<Core::CampaignResult> LoseScreenRevive() override;
    void OnLoseAnswered(ModuleResult choice, bool wasReviveOffered) override;
    void Revive() override;
    Task<ModuleResult> OnWin() override;

    void DropProgressOfOtherDay();
    void ResetProgress(GameplaySource from);
    Task<> TryGetChest();
    Task<ModuleResult> TryLoadNextLevel();

    Need<PimbrelSessionConfig> _config{this};
    Need<Core::DailyChallengeProfile> _challengeProfile{this};
    Need<Core::DailyChallengeService> _challengeService{this};
    Need<Core::DailyChallengeEventService> _dailyEvents{this};
    Need<Core::DailyChallengeProcessor> _chests{this};
    Need<Core::QuellonService> _quellon{this};
    Need<Core::ModuleLifetime> _lifetime{this};
    Need<ScreenWatch> _screen{this};
    bool _restartByLose = false;
};

} // namespace Corvanne::Pimbrel

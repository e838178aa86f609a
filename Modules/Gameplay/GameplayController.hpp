#pragma once

#include "Modules/Gameplay/OrderPlayer.hpp"
#include "Modules/Gameplay/Panels/GameplayLoseProgressPopup.hpp"

namespace Corvanne::Core {
class AnalyticsService;
}

namespace Corvanne::Pimbrel {

class PimbrelSessionConfig;

// Plays an order of the regular game. Where the settings say so, starting again and leaving cost the order's progress.
class GameplayController final : public OrderPlayer {
public:
    using Reason = GameplayLoseProgressPopup::Reason;

    GameplayController();

    // Whether the player may start again or leave. Where that costs the order's progress, the player is asked.
    Task<bool> TryApplyRestart(Reason reason);
    Task<bool> TryGetRevive(bool isVideo) override;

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

    void ApplyRestart();

    Need<Core::IPanel<GameplayLoseProgressPopup>> _loseProgressPopup{this};
    Need<PimbrelSessionConfig> _config{this};
    Need<Core::AnalyticsService> _analytics{this};
    Need<Core::QuellonService> _quellon{this};
    bool _restartByLose = false;
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Game/Board/BoosterClickResult.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Tutorial/TutorialTip.hpp"

#include <optional>

namespace Corvanne::Core {
template <class TPanel>
class IPanel;
class Wallet;
} // namespace Corvanne::Core
namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class InputManager;
class MergesBoard;
class PimbrelGameplayHudPanel;
class PimbrelSessionConfig;
class SessionController;
class TutorialDescriptions;
struct IPlates;

// No move is left. The boosters bounce, and the player has a while to use one before the board is lost. Whatever
// changes the board helps; then the rules decide anew.
class FailTip final : public TutorialTip {
public:
    TutorialType Type() const override { return TutorialType::FailTip; }

protected:
    Task<> Play() override;

private:
    // The player has taken a booster, or the board has changed otherwise: then there is no result.
    struct Press {
        bool IsOwned, IsPlate;
        Task<std::optional<BoosterClickResult>> Result;
    };

    // ---- What the player sees
    Task<bool> ShowHelp(Disposables& refusals); // false if nothing can help
    void HideHelp() { Shown.Clear(); }
    Subscription LockBoosters() const;
    TutorialConfig::Cells FindHelpfulBoxes(Disposables& refusals);
    Task<> BounceBoosters(std::stop_token token);

    // ---- What the player does
    void ListenToPlayer(Disposables& listening);
    Task<bool> WaitAnyBoosterClicked(); // false when the time is up
    // The board is moving or covered, or the player is about to leave it. Time stands still then.
    bool IsPlayerBusy() const;

    std::optional<Press> _press; // the latest
    Need<SessionController> _session{this};
    Need<Gameplay::MergesGame> _game{this};
    Need<MergesBoard> _board{this};
    Need<InputManager> _input{this};
    Need<PimbrelSessionConfig> _config{this};
    Need<Core::Wallet> _wallet{this};
    Need<IPlates> _plates{this};
    Need<TutorialDescriptions> _descriptions{this};
    Need<Core::IPanel<PimbrelGameplayHudPanel>*> _hud{this}; // without one there is no help to be seen
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Scripts/Configs/BaseCurrencyType.hpp"
#include "Scripts/Gameplay/Steps/MergesStep.hpp"
#include "Scripts/Tutorial/TutorialType.hpp"

#include <functional>
#include <stop_token>
#include <string>
#include <vector>

namespace Corvanne {
class Node;
}
namespace Corvanne::Core {
template <class TPanel>
class IPanel;
struct ILocalizer;
class Wallet;
} // namespace Corvanne::Core
namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

using Utilities::Coord;

class BoardSettings;
class CellLocker;
class CellsContainer;
class InputManager;
class MergesBoard;
class MovingManager;
class PimbrelGameplayConfig;
class PimbrelGameplayHudPanel;
class ScreenWatch;
class TutorialConfig;
class TutorialHand;
class TutorialPanel;
class TutorialProfile;

// A tutorial of one board. Play tells it as a story, step by step; what the steps have shown and locked ends with the
// story, however that comes about.
class TutorialScenarioGame : public Object {
public:
    virtual TutorialType Type() const = 0;

    // Begins anew, before the rules set up the board.
    void Apply();
    void Dispose();

protected:
    virtual Task<> Play() = 0;
    static constexpr char AfterBooster[] = "step_06"; // the step of those who have used the taught booster
    std::stop_token Token() const { return _run.get_token(); }

    // Notes where the player is, and waits for popups to go.
    Task<> BeginStep(std::string id);
    // The player can't touch the board as long as it is locked.
    void LockInput(bool isLock);
    // There is one booster to learn with; who begins the board anew after using it has the given number again.
    void RestoreBoosters(BaseCurrencyType booster, int count);

    // ---- What the player sees. The tag is a node of the HUD.
    Task<> ShowDescription(std::string key, std::string tagId);
    void HideDescription();
    Node& HudNode() const;
    void PlayHandDrag(const Gameplay::Move& move);

    // ---- What the player does
    Task<> WaitInitializeGame();
    Task<> WaitWinGame();
    Task<> WaitGameChange(std::function<bool(const Gameplay::MergesStep&)> isMeant);
    template <class TStep>
    Task<> WaitStep()
    {
        return WaitGameChange(
            [](auto& step) { return std::ranges::any_of(step.template PartsOf<TStep>(), &TStep::MakeSense); });
    }
    // The hand shows the first of these moves, or the one that begins at the box that the player has lifted from.
    Task<> WaitMovingWithAnimation(std::vector<Gameplay::Move> moves);

    Need<Gameplay::MergesGame> Game{this};
    Need<TutorialConfig> Config{this};
    Need<CellLocker> Locker{this};
    Need<TutorialHand> Hand{this};
    Need<InputManager> Input{this};
    Need<BoardSettings> Settings{this};
    Need<PimbrelGameplayConfig> GameplayConfig{this};

private:
    Task<> Run();
    const Gameplay::Move* FindMoveInHand(const std::vector<Gameplay::Move>& moves) const;

    std::stop_source _run{std::nostopstate};
    Subscription _inputLock;

    Need<TutorialProfile> _profile{this};
    Need<ScreenWatch> _screen{this};
    Need<MergesBoard> _board{this};
    Need<CellsContainer> _cells{this};
    Need<MovingManager> _moving{this};
    Need<Core::IPanel<TutorialPanel>> _panel{this};
    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hud{this};
    Need<Core::ILocalizer> _localizer{this};
    Need<Core::Wallet> _wallet{this};
};

} // namespace Corvanne::Pimbrel

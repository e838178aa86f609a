#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Scripts/Gameplay/State/Move.hpp"
#include "Scripts/Tutorial/TutorialType.hpp"

#include <stop_token>
#include <string>
#include <vector>

namespace Corvanne::Core {
template <class TPanel>
class IPanel;
struct ILocalizer;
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
    std::stop_token Token() const { return _run.get_token(); }

    // Notes where the player is, and waits for popups to go.
    Task<> BeginStep(std::string id);
    // The player can't touch the board as long as it is locked.
    void LockInput(bool isLock);

    // ---- What the player sees. The tag is a node of the HUD.
    Task<> ShowDescription(std::string key, std::string tagId);
    Task<> HideDescription();
    void PlayHandDrag(const Gameplay::Move& move);

    // ---- What the player does
    Task<> WaitInitializeGame();
    Task<> WaitMoveCells();
    // The hand shows the first of these moves, or the one that begins at the box that the player has lifted from.
    Task<> WaitMovingWithAnimation(std::vector<Gameplay::Move> moves);

    Need<Gameplay::MergesGame> Game{this};
    Need<TutorialConfig> Config{this};
    Need<CellLocker> Locker{this};
    Need<TutorialHand> Hand{this};

private:
    Task<> Run();
    const Gameplay::Move* FindMoveInHand(const std::vector<Gameplay::Move>& moves) const;

    std::stop_source _run{std::nostopstate};
    Subscription _inputLock;

    Need<TutorialProfile> _profile{this};
    Need<ScreenWatch> _screen{this};
    Need<InputManager> _input{this};
    Need<MergesBoard> _board{this};
    Need<BoardSettings> _boardSettings{this};
    Need<CellsContainer> _cells{this};
    Need<MovingManager> _moving{this};
    Need<Core::IPanel<TutorialPanel>> _panel{this};
    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hud{this};
    Need<Core::ILocalizer> _localizer{this};
};

} // namespace Corvanne::Pimbrel

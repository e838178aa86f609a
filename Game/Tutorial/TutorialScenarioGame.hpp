#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Tutorial/TutorialScenario.hpp"
#include "Rules/Steps/MergesStep.hpp"

#include <functional>
#include <string>
#include <vector>

namespace Corvanne {
class Node;
}
namespace Corvanne::Core {
template <class TPanel>
class IPanel;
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
class TutorialDescriptions;
class TutorialHand;
class TutorialProfile;

// The tutorial of one board. It begins before the rules set the board up, and the player's profile knows how far it
// came.
class TutorialScenarioGame : public TutorialScenario {
protected:
    static constexpr char AfterBooster[] = "step_06"; // the step of those who have used the taught booster
    void Complete() override;
    void TakeDown() override;

    // Notes where the player is, and waits for popups to go.
    Task<> BeginStep(std::string id);
    // The player can't touch the board as long as it is locked.
    void LockInput(bool isLock);
    // There is one booster to learn with. Whoever begins the board anew after using it has it back, and at least the
    // given number.
    void RestoreBoosters(BaseCurrencyType booster, int count);

    // ---- Whether the board is the one that the lesson was made for. One that was changed is played without it.
    bool CanMove(const Gameplay::Move& move) const;
    // Whether there is a box at that cell which the lesson leaves in sight as a whole.
    bool HasBox(Coord cell, const TutorialConfig::Cells& cells) const;
    void ReportMisfit() const;

    // ---- What the player sees. The tag is a node of the HUD.
    Task<> ShowDescription(std::string key, std::string tagId);
    void HideDescription();
    Node& HudNode() const;
    void PlayHandDrag(const Gameplay::Move& move);

    // ---- What the player does
    Task<> WaitInitializeGame();
    Task<> WaitBoardVisualize(); // until the player has seen everything that happened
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
    const Gameplay::Move* FindMoveInHand(const std::vector<Gameplay::Move>& moves) const;

    Subscription _inputLock;

    Need<TutorialProfile> _profile{this};
    Need<ScreenWatch> _screen{this};
    Need<MergesBoard> _board{this};
    Need<CellsContainer> _cells{this};
    Need<MovingManager> _moving{this};
    Need<TutorialDescriptions> _descriptions{this};
    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hud{this};
    Need<Core::Wallet> _wallet{this};
};

} // namespace Corvanne::Pimbrel

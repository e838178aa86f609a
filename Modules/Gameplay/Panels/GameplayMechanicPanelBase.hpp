#pragma once

#include "Core/Panels/IPanel.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"

namespace Corvanne::Pimbrel {

class BoardSettings;
class MovingManager;
class NotificationsProfile;
class OrderPlayer;

// The screen of an order: brings up the HUD, and hears when the player first does something on a board.
class GameplayMechanicPanelBase : public Core::Panel {
public:
    Task<> Init();
    // Tells the order of the next touch of a board, once.
    void SubscribeLevelStarted();

protected:
    Need<OrderPlayer> Order{this};

private:
    void OnFirstTouch();

    Need<Core::IPanel<PimbrelGameplayHudPanel>> _hud{this};
    Need<BoardSettings> _boardSettings{this};
    Need<MovingManager> _movingManager{this};
    Need<NotificationsProfile> _notifications{this};
    Disposables _levelStart;
};

} // namespace Corvanne::Pimbrel

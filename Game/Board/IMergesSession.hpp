#pragma once

#include "Engine/Flows/Task.hpp"
#include "Rules/Cells/CellType.hpp"
#include "Rules/Cells/SkinType.hpp"

namespace Corvanne::Pimbrel {

// Why a box refused tiles.
enum class WrongMoveType { Full, NotMatched };

// Hints to a player who uses the shift booster in vain: on a tile that needs none, on one that fits nowhere.
enum class ShiftTip { FailShift, UnavailableShift };

// What the moves on a board need of the level session, its HUD and the game's events. The session binds one in the
// gameplay scene's container.
struct IMergesSession {
    virtual ~IMergesSession() = default;
    // The picture that tiles of a kind have on the present board.
    virtual Gameplay::SkinType GetSkinType(Gameplay::CellType type) const = 0;
    // Whether the present board is the last of its order.
    virtual bool IsLastSubLevel() const = 0;

    // Shows or hides what the HUD clears away for the packing of a won board.
    virtual void SetWinInvisibleObjectsState(bool isVisible) = 0;
    // A won board has been packed; ends when the game may go on.
    virtual Task<> SublevelInter() = 0;
    virtual void WrongMove(WrongMoveType reason) = 0;
    virtual void ShowTip(ShiftTip tip) = 0;
};

} // namespace Corvanne::Pimbrel

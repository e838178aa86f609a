#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Game/Board/ICellLocker.hpp"
#include "Game/Configs/TutorialConfig.hpp"

namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class BackgroundMaskController;
class BoardSettings;
class CellObject;
class CellsContainer;

// Leaves only some cells of the board within the player's reach. With the darkening they, and the boxes that are open
// altogether, are lifted above it.
class CellLocker final : public Object, public ICellLocker {
public:
    // Takes the place of an earlier mask.
    void ApplyMask(TutorialConfig::Cells cells, bool useMask);
    void ClearMask();
    bool IsLocked() const override { return static_cast<bool>(_newViews); }

private:
    static constexpr int MaskOrder = 15;

    TutorialCellFlags FlagsOf(Utilities::Coord coord) const;
    void Mask(CellObject& view) const;
    void MaskBoxes() const;

    Need<Gameplay::MergesGame> _game{this};
    Need<CellsContainer> _cellsContainer{this};
    Need<BoardSettings> _boardSettings{this};
    Need<BackgroundMaskController> _background{this};
    TutorialConfig::Cells _cells;
    bool _isDark = false;
    Subscription _newViews; // every move makes some
};

} // namespace Corvanne::Pimbrel

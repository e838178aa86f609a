#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Scripts/Configs/TutorialConfig.hpp"
#include "Scripts/Session/View/Board/ICellLocker.hpp"

namespace Corvanne::Pimbrel {

class CellObject;
class CellsContainer;

// Leaves only some cells of the board within the player's reach.
class CellLocker final : public Object, public ICellLocker {
public:
    // Takes the place of an earlier mask.
    void ApplyMask(TutorialConfig::Cells cells);
    void ClearMask();
    bool IsLocked() const override { return static_cast<bool>(_newViews); }

private:
    void Mask(CellObject& view) const;

    Need<CellsContainer> _cellsContainer{this};
    TutorialConfig::Cells _cells;
    Subscription _newViews; // every move makes some
};

} // namespace Corvanne::Pimbrel

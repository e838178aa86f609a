#pragma once

namespace Corvanne {
struct PointerEvent;
}

namespace Corvanne::Pimbrel {

class CellObject;

// What the one finger that plays does to the cells of the board.
struct ICellInput {
    virtual ~ICellInput() = default;
    virtual void OnStartPressing(CellObject& cell) = 0;
    // With canAdditionalBox a locked slot may be bought on the way.
    virtual void OnEndPressing(CellObject& cell, bool canAdditionalBox) = 0;
    virtual void OnCellEnter(CellObject& cell) = 0;
    virtual void OnCellExit(CellObject& cell) = 0;
    virtual void OnDrag(CellObject& cell, PointerEvent& pointer) = 0;
};

} // namespace Corvanne::Pimbrel

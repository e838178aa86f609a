/*
 * Marks the boxes anew after each click that the input controller publishes. First the old marks
 * tell which cells lay, then colours and marks are wiped, and then each box is walked from its
 * first cell, which gives its cells a shared colour and the way back to that cell. Saving the grid
 * comes last, so that it takes in the new marks.
 */
#include "LevelEditor/Grid/BoxController.hpp"

#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Grid/GridCellObjectsInputController.hpp"
#include "LevelEditor/Grid/GridFieldController.hpp"

namespace Corvanne::LevelEditor {

void BoxController::Initialize()
{
    _clicks = _input->OnButtonClick().Subscribe([this](auto, auto&) { GenerateBoxes(); });
}

GridCellObject* BoxController::BoxCellAt(Coord at) const
{
    auto item = _cells->TryGetValue(at);
    return item && item->EditorCellData.CellType > CellType::Void ? item : nullptr;
}

// As its own mark or that of its right neighbour tells.
bool BoxController::WasLying(Coord at) const
{
    auto markAt = [&](Coord cell) {
        auto item = BoxCellAt(cell);
        return item ? item->EditorCellData.BoxCell : CellOffset();
    };
    bool isRoot = markAt(at) == CellOffset() && markAt(at + Coord{0, -1}).Y <= 0;
    return markAt(at).X < 0 || (isRoot && markAt(at + Coord{1, 0}).X < 0);
}

bool BoxController::Lies(Coord at) const
{
    auto stands = [&](Coord cell) { return BoxCellAt(cell) && !_lying.contains(cell); };
    return BoxCellAt(at) && (!stands(at) || (!stands(at + Coord{0, 1}) && !stands(at + Coord{0, -1})));
}

void BoxController::GenerateBoxes()
{
    // This must come before the marks are wiped below, since WasLying reads them.
    _lying.clear();
    for (auto& [at, item] : _cells->All())
        if (BoxCellAt(at) && WasLying(at))
            _lying.insert(at);
    std::vector<Coord> places; // column by column, from the top down
    for (auto& [at, item] : _cells->All()) {
        item->SetBoxColor(ColorType::None);
        item->EditorCellData.BoxCell = {};
        // Cells come from the bottom up, and each goes in front of its column: rows 0, 1, 2 end up
        // as 2, 1, 0. So a box is met first at its top or its left end.
        auto column = std::ranges::find(places, at.X, &Coord::X);
        places.insert(column, at);
    }
    // The 20 colours go round: the 21st box finds the counter at 20 and is Maroon again.
    int boxes = 0;
    for (auto at : places)
        if (auto item = BoxCellAt(at); item && item->ColorType == ColorType::None)
            MarkBox(at, static_cast<ColorType>(boxes++ % BoxColorCount + 1));
    _grid->SaveGridData();
}

void BoxController::MarkBox(Coord root, ColorType color)
{
    bool isLying = Lies(root);
    auto step = isLying ? Coord{1, 0} : Coord{0, -1};
    auto last = root;
    for (auto at = root; auto item = BoxCellAt(at); at = at + step) {
        if (Lies(at) != isLying)
            break;
        item->SetBoxColor(color);
        // With the root at (2, 5), a standing cell at (2, 3) gets (0, 2) and a lying one at (4, 5)
        // gets (-2, 0); WasLying relies on that negative X.
        item->EditorCellData.BoxCell = {static_cast<std::int16_t>(root.X - at.X),
                                        static_cast<std::int16_t>(root.Y - at.Y)};
        last = at;
    }
    // The upper half of a two-cell tile covers the lower one.
    if (auto shown = BoxCellAt(last + BoxCellAt(last)->EditorCellData.ParentCell))
        shown->ShowOpenEnd(isLying);
}

} // namespace Corvanne::LevelEditor

#pragma once

#include "Engine/Container/Need.hpp"
#include "LevelEditor/Grid/ColorType.hpp"
#include "LevelEditor/Rules.hpp"

#include <set>

namespace Corvanne::LevelEditor {

class GridCellObject;
class GridCellObjectsContainer;
class GridCellObjectsInputController;
class GridFieldController;

// Finds the boxes of the grid, gives each its colour, and tells every cell where its box begins. Cells above each other
// are one box; cells side by side are one only where none of them has a neighbour above or below. Once a box lies, it
// goes on lying, whatever comes to stand above or below it.
class BoxController final : public Object, public IInitializable, public IDisposable {
public:
    void Initialize() override;
    void Dispose() override { _clicks.Dispose(); }
    void GenerateBoxes();

private:
    GridCellObject* BoxCellAt(Coord at) const;
    bool WasLying(Coord at) const;
    bool Lies(Coord at) const;
    void MarkBox(Coord root, ColorType color);

    Need<GridCellObjectsContainer> _cells{this};
    Need<GridFieldController> _grid{this};
    Need<GridCellObjectsInputController> _input{this};
    Subscription _clicks;
    std::set<Coord> _lying; // cells of boxes that lay before the last change
};

} // namespace Corvanne::LevelEditor

#pragma once

#include "LevelEditor/Grid/GridCellObject.hpp"
#include "LevelEditor/Grid/GridFieldView.hpp"
#include "LevelEditor/Grid/LevelEditorGridCellObjectsConfig.hpp"

#include <map>

namespace Corvanne::LevelEditor {

// The cells of the grid by their places. Objects are replaced rather than changed, so that each is made for what lies
// on it; a two-cell tile takes its second cell with it wherever it comes and goes.
class GridCellObjectsContainer final : public Object {
public:
    using Items = std::map<Coord, Handle<GridCellObject>>; // by column, from the bottom up

    const Items& All() const { return _items; }
    GridCellObject* TryGetValue(Coord at) const;
    GridCellObject& operator[](Coord at) const; // throws if there is none
    // All cells of the tile that covers this one.
    std::vector<GridCellObject*> HalvesOf(const GridCellObject& item) const;
    const Subject<GridCellObject&>& OnItemCreated() const { return _itemCreated; }

    // Whether the second cell of a two-cell tile would lie on the grid.
    static bool HasRoom(const CellData& cell, const LevelData& level, Coord at);
    // Puts a cell there in place of the old one. A two-cell tile without room changes nothing. Answers with what stands
    // there then.
    GridCellObject& Spawn(CellData cell, const LevelData& level, Coord at);
    void Remove(Coord at);
    void Clear();

private:
    static bool IsCompound(const CellData& cell, const LevelData& level);
    static Coord ChildOf(const CellData& cell, const LevelData& level, Coord at);
    GridCellObject& CreateItem(const CellData& cell, const LevelData& level, Coord at);
    void DestroyCompoundsCellObject(Coord at, const LevelData& level);

    Need<GridFieldView> _view{this};
    Need<LevelEditorGridCellObjectsConfig> _config{this};
    Items _items;
    Subject<GridCellObject&> _itemCreated;
};

} // namespace Corvanne::LevelEditor

#pragma once

#include "Rules/Levels/LevelData.hpp"
#include "Utilities/RegularGrid.hpp"

#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Corvanne::Gameplay {

// A box of the board: its anchor and its cells from the closed end to the open one, where tiles are lifted and dropped.
struct Box {
    Coord Anchor;
    std::vector<Coord> Cells;

    // The way in which the cells follow each other; None for a box of one cell.
    CellDirection Direction() const;
    bool operator==(const Box&) const = default;
};

// The whole board at one moment. States in use are never changed: every step of the game makes a new one, which shares
// the boxes with the old one, since boxes stay what they are from the first moment to the last.
class MergesState {
public:
    MergesState() = default;
    MergesState(int columns, int rows) : Cells(columns, rows) {}
    // An unset board of the level's size. MergesGame::GetInitialState makes one with the level's cells.
    explicit MergesState(const LevelData& level) : MergesState(level.Columns, level.Rows) {}

    Utilities::RegularGrid<MergesCell> Cells;
    TileQueues LocalTilesPool;             // tiles that single ovens still have to bake
    std::vector<CellType> GlobalTilesPool; // tiles for whoever needs one; the last is drawn first
    bool IsInitialized = false;

    int Columns() const { return Cells.Columns(); }
    int Rows() const { return Cells.Rows(); }
    // False for a state that was read from a damaged file.
    bool IsValid() const { return Cells.Columns() > 0 && Cells.Rows() > 0; }
    // Whether play can have led here from the level's start. A saved board that somebody has changed would end a later
    // move with an error.
    bool IsBoardOf(const LevelData& level) const;
    MergesCell& operator[](Coord at) { return Cells[at]; }
    const MergesCell& operator[](Coord at) const { return Cells[at]; }

    // All boxes in the order in which their first cells come up on the board.
    const std::vector<Box>& Boxes() const { return *_boxes; }
    // The box with this anchor, or nothing.
    const Box* FindBox(Coord anchor) const;
    // The box with this anchor; there must be one.
    const Box& GetBox(Coord anchor) const;
    // The box that the cell at a coordinate belongs to.
    const Box& BoxOf(Coord cell) const { return GetBox(cell + Cells[cell].BoxCell); }
    CellDirection GetBoxDirection(Coord anchor) const { return GetBox(anchor).Direction(); }
    // Groups the playable cells into boxes by their anchors.
    void BuildBoxes();
    void SetBoxes(std::vector<Box> boxes) { _boxes = std::make_shared<const std::vector<Box>>(std::move(boxes)); }

    // Coordinates row by row from the bottom.
    std::vector<Coord> GetPlayableCoords() const;
    std::vector<Coord> GetRegularCoords() const;
    std::vector<Coord> GetEmptyCoords() const;
    std::vector<Coord> GetTileCoords() const;
    // How many tiles of each kind there are, live or not, in the order in which the kinds come up.
    std::vector<std::pair<CellType, int>> GetAvailableTileTypes() const;

    // Equal for boards that hold the same boxes, in whatever places the boxes stand or lie.
    std::uint64_t GetGridHash() const;
    // The board as text for logs. The same board gives the same text in every build.
    std::string ToDiagnosticString() const;

    bool operator==(const MergesState& other) const;

private:
    std::shared_ptr<const std::vector<Box>> _boxes = NoBoxes();
    static const std::shared_ptr<const std::vector<Box>>& NoBoxes();
};

using StatePtr = std::shared_ptr<const MergesState>;

} // namespace Corvanne::Gameplay

// Reading never fails: what is missing or damaged stays empty, and a board without usable cells is not valid.
template <>
struct Corvanne::Utilities::JsonValue<Corvanne::Gameplay::MergesState> {
    static void Read(const Json& json, Gameplay::MergesState& state, JsonReader& reader);
    static Json Write(const Gameplay::MergesState& state, JsonWriter& writer);
};

/*
 * Looks for reasons to refuse a level and gathers them as texts instead of stopping at the first.
 * FindFaults goes from the grid to the boxes, from the boxes to their cells and ovens, and ends by
 * measuring the tiles of each kind against the boxes. Later stages lean on what earlier ones have
 * established, so a broken grid ends the search, and the last count runs only when nothing has
 * been found. The stages share the list of faults and the boxes that CollectBoxes builds.
 */
#include "Rules/Levels/LevelValidator.hpp"

#include "Rules/Cells/CellUtilities.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <map>

namespace Corvanne::Gameplay {

std::vector<std::string> LevelValidator::FindFaults(const LevelData& level)
{
    LevelValidator validator(level);
    // The later stages look up cells by coordinate, which needs every column to be there in full
    // height.
    if (!validator.IsGridWhole())
        return validator._faults;
    validator.CheckRoom();
    validator.CollectBoxes();
    for (auto& box : validator._boxes) {
        for (std::size_t place = 0; place < box.Cells.size(); ++place)
            validator.CheckCell(box, place);
        if (box.HasOven)
            validator.CheckOven(box);
    }
    // CheckKinds opens LocalDropParams for each oven and subtracts queues from bakes without
    // asking, which is right only after CheckOven has found no fault. Any other fault skips it
    // too, even a board with 0 moves.
    if (validator._faults.empty())
        validator.CheckKinds();
    return validator._faults;
}

void LevelValidator::Fault(Coord at, std::string_view problem)
{
    _faults.push_back(fmt::format("cell {}: {}", ToText(at), problem));
}

// Kinds are matched to pictures by their distance from Type1: Type1 takes entry 0, the kind two
// values on takes entry 2. A kind before Type1 or past the end of the list gets None.
SkinType LevelValidator::SkinOf(CellType kind) const
{
    auto number = std::to_underlying(kind) - std::to_underlying(CellType::Type1);
    bool isListed = number >= 0 && number < static_cast<int>(_level.SkinsParams.size());
    return isListed ? _level.SkinsParams[static_cast<std::size_t>(number)].SkinType : SkinType::None;
}

void LevelValidator::CheckRoom()
{
    if (_level.Moves == 0)
        _faults.push_back("a board with 0 moves is lost at once; -1 stands for no limit");
    // Negated comparisons refuse a NaN as well, which a test for "0 or less" would let through.
    if (!(_level.ColumnsOffset > 0) || !(_level.RowsOffset > 0))
        _faults.push_back(fmt::format("columns {} and rows {} apart: both have to be more than 0", _level.ColumnsOffset,
                                      _level.RowsOffset));
}

// Runs first, so an empty list of faults at its end means that the sizes fit. The JSON reader lets
// short columns through; here each column must have exactly as many cells as the board has rows.
bool LevelValidator::IsGridWhole()
{
    if (!_level.InitialValues || _level.Columns < 1 || _level.Rows < 1) {
        _faults.push_back("the board has no cells");
        return false;
    }
    auto& columns = _level.InitialValues->Cells;
    if (static_cast<int>(columns.size()) != _level.Columns)
        _faults.push_back(fmt::format("cells for {} of {} columns", columns.size(), _level.Columns));
    for (std::size_t x = 0; x < columns.size(); ++x)
        if (static_cast<int>(columns[x].size()) != _level.Rows)
            _faults.push_back(fmt::format("column {} has cells for {} of {} rows", x, columns[x].size(), _level.Rows));
    return _faults.empty();
}

// A box hangs from its anchor: down from the top cell, or to the right from the left one.
void LevelValidator::CollectBoxes()
{
    // Cells of one box share the anchor that their place plus BoxCell gives. The map also fixes
    // the order of the boxes, and with it that of their faults: by column, then by row.
    std::map<std::pair<int, int>, std::vector<Coord>> byAnchor;
    for (auto& [at, cell] : _level.InitialValues->ToDictionary()) {
        if (cell.CellType == CellType::None) {
            Fault(at, "nothing is set; a place outside all boxes is void");
        } else if (!cell.IsVoid()) {
            auto anchor = at + cell.BoxCell;
            byAnchor[{anchor.X, anchor.Y}].push_back(at);
        } else if (cell != CellData{.CellType = CellType::Void, .CellDirection = cell.CellDirection}) {
            // The direction alone is free, as it is copied into the value compared with; any other
            // field that is set makes a difference.
            Fault(at, "a void place holds nothing");
        }
    }
    bool hasHorizontal = false;
    for (auto& [place, cells] : byAnchor) {
        Coord anchor{place.first, place.second};
        // Sorted by column and then from the top down, a proper box lists its cells from the
        // anchor to the open end, whichever way it lies.
        std::ranges::sort(cells, {}, [](Coord at) { return std::pair(at.X, -at.Y); });
        // A box of a single cell counts as vertical.
        auto isVertical = cells.back().X == anchor.X;
        // Compares each cell with the anchor moved on by i steps. For the anchor (2, 5) the cells
        // (2, 5) and (2, 3) give a fault at (2, 3), where (2, 4) was due. A gap, a bend and a
        // missing anchor all show in this way.
        auto stray = std::ranges::find_if(cells, [&, i = 0](Coord at) mutable {
            auto expected = anchor + (isVertical ? Coord{0, -i} : Coord{i, 0});
            ++i;
            return at != expected;
        });
        if (stray != cells.end()) {
            Fault(*stray, fmt::format("does not join the box that is closed at {}", ToText(anchor)));
            continue;
        }
        hasHorizontal |= !isVertical;
        auto isOf = [&](CellType type) {
            return std::ranges::any_of(cells, [&](Coord at) { return At(at).CellType == type; });
        };
        // Only boxes without a stray cell get here, so the first of Cells is the anchor and
        // neighbours in the list touch on the board. The later checks count on both.
        _boxes.push_back({anchor, cells, isOf(CellType::Oven), isOf(CellType::AdditionalBox)});
    }
    // One horizontal box is enough to refuse the two-cell tiles of the whole board, those in
    // vertical boxes too.
    if (hasHorizontal)
        for (auto& [at, cell] : _level.InitialValues->ToDictionary())
            if (cell.ParentCell != CellOffset())
                Fault(at, "two-cell tiles need a board whose boxes are all vertical");
}

// The place counts from the closed end: 0 is the anchor, the last one is the open end.
void LevelValidator::CheckCell(const Box& box, std::size_t place)
{
    auto at = box.Cells[place];
    auto& cell = At(at);
    if (cell.IsPurchased)
        Fault(at, "a slot is never bought before the game");
    // Comparing neighbours is enough: if no slot is followed by something else, all slots of the
    // box lie together at its end.
    if (cell.IsEmpty() && place + 1 < box.Cells.size() && !At(box.Cells[place + 1]).IsEmpty())
        Fault(at, "free and locked slots lie at the open end of a box, below no tile");
    if (cell.IsSpawner() && place != 0)
        Fault(at, "an oven stands at the closed end of its box");

    if (cell.HasFeat() && (cell.FeatDurability < 1 || cell.FeatDurability > 3))
        Fault(at, "an obstacle has 1 to 3 layers");
    if (cell.HasFeat() && !cell.IsTile())
        Fault(at, "obstacles lie on tiles only");
    // The next cell decides: in a box of tile, tile, slot the second tile is the outermost one.
    auto isOutermost = place + 1 == box.Cells.size() || At(box.Cells[place + 1]).IsEmpty();
    if (cell.IsHidden() && isOutermost)
        Fault(at, "the outermost tile of a box can never be uncovered");
    if (cell.ParentCell != CellOffset() && !cell.IsTile())
        Fault(at, "only tiles have a second cell");
    if (cell.IsTile())
        CheckTwoCellTile(at);
}

// The picture decides whether a tile has two cells: the root and, below it, a part that points at it.
void LevelValidator::CheckTwoCellTile(Coord at)
{
    auto& cell = At(at);
    auto skin = SkinOf(cell.CellType);
    // Only the row needs a check, as the cells looked at lie in the same column.
    auto isCell = [&](Coord other) { return other.Y >= 0 && other.Y < _level.Rows; };
    auto below = at + Coord{0, -1}, above = at + Coord{0, 1};
    bool isPart = cell.ParentCell != CellOffset();
    // A part has to point one cell up, at a root of its own kind in its own box that is no part
    // itself. A root is recognised merely by the part below it; kind and box are compared when
    // that part has its turn. isCell stands before At so that no row outside the board is looked
    // up.
    bool isWhole = isPart
                       ? cell.ParentCell == CellOffset{0, 1} && isCell(above) && At(above).CellType == cell.CellType &&
                             At(above).ParentCell == CellOffset() && above + At(above).BoxCell == at + cell.BoxCell
                       : isCell(below) && At(below).ParentCell == CellOffset{0, 1};
    // Three cases fail: a two-cell picture on a lone cell, any other picture on a cell with a
    // partner, and a part whose root does not fit.
    if (SkinUtilities::IsCompoundObject(skin) != (isPart || isWhole) || (isPart && !isWhole))
        Fault(at, "a two-cell picture needs a root and a part below it, any other picture neither");
    if ((isPart || isWhole) && !IsVertical(cell.CellDirection))
        Fault(at, "a two-cell tile lies along its box");
    if (!isPart && isWhole && cell.FeatType == FeatType::Ice)
        Fault(at, "ice on the inner half of a two-cell tile never thaws");
}

void LevelValidator::CheckOven(const Box& box)
{
    // HasOven holds for an oven anywhere in the box, so the anchor may be something else.
    auto& oven = At(box.Anchor);
    if (!oven.IsSpawner())
        return; // told by the cell that holds it
    auto isVertical = box.Cells.back().X == box.Anchor.X;
    if (oven.CellDirection != (isVertical ? CellDirection::Bottom : CellDirection::Right))
        Fault(box.Anchor, "an oven faces into its box");
    if (oven.CellDurability == 0)
        Fault(box.Anchor, "an oven needs at least one bake");
    if (box.Cells.size() < 2 || !At(box.Cells[1]).IsTile())
        Fault(box.Anchor, "an oven whose box starts without a tile is spent at once");
    if (!_level.LocalDropParams)
        return Fault(box.Anchor, "a board with ovens needs local_drop_params, if only {}");
    auto queue = _level.LocalDropParams->Find(box.Anchor);
    // An oven without an entry has nothing waiting. With 5 bakes, 6 waiting tiles are too many, 5
    // need no pool, and 3 leave 2 to be drawn from GlobalDropParams.
    auto waiting = queue ? queue->size() : 0;
    if (waiting > oven.CellDurability)
        Fault(box.Anchor, fmt::format("{} tiles wait for {} bakes", waiting, oven.CellDurability));
    if (waiting < oven.CellDurability && (!_level.GlobalDropParams || _level.GlobalDropParams->empty()))
        Fault(box.Anchor, "an oven that bakes more than its own queue needs global_drop_params");
}

// Every kind has to fill one box, with nothing left over.
void LevelValidator::CheckKinds()
{
    std::map<CellType, int> count;
    auto addDrawn = [&](CellType kind, int tiles) {
        count[kind] += tiles;
        if (SkinUtilities::IsCompoundObject(SkinOf(kind)))
            _faults.push_back(
                fmt::format("{} is baked or drawn, which gives it one of its two cells", Utilities::EnumText(kind)));
    };
    int draws = 0;
    for (auto& box : _boxes)
        for (auto at : box.Cells) {
            auto& cell = At(at);
            auto queue = cell.IsSpawner() ? _level.LocalDropParams->Find(at) : nullptr;
            // Adds what chance has to supply: an oven with 5 bakes and 3 queued tiles adds 2, a
            // tile of the kind AnyCell adds 1, anything else 0.
            draws += cell.IsSpawner() ? cell.CellDurability - static_cast<int>(queue ? queue->size() : 0)
                                      : cell.CellType == CellType::AnyCell;
            // Both cells of a two-cell tile are counted, so its kind is measured in cells, as the
            // boxes are.
            if (cell.IsTile() && cell.CellType != CellType::AnyCell)
                ++count[cell.CellType];
            for (auto kind : queue ? *queue : TileQueues::Queue())
                addDrawn(kind, 1);
        }
    // The place is sought among the anchors first, so At is not asked for one outside the board.
    // An empty queue without an oven is let pass.
    for (auto& [at, queue] : _level.LocalDropParams.value_or(TileQueues()))
        if (bool isOven = std::ranges::find(_boxes, at, &Box::Anchor) != _boxes.end() && At(at).IsSpawner();
            !isOven && !queue.empty())
            Fault(at, "tiles wait for an oven that is not there");
    if (draws > 0) {
        auto drops = _level.GlobalDropParams.value_or(std::vector<CellDropData>());
        // Only tiles of the kind AnyCell can lead here, since CheckOven has already asked for the
        // pool that ovens need.
        if (drops.empty())
            return _faults.push_back("random tiles need global_drop_params");
        // 6 draws from 3 entries give each entry 2 tiles. With 7, chance would decide which kind
        // gets a third, and no box could be matched to it. A kind that is listed twice gets two
        // shares.
        if (draws % static_cast<int>(drops.size()) != 0)
            return _faults.push_back(
                fmt::format("{} random tiles do not use up whole refills of {} kinds", draws, drops.size()));
        for (auto& drop : drops)
            addDrawn(drop.CellType, draws / static_cast<int>(drops.size()));
    }
    if (count.empty())
        _faults.push_back("there are no tiles");

    // Boxes with an oven and boxes marked IsLocked do not count as a goal for any kind.
    std::map<int, int> boxesOfSize;
    for (auto& box : _boxes)
        if (!box.HasOven && !box.IsLocked)
            ++boxesOfSize[static_cast<int>(box.Cells.size())];
    // Remembers the first kind with each picture, so that a second one can be reported together
    // with its double.
    std::map<SkinType, CellType> shown;
    for (auto [kind, tiles] : count) {
        if (SkinOf(kind) == SkinType::None)
            _faults.push_back(fmt::format("{} has no picture in skins_param", Utilities::EnumText(kind)));
        else if (auto [other, isNew] = shown.try_emplace(SkinOf(kind), kind); !isNew)
            _faults.push_back(
                fmt::format("{} looks like {}", Utilities::EnumText(kind), Utilities::EnumText(other->second)));
        // Takes one box of the right size for each kind. With two boxes of 4 cells, the first two
        // kinds of 4 tiles find 2 and 1, and the third finds 0 and is reported. A size that no box
        // has starts at 0. Boxes left over are no fault.
        if (boxesOfSize[tiles]-- <= 0)
            _faults.push_back(
                fmt::format("no box is left for the {} tiles of {}", tiles, Utilities::EnumName(SkinOf(kind))));
    }
}

} // namespace Corvanne::Gameplay

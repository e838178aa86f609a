/*
 * Holds the queries on a board, its grouping into boxes, its hash and its form in JSON. The cells
 * are the source: BuildBoxes derives the box list from their offsets, and most of the rest looks
 * boxes up by anchor or walks their cells in the stored order. The list sits behind a shared
 * pointer to const, so copies of a state share it, and SetBoxes replaces the pointer without
 * touching other states. When a state is read, each part is tried separately, and the boxes are
 * then checked against the cells.
 */
#include "Rules/State/MergesState.hpp"

#include "Rules/Cells/CellUtilities.hpp"
#include "Rules/State/StateJson.hpp"

#include <fmt/format.h>

#include <unordered_map>

namespace Corvanne::Gameplay {

namespace {

// Keeps the order of the grid's coordinates, on which the order of the boxes in BuildBoxes rests.
template <class Test>
std::vector<Coord> Where(const MergesState& state, Test test)
{
    std::vector<Coord> coords;
    for (auto at : state.Cells.GetCoords())
        if (test(state[at]))
            coords.push_back(at);
    return coords;
}

} // namespace

CellDirection Box::Direction() const
{
    if (Cells.size() < 2)
        return CellDirection::None;
    // Only the first two cells are compared. If the second is not a direct neighbour of the first,
    // the answer is None as well.
    for (auto direction : {CellDirection::Bottom, CellDirection::Right, CellDirection::Left, CellDirection::Top})
        if (Cells[1] == GetCoord(direction, Cells[0]))
            return direction;
    return CellDirection::None;
}

// One empty list serves all states without boxes, so a new state can be asked for its boxes
// without a null test. As a local static it is made on first use, even if that comes while other
// globals are being set up.
const std::shared_ptr<const std::vector<Box>>& MergesState::NoBoxes()
{
    static const auto none = std::make_shared<const std::vector<Box>>();
    return none;
}

const Box* MergesState::FindBox(Coord anchor) const
{
    // The pointer leads into the shared list and holds only as long as some state keeps that list.
    auto found = std::ranges::find(*_boxes, anchor, &Box::Anchor);
    return found == _boxes->end() ? nullptr : &*found;
}

const Box& MergesState::GetBox(Coord anchor) const
{
    if (auto box = FindBox(anchor))
        return *box;
    throw std::out_of_range("Not found box with coord " + ToText(anchor));
}

void MergesState::BuildBoxes()
{
    std::vector<Box> boxes;
    std::unordered_map<Coord, std::size_t> places;
    for (auto at : GetPlayableCoords()) {
        // BoxCell is an offset, not a place: a cell at (2, 3) with the offset (0, -1) belongs to
        // the anchor (2, 2).
        auto anchor = at + Cells[at].BoxCell;
        // A new anchor is given the index that its box is about to get; for a known one the stored
        // index stands and the size passed in is ignored.
        auto [place, isNew] = places.try_emplace(anchor, boxes.size());
        if (isNew)
            boxes.push_back({anchor, {}});
        boxes[place->second].Cells.push_back(at);
    }
    // Lowest X first, then highest Y: (1, 0), (1, 1), (1, 2) become (1, 2), (1, 1), (1, 0). This
    // order decides which end of a box counts as its first cell.
    for (auto& box : boxes)
        std::ranges::sort(box.Cells, {}, [](Coord at) { return std::pair(at.X, -at.Y); });
    SetBoxes(std::move(boxes));
}

bool MergesState::IsBoardOf(const LevelData& level) const
{
    // The sizes must agree before the loop below uses the level's coordinates on this board.
    if (!IsValid() || !level.InitialValues || Columns() != level.Columns || Rows() != level.Rows)
        return false;
    // A cell points by offset to its parent cell, which must lie on the board, have the same type
    // and belong to the same box. The range is tested first because the later tests index the
    // grid.
    auto isWhole = [this](Coord at) {
        auto root = at + Cells[at].ParentCell;
        return Cells.IsValid(root) && Cells[root].CellType == Cells[at].CellType &&
               root + Cells[root].BoxCell == at + Cells[at].BoxCell;
    };
    for (auto& [at, start] : level.InitialValues->ToDictionary()) {
        auto& cell = Cells[at];
        // Box offsets, voids and spawners have to be as the level set them, while other contents
        // may differ as long as their kinds exist.
        if (cell.BoxCell != start.BoxCell || cell.IsVoid() != start.IsVoid() || cell.IsSpawner() != start.IsSpawner() ||
            !Utilities::FindEnumEntry(cell.CellType) || !Utilities::FindEnumEntry(cell.FeatType) ||
            !Utilities::FindEnumEntry(cell.CellDirection) || !isWhole(at))
            return false;
    }
    // Grouping a copy afresh shows whether the stored boxes fit the cells, in order as well as
    // content. This state keeps its own list.
    auto rebuilt = *this;
    rebuilt.BuildBoxes();
    return rebuilt.Boxes() == Boxes();
}

std::vector<Coord> MergesState::GetPlayableCoords() const
{
    return Where(*this, [](auto& cell) { return !cell.IsVoid(); });
}

std::vector<Coord> MergesState::GetRegularCoords() const
{
    return Where(*this, [](auto& cell) { return cell.IsRegular(); });
}

std::vector<Coord> MergesState::GetEmptyCoords() const
{
    return Where(*this, [](auto& cell) { return cell.IsEmpty(); });
}

std::vector<Coord> MergesState::GetTileCoords() const
{
    return Where(*this, [](auto& cell) { return cell.IsTile(); });
}

std::vector<std::pair<CellType, int>> MergesState::GetAvailableTileTypes() const
{
    std::vector<std::pair<CellType, int>> types;
    // Kinds that come up as A, B, A give A with 2 and B with 1.
    for (auto at : GetTileCoords()) {
        auto found = std::ranges::find(types, Cells[at].CellType, &std::pair<CellType, int>::first);
        if (found == types.end())
            types.emplace_back(Cells[at].CellType, 1);
        else
            ++found->second;
    }
    return types;
}

std::uint64_t MergesState::GetGridHash() const
{
    std::uint64_t sum = 0;
    for (auto& box : *_boxes) {
        // Starting from the size and chaining the cells makes their order within the box count.
        // Neither anchor nor coordinates are mixed in.
        std::uint64_t hash = box.Cells.size();
        for (auto at : box.Cells)
            hash = MergesCell::Mix(hash * 0x9E3779B97F4A7C15 + Cells[at].Hash());
        // Two ovens that look alike may still have different tiles to bake.
        if (auto queue = LocalTilesPool.Count() ? LocalTilesPool.Find(box.Anchor) : nullptr)
            for (auto kind : *queue)
                hash = MergesCell::Mix(hash + static_cast<std::uint64_t>(kind));
        // A sum does not depend on the order of the boxes, and unlike an exclusive or it does not
        // let two equal boxes cancel out. Overflow just wraps around.
        sum += MergesCell::Mix(hash);
    }
    return sum;
}

std::string MergesState::ToDiagnosticString() const
{
    // Boxes and pools appear as fixed words only, so boards that differ in nothing but their pools
    // give the same text.
    auto text = fmt::format("Boxes: map of lists\nLocalTilesPool: map of lists\nGlobalTilesPool: list\n"
                            "IsInitialized: {}\nCells: grid\n",
                            IsInitialized ? "True" : "False");
    return text + Cells.ToDiagnosticString(
                      [this](Coord at) {
                          auto& cell = Cells[at];
                          return fmt::format(
                              "[{}]{} ({} {} {})  ", ToText(at), CellUtilities::ToShortString(cell.CellType),
                              Utilities::EnumName(cell.FeatType), ToText(Coord{cell.ParentCell.X, cell.ParentCell.Y}),
                              ToText(Coord{cell.BoxCell.X, cell.BoxCell.Y}));
                      },
                      '_');
}

bool MergesState::operator==(const MergesState& other) const
{
    // States that share one list are settled by the pointers, without comparing box by box.
    return Cells == other.Cells && LocalTilesPool == other.LocalTilesPool && GlobalTilesPool == other.GlobalTilesPool &&
           IsInitialized == other.IsInitialized && (_boxes == other._boxes || *_boxes == *other._boxes);
}

} // namespace Corvanne::Gameplay

namespace Corvanne::Utilities {

using namespace Gameplay;

namespace {

template <class Map>
void WriteMap(Json& json, const std::string& name, const Map& entries, JsonWriter& writer)
{
    // The map is spread over flat keys: a single box is written as BoxesCount, BoxesKey0 and
    // BoxesValue0. ReadMap builds the same names, so the two must change together.
    json[name + "Count"] = entries.size();
    for (std::size_t i = 0; i < entries.size(); ++i) {
        json[fmt::format("{}Key{}", name, i)] = writer.Write(entries[i].first);
        json[fmt::format("{}Value{}", name, i)] = writer.Write(entries[i].second);
    }
}

template <class Value>
std::vector<std::pair<Coord, Value>> ReadMap(const Json& json, const std::string& name, JsonReader& reader)
{
    std::vector<std::pair<Coord, Value>> entries;
    int count = 0;
    // A missing key makes at() throw, and the caller then gets no entries at all, not a part of
    // them.
    reader.Read(json.at(name + "Count"), count);
    for (int i = 0; i < count; ++i) {
        auto& entry = entries.emplace_back();
        reader.Read(json.at(fmt::format("{}Key{}", name, i)), entry.first);
        reader.Read(json.at(fmt::format("{}Value{}", name, i)), entry.second);
    }
    return entries;
}

} // namespace

void JsonValue<MergesState>::Read(const Json& json, MergesState& state, JsonReader& reader)
{
    state = {};
    // What cannot be read stays empty; the first such thing is told.
    bool isWhole = true;
    // Each part has its own attempt, so a damaged pool does not cost the board its cells.
    auto attempt = [&](auto read) {
        try {
            return read();
        } catch (const JsonError& error) {
            if (isWhole && reader.onError)
                reader.onError(error.what());
        } catch (const Json::exception&) {
            if (isWhole && reader.onError)
                reader.onError(reader.Place() + ": expected a board");
        }
        // Reached only after an error, since a successful read has already returned.
        isWhole = false;
    };
    attempt([&] {
        std::vector<Box> boxes;
        for (auto& [anchor, cells] : ReadMap<std::vector<Coord>>(json, "Boxes", reader))
            boxes.push_back({anchor, std::move(cells)});
        // Set only once all boxes are read, so an error leaves the list empty and not half filled.
        state.SetBoxes(std::move(boxes));
    });
    attempt([&] {
        TileQueues queues;
        for (auto& [oven, queue] : ReadMap<TileQueues::Queue>(json, "LocalTilesPool", reader))
            queues[oven] = std::move(queue);
        state.LocalTilesPool = std::move(queues);
    });
    attempt([&] { reader.Read(json.at("GlobalTilesPool"), state.GlobalTilesPool); });
    attempt([&] { reader.Read(json.at("IsInitialized"), state.IsInitialized); });
    // Has to come before the check below, which asks the grid whether it contains the cells of
    // each box.
    attempt([&] { reader.Read(json.at("Cells"), state.Cells); });

    // Empty boxes and boxes that reach beyond the board would end every later move with an error.
    for (auto& box : state.Boxes())
        if (box.Cells.empty() || !std::ranges::all_of(box.Cells, [&](Coord at) { return state.Cells.IsValid(at); }))
            state.Cells = {};
}

Json JsonValue<MergesState>::Write(const MergesState& state, JsonWriter& writer)
{
    Json json = Json::object();
    std::vector<std::pair<Coord, std::vector<Coord>>> boxes;
    for (auto& box : state.Boxes())
        boxes.emplace_back(box.Anchor, box.Cells);
    WriteMap(json, "Boxes", boxes, writer);
    // Copied into a vector because WriteMap reaches its entries by index.
    WriteMap(json, "LocalTilesPool", std::vector(state.LocalTilesPool.begin(), state.LocalTilesPool.end()), writer);
    json["GlobalTilesPool"] = writer.Write(state.GlobalTilesPool);
    json["IsInitialized"] = state.IsInitialized;
    json["Cells"] = writer.Write(state.Cells);
    return json;
}

} // namespace Corvanne::Utilities

/*
 * Turns levels and the parts they consist of into JSON and back, and walks the starting cells for
 * whoever needs a list or a count. Reading a level goes key by key through
 * JsonValue<LevelData>::Read, which hands nested values to the other readers; its own checks of
 * size come last, when the numbers and the cells are both there. Writing uses the same key names.
 * A shape that does not fit is reported through the JsonReader, while the question whether a level
 * can be played is not asked here.
 */
#include "Rules/Levels/LevelData.hpp"

#include "Rules/State/JsonKeys.hpp"
#include "Utilities/StringExtensions.hpp"

#include <fmt/format.h>

#include <charconv>

namespace Corvanne::Gameplay {

// The key is part of the file format: the member may be renamed, the text may not, or existing
// files no longer match.
void InitialGridData::Describe(Utilities::MemberTable& table) { table.Member("cells", &InitialGridData::Cells); }
void RewardData::Describe(Utilities::MemberTable& table)
{
    table.Member("reward_id", &RewardData::Id);
    table.Member("count", &RewardData::Count);
}

std::vector<std::pair<Coord, CellData>> InitialGridData::ToDictionary() const
{
    std::vector<std::pair<Coord, CellData>> cells;
    // Each column is walked by its own length, so columns of unequal length work too. The position
    // in the lists is the coordinate: the third entry of the second column is (1, 2).
    for (int x = 0; x < static_cast<int>(Cells.size()); ++x)
        for (int y = 0; y < static_cast<int>(Cells[x].size()); ++y)
            cells.emplace_back(Coord{x, y}, Cells[x][y]);
    return cells;
}

// Counts cells, not tiles: a tile that covers two cells holds its kind in both and counts as two.
int InitialGridData::CountOf(CellType type) const
{
    int count = 0;
    for (auto& column : Cells)
        count += static_cast<int>(std::ranges::count(column, type, &CellData::CellType));
    return count;
}

// The layers do not matter: an obstacle with three of them counts once.
int InitialGridData::CountOf(FeatType feat) const
{
    int count = 0;
    for (auto& column : Cells)
        count += static_cast<int>(std::ranges::count(column, feat, &CellData::FeatType));
    return count;
}

} // namespace Corvanne::Gameplay

namespace Corvanne::Utilities {

using namespace Gameplay;

namespace {

// Strips the characters of "around", then wants a whole number and nothing else: "(3" gives 3,
// while "3x" and an empty text fail.
int ParseCoordinate(std::string_view part, std::string_view around, JsonReader& reader)
{
    part = StringExtensions::Trimmed(part, around);
    int value = 0;
    auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), value);
    // from_chars stops without an error at the first character that does not belong to the number,
    // so its end has to be compared as well.
    if (error != std::errc() || end != part.data() + part.size() || part.empty())
        reader.Fail("expected a name like \"(3, 5)\"");
    return value;
}

} // namespace

// This and the next two specializations stand above the reader of LevelData because a
// specialization has to be declared before its first use.
template <>
struct JsonValue<TileQueues> {
    static void Read(const Json& json, TileQueues& queues, JsonReader& reader)
    {
        if (!json.is_object())
            reader.FailExpected("an object", json);
        queues = {};
        for (auto& [name, value] : json.items()) {
            JsonReader::Step step(reader, name);
            auto comma = name.find(',');
            if (comma == name.npos)
                reader.Fail("expected a name like \"(3, 5)\"");
            // The name "(3, 5)" splits into "(3" and " 5)", which trim to 3 and 5. The second part
            // ends at a further comma, so "(3, 5, 0)" gives the same place.
            auto second = std::string_view(name).substr(comma + 1);
            Coord oven{ParseCoordinate(std::string_view(name).substr(0, comma), "( ", reader),
                       ParseCoordinate(second.substr(0, second.find(',')), " )", reader)};
            // Names that differ only in spaces mean one place, as "(3,5)" and "(3, 5)" do. The
            // test has to come before queues[oven], which creates the entry.
            if (queues.Find(oven))
                reader.Fail("this place was listed before");
            reader.Read(value, queues[oven]);
            if (!IsKnown(queues[oven]))
                reader.FailExpected("known kinds", value);
        }
    }
    static Json Write(const TileQueues& queues, JsonWriter& writer)
    {
        // Starts as an object so that a board without queues gives {} and not null.
        Json json = Json::object();
        for (auto& [oven, queue] : queues)
            json[ToText(oven)] = writer.Write(queue);
        return json;
    }
};

template <>
struct JsonValue<CellDropData> {
    static void Read(const Json& json, CellDropData& drop, JsonReader& reader)
    {
        if (!json.is_object())
            reader.FailExpected("an object", json);
        ReadKey(json, "cell_type", drop.CellType, reader);
        ReadKey(json, "count", drop.Count, reader);
    }
    static Json Write(const CellDropData& drop, JsonWriter& writer)
    {
        Json json = Json::object();
        WriteKey(json, "cell_type", drop.CellType, writer);
        WriteKey(json, "count", drop.Count, writer);
        return json;
    }
};

template <>
struct JsonValue<SkinParam> {
    static void Read(const Json& json, SkinParam& skin, JsonReader& reader)
    {
        if (!json.is_object())
            reader.FailExpected("an object", json);
        ReadKey(json, "SkinType", skin.SkinType, reader);
        ReadKey(json, "IsRandom", skin.IsRandom, reader);
    }
    static Json Write(const SkinParam& skin, JsonWriter& writer)
    {
        // A list of pairs that each begin with a text becomes a JSON object, not an array.
        return {{"SkinType", writer.Write(skin.SkinType)}, {"IsRandom", skin.IsRandom}};
    }
};

void JsonValue<CellData>::Read(const Json& json, CellData& cell, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("a cell", json);
    // ForEachCellKey supplies the keys for reading and writing alike, so the two cannot drift
    // apart.
    ForEachCellKey(cell, [&](auto key, auto, auto& value) { ReadKey(json, key, value, reader); });
}

Json JsonValue<CellData>::Write(const CellData& cell, JsonWriter& writer)
{
    Json json = Json::object();
    ForEachCellKey(cell, [&](auto key, auto, auto& value) { WriteKey(json, key, value, writer); });
    return json;
}

void JsonValue<LevelData>::Read(const Json& json, LevelData& level, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("a level", json);
    ReadKey(json, "Version", level.Version, reader);
    ReadKey(json, "moves", level.Moves, reader);
    ReadKey(json, "rewards", level.Rewards, reader);
    ReadKey(json, "columns", level.Columns, reader);
    ReadKey(json, "columns_offset", level.ColumnsOffset, reader);
    ReadKey(json, "rows", level.Rows, reader);
    ReadKey(json, "rows_offset", level.RowsOffset, reader);
    ReadKey(json, "is_random_tile", level.IsRandomTile, reader);
    ReadKey(json, "skins_param", level.SkinsParams, reader);
    ReadKey(json, "random_skins_types", level.RandomSkinsTypes, reader);
    ReadKey(json, "local_drop_params", level.LocalDropParams, reader);
    ReadKey(json, "global_drop_params", level.GlobalDropParams, reader);
    // A missing key and a null mean the same: InitialValues is left as it is, which in a fresh
    // level is no grid at all.
    if (auto values = json.find("initial_values"); values != json.end() && !values->is_null())
        reader.ReadAt("initial_values", *values, level.InitialValues);

    // Comes before the lists are compared with the sides. 0 and 100 pass, -1 and 101 fail.
    for (auto [name, side] : {std::pair("columns", level.Columns), std::pair("rows", level.Rows)})
        if (side < 0 || side > LevelData::MaxSide)
            reader.Fail(fmt::format("\"{}\" is {}, expected 0 to {}", name, side, LevelData::MaxSide));
    if (!level.InitialValues)
        return;
    // Fewer columns or rows than the board has are accepted here; only cells beyond its edges are
    // refused.
    auto& columns = level.InitialValues->Cells;
    if (static_cast<int>(columns.size()) > level.Columns)
        reader.Fail(fmt::format("cells for {} columns, but the board has {}", columns.size(), level.Columns));
    for (auto& column : columns)
        if (static_cast<int>(column.size()) > level.Rows)
            reader.Fail(fmt::format("column {} has cells for {} rows, but the board has {}", &column - columns.data(),
                                    column.size(), level.Rows));
}

Json JsonValue<LevelData>::Write(const LevelData& level, JsonWriter& writer)
{
    // Version and rewards are optional too, but their keys are written even when they are unset.
    // The three parts below get a key only when they are set.
    Json json{{"Version", writer.Write(level.Version)},
              {"moves", level.Moves},
              {"rewards", writer.Write(level.Rewards)},
              {"columns", level.Columns},
              {"columns_offset", writer.Write(level.ColumnsOffset)},
              {"rows", level.Rows},
              {"rows_offset", writer.Write(level.RowsOffset)},
              {"is_random_tile", level.IsRandomTile},
              {"skins_param", writer.Write(level.SkinsParams)},
              {"random_skins_types", writer.Write(level.RandomSkinsTypes)}};
    // An empty set of queues is still written. It differs from a missing one, since LevelValidator
    // asks a board with ovens for the key even if it holds nothing.
    if (level.LocalDropParams)
        json["local_drop_params"] = writer.Write(*level.LocalDropParams);
    if (level.GlobalDropParams)
        json["global_drop_params"] = writer.Write(*level.GlobalDropParams);
    if (level.InitialValues)
        json["initial_values"] = writer.Write(*level.InitialValues);
    return json;
}

} // namespace Corvanne::Utilities

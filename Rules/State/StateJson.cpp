/*
 * Turns cells, placed cells and pairs of them into JSON and back. A pair goes through std::pair
 * and a placed cell hands its parts on, so the reader or writer is called again at each level
 * until the fields of the cell itself are reached.
 */
#include "Rules/State/StateJson.hpp"

#include "Rules/State/JsonKeys.hpp"

namespace Corvanne::Utilities {

using namespace Gameplay;

void JsonValue<MergesCell>::Read(const Json& json, MergesCell& cell, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("a cell", json);
    // A field that was zero has no key in the JSON, so the cell is reset first; otherwise an old
    // value in a reused cell could outlast the read.
    cell = {};
    ForEachCellKey(cell, [&](auto, auto key, auto& value) { ReadKey(json, key, value, reader); });
    ReadKey(json, "IsActive", cell.IsActive, reader);
}

Json JsonValue<MergesCell>::Write(const MergesCell& cell, JsonWriter& writer)
{
    Json json = Json::object();
    ForEachCellKey(cell, [&](auto, auto key, auto& value) { WriteKey(json, key, value, writer); });
    WriteKey(json, "IsActive", cell.IsActive, writer);
    return json;
}

void JsonValue<CellInfo>::Read(const Json& json, CellInfo& info, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("a cell with its place", json);
    ReadKey(json, "Coord", info.Coord, reader);
    ReadKey(json, "Cell", info.Cell, reader);
}

Json JsonValue<CellInfo>::Write(const CellInfo& info, JsonWriter& writer)
{
    return {{"Coord", writer.Write(info.Coord)}, {"Cell", writer.Write(info.Cell)}};
}

void JsonValue<CellPair>::Read(const Json& json, CellPair& pair, JsonReader& reader)
{
    std::pair<CellInfo, CellInfo> ends;
    reader.Read(json, ends);
    pair = {ends.first, ends.second};
}

Json JsonValue<CellPair>::Write(const CellPair& pair, JsonWriter& writer)
{
    return writer.Write(std::pair(pair.From, pair.To));
}

} // namespace Corvanne::Utilities

/*
 * Translates cells, cells with a place and pairs of those to JSON and back. The kinds build on
 * each other: a pair hands its two ends to the reader or writer, and each end does the same with
 * its cell.
 */
#include "Scripts/Gameplay/State/StateJson.hpp"

#include "Scripts/Gameplay/State/JsonKeys.hpp"

namespace Corvanne::Utilities {

using namespace Gameplay;

void JsonValue<MergesCell>::Read(const Json& json, MergesCell& cell, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("a cell", json);
    // ReadKey leaves a field alone when its key is absent, so without this reset old values would
    // remain.
    cell = {};
    ReadKey(json, "CellType", cell.CellType, reader);
    ReadKey(json, "FeatType", cell.FeatType, reader);
    ReadKey(json, "CellDurability", cell.CellDurability, reader);
    ReadKey(json, "FeatDurability", cell.FeatDurability, reader);
    ReadKey(json, "CellDirection", cell.CellDirection, reader);
    ReadKey(json, "ParentCell", cell.ParentCell, reader);
    ReadKey(json, "BoxCell", cell.BoxCell, reader);
    ReadKey(json, "IsPurchased", cell.IsPurchased, reader);
    ReadKey(json, "IsDirty", cell.IsDirty, reader);
    ReadKey(json, "IsActive", cell.IsActive, reader);
}

Json JsonValue<MergesCell>::Write(const MergesCell& cell, JsonWriter& writer)
{
    // An object from the start, so that a cell with nothing to write still passes the check in
    // Read.
    Json json = Json::object();
    // WriteKey drops values equal to their type's default, so a field of MergesCell that starts
    // with another value would not survive the round trip. The keys must be spelled as in Read,
    // which passes over unknown ones silently.
    WriteKey(json, "CellType", cell.CellType, writer);
    WriteKey(json, "FeatType", cell.FeatType, writer);
    WriteKey(json, "CellDurability", cell.CellDurability, writer);
    WriteKey(json, "FeatDurability", cell.FeatDurability, writer);
    WriteKey(json, "CellDirection", cell.CellDirection, writer);
    WriteKey(json, "ParentCell", cell.ParentCell, writer);
    WriteKey(json, "BoxCell", cell.BoxCell, writer);
    WriteKey(json, "IsPurchased", cell.IsPurchased, writer);
    WriteKey(json, "IsDirty", cell.IsDirty, writer);
    WriteKey(json, "IsActive", cell.IsActive, writer);
    return json;
}

void JsonValue<CellInfo>::Read(const Json& json, CellInfo& info, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("a cell with its place", json);
    // Nothing is reset here: an absent key keeps what info held before.
    ReadKey(json, "Coord", info.Coord, reader);
    ReadKey(json, "Cell", info.Cell, reader);
}

Json JsonValue<CellInfo>::Write(const CellInfo& info, JsonWriter& writer)
{
    return {{"Coord", writer.Write(info.Coord)}, {"Cell", writer.Write(info.Cell)}};
}

void JsonValue<CellPair>::Read(const Json& json, CellPair& pair, JsonReader& reader)
{
    // The pair is assigned only after both ends have been read.
    std::pair<CellInfo, CellInfo> ends;
    reader.Read(json, ends);
    pair = {ends.first, ends.second};
}

Json JsonValue<CellPair>::Write(const CellPair& pair, JsonWriter& writer)
{
    // Read assigns the ends by position, so From must stay first.
    return writer.Write(std::pair(pair.From, pair.To));
}

} // namespace Corvanne::Utilities

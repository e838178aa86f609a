/*
 * Turns a level into compact JSON text by writing it as an ordinary tree and then rebuilding that
 * tree with fewer members and shorter keys. Compact recurses and carries along the name table for
 * the part it is in, since one key can shorten differently: cell_type becomes ct in a drop but c
 * in a cell.
 */
#include "Game/Levels/DataHelper.hpp"

#include <map>

namespace Corvanne::Pimbrel {

using Utilities::Json;

namespace {

using Names = std::map<std::string_view, std::string_view>;

const Names LevelNames{{"columns", "c"}, {"rows", "r"}, {"initial_values", "init"}, {"drop_params", "dp"}};
const Names DropNames{{"cell_type", "ct"}, {"count", "sum"}};
const Names CellNames{{"cell_type", "c"},        {"parent_cell", "pc"},     {"is_active", "ia"},
                      {"cell_durability", "cd"}, {"feat_durability", "fd"}, {"cell_direction", "d"},
                      {"feat_type", "f"}};

bool IsDefault(const Json& value)
{
    return value.is_null() || value == Json(false) || (value.is_number() && value.get<double>() == 0);
}

Json Compact(const Json& value, const Names& names)
{
    // Entries of a list are kept even when they are 0 or null, so the later ones keep their index.
    if (value.is_array()) {
        auto list = Json::array();
        for (auto& entry : value)
            list.push_back(Compact(entry, names));
        return list;
    }
    if (!value.is_object())
        return value;
    auto object = Json::object();
    for (auto& [key, member] : value.items()) {
        if (IsDefault(member))
            continue;
        auto name = names.find(key);
        // The new table holds only below this key. The key itself is still looked up in the outer
        // one.
        auto& inner = key == "initial_values" ? CellNames : key == "global_drop_params" ? DropNames : names;
        object[name == names.end() ? key : std::string(name->second)] = Compact(member, inner);
    }
    return object;
}

} // namespace

std::string DataHelper::CustomSerializeToJson(const Gameplay::LevelData& level)
{
    return Utilities::JsonText(Compact(Utilities::JsonWriter().Write(level), LevelNames));
}

} // namespace Corvanne::Pimbrel

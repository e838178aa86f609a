/*
 * Looks up, compares, reads and writes the table of orders and their boards. The lookups scan the
 * list from its front and answer with pointers into it, which hold only until the list changes.
 * Read refuses a repeated order number, and Compare leans on that.
 */
#include "Rules/Levels/LevelsGroupsData.hpp"

#include <algorithm>

namespace Corvanne::Gameplay {

const LevelGroup* LevelsGroupsData::Find(int order) const
{
    auto found = std::ranges::find(LevelsGroups, order, &std::pair<int, LevelGroup>::first);
    return found == LevelsGroups.end() ? nullptr : &found->second;
}

const LevelsGroupsData::Order* LevelsGroupsData::OrderWith(int level) const
{
    // A level listed under two orders counts for the one that stands first.
    auto found = std::ranges::find_if(
        LevelsGroups, [&](auto& order) { return std::ranges::count(order.second.GroupData, level) > 0; });
    return found == LevelsGroups.end() ? nullptr : &*found;
}

bool LevelsGroupsData::Compare(const LevelsGroupsData& other) const
{
    // With equal sizes and unique order numbers, looking up the groups one way is enough. The
    // boards inside a group still have to match in sequence.
    return LevelsGroups.size() == other.LevelsGroups.size() && std::ranges::all_of(LevelsGroups, [&](auto& group) {
               auto same = other.Find(group.first);
               return same && *same == group.second;
           });
}

} // namespace Corvanne::Gameplay

namespace Corvanne::Utilities {

void JsonValue<Gameplay::LevelsGroupsData>::Read(const Json& json, Gameplay::LevelsGroupsData& groups,
                                                 JsonReader& reader)
{
    // Cleared first, so that a missing or null level_groups leaves no orders instead of the old
    // ones.
    groups.LevelsGroups.clear();
    if (!json.is_object())
        reader.FailExpected("an object", json);
    auto found = json.find("level_groups");
    if (found == json.end() || found->is_null())
        return;
    JsonReader::Step step(reader, "level_groups");
    if (!found->is_object())
        reader.FailExpected("an object", *found);
    for (auto& [order, value] : found->items()) {
        if (order == "$type") // some writers name the map's class
            continue;
        JsonReader::Step orderStep(reader, order);
        if (!value.is_object())
            reader.FailExpected("an order's boards", value);
        Gameplay::LevelGroup group;
        if (value.contains("level_difficulty"))
            reader.ReadAt("level_difficulty", value["level_difficulty"], group.LevelDifficultyType);
        if (value.contains("group_data"))
            reader.ReadAt("group_data", value["group_data"], group.GroupData);
        auto number = Detail::ParseKey<int>(order, reader);
        // This compares the parsed number, not the key's text, because Find goes by the number.
        if (groups.Find(number))
            reader.Fail("this order was listed before");
        groups.LevelsGroups.emplace_back(number, std::move(group));
    }
}

Json JsonValue<Gameplay::LevelsGroupsData>::Write(const Gameplay::LevelsGroupsData& groups, JsonWriter& writer)
{
    Json orders = Json::object();
    for (auto& [order, group] : groups.LevelsGroups) {
        Json& json = orders[std::to_string(order)] = Json::object();
        // Low is left out because a fresh LevelGroup starts with it, so Read keeps it when the key
        // is missing.
        if (group.LevelDifficultyType != Gameplay::LevelDifficultyType::Low)
            json["level_difficulty"] = writer.Write(group.LevelDifficultyType);
        json["group_data"] = group.GroupData;
    }
    return {{"level_groups", std::move(orders)}};
}

} // namespace Corvanne::Utilities

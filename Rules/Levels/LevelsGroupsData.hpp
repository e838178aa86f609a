#pragma once

#include "Rules/GameplayTypes.hpp"
#include "Utilities/Json.hpp"

#include <utility>
#include <vector>

namespace Corvanne::Gameplay {

// The boards of one order, by level number, in the order in which they are played.
struct LevelGroup {
    Gameplay::LevelDifficultyType LevelDifficultyType = Gameplay::LevelDifficultyType::Low;
    std::vector<int> GroupData;
    bool operator==(const LevelGroup&) const = default;
};

// Which levels make up which order of a pack. The orders keep the sequence in which they were listed.
struct LevelsGroupsData {
    using Order = std::pair<int, LevelGroup>;
    std::vector<Order> LevelsGroups;

    // The boards of an order, or nothing.
    const LevelGroup* Find(int order) const;
    // The order that a board belongs to, or nothing.
    const Order* OrderWith(int level) const;
    // Whether both hold the same orders with the same boards, in whatever sequence the orders are listed.
    bool Compare(const LevelsGroupsData& other) const;
};

} // namespace Corvanne::Gameplay

template <>
struct Corvanne::Utilities::JsonValue<Corvanne::Gameplay::LevelsGroupsData> {
    static void Read(const Json& json, Gameplay::LevelsGroupsData& groups, JsonReader& reader);
    static Json Write(const Gameplay::LevelsGroupsData& groups, JsonWriter& writer);
};

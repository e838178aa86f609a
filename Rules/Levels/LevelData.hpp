#pragma once

#include "Rules/Cells/MergesCell.hpp"
#include "Rules/Cells/SkinType.hpp"
#include "Rules/Levels/TileQueues.hpp"

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace Corvanne::Gameplay {

// The cells with which a board starts: a list of columns, each from the bottom row up.
struct InitialGridData {
    std::vector<std::vector<CellData>> Cells;

    // Every listed cell with its place, column by column.
    std::vector<std::pair<Coord, CellData>> ToDictionary() const;
    int CountOf(CellType type) const;
    int CountOf(FeatType feat) const;
    bool operator==(const InitialGridData&) const = default;
    static void Describe(Utilities::MemberTable& table);
};

// An entry of the pool from which random tiles are drawn. Each refill of the pool adds the kind once, whatever the
// count.
struct CellDropData {
    Gameplay::CellType CellType = Gameplay::CellType::None;
    std::int16_t Count = 0;
    bool operator==(const CellDropData&) const = default;
};

// The picture of one tile kind; a random one may be replaced by another of the same size when the board starts.
struct SkinParam {
    Gameplay::SkinType SkinType = Gameplay::SkinType::None;
    bool IsRandom = false;
    bool operator==(const SkinParam&) const = default;
};

struct RewardData {
    std::string Id;
    int Count = 0;
    bool operator==(const RewardData&) const = default;
    static void Describe(Utilities::MemberTable& table);
};

// One board of the game as its level file describes it. Read and written with Utilities::JsonReader and JsonWriter.
struct LevelData {
    static constexpr const char* CurrentVersion = "1";
    static constexpr int MaxSide = 100; // columns or rows; larger numbers are a damaged file

    std::optional<std::string> Version;
    int Moves = -1; // -1: as many as the player likes
    std::optional<std::vector<RewardData>> Rewards{std::in_place};
    int Columns = 0;
    float ColumnsOffset = 2; // from one column to the next in world units
    int Rows = 0;
    float RowsOffset = 1.5f;
    bool IsRandomTile = false;
    std::vector<SkinParam> SkinsParams;     // the first is the picture of Type1
    std::vector<SkinType> RandomSkinsTypes; // further pictures for kinds whose picture is random
    std::optional<TileQueues> LocalDropParams;
    std::optional<std::vector<CellDropData>> GlobalDropParams;
    std::optional<InitialGridData> InitialValues;

    bool operator==(const LevelData&) const = default;
};

} // namespace Corvanne::Gameplay

namespace Corvanne::Utilities {

template <>
struct JsonValue<Gameplay::CellData> {
    static void Read(const Json& json, Gameplay::CellData& cell, JsonReader& reader);
    static Json Write(const Gameplay::CellData& cell, JsonWriter& writer);
};

template <>
struct JsonValue<Gameplay::LevelData> {
    static void Read(const Json& json, Gameplay::LevelData& level, JsonReader& reader);
    static Json Write(const Gameplay::LevelData& level, JsonWriter& writer);
};

} // namespace Corvanne::Utilities

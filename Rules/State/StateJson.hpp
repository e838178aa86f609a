// How cells and their pairs stand in saved steps.
#pragma once

#include "Rules/State/Move.hpp"

namespace Corvanne::Utilities {

// Fields that are zero are left out.
template <>
struct JsonValue<Gameplay::MergesCell> {
    static void Read(const Json& json, Gameplay::MergesCell& cell, JsonReader& reader);
    static Json Write(const Gameplay::MergesCell& cell, JsonWriter& writer);
};

template <>
struct JsonValue<Gameplay::CellInfo> {
    static void Read(const Json& json, Gameplay::CellInfo& info, JsonReader& reader);
    static Json Write(const Gameplay::CellInfo& info, JsonWriter& writer);
};

template <>
struct JsonValue<Gameplay::CellPair> {
    static void Read(const Json& json, Gameplay::CellPair& pair, JsonReader& reader);
    static Json Write(const Gameplay::CellPair& pair, JsonWriter& writer);
};

} // namespace Corvanne::Utilities

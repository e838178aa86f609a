#pragma once

#include "Rules/Levels/LevelData.hpp"
#include "Utilities/Json.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Pimbrel {

// The one place that settles how files of level data are read and written.
class DataHelper {
public:
    // What the text lists replaces what the value's constructor made. Type names in it have no say. Throws for a text
    // that can't be read; `source` names it in the message.
    template <class T>
    static T DeserializeFromJson(std::string_view rawData, std::string source = "level data")
    {
        T value{};
        auto json = Utilities::ParseJson(rawData, source);
        Utilities::JsonReader(std::move(source)).Read(json, value);
        return value;
    }
    template <class T>
    static std::string SerializeToJson(const T& data)
    {
        return Utilities::JsonText(Utilities::JsonWriter().Write(data));
    }
    // The compact form of a level: short names, and nothing that is 0, false or missing.
    static std::string CustomSerializeToJson(const Gameplay::LevelData& level);
};

} // namespace Corvanne::Pimbrel

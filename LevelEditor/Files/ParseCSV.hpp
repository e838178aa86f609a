#pragma once

#include "Engine/Log.hpp"
#include "LevelEditor/Rules.hpp"

#include <filesystem>
#include <string>
#include <vector>

namespace Corvanne::LevelEditor {

// One row of a table: a number and the members of an enumeration that belong to it.
template <class TEnum>
struct ParsingEnumReport {
    int Id = 0;
    std::vector<TEnum> Values;
};

// The pictures that one level may use.
struct AvailableSkins : ParsingEnumReport<SkinType> {};

// Reads tables of enumeration members: a number at the start of each line, then names, all separated by commas. Tables
// come out of spreadsheets, with or without a byte-order mark and with either kind of line end.
class ParseCSV {
public:
    // Never fails: a name that nobody knows is logged and skipped, and a line without a number ends the reading.
    template <class TEnum, class TRow>
    static std::vector<TRow> ParseEnum(const std::filesystem::path& path)
    {
        std::vector<TRow> rows;
        for (auto& line : ReadLines(path)) {
            auto& row = rows.emplace_back();
            row.Id = line.Id;
            for (auto& name : line.Names)
                if (TEnum value; Find(name, value))
                    row.Values.push_back(value);
                else
                    Log::Error("Warning: " + name + " is not a valid value.");
        }
        return rows;
    }

private:
    struct Line {
        int Id;
        std::vector<std::string> Names;
    };
    static std::vector<Line> ReadLines(const std::filesystem::path& path);

    template <class TEnum>
    static bool Find(std::string_view name, TEnum& value)
    {
        for (auto& entry : Utilities::EnumMembers<TEnum>())
            if (entry.text == name)
                return value = entry.value, true;
        return false;
    }
};

} // namespace Corvanne::LevelEditor

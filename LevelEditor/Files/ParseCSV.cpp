/*
 * Reads lines that hold a level's number and then names, separated by commas. An error is logged
 * and ends the reading, and the caller gets the lines before it: if the third is bad, two.
 */
#include "LevelEditor/Files/ParseCSV.hpp"

#include "LevelEditor/Files/SaveLoadUtils.hpp"
#include "LevelEditor/Panels/UiHelper.hpp"
#include "Utilities/StringExtensions.hpp"

#include <fmt/format.h>

#include <sstream>

namespace Corvanne::LevelEditor {

std::vector<ParseCSV::Line> ParseCSV::ReadLines(const std::filesystem::path& path)
{
    std::vector<Line> lines;
    try {
        std::istringstream text(SaveLoadUtils::ReadText(path));
        for (std::string line; std::getline(text, line);) {
            // getline cuts at the line feed only, so a carriage return would stay in the last
            // name.
            std::istringstream fields(std::string(Utilities::StringExtensions::Trimmed(line, "\r")));
            std::string field;
            std::getline(fields, field, ',');
            int id = 0;
            if (!UiHelper::TryParseValue(field, id))
                throw std::runtime_error(
                    fmt::format("line {} begins with \"{}\", expected the number of a level", lines.size() + 1, field));
            // Added only once the number is read, so that lines.size() + 1 above is the number of
            // the current line.
            auto& read = lines.emplace_back(id);
            while (std::getline(fields, field, ','))
                if (!field.empty())
                    read.Names.push_back(field);
        }
    } catch (const std::exception& error) {
        Log::Error(fmt::format("{} can't be read: {}", path.string(), error.what()));
    }
    return lines;
}

} // namespace Corvanne::LevelEditor

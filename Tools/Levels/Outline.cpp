/*
 * Turns a text file of drawings into outlines by name. ReadOutlines gathers the words of drawings
 * that stand side by side, keyed by the column where each begins, and a blank line passes them to
 * ParseOutline. That sorts the cells by letter and derives each box's anchor, direction and size
 * from them.
 */
#include "Tools/Levels/Outline.hpp"

#include <fmt/format.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace Corvanne::Gameplay::Levels {

bool Outline::HasLying() const
{
    return std::ranges::any_of(Boxes, [](auto& box) { return box.Step.X != 0; });
}

static Outline ParseOutline(const std::vector<std::string>& drawing)
{
    Outline outline{.Rows = static_cast<int>(drawing.size())};
    std::map<char, std::vector<Coord>> boxes; // cells from the top left
    for (int row = 0; row < outline.Rows; ++row) {
        auto& line = drawing[static_cast<std::size_t>(row)];
        outline.Columns = std::max(outline.Columns, static_cast<int>(line.size()));
        // Y counts upwards from the bottom: of three rows, the first one drawn gets Y 2 and the
        // last one 0.
        for (int x = 0; x < static_cast<int>(line.size()); ++x)
            if (char sign = line[static_cast<std::size_t>(x)]; sign != '.')
                boxes[sign].push_back({x, outline.Rows - 1 - row});
    }
    for (auto& [sign, cells] : boxes) {
        // A box of a single cell has equal ends and so counts as standing.
        Coord step = cells.back().X == cells.front().X ? Coord{0, -1} : Coord{1, 0};
        // Cells were gathered row by row from the left, so neighbours in the list must be
        // neighbours on the board. "A.A" fails, as the second cell is two columns on.
        for (std::size_t i = 1; i < cells.size(); ++i)
            if (cells[i] != cells[i - 1] + step)
                throw std::invalid_argument(fmt::format("the cells of box {} are not a straight row", sign));
        outline.Boxes.push_back({cells.front(), step, static_cast<int>(cells.size())});
    }
    return outline;
}

Outlines ReadOutlines(const std::filesystem::path& path)
{
    std::ifstream file(path);
    if (!file)
        throw std::runtime_error("There are no outlines " + path.string());
    Outlines outlines;
    std::map<std::size_t, std::pair<std::string, std::vector<std::string>>> strip; // by the column where each begins
    // Testing for the end before reading lets the empty read after a final newline through, and
    // that closes the last strip.
    for (std::string line; !file.eof();) {
        std::getline(file, line);
        if (line.starts_with('#'))
            continue;
        // The first line after a blank one holds the names; words below must begin in exactly the
        // same column as theirs.
        bool isHeading = strip.empty();
        for (std::size_t at = 0, end; (at = line.find_first_not_of(' ', at)) != line.npos; at = end) {
            end = std::min(line.find(' ', at), line.size());
            auto word = line.substr(at, end - at);
            if (isHeading)
                strip[at].first = word;
            else if (auto drawing = strip.find(at); drawing != strip.end())
                drawing->second.second.push_back(word);
            else
                throw std::runtime_error(fmt::format("{}: \"{}\" stands under no name", path.string(), word));
        }
        if (line.find_first_not_of(' ') != line.npos)
            continue;
        for (auto& [column, entry] : strip)
            try {
                // A repeated name is thrown here so that the handler below adds path and name, as
                // for a faulty drawing.
                if (!outlines.emplace(entry.first, ParseOutline(entry.second)).second)
                    throw std::invalid_argument("there are two of that name");
            } catch (const std::invalid_argument& error) {
                throw std::runtime_error(fmt::format("{}: {}: {}", path.string(), entry.first, error.what()));
            }
        strip.clear();
    }
    return outlines;
}

} // namespace Corvanne::Gameplay::Levels

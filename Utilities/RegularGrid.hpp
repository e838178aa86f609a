#pragma once

#include "Utilities/Coord.hpp"
#include "Utilities/Random.hpp"

#include <algorithm>
#include <ranges>
#include <stdexcept>
#include <string>
#include <vector>

namespace Corvanne::Utilities {

// A rectangle of cells that never changes its size. Whoever walks it goes row by row from the bottom, each row from the
// left; results of the puzzle's rules depend on that order.
template <class TCell>
class RegularGrid {
public:
    RegularGrid() = default;
    RegularGrid(int columns, int rows, const TCell& value = {}) : _columns(columns), _rows(rows)
    {
        if (columns < 0 || rows < 0)
            throw std::invalid_argument("A grid cannot have " + std::to_string(columns) + " columns and " +
                                        std::to_string(rows) + " rows.");
        _cells.assign(static_cast<std::size_t>(columns) * static_cast<std::size_t>(rows), value);
    }

    int Columns() const { return _columns; }
    int Rows() const { return _rows; }
    bool IsValid(Coord at) const { return at.X >= 0 && at.Y >= 0 && at.X < _columns && at.Y < _rows; }
    TCell& operator[](Coord at) { return _cells[IndexOf(at)]; }
    const TCell& operator[](Coord at) const { return _cells[IndexOf(at)]; }
    // All cells in the order of storage: column by column. For counting and comparing only.
    const std::vector<TCell>& Storage() const { return _cells; }
    bool operator==(const RegularGrid&) const = default;

    // Every coordinate, the bottom row first.
    auto GetCoords() const
    {
        return std::views::iota(0, _columns * _rows) |
               std::views::transform([columns = _columns](int i) { return Coord{i % columns, i / columns}; });
    }
    // Every coordinate in a random order, with one draw for each.
    std::vector<Coord> GetCoords(Random& random) const
    {
        std::vector<std::pair<int, Coord>> keyed;
        for (auto at : GetCoords())
            keyed.emplace_back(random.Next(), at);
        std::ranges::stable_sort(keyed, {}, &std::pair<int, Coord>::first);
        std::vector<Coord> coords;
        for (auto& [key, at] : keyed)
            coords.push_back(at);
        return coords;
    }

    // A picture of the grid for logs, the top row first; `text` gives a coordinate's cell as text.
    template <class Text>
    std::string ToDiagnosticString(Text text, char padding = ' ') const
    {
        if (_cells.empty())
            throw std::logic_error("A grid without cells cannot be drawn.");
        std::size_t width = 0;
        for (auto at : GetCoords())
            width = std::max(width, text(at).size());
        std::string picture;
        for (int y = _rows - 1; y >= 0; --y) {
            for (int x = 0; x < _columns; ++x) {
                std::string cell = text(Coord{x, y});
                picture += (x == 0 ? "[" : ", ") + std::string(width - cell.size(), padding) + cell;
            }
            picture += y > 0 ? "]\n" : "]";
        }
        return picture;
    }

private:
    std::size_t IndexOf(Coord at) const
    {
        if (!IsValid(at)) [[unlikely]]
            Refuse(at);
        return static_cast<std::size_t>(at.X) * static_cast<std::size_t>(_rows) + static_cast<std::size_t>(at.Y);
    }

    // Kept apart so that reading a cell stays small enough to be built into its callers.
    [[noreturn, gnu::noinline]] void Refuse(Coord at) const
    {
        throw std::out_of_range("There is no cell " + ToText(at) + " on a grid of " + std::to_string(_columns) +
                                " columns and " + std::to_string(_rows) + " rows.");
    }

    int _columns = 0, _rows = 0;
    std::vector<TCell> _cells;
};

template <class TCell>
struct JsonValue<RegularGrid<TCell>> {
    static void Read(const Json& json, RegularGrid<TCell>& grid, JsonReader& reader)
    {
        int columns = -1, rows = -1;
        std::vector<std::vector<TCell>> cells;
        if (!json.is_object() || !json.contains("Columns") || !json.contains("Rows") || !json.contains("Cells"))
            reader.FailExpected("a grid with Columns, Rows and Cells", json);
        reader.ReadAt("Columns", json["Columns"], columns);
        reader.ReadAt("Rows", json["Rows"], rows);
        reader.ReadAt("Cells", json["Cells"], cells);
        if (rows < 0 || static_cast<int>(cells.size()) != columns ||
            std::ranges::any_of(cells, [&](auto& column) { return static_cast<int>(column.size()) != rows; }))
            reader.Fail("the cells do not fill " + std::to_string(columns) + " columns and " + std::to_string(rows) +
                        " rows");
        RegularGrid<TCell> read(columns, rows);
        for (auto at : read.GetCoords())
            read[at] = cells[at.X][at.Y];
        grid = std::move(read);
    }
    static Json Write(const RegularGrid<TCell>& grid, JsonWriter& writer)
    {
        Json cells = Json::array();
        for (int x = 0; x < grid.Columns(); ++x) {
            cells.push_back(Json::array());
            for (int y = 0; y < grid.Rows(); ++y)
                cells.back().push_back(writer.Write(grid[{x, y}]));
        }
        return {{"Columns", grid.Columns()}, {"Rows", grid.Rows()}, {"Cells", std::move(cells)}};
    }
};

} // namespace Corvanne::Utilities

#pragma once

#include "LevelEditor/Rules.hpp"

#include <filesystem>
#include <utility>
#include <vector>

namespace Corvanne::LevelEditor {

// Facts about levels and packs that several panels ask for.
class LevelPanelUtils {
public:
    using Boxes = std::vector<std::pair<Coord, std::vector<Coord>>>;

    // The cells of each box by its root, boxes with an oven left out. Extra slots don't count as cells.
    static Boxes FindBoxes(const InitialGridData& grid);
    // By column, and within one from the top down.
    static std::vector<Coord> SortingList(std::vector<Coord> coords);
    // The picture of a kind of tile; None where a faulty level has none, and for anything else.
    static SkinType SkinOf(CellType type, const LevelData& level);
    // Pictures that the level neither shows nor has in its random pool.
    static std::vector<SkinType> GetUnusedSkins(const LevelData& level);
    // Which pack a folder holds, by its groups file; false after an error if it has none.
    static bool TryGetCurrentModeByLevelsGroupsPath(const std::filesystem::path& levelGroupFolderPath,
                                                    ModesType& modesType);
    // Whether the game teaches something on the board at that place.
    static bool HasLesson(ModesType pack, int place);
    template <class T>
    static bool TryGetValueFromList(const std::vector<T>& list, int index, T& element)
    {
        bool isInside = index >= 0 && static_cast<std::size_t>(index) < list.size();
        element = isInside ? list[static_cast<std::size_t>(index)] : T{};
        return isInside;
    }
};

} // namespace Corvanne::LevelEditor

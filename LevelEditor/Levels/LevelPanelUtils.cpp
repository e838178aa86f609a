/*
 * Answers questions about a level or a pack without keeping any state. Boxes are gathered from the
 * offsets that cells carry to their root, pictures are found through the level's slots, and
 * lessons and packs are matched against the members of their enums.
 */
#include "LevelEditor/Levels/LevelPanelUtils.hpp"

#include "Engine/Log.hpp"
#include "Game/Tutorial/TutorialType.hpp"

#include <algorithm>

namespace Corvanne::LevelEditor {

LevelPanelUtils::Boxes LevelPanelUtils::FindBoxes(const InitialGridData& grid)
{
    Boxes boxes;
    std::vector<Coord> baking;
    for (auto& [at, cell] : grid.ToDictionary()) {
        if (cell.CellType == CellType::Void || cell.CellType == CellType::AdditionalBox)
            continue;
        // BoxCell is the way from a cell to its root: a cell at (3,2) with (-1,0) belongs to the
        // box at (2,2).
        auto root = at + cell.BoxCell;
        if (cell.IsObstacle())
            baking.push_back(root);
        auto box = std::ranges::find(boxes, root, &Boxes::value_type::first);
        if (box == boxes.end())
            box = boxes.insert(box, {root, {}});
        box->second.push_back(at);
    }
    // Done after the loop, because the obstacle may be met when other cells of its box have
    // already been gathered.
    std::erase_if(boxes, [&](auto& box) { return std::ranges::find(baking, box.first) != baking.end(); });
    for (auto& [root, cells] : boxes)
        cells = SortingList(std::move(cells));
    return boxes;
}

std::vector<Coord> LevelPanelUtils::SortingList(std::vector<Coord> coords)
{
    // Y is negated so that the higher cell comes first: (1,0), (0,1), (0,2) become (0,2), (0,1),
    // (1,0).
    std::ranges::sort(coords, {}, [](Coord at) { return std::pair(at.X, -at.Y); });
    return coords;
}

SkinType LevelPanelUtils::SkinOf(CellType type, const LevelData& level)
{
    SkinParam slot;
    // Type1 is slot 0, the next type slot 1. An index outside the list leaves a default slot.
    TryGetValueFromList(level.SkinsParams, std::to_underlying(type) - std::to_underlying(CellType::Type1), slot);
    return slot.SkinType;
}

std::vector<SkinType> LevelPanelUtils::GetUnusedSkins(const LevelData& level)
{
    std::vector<SkinType> skins;
    for (auto& skin : Utilities::EnumMembers<SkinType>()) {
        bool isUsed =
            skin.value == SkinType::None ||
            std::ranges::find(level.SkinsParams, skin.value, &SkinParam::SkinType) != level.SkinsParams.end() ||
            std::ranges::find(level.RandomSkinsTypes, skin.value) != level.RandomSkinsTypes.end();
        if (!isUsed)
            skins.push_back(skin.value);
    }
    return skins;
}

bool LevelPanelUtils::HasLesson(ModesType pack, int place)
{
    auto lessons = Utilities::EnumMembers<Pimbrel::TutorialType>();
    // Places count from 1, as in the titles of the rows.
    return pack == ModesType::Common && std::ranges::any_of(lessons, [&](auto& lesson) {
               return Pimbrel::TutorialTypeExt::GetLevel(lesson.value) == place;
           });
}

bool LevelPanelUtils::TryGetCurrentModeByLevelsGroupsPath(const std::filesystem::path& levelGroupFolderPath,
                                                          ModesType& modesType)
{
    modesType = ModesType::Common;
    for (auto& entry : std::filesystem::directory_iterator(levelGroupFolderPath)) {
        auto name = entry.path().filename().string();
        // In "Common_levels_groups.json" the mark begins at 6, and the six characters before it
        // are compared with the names of the packs. The first file with such a mark decides; if
        // its name fits no pack, the answer stays Common.
        auto end = name.rfind("_levels_groups");
        if (end == name.npos)
            continue;
        // A file without a pack's name before the mark ends the search, and the folder counts as
        // having no groups file.
        if (end == 0)
            break;
        for (auto& mode : Utilities::EnumMembers<ModesType>())
            if (mode.text == name.substr(0, end))
                modesType = mode.value;
        return true;
    }
    Log::Error("Can't Find LevelsGroup");
    return false;
}

} // namespace Corvanne::LevelEditor

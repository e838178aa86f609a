/*
 * Renumbers the kinds of tiles of the selected level, where the place of a picture in SkinsParams
 * decides which CellType stands for it. RecalculateSkins translates tiles and random drops into
 * pictures while the old list still stands, empties the list, and then numbers the pictures again
 * as it meets them. The work is done on the level of the selected row, so a row must be selected
 * first.
 */
#include "LevelEditor/Grid/SkinController.hpp"

#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Grid/OvensController.hpp"
#include "LevelEditor/Levels/LevelPanelUtils.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

LevelData& SkinController::Level() const { return _levelsPanel->CurrentLevelButton()->LevelData; }

bool SkinController::TryAddSkin(SkinType skinType)
{
    auto& slots = Level().SkinsParams;
    bool isNew = std::ranges::find(slots, skinType, &SkinParam::SkinType) == slots.end();
    if (isNew)
        slots.push_back({skinType});
    return isNew;
}

bool SkinController::MakeRoomFor(SkinType skinType)
{
    auto maxKinds = Gameplay::CellUtilities::GetAllTiles().size() - 1; // AnyCell is none of its own
    // A picture that the list already has passes even when the list is full. A new one goes to the
    // end, so pop_back takes away exactly what was just added.
    if (TryAddSkin(skinType) && Level().SkinsParams.size() > maxKinds) {
        Level().SkinsParams.pop_back();
        Log::Warning(fmt::format("A board has no more than {} kinds of tiles", maxKinds));
        return false;
    }
    return true;
}

void SkinController::RecalculateSkins()
{
    auto& level = Level();
    // A copy, because the list is emptied below and the IsRandom marks are fetched from here at
    // the end.
    auto before = level.SkinsParams;
    // A vector and not a map: the order in which pictures are first met becomes their numbering.
    std::vector<std::pair<SkinType, std::vector<GridCellObject*>>> tiles; // by picture
    for (auto& [at, item] : _cells->All()) {
        auto& cell = item->EditorCellData;
        if (!cell.IsTile() || cell.CellType == CellType::AnyCell)
            continue;
        // Has to be asked before the list is cleared, since the type means nothing without the old
        // slots.
        auto skin = LevelPanelUtils::SkinOf(cell.CellType, level);
        auto group = std::ranges::find(tiles, skin, &decltype(tiles)::value_type::first);
        if (group == tiles.end())
            group = tiles.insert(group, {skin, {}});
        group->second.push_back(item);
    }
    std::vector<SkinType> drawn; // the pictures of random tiles
    for (auto& drop : level.GlobalDropParams.value_or(std::vector<CellDropData>()))
        drawn.push_back(LevelPanelUtils::SkinOf(drop.CellType, level));

    // With slots A, B, C and a grid where C is met first and then A, the list becomes C, A: the
    // former third kind is now the first, and the former first is the second.
    level.SkinsParams.clear();
    for (auto& [skin, items] : tiles) {
        TryAddSkin(skin);
        for (auto item : items)
            item->EditorCellData.CellType = CellUtilities::GetCellType(skin, level);
    }
    for (auto skin : _ovensController->GetUniqueSkinTypes())
        TryAddSkin(skin);
    // Entry i of drawn belongs to entry i of GlobalDropParams. A drop without a picture keeps its
    // type.
    for (std::size_t i = 0; i < drawn.size(); ++i)
        if (drawn[i] != SkinType::None) {
            TryAddSkin(drawn[i]);
            (*level.GlobalDropParams)[i].CellType = CellUtilities::GetCellType(drawn[i], level);
        }
    // Whether a picture may be replaced by chance was decided by hand.
    for (auto& slot : level.SkinsParams)
        if (auto known = std::ranges::find(before, slot.SkinType, &SkinParam::SkinType); known != before.end())
            slot.IsRandom = known->IsRandom;
    // Before the news goes out, so that listeners find the ovens' lists written with the new
    // numbers.
    _ovensController->Save();
    _skinRecalculated.Publish(level.SkinsParams);
}

} // namespace Corvanne::LevelEditor

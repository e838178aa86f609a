/*
 * Keeps a list of skins for each oven while a level is edited. The level stores these queues as
 * cell types, so they are turned into skins on loading, which happens on selection and after the
 * grid is resized. Edits change the lists here; Save turns them back into cell types and then has
 * the whole grid saved.
 */
#include "LevelEditor/Grid/OvensController.hpp"

#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Grid/GridFieldController.hpp"
#include "LevelEditor/Grid/SkinController.hpp"
#include "LevelEditor/Levels/LevelPanelUtils.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"

namespace Corvanne::LevelEditor {

void OvensController::Initialize()
{
    _selection = _levelsPanel->LevelSelect().Subscribe([this](LevelButton& row) { OnLevelSelect(row); });
}

void OvensController::OnLevelSelect(const LevelButton& levelButton)
{
    Clear();
    auto& level = levelButton.LevelData;
    // Order and repeats are kept. An oven with an empty queue gets no entry.
    for (auto& [oven, queue] : level.LocalDropParams.value_or(TileQueues()))
        for (auto cellType : queue)
            AddLocalDropSkin(oven, LevelPanelUtils::SkinOf(cellType, level));
}

// The pointer goes into the vector, so it holds only until an entry is added or removed.
std::vector<SkinType>* OvensController::Find(Coord oven)
{
    auto found = std::ranges::find(_localDropParams, oven, &decltype(_localDropParams)::value_type::first);
    return found == _localDropParams.end() ? nullptr : &found->second;
}

void OvensController::AddLocalDropSkin(Coord oven, SkinType skinType)
{
    auto list = Find(oven);
    if (!list)
        list = &_localDropParams.emplace_back(oven, std::vector<SkinType>()).second;
    list->push_back(skinType);
}

bool OvensController::UpdateLocalDropParams(Coord oven, const std::vector<SkinType>& skinTypes)
{
    // Stops at the first skin without room, and then the old list stays.
    bool hasRoom = std::ranges::all_of(skinTypes, [this](SkinType skin) { return _skinController->MakeRoomFor(skin); });
    if (hasRoom) {
        if (auto list = Find(oven))
            *list = skinTypes;
        else
            _localDropParams.emplace_back(oven, skinTypes);
    }
    // Runs after a refusal too, when room may already have been asked for some of the skins.
    _skinController->RecalculateSkins();
    return hasRoom;
}

void OvensController::TryChangePosition(Coord currentPosition, Coord nextPosition)
{
    // Each entry is tested once, so two ovens trade places without one being moved back. If only
    // one of the places has a list, that list simply moves.
    for (auto& [oven, list] : _localDropParams)
        if (oven == currentPosition || oven == nextPosition)
            oven = oven == currentPosition ? nextPosition : currentPosition;
}

bool OvensController::TryGetSkinsFromOven(Coord oven, std::vector<SkinType>& skinTypes) const
{
    // The cast is needed because Find isn't const; the list is only read. Without an entry the
    // caller's vector is emptied.
    auto found = const_cast<OvensController*>(this)->Find(oven);
    skinTypes = found ? *found : std::vector<SkinType>();
    return found;
}

// In order of first appearance: lists A, B, A and C, B give A, B, C.
std::vector<SkinType> OvensController::GetUniqueSkinTypes() const
{
    std::vector<SkinType> skins;
    for (auto& [oven, list] : _localDropParams)
        for (auto skin : list)
            if (std::ranges::find(skins, skin) == skins.end())
                skins.push_back(skin);
    return skins;
}

void OvensController::Save()
{
    auto& row = *_levelsPanel->CurrentLevelButton();
    // Lists whose cell is gone or no longer an obstacle go first, so that each oven in the loop
    // below has a cell.
    std::erase_if(_localDropParams, [this](auto& entry) {
        auto item = _cells->TryGetValue(entry.first);
        return !item || !item->EditorCellData.IsObstacle();
    });
    bool hasOven =
        std::ranges::any_of(_cells->All(), [](auto& entry) { return entry.second->EditorCellData.IsObstacle(); });
    // Starts from an empty map, which drops the queues of ovens that no longer exist. A level that
    // has neither queues nor ovens stays without a map.
    if (row.LevelData.LocalDropParams || hasOven)
        row.LevelData.LocalDropParams.emplace();
    for (auto& [oven, skins] : _localDropParams) {
        std::vector<CellType> cellTypes;
        for (auto skin : skins)
            cellTypes.push_back(CellUtilities::GetCellType(skin, row.LevelData));
        (*_cells)[oven].EditorCellData.CellDurability = static_cast<std::uint16_t>(skins.size());
        row.SaveLocalDropData(oven, std::move(cellTypes));
    }
    // Comes last, as it copies the cells into the level together with the durability set above,
    // the length of the queue.
    _grid->SaveGridData();
}

} // namespace Corvanne::LevelEditor

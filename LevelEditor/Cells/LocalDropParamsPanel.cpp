/*
 * Keeps the elements of the panel and the drop list of one oven in step. Initialize builds an
 * element for each entry in the level; adding, removing or changing one makes UpdateOven send the
 * skins of all elements as a whole new list.
 */
#include "LevelEditor/Cells/LocalDropParamsPanel.hpp"

#include "LevelEditor/Grid/OvensController.hpp"
#include "LevelEditor/Levels/LevelPanelUtils.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(LocalDropParamsPanel);

void LocalDropParamsPanel::Initialize(Coord oven)
{
    _currentLocalDropObjectCoord = oven;
    auto& level = _levelsPanel->CurrentLevelButton()->LevelData;
    if (!level.LocalDropParams)
        level.LocalDropParams.emplace();
    std::vector<LocalDropData> datas;
    for (auto cellType : (*level.LocalDropParams)[oven])
        datas.push_back({LevelPanelUtils::SkinOf(cellType, level)});
    FillPanel(datas);
}

void LocalDropParamsPanel::FillPanel(const std::vector<LocalDropData>& dropDatas)
{
    ClearPanel();
    for (auto& data : dropDatas)
        AddElement(data.SkinType);
}

void LocalDropParamsPanel::AddElement(SkinType skin)
{
    auto& element = CreateDropObject({skin}, _config->LocalDropElement);
    element.UntilDestroyed() += element.OnSkinChange().Subscribe([this](auto&) { UpdateOven(); });
}

void LocalDropParamsPanel::AddCellDrop()
{
    // A new element repeats the last one's skin.
    AddElement(DropPanelElements().empty() ? SkinType::Donut01 : DropPanelElements().back()->CurrentSkin);
    UpdateOven();
}

void LocalDropParamsPanel::OnRemove(LocalDropElement& element)
{
    // The base class goes first, since UpdateOven sends whatever elements the panel still holds.
    DropPanel::OnRemove(element);
    UpdateOven();
}

void LocalDropParamsPanel::UpdateOven()
{
    std::vector<SkinType> skins;
    for (auto& element : DropPanelElements())
        skins.push_back(element->CurrentSkin);
    // If the list isn't accepted, the panel is built again from the level's data.
    if (!_ovensController->UpdateLocalDropParams(_currentLocalDropObjectCoord, skins))
        Initialize(_currentLocalDropObjectCoord);
}

} // namespace Corvanne::LevelEditor

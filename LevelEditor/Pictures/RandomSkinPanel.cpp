/*
 * Keeps the current level button's random skins in step with the entries shown. Adding, changing
 * or removing an entry ends in Save, which hands over the whole list, while FillPanel builds
 * entries without saving.
 */
#include "LevelEditor/Pictures/RandomSkinPanel.hpp"

#include "LevelEditor/Levels/LevelPanelUtils.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(RandomSkinPanel);

void RandomSkinPanel::FillPanel(const std::vector<RandomSkinData>& dropDatas)
{
    ClearPanel();
    for (auto& data : dropDatas)
        AddElement(data);
}

void RandomSkinPanel::AddElement(const RandomSkinData& data)
{
    auto& element = CreateDropObject(data, _config->RandomSkinElement);
    element.UntilDestroyed() += element.OnSkinChange().Subscribe([this](auto&) { Save(); });
}

void RandomSkinPanel::AddCellDrop()
{
    auto unused = LevelPanelUtils::GetUnusedSkins(_levelsPanel->CurrentLevelButton()->LevelData);
    if (unused.empty())
        return;
    AddElement({unused.front()});
    Save();
}

void RandomSkinPanel::OnRemove(RandomSkinElement& element)
{
    // The base class takes the entry off the list first, so Save writes the pool without it.
    DropPanel::OnRemove(element);
    Save();
}

void RandomSkinPanel::Save() { _levelsPanel->CurrentLevelButton()->SaveRandomSkinsData(GetPanelDropDatas()); }

void RandomSkinPanel::Recalculate(const std::vector<SkinParam>& slots)
{
    for (auto& slot : slots)
        for (auto& element : DropPanelElements())
            if (element->DropData.SkinType == slot.SkinType) {
                OnRemove(*element);
                // OnRemove erased from the vector that this loop walks, so its iterators are no
                // longer valid and the loop must end here. Each slot thus removes at most one
                // entry.
                break;
            }
}

} // namespace Corvanne::LevelEditor

/*
 * Shows the level's rewards and writes the whole list back to the current level after an edit, an
 * addition or a removal. Filling the panel saves nothing, as it goes through AddElement alone.
 */
#include "LevelEditor/Rewards/RewardsDropPanel.hpp"

#include "LevelEditor/Levels/LevelsPanel.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(RewardsDropPanel);

void RewardsDropPanel::FillPanel(const std::vector<RewardData>& dropDatas)
{
    ClearPanel();
    for (auto& data : dropDatas)
        AddElement(data);
}

void RewardsDropPanel::AddElement(const RewardData& data)
{
    auto& element = CreateDropObject(data, _config->RewardDropElement);
    element.UntilDestroyed() += element.OnChange().Subscribe([this](auto&) { Save(); });
}

void RewardsDropPanel::AddCellDrop()
{
    AddElement({.Id = "", .Count = 1});
    Save();
}

void RewardsDropPanel::OnRemove(RewardDropElement& element)
{
    DropPanel::OnRemove(element);
    // The base removes the entry first, because Save gathers what the panel holds.
    Save();
}

void RewardsDropPanel::Save() { _levelsPanel->CurrentLevelButton()->SaveRewardsData(GetPanelDropDatas()); }

} // namespace Corvanne::LevelEditor

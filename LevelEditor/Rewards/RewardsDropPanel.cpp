#include "LevelEditor/Rewards/RewardsDropPanel.hpp"

#include "LevelEditor/Levels/LevelsPanel.hpp"

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(RewardsDropPanel);

void RewardsDropPanel::FillPanel(const std::vector<RewardData>& dropDatas)
{
    ClearPanel();
    for (std::size_t i = 0; i < dropDatas.size(); ++i) {
        auto& element = CreateDropObject(dropDatas[i], _config->RewardDropElement);
        element.UntilDestroyed() += element.OnChange().Subscribe([this, i](auto& changed) {
            auto& rewards = _levelsPanel->CurrentLevelButton()->LevelData.Rewards;
            if (rewards && i < rewards->size())
                (*rewards)[i] = changed.DropData;
        });
    }
}

void RewardsDropPanel::AddCellDrop() { CreateDropObject({}, _config->RewardDropElement); }

} // namespace Corvanne::LevelEditor

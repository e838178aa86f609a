#pragma once

#include "LevelEditor/Panels/DropPanel.hpp"
#include "LevelEditor/Rewards/RewardDropElement.hpp"

namespace Corvanne::LevelEditor {

class LevelsPanel;

// The rewards of the level. What is changed in an entry reaches the level at once; added and removed entries reach it
// when another level is selected or the pack is saved.
class RewardsDropPanel final : public DropPanel<RewardDropElement, RewardData> {
public:
    void FillPanel(const std::vector<RewardData>& dropDatas) override;
    void AddCellDrop() override;

private:
    Need<LevelsPanel> _levelsPanel{this};
};

} // namespace Corvanne::LevelEditor

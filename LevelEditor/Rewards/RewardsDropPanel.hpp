#pragma once

#include "LevelEditor/Panels/DropPanel.hpp"
#include "LevelEditor/Rewards/RewardDropElement.hpp"

namespace Corvanne::LevelEditor {

class LevelsPanel;

// The rewards of the level. Every change reaches the level at once, so that nothing is lost when it is shown anew.
class RewardsDropPanel final : public DropPanel<RewardDropElement, RewardData> {
public:
    void FillPanel(const std::vector<RewardData>& dropDatas) override;
    void AddCellDrop() override;
    void OnRemove(RewardDropElement& element) override;

private:
    void AddElement(const RewardData& data);
    void Save();

    Need<LevelsPanel> _levelsPanel{this};
};

} // namespace Corvanne::LevelEditor

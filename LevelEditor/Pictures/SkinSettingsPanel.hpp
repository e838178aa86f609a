#pragma once

#include "LevelEditor/Grid/SkinController.hpp"
#include "LevelEditor/Panels/DropPanel.hpp"
#include "LevelEditor/Pictures/RandomSkinPanel.hpp"
#include "LevelEditor/Pictures/SkinSettingsElement.hpp"

namespace Corvanne::LevelEditor {

// Lists the pictures of the level's kinds of tiles. The kinds follow from what is painted, so none is added here.
class SkinSettingsPanel final : public DropPanel<SkinSettingsElement, SkinSettingsData> {
public:
    void Initialize() override;
    void Dispose() override;
    void OnSkinRecalculated(const std::vector<SkinParam>& slots);
    void FillPanel(const std::vector<SkinSettingsData>& dropDatas) override;
    void AddCellDrop() override {}

private:
    void SkinSettingsChange(const SkinSettingsElement& element);
    Task<> Save(SkinType oldSkin, SkinType newSkin);

    Need<LevelsPanel> _levelsPanel{this};
    Need<SkinController> _skinController{this};
    Need<RandomSkinPanel> _randomSkinPanel{this};
    Subscription _recalculation;
};

} // namespace Corvanne::LevelEditor

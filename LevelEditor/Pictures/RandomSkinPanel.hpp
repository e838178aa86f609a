#pragma once

#include "LevelEditor/Panels/DropPanel.hpp"
#include "LevelEditor/Pictures/RandomSkinElement.hpp"

namespace Corvanne::LevelEditor {

// The level's pool of random pictures.
class RandomSkinPanel final : public DropPanel<RandomSkinElement, RandomSkinData> {
public:
    void FillPanel(const std::vector<RandomSkinData>& dropDatas) override;
    void AddCellDrop() override;
    void OnRemove(RandomSkinElement& element) override;
    void Save();
    // A picture that a kind of tile has now leaves the pool.
    void Recalculate(const std::vector<SkinParam>& slots);

private:
    void AddElement(const RandomSkinData& data);

    Need<LevelsPanel> _levelsPanel{this};
};

} // namespace Corvanne::LevelEditor

/*
 * Declares a drop panel for a single oven, in which the edits of the user are passed on to the
 * ovens controller at once.
 */
#pragma once

#include "LevelEditor/Cells/LocalDropElement.hpp"
#include "LevelEditor/Panels/DropPanel.hpp"

namespace Corvanne::LevelEditor {

class OvensController;

// The tiles that the shown oven bakes, in their order.
class LocalDropParamsPanel final : public DropPanel<LocalDropElement, LocalDropData> {
public:
    using DropPanel::Initialize;
    void Initialize(Coord oven);
    void FillPanel(const std::vector<LocalDropData>& dropDatas) override;
    void AddCellDrop() override;
    void OnRemove(LocalDropElement& element) override;
    void UpdateOven();

private:
    void AddElement(SkinType skin);

    // Set by Initialize(Coord), which has to run before an edit, since UpdateOven writes to this
    // place.
    Coord _currentLocalDropObjectCoord;
    Need<LevelsPanel> _levelsPanel{this};
    Need<OvensController> _ovensController{this};
};

} // namespace Corvanne::LevelEditor

#pragma once

#include "Engine/Widgets/Toggle.hpp"
#include "LevelEditor/Cells/LocalDropParamsPanel.hpp"

namespace Corvanne::LevelEditor {

class GridCellObject;
class GridCellObjectsContainer;
class GridCellObjectsInputController;
class GridFieldController;

// Shows the cell that was clicked last: what lies on a tile, whether it can be lifted, or what an oven bakes. Every
// change reaches the level at once.
class CellObjectSettings final : public Component, public IInitializable, public IDisposable {
public:
    static constexpr int MinInputValue = 1;

    void Initialize() override;
    void Dispose() override { _listeners.Clear(); }
    void InitializeCellObjectSettings(GridCellObject& cellObject);
    void OnFeatTypeDropChange();
    void OnFeatDurabilityChange() { UpdateCell(true, false); }
    void SetDirtyState() { UpdateCell(false, true); }
    static void Describe(MemberTable& table);

private:
    void InitializeRegularCellObjectSettings();
    void InitializeOvenCellObjectSettings();
    void UpdateCell(bool updateFeat, bool updateDirty);
    std::uint16_t GetCellFeatDurability(FeatType feat) const;

    Handle<Node> _root, _featSection, _dirtySection;
    Handle<Dropdown> _featDropDown;
    Handle<InputField> _featDurabilityInput;
    Handle<Toggle> _dirtyToggle;
    Handle<LocalDropParamsPanel> _localDropParamsPanel;
    Handle<GridCellObject> _currentCellObject;
    Need<GridFieldController> _grid{this};
    Need<GridCellObjectsContainer> _cells{this};
    Need<GridCellObjectsInputController> _input{this};
    Need<LevelsPanel> _levelsPanel{this};
    Disposables _listeners;
};

} // namespace Corvanne::LevelEditor

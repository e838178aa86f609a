#pragma once

#include "Engine/Input/Keys.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "LevelEditor/Panels/PaletteButtons.hpp"
#include "LevelEditor/Panels/SelectablePanel.hpp"

namespace Corvanne::LevelEditor {

// Chooses how a click on the grid paints: with the other palettes, or an empty slot, no cell, or an extra slot. One
// tool is always chosen; the keys 1 to 4 choose it, too.
class ToolsSelectablePanel final : public SelectablePanel<ToolSelectableButton, ToolsType> {
public:
    // Takes the text of a pressed key; the same one counts once.
    void OnKeyDown(const std::string& key);
    void OnSelectableEditorButtonClick(ToolSelectableButton& button) override;
    static void Describe(MemberTable& table);

private:
    void InitializeButtons() override;
    void TakeKey(Key key);

    Handle<ToolSelectableButton> _selectionButton, _additionalCellButton, _emptyButton, _voidButton;
    std::vector<Handle<CanvasGroup>> _palettes; // only "Paint" paints with them
    std::string _currentKey;
};

} // namespace Corvanne::LevelEditor

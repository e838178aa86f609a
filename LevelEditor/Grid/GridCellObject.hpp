#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/Label.hpp"
#include "LevelEditor/Grid/ColorType.hpp"
#include "LevelEditor/Grid/InteractableGridCellObject.hpp"

namespace Corvanne::LevelEditor {

class LevelsPanel;

// The picture of one cell of the grid, on the colour of its box. The arrow shows which way the cell lies, and a click
// on it turns the cell.
class GridCellObject final : public InteractableGridCellObject {
public:
    CellData EditorCellData;
    Coord Position;
    LevelEditor::ColorType ColorType{};

    // With the turned cell.
    const Subject<GridCellObject&, const CellData&>& RotateClick() const { return _rotateClick; }

    void Initialize(const CellData& cell);
    void UpdateItem(const CellData& cell);
    void UpdateItem() { UpdateItem(CellData(EditorCellData)); }
    void SetBoxColor(LevelEditor::ColorType color);
    // A bar across the side at which tiles are lifted and dropped, if the cell is the last of its box.
    void ShowOpenEnd(bool isLying);
    // The lower half of a two-cell tile is covered by the upper one.
    void HideRoot() { _root->SetActive(false); }

    static void Describe(MemberTable& table);

private:
    void Drag(const PointerEvent& event) override;
    void SetGraphics();
    void UpdateText();
    void Rotate();

    Handle<Node> _root, _end;
    Handle<Image> _icon, _background, _featIcon;
    Handle<Label> _text;
    Handle<RotateButton> _rotateButton;
    Need<IconsConfig> _iconsConfig{this};
    Need<LevelsPanel> _levelsPanel{this};
    Subject<GridCellObject&, const CellData&> _rotateClick;
};

} // namespace Corvanne::LevelEditor

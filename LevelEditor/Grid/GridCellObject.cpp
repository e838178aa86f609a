/*
 * Turns the data of a cell into its icon, feat, background, arrow and label. New data comes in
 * through UpdateItem, which draws these again, while the box colour and the end bar are set from
 * outside afterwards. Turning works the other way: the cell isn't changed here, but a turned copy
 * is published, and the listener puts it in place.
 */
#include "LevelEditor/Grid/GridCellObject.hpp"

#include "LevelEditor/Levels/LevelPanelUtils.hpp"
#include "LevelEditor/Levels/LevelsPanel.hpp"

#include <fmt/format.h>

namespace Corvanne::LevelEditor {

SCENE_COMPONENT(GridCellObject);

void GridCellObject::Describe(MemberTable& table)
{
    table.Member("Root", &GridCellObject::_root).Required();
    table.Member("End", &GridCellObject::_end).Required();
    table.Member("Icon", &GridCellObject::_icon).Required();
    table.Member("Background", &GridCellObject::_background).Required();
    table.Member("FeatIcon", &GridCellObject::_featIcon).Required();
    table.Member("Text", &GridCellObject::_text).Required();
    table.Member("RotateButton", &GridCellObject::_rotateButton).Required();
}

// To be called once: each call adds another listener to the arrow, and one click would then
// publish several turns. Position must be set before, as the label shows it.
void GridCellObject::Initialize(const CellData& cell)
{
    UpdateItem(cell);
    UntilDestroyed() += _rotateButton->ClickObservable().Subscribe([this](auto&, PointerButton button) {
        if (button == PointerButton::Left)
            Rotate();
    });
}

void GridCellObject::UpdateItem(const CellData& cell)
{
    EditorCellData = cell;
    UpdateText();
    SetGraphics();
}

void GridCellObject::UpdateText()
{
    bool isRandom = EditorCellData.CellType == CellType::AnyCell; // it has no picture
    _text->Text = fmt::format("{}{}:{}", isRandom ? "any  " : "", Position.X, Position.Y);
}

void GridCellObject::SetGraphics()
{
    auto& cell = EditorCellData;
    // The skin is looked up in the level that is chosen now, so the picture depends on that level
    // and not on the cell alone.
    auto skin = LevelPanelUtils::SkinOf(cell.CellType, _levelsPanel->CurrentLevelButton()->LevelData);
    _icon->Sprite = skin != SkinType::None                     ? _iconsConfig->GetSkinIcon(skin)
                    : cell.IsObstacle()                        ? _iconsConfig->GetObstacleIcon(cell.CellType)
                    : cell.CellType == CellType::AdditionalBox ? Sprite("Art/Board/plate.svg")
                                                               : Sprite();
    _icon->SetEnabled(static_cast<bool>(_icon->Sprite));
    _featIcon->GetNode().SetActive(cell.HasFeat());
    if (cell.HasFeat())
        _featIcon->Sprite = _iconsConfig->GetFeatIcon(cell.FeatType);
    _background->SetEnabled(!cell.IsVoid());
    _rotateButton->GetNode().SetActive(cell.IsRegular());
    // The value of CellDirection is the index, so a new direction needs its angle at the same
    // place here; Left, at index 2, turns by 90.
    constexpr std::array turns{0.f, 180.f, 90.f, -90.f, 0.f}; // None, Bottom, Left, Right, Top
    _rotateButton->GetNode().SetLocalRotation(turns[static_cast<std::size_t>(cell.CellDirection)]);
}

void GridCellObject::SetBoxColor(LevelEditor::ColorType color)
{
    // GenerateBoxes takes None here as "not yet in a box".
    ColorType = color;
    _background->Color = ColorExtension::ToColor(color);
    // The bar goes with each new colour, so ShowOpenEnd has to follow the colouring.
    _end->SetActive(false);
}

void GridCellObject::ShowOpenEnd(bool isLying)
{
    _end->SetActive(true);
    _end->SetLocalRotation(isLying ? 90.f : 0.f);
}

void GridCellObject::Drag(const PointerEvent& event)
{
    auto& node = GetNode();
    node.SetSiblingIndex(std::numeric_limits<int>::max()); // above all others
    node.SetWorldPosition({event.World().Flat(), node.WorldPosition().z});
}

// Repeated clicks go from Top to Left, Bottom, Right and back to Top; None goes to Right.
void GridCellObject::Rotate()
{
    auto turned = EditorCellData;
    switch (turned.CellDirection) {
    case CellDirection::Left:
        turned.CellDirection = CellDirection::Bottom;
        break;
    case CellDirection::Right:
        turned.CellDirection = CellDirection::Top;
        break;
    case CellDirection::Top:
        turned.CellDirection = CellDirection::Left;
        break;
    default:
        turned.CellDirection = CellDirection::Right;
    }
    // This is the last step, since the listener may replace this very object.
    _rotateClick.Publish(*this, turned);
}

} // namespace Corvanne::LevelEditor

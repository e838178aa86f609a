/*
 * Draws one cell's share of a box frame from the cells around it. Setup stores the cell, decides
 * whether it shows an add button, and then picks the picture, its size and the place of the
 * ribbon; Change does the same and also plays what accompanies the opening of a slot. Initialize
 * must come first, since the sizes are read through the box. Touches on the button leave through
 * the item's own subjects together with the cell's data.
 */
#include "Game/Board/Boxes/BoxBackgroundItem.hpp"

#include "Engine/Scene/Templates.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/Boxes/BoxObject.hpp"
#include "Game/Board/Boxes/BoxUtils.hpp"
#include "Game/Board/Boxes/ButtonBackgroundPart.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BoxBackgroundItem);

namespace {

// Which picture fits a cell with these neighbours in its box.
const Sprite& PieceFor(const BoxBackgroundPieces& pieces, bool left, bool right, bool top, bool bottom)
{
    // Neighbours on two opposite sides mean a middle piece, so these tests come before the ends.
    // Further down one neighbour is left at most in a straight box: a cell with one only below it
    // is the top end.
    if (top && bottom)
        return pieces.VerticalPart;
    if (left && right)
        return pieces.HorizontalPart;
    return bottom  ? pieces.TopCorner
           : top   ? pieces.BottomCorner
           : left  ? pieces.RightCorner
           : right ? pieces.LeftCorner
                   : pieces.Fill;
}

// What a locked slot shows: of several in one box only the next to be opened has the button.
BackgroundPartType PartTypeOf(const BoxBackgroundData& data, const std::vector<BoxBackgroundData>& items)
{
    // Open cells, and all cells of a box that needs separators, are plain whatever their place.
    if (data.Type == BoxBackgroundType::General || BoxUtils::IsNeedSeparators(items))
        return BackgroundPartType::Default;
    // In a row slots are opened from the left, in a column from the top.
    int order = BoxUtils::GetBoxDirection(items) == BoxDirection::Vertical ? 1 : -1;
    auto place = [order](Coord coord) { return order * (coord.X + coord.Y); };
    bool isFirst = std::ranges::all_of(items, [&](auto& item) {
        return item.Type == BoxBackgroundType::General || place(data.Coord) <= place(item.Coord);
    });
    return isFirst ? BackgroundPartType::Button : BackgroundPartType::None;
}

} // namespace

void BoxBackgroundPieces::Describe(MemberTable& table)
{
    table.Member("Fill", &BoxBackgroundPieces::Fill);
    table.Member("RightCorner", &BoxBackgroundPieces::RightCorner);
    table.Member("LeftCorner", &BoxBackgroundPieces::LeftCorner);
    table.Member("TopCorner", &BoxBackgroundPieces::TopCorner);
    table.Member("BottomCorner", &BoxBackgroundPieces::BottomCorner);
    table.Member("HorizontalPart", &BoxBackgroundPieces::HorizontalPart);
    table.Member("VerticalPart", &BoxBackgroundPieces::VerticalPart);
}

void BoxBackgroundItem::Describe(MemberTable& table)
{
    table.Member("Picture", &BoxBackgroundItem::_picture).Required();
    table.Member("Pieces", &BoxBackgroundItem::_pieces);
    table.Member("Place", &BoxBackgroundItem::_place);
    table.Member("Open", &BoxBackgroundItem::_open);
    table.Member("Locked", &BoxBackgroundItem::_locked);
    table.Member("Button", &BoxBackgroundItem::_button);
    table.Member("Opening", &BoxBackgroundItem::_opening);
    table.Member("Ribbon", &BoxBackgroundItem::_ribbon);
    table.Member("Ends", &BoxBackgroundItem::_ends);
    table.Member("Widest", &BoxBackgroundItem::_widest);
}

void BoxBackgroundItem::Dispose()
{
    RemoveButton();
    _box = nullptr;
}

void BoxBackgroundItem::Setup(const BoxBackgroundData& data, const std::vector<BoxBackgroundData>& items)
{
    _data = data;
    _partType = PartTypeOf(data, items);
    ShowPiece(items);
    // A button that is already there stays, so another Setup neither restarts it nor drops its
    // subscriptions.
    if (_partType != BackgroundPartType::Button || _button.empty())
        RemoveButton();
    else if (!_shownButton)
        ShowButton();
}

Task<> BoxBackgroundItem::Change(BoxBackgroundData data, std::vector<BoxBackgroundData> items)
{
    // Noted before Setup, which may create or remove the button.
    bool hadButton = _shownButton != nullptr;
    // Compares the old data with the new, so it has to run before Setup overwrites _data. The
    // effect hangs on the parent, beside this piece, and does not depend on whether the piece is
    // active.
    if (_data.Type == BoxBackgroundType::AdditionalBox && data.Type == BoxBackgroundType::General && !_opening.empty())
        Templates::Spawn(_opening, GetNode().Parent()).SetLocalPosition(GetNode().LocalPosition());
    Setup(data, items);
    if (_shownButton && !hadButton)
        co_await _shownButton->ShowChange();
}

void BoxBackgroundItem::ShowPiece(const std::vector<BoxBackgroundData>& items)
{
    // Looks around _data.Coord, which Setup must have stored by now.
    auto has = [&](int x, int y) {
        return std::ranges::count(items, _data.Coord + Coord{x, y}, &BoxBackgroundData::Coord) > 0;
    };
    bool left = has(-1, 0), right = has(1, 0), top = has(0, 1), bottom = has(0, -1);
    _picture->Sprite = PieceFor(_pieces, left, right, top, bottom);
    _picture->IsJoined = true;
    if (_place)
        _place->Sprite = _data.Type == BoxBackgroundType::AdditionalBox ? _locked : _open;

    auto& board = _box->BoardSettings();
    float height = board.OffsetY(), width = board.OffsetX();
    // Only cells without a neighbour at their side are narrowed; in a row the pieces need the full
    // step to meet.
    if (!left && !right)
        width = std::min(width, _widest);
    // Only the free ends of a column, or of a single cell, reach beyond the cells.
    float above = left || right || top ? 0 : _ends, below = left || right || bottom ? 0 : _ends;
    _picture->Size = {width, height + above + below};
    // Keeps the middle of the cell on the node although the picture grows to one side. With height
    // 2 and ends of 0.18 the top of a column is 2.18 high and its pivot 1 / 2.18, about 0.46; a
    // single cell is 2.36 high and stays at 0.5.
    _picture->Pivot.y = (height / 2 + below) / _picture->Size.y;
    if (_ribbon)
        PlaceRibbon(items, left || right, {width, height});
}

// Across the middle of the box.
void BoxBackgroundItem::PlaceRibbon(const std::vector<BoxBackgroundData>& items, bool isRow, Vector2 cell)
{
    // Counts from the left in a row and from the top in a column, where Y falls.
    auto order = [](auto& item) { return item.Coord.X - item.Coord.Y; };
    auto before = std::ranges::count_if(items, [&](auto& item) { return order(item) < order(_data); });
    // One piece of the box shows the ribbon. Of 3 cells it is the one with 1 before it, exactly in
    // the middle; of 4 it is also the one with 1 before it, and half a cell more brings the ribbon
    // to the middle.
    _ribbon->SetActive(before == (std::ssize(items) - 1) / 2);
    auto middle = std::ssize(items) % 2 == 0 ? 0.5f : 0; // of the box, in cells from this one's
    _ribbon->SetLocalPosition(isRow ? Vector2{cell.x * middle, 0} : Vector2{0, -cell.y * middle});
    _ribbon->SetLocalRotation(isRow ? 90 : 0);
    _ribbon->SetLocalScale(Vector2{1, 1} * (isRow ? cell.y : cell.x));
}

void BoxBackgroundItem::ShowButton()
{
    auto& node = Templates::Spawn(_button, &GetNode());
    auto& button = node.Require<ButtonBackgroundPart>();
    _shownButton = button;
    // The subscriptions belong to the button and end with it. The handlers read _data when the
    // touch comes, so they report the latest data and not that of the moment the button appeared.
    button.UntilDestroyed() += button.Entered().Subscribe([this](PointerEvent& event) { _onTarget(_data, event); });
    button.UntilDestroyed() += button.Exited().Subscribe([this](PointerEvent& event) { _onUnTarget(_data, event); });
    button.UntilDestroyed() += button.Clicked().Subscribe([this](PointerEvent& event) { _onSelect(_data, event); });
    button.Initialize(*_box);
    _onBoosterTargetUpdated(&button.BoosterPoint());
}

void BoxBackgroundItem::RemoveButton()
{
    if (_shownButton)
        _shownButton->GetNode().Destroy();
    _shownButton = nullptr;
}

bool BoxBackgroundItem::HideIfPackaged(Vector3 packagedPoint)
{
    // A piece once hidden stays hidden, even if the point moves down again; nothing here shows it
    // anew.
    if (!GetNode().IsActive())
        return true;
    bool isCovered = packagedPoint.y >= GetNode().WorldPosition().y;
    GetNode().SetActive(!isCovered);
    return isCovered;
}

} // namespace Corvanne::Pimbrel

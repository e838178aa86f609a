#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Input/PointerEvent.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Game/Board/Boxes/BoxTypes.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

class ButtonBackgroundPart;
struct IBoxObject;

// The seven pictures from which every straight box can be put together, cell by cell.
struct BoxBackgroundPieces {
    Sprite Fill;                    // a box of one cell
    Sprite RightCorner, LeftCorner; // the ends of a row
    Sprite TopCorner, BottomCorner; // the ends of a column
    Sprite HorizontalPart, VerticalPart;

    static void Describe(MemberTable& table);
};

// The piece of a box's frame on one cell. It draws itself from the shape of the whole box, so that the pieces join; on
// a box that can still grow, the next locked slot carries the add button.
class BoxBackgroundItem final : public Component {
public:
    void Initialize(IBoxObject& box) { _box = &box; }
    void Dispose();

    // The items are all cells of the box, this one included.
    void Setup(const BoxBackgroundData& data, const std::vector<BoxBackgroundData>& items);
    // The same; ends when an add button that has moved here has shown itself.
    Task<> Change(BoxBackgroundData data, std::vector<BoxBackgroundData> items);

    const BoxBackgroundData& Data() const { return _data; }
    BackgroundPartType GetPartType() const { return _partType; }
    // Hides the piece once a package has swallowed it; answers whether it is hidden.
    bool HideIfPackaged(Vector3 packagedPoint);

    // The finger came to, left or tapped the add button of this cell.
    Subject<const BoxBackgroundData&, PointerEvent&>& OnTarget() { return _onTarget; }
    Subject<const BoxBackgroundData&, PointerEvent&>& OnUnTarget() { return _onUnTarget; }
    Subject<const BoxBackgroundData&, PointerEvent&>& OnSelect() { return _onSelect; }
    // Where bought plates are to fly.
    Subject<Node*>& OnBoosterTargetUpdated() { return _onBoosterTargetUpdated; }

    static void Describe(MemberTable& table);

private:
    void ShowPiece(const std::vector<BoxBackgroundData>& items);
    void PlaceRibbon(const std::vector<BoxBackgroundData>& items, bool isRow, Vector2 cell);
    void ShowButton();
    void RemoveButton();

    Handle<SpriteRenderer> _picture, _place; // the frame, and what lies on it wherever a sweet can stand
    BoxBackgroundPieces _pieces;
    Sprite _open, _locked; // how a place looks
    std::string _button;   // template of the add button; without one the piece never has it
    std::string _opening;  // template of what is seen when a locked slot opens
    Handle<Node> _ribbon;  // what closes the whole box; drawn for one that is 1 wide
    float _ends = 0.18f;   // how far a column reaches beyond its cells, so that no tile touches its frame
    float _widest = 2.4f;  // of a column, where columns stand far apart

    IBoxObject* _box = nullptr;
    BoxBackgroundData _data;
    BackgroundPartType _partType = BackgroundPartType::Default;
    Handle<ButtonBackgroundPart> _shownButton;
    Subject<const BoxBackgroundData&, PointerEvent&> _onTarget, _onUnTarget, _onSelect;
    Subject<Node*> _onBoosterTargetUpdated;
};

} // namespace Corvanne::Pimbrel

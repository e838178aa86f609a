#pragma once

#include "Game/Board/BoardItem.hpp"
#include "Game/Board/IMaskable.hpp"

namespace Corvanne {
class BoxCollider;
}

namespace Corvanne::Pimbrel {

// The view of one cell. Every cell of every box has one, free and locked slots included; those need no more than this.
// The second cell of a two-cell tile has a view of its own that shows nothing.
class CellObject : public BoardItem,
                   public IMaskable,
                   public IPointerDown,
                   public IPointerUp,
                   public IPointerEnter,
                   public IPointerExit,
                   public IDrag {
public:
    // The finger on this view.
    const Subject<CellObject&, PointerEvent&>& OnPointerEnterEvent() const { return _onPointerEnterEvent; }
    const Subject<CellObject&, PointerEvent&>& OnPointerExitEvent() const { return _onPointerExitEvent; }
    const Subject<CellObject&, PointerEvent&>& OnPointerDownEvent() const { return _onPointerDownEvent; }
    const Subject<CellObject&, PointerEvent&>& OnPointerUpEvent() const { return _onPointerUpEvent; }
    const Subject<CellObject&, PointerEvent&>& OnDragEvent() const { return _onDragEvent; }

    bool Locked = false;    // a tutorial forbids to press it
    bool CanTarget = false; // it shows through a tutorial's mask, and takes tiles although it is locked
    bool IsHolding = false; // an oven is at work on it; it can't be pressed
    bool TakesTiles() const { return !Locked || CanTarget; }

    void Initialize(const MergesCell& info, SkinType skin) override;
    bool IsBase() const { return _info.ParentCell == Gameplay::CellOffset{}; } // not the second cell of a tile
    SkinType Skin() const { return _skin; }
    BoxCollider& Collider() const { return *_collider; }

    // A dragged view lets the finger through to what lies under it.
    void ShowDragEffect() override;
    void HideDragEffect() override;
    virtual void SetActiveState(bool active) {}
    // A cover was taken off the cell.
    virtual void AnimateActiveState() { SetActiveState(true); }
    // The ice on the cell was hit, or got a layer back from an undo.
    virtual void ShowIceShaking() {}
    virtual void ShowIceUndo() {}

    int MaskOrder() const override { return _maskOrder; }
    void ApplyMask(int order) override;
    void ClearMask() override;

    void OnPointerDown(PointerEvent& event) override { _onPointerDownEvent(*this, event); }
    void OnPointerUp(PointerEvent& event) override { _onPointerUpEvent(*this, event); }
    void OnPointerEnter(PointerEvent& event) override { _onPointerEnterEvent(*this, event); }
    void OnPointerExit(PointerEvent& event) override { _onPointerExitEvent(*this, event); }
    void OnDrag(PointerEvent& event) override { _onDragEvent(*this, event); }
    static void Describe(MemberTable& table);

protected:
    void Dispose() override { ClearMask(); }
    // Shows the picture.
    virtual void SetupSkin(SkinType skin) {}

    Handle<BoxCollider> _collider;

private:
    Subject<CellObject&, PointerEvent&> _onPointerEnterEvent, _onPointerExitEvent, _onPointerDownEvent,
        _onPointerUpEvent, _onDragEvent;

    SkinType _skin = SkinType::None;
    int _maskOrder = 0;
};

} // namespace Corvanne::Pimbrel

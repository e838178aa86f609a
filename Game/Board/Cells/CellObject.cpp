/*
 * Holds what cell views share: resetting a reused view, fitting its collider, and raising its
 * drawing order for a mask.
 */
#include "Game/Board/Cells/CellObject.hpp"

#include "Engine/Input/BoxCollider.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Configs/MergesConfig.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CellObject);

void CellObject::Initialize(const MergesCell& info, SkinType skin)
{
    BoardItem::Initialize(info, skin);
    Locked = IsHolding = false;
    _skin = skin;
    _collider->Size = {_boardSettings->OffsetX(), _boardSettings->OffsetY()}; // no gap up to the next one
    // Comes after the default collider size, because a tile's SetupSkin replaces that size with
    // one that spans its cells.
    SetupSkin(skin);
    HideDragEffect();
    _root->SetActive(IsBase());
}

void CellObject::ShowDragEffect()
{
    _collider->SetEnabled(false);
    BoardItem::ShowDragEffect();
}

void CellObject::HideDragEffect() { _collider->SetEnabled(IsBase()); }

void CellObject::ApplyMask(int order)
{
    _maskOrder += order;
    AddOrder(order);
}

// After ApplyMask(5) and ApplyMask(3) this takes back 8; the sum is zeroed, so a second call takes
// back 0.
void CellObject::ClearMask() { AddOrder(-std::exchange(_maskOrder, 0)); }

void CellObject::Describe(MemberTable& table)
{
    BoardItem::Describe(table);
    table.Member("Collider", &CellObject::_collider).Required();
}

} // namespace Corvanne::Pimbrel

/*
 * Listens to the pointer events of up to two locks and repeats each one on the cells under the
 * same screen point.
 */
#include "Game/Tutorial/CellLockRaycaster.hpp"

#include "Engine/Input/EventSystem.hpp"
#include "Game/Board/Cells/CellObject.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(LockRaycaster);

void CellLockRaycaster::Initialize()
{
    // The two needs differ in type by their names; the casts give the list one type. Either lock
    // may be absent.
    for (LockRaycaster* lock : {static_cast<LockRaycaster*>(_currentLock), static_cast<LockRaycaster*>(_nextLock)}) {
        if (!lock)
            continue;
        _subscriptions +=
            lock->PointerDown().Subscribe([this](auto& pointer) { Pass(pointer, &CellObject::OnPointerDown); });
        _subscriptions +=
            lock->PointerUp().Subscribe([this](auto& pointer) { Pass(pointer, &CellObject::OnPointerUp); });
    }
}

void CellLockRaycaster::Pass(PointerEvent& pointer, void (CellObject::*take)(PointerEvent&)) const
{
    for (auto node : EventSystem::HitAll(pointer.ScreenPosition))
        if (auto cell = node->Get<CellObject>())
            (cell->*take)(pointer);
}

} // namespace Corvanne::Pimbrel

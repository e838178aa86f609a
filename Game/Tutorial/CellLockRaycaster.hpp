#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Game/Tutorial/LockRaycaster.hpp"

namespace Corvanne::Pimbrel {

class CellObject;

// Hands the taps that a LockRaycaster takes to the cells below it, where the CellLocker's marks decide.
class CellLockRaycaster final : public Object, public IInitializable, public IDisposable {
public:
    void Initialize() override;
    void Dispose() override { _subscriptions.Clear(); }

private:
    void Pass(PointerEvent& pointer, void (CellObject::*take)(PointerEvent&)) const;

    Need<LockRaycaster*, "CurrentLock"> _currentLock{this};
    Need<LockRaycaster*, "NextLock"> _nextLock{this};
    Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"

namespace Corvanne::Pimbrel {

class BackgroundMaskController;

// Darkens a scene as a whole. It knows nothing of cells, as CellLocker does.
class MaskLocker final : public Object {
public:
    void ApplyMask();
    void ClearMask();
    bool IsLocked() const { return _isLocked; }

private:
    Need<BackgroundMaskController> _background{this};
    bool _isLocked = false;
};

} // namespace Corvanne::Pimbrel

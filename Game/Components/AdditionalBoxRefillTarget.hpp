#pragma once

#include "Core/Money/Wallet/RefillTarget.hpp"

namespace Corvanne::Pimbrel {

// The counter of plates on the HUD, to which bought plates fly. The boxes on the board show what it shows.
class AdditionalBoxRefillTarget final : public Core::RefillTarget {
public:
    // Even when the count is the same as before.
    const Subject<int>& OnUpdateCurrentCount() const { return _onUpdateCurrentCount; }

    void UpdateCurrentCount(int count) override;

private:
    Subject<int> _onUpdateCurrentCount;
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"

#include <stop_token>

namespace Corvanne::Pimbrel {

// Thanks the player after a purchase or a reward, and tells others to wait until it is done. Nothing can be bought yet.
class PurchaseMadeHandler final : public Object {
public:
    const Property<bool>& IsInProgress() const { return _isInProgress; }
    // A cancellation ends the wait quietly.
    Task<> WaitWhileInProgress(std::stop_token) { return FinishedTask(); }

private:
    Property<bool> _isInProgress;
};

} // namespace Corvanne::Pimbrel

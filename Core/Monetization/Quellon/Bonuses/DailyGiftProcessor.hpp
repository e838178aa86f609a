#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"

#include <string>

namespace Corvanne::Core {

// Knows whether today's gift waits. Gifts come with the remote configuration; until then there are none.
class DailyGiftProcessor final : public Object {
public:
    const Property<bool>& IsAvailable() const { return _isAvailable; }
    Task<> ClaimIfPossible(std::string spot) { return FinishedTask(); }

private:
    Property<bool> _isAvailable;
};

} // namespace Corvanne::Core

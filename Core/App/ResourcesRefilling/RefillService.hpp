#pragma once

#include "Engine/Object.hpp"

namespace Corvanne::Core {

// Lets what the player earned fly to its counter. Amounts change at once for now, so nothing is ever on its way.
class RefillService final : public Object {
public:
    bool InProgress() const { return false; }
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"

#include <string>

namespace Corvanne::Core {

// Knows whether today's gift waits. Gifts come with the remote configuration; until then there are none.
class DailyGiftProcessor final : public Engine::Object {
public:
    const Engine::Property<bool>& IsAvailable() const { return _isAvailable; }
    Engine::Task<> ClaimIfPossible(std::string spot) { return Engine::FinishedTask(); }

private:
    Engine::Property<bool> _isAvailable;
};

} // namespace Corvanne::Core

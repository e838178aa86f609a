#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Component.hpp"

namespace Corvanne::Core {

// What a pass's panel does between a purchase and the look at what it has changed.
class BaseBattlePassPurchasePostprocessor : public Component {
public:
    virtual Task<> PurchasePostprocess() = 0;
};

} // namespace Corvanne::Core

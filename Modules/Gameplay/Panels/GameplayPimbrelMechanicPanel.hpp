#pragma once

#include "Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"

namespace Corvanne::Pimbrel {

// The screen of an order of the regular game. Controls of a scene may end the order at once.
class GameplayPimbrelMechanicPanel final : public GameplayMechanicPanelBase {
public:
    void OnSuccess();
    void OnFail();
    static void Describe(MemberTable& table);
};

} // namespace Corvanne::Pimbrel

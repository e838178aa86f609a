#pragma once

#include "Modules/Gameplay/Panels/GameplayMechanicPanelBase.hpp"

namespace Corvanne::Pimbrel {

// The screen of a day of the daily challenge.
class DailyChallengeGameplayMechanicPanel final : public GameplayMechanicPanelBase {
public:
    static void Describe(MemberTable& table) { Panel::Describe(table); }
};

} // namespace Corvanne::Pimbrel

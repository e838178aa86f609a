#pragma once

#include "Core/Base/Config/BattlePassConfig.hpp"
#include "Engine/Container/Need.hpp"

#include <string>

namespace Corvanne::Core {

class CreativePanel;
class IJsonSerializer;
template <class TPanel>
class IPanel;

// Knows which panel offers the premium pass, and at which taps it comes before the store.
class BattlePassPromoPanelProvider final : public Object {
public:
    static constexpr char PromoPlacementActivate[] = "activate";     // the large button
    static constexpr char PromoPlacementAdditional[] = "additional"; // the small ones
    static constexpr char PromoPlacementPaidTrack[] = "paid_track";  // a locked reward

    IPanel<CreativePanel>* GetPromoPanel() const; // null if there is none
    bool IsPromoPanelShouldBeDisplayed(const std::string& placement) const;

private:
    Need<BattlePassConfig> _battlePassConfig{this};
    Need<Container> _diContainer{this};
    Need<IJsonSerializer> _jsonSerializer{this};
};

} // namespace Corvanne::Core

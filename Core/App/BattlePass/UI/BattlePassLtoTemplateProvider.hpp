#pragma once

#include "Core/App/Config/BattlePassConfig.hpp"
#include "Core/Monetization/Quellon/LimitedTimeOffers/ILtoTemplateProvider.hpp"
#include "Core/UI/Panels/PanelIds.hpp"
#include "Engine/Container/Need.hpp"
#include "Utilities/DictionaryExtensions.hpp"

namespace Corvanne::Core {

// Gives battle passes their own badge. An offer asks for it with the attribute "custom_prefab" of its badge.
class BattlePassLtoTemplateProvider final : public Object, public ILtoTemplateProvider {
public:
    bool IsSupported(const Orbisk::LtoInfo& offer) const override
    {
        return !_battlePassConfig->BattlePassLtoTemplate.IsEmpty() && offer.BadgeCreative &&
               Utilities::DictionaryExtensions::GetString(offer.BadgeCreative->Attributes, "custom_prefab") ==
                   PanelIds::BattlePassLtoTemplate;
    }
    Task<std::string> GetLtoTemplate() override
    {
        return FinishedTask(_battlePassConfig->BattlePassLtoTemplate.RuntimeKey());
    }

private:
    Need<BattlePassConfig> _battlePassConfig{this};
};

} // namespace Corvanne::Core

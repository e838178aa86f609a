/*
 * Tells whether an offer wants the battle pass badge, gives the key of that badge's template, and
 * makes up an offer for a pass that has ended with rewards still waiting. The made-up offer
 * carries the same attribute that IsSupported looks for, so it passes the same test as one from a
 * campaign.
 */
#pragma once

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Config/BattlePassConfig.hpp"
#include "Core/Offers/BattlePass/BattlePassService.hpp"
#include "Core/Offers/LimitedTimeOffers/ILtoTemplateProvider.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Engine/Container/Need.hpp"
#include "Utilities/DictionaryExtensions.hpp"

namespace Corvanne::Core {

// Gives battle passes their own badge. An offer asks for it with the attribute "custom_prefab" of its badge.
class BattlePassLtoTemplateProvider final : public Object, public ILtoTemplateProvider {
    static constexpr const char* TemplateKey = "custom_prefab"_setting;

public:
    bool IsSupported(const Orbisk::LtoInfo& offer) const override
    {
        // The creative is optional, so it is tested before its attributes are read.
        return !_battlePassConfig->BattlePassLtoTemplate.IsEmpty() && offer.BadgeCreative &&
               Utilities::DictionaryExtensions::GetString(offer.BadgeCreative->Attributes, TemplateKey) ==
                   PanelIds::BattlePassLtoTemplate;
    }
    Task<std::string> GetLtoTemplate() override
    {
        return FinishedTask(_battlePassConfig->BattlePassLtoTemplate.RuntimeKey());
    }
    std::optional<Orbisk::LtoInfo> EndedOfferAt(const std::string& spot) override
    {
        auto pass = _battlePassService->GetBattlePassAt(spot);
        // A pass that still runs gets no offer from here, and neither does an ended one whose last
        // reward has been taken.
        if (!pass || !pass->IsEnded() || pass->GetNotCollectedItems().empty())
            return {};
        Orbisk::LtoBadgeCreative badge{.HasTimer = true,
                                       .Attributes = {{TemplateKey, std::string(PanelIds::BattlePassLtoTemplate)}}};
        return Orbisk::LtoInfo{spot, pass->Id, pass->StartDate, pass->EndDate, std::move(badge)};
    }

private:
    Need<BattlePassConfig> _battlePassConfig{this};
    Need<BattlePassService> _battlePassService{this};
};

} // namespace Corvanne::Core

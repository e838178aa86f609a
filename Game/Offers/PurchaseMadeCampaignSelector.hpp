#pragma once

#include "Core/Offers/PurchaseMade/IPurchaseMadeCampaignSelector.hpp"
#include "Engine/Object.hpp"

namespace Corvanne::Pimbrel {

// One follow-up for each campaign in which something was bought or won, however much it was.
class PurchaseMadeCampaignSelector final : public Object, public Core::IPurchaseMadeCampaignSelector {
public:
    std::vector<Core::PurchaseMadeTriggerArgs>
    BuildPurchaseMadeEventsQueue(const std::vector<Core::PurchaseInfo>& purchases) override;
};

} // namespace Corvanne::Pimbrel

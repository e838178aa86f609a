#pragma once

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Money/Purchases/PurchaseInfo.hpp"

#include <vector>

namespace Corvanne::Core {

// The spots at which the game asks for what follows a purchase or a reward.
namespace PurchaseEventsNames {

inline constexpr const char* PurchaseMade = "purchase_made"_spot;
inline constexpr const char* RewardReceived = "reward_received"_spot;

} // namespace PurchaseEventsNames

enum class PurchaseMadeType { None, PurchaseMade, RewardReceived };

// A purchase after which a spot is due.
struct PurchaseMadeTriggerArgs {
    Core::PurchaseInfo PurchaseInfo;
    PurchaseMadeType Type = PurchaseMadeType::None;
};

// Decides which of the last purchases are followed by another campaign, and in which order.
struct IPurchaseMadeCampaignSelector {
    virtual std::vector<PurchaseMadeTriggerArgs>
    BuildPurchaseMadeEventsQueue(const std::vector<PurchaseInfo>& purchases) = 0;
    virtual ~IPurchaseMadeCampaignSelector() = default;
};

} // namespace Corvanne::Core

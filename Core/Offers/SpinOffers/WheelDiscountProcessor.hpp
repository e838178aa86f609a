#pragma once

#include "Core/Offers/SpinOffers/SpinOfferProcessors.hpp"

namespace Corvanne::Core {

class QuellonService;

enum class RewardType { Discount, MoreChance };
constexpr auto EnumTable(RewardType)
{
    return std::to_array<Utilities::EnumEntry<RewardType>>(
        {{RewardType::Discount, "Discount", "discount"}, {RewardType::MoreChance, "MoreChance", "more_chance"}});
}

// A sector of the discount wheel.
struct WheelDiscountRewardData {
    Core::RewardType RewardType = RewardType::MoreChance;
    int Value = 0; // per cent

    bool IsDiscount() const { return RewardType == RewardType::Discount && Value > 0; }
    // The product's "wheel_rewards". Throws for an unknown type.
    static std::vector<WheelDiscountRewardData> ListOf(const Orbisk::ProductDef& product);
};

// A wheel whose prize is an offer with a discount. It comes when the wheel has closed. Until it was seen the record
// keeps the discount as its progress, so that a player who left the game in between finds it there.
class WheelDiscountProcessor final : public SpinOfferProcessor {
public:
    WheelDiscountProcessor();

    void Initialize(const std::string& campaignName, const Campaign& campaign,
                    const Orbisk::ProductList& products) override;
    Task<> ProcessPurchase(CreativePanel&, Orbisk::ProductPtr, Orbisk::CampaignWithCreativePtr, CampaignResult) override
    {
        return FinishedTask(); // the wheel decides itself when it closes
    }
    // Whatever was had for a spin counts.
    CampaignResult FinalResult(bool isClosedByPlayer, CampaignResult lastAttempt,
                               const Orbisk::ProductList& bought) const override;
    void PostprocessHide(CampaignResult result) override;
    // What is bought with a discount uses it up.
    void ApplyPurchase(const PurchaseInfo& purchase) override;

protected:
    int ProgressAfterSpin(const BundleDataModel& record, const std::vector<SpinStep>& steps,
                          const Campaign& campaign) const override;
    bool IsFinished(const BundleDataModel& record, const Campaign& campaign) const override;
    void Report(const std::vector<SpinStep>& steps, int index, const Campaign& campaign,
                const Orbisk::ProductDef& product) override;

private:
    Task<> OfferDiscount(std::string campaignName, std::string infoId);

    std::string _campaignName, _infoId; // of the wheel that is shown
    int _stepCount = 0;
    Need<QuellonService> _quellon{this};
};

} // namespace Corvanne::Core

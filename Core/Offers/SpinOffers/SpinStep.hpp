#pragma once

#include "CampaignSdk/Types/Campaigns.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"

#include <string>
#include <string_view>
#include <vector>

namespace Corvanne::Core {

// One spin of an offer. The campaign decides all of them in advance: nothing is left to chance.
struct SpinStep {
    // Settings of creatives that list the spins.
    static constexpr const char *WheelSpins = "wheel_spin_list"_setting, *DiscoSpins = "disco_spin_list"_setting;

    std::string Design; // of the wheel, where there are several
    // Counted from 0: what pays for it among the campaign's products, and what is won among that one's rewards. -1 if
    // the campaign doesn't say.
    int Product = -1, Reward = -1;

    // Null if the campaign has no such product.
    Orbisk::ProductPtr ProductOf(const Orbisk::ICampaign& campaign) const;

    // From a setting of the campaign's creative: [ { "product_index": 1, "bonus_reward_index": 4 } ].
    static std::vector<SpinStep> ListOf(const Orbisk::ICampaignWithCreative& campaign, std::string_view attribute);
    // How many spins before this one had the same design.
    static int CountSameBefore(const std::vector<SpinStep>& steps, int index);
};

} // namespace Corvanne::Core

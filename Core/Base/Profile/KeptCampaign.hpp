#pragma once

#include "CampaignSdk/Internal/ProductType.hpp"
#include "CampaignSdk/Types/Campaigns.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {

// What the steps of an offer need of its campaign. A payment may be approved when nobody else knows it any more.
class KeptCampaign {
public:
    KeptCampaign() = default;
    explicit KeptCampaign(const Orbisk::ICampaignWithCreative& campaign);

    // Null if nothing was kept, as in older profiles.
    Orbisk::CampaignWithCreativePtr Recall() const;

    static void Describe(Utilities::MemberTable& table);

private:
    struct Product {
        std::string Id;
        Orbisk::ProductType Type{};
        Utilities::BoxedMap Context;
        static void Describe(Utilities::MemberTable& table);
    };

    std::string _name;
    Utilities::BoxedMap _attributes; // of its screen
    std::vector<Product> _products;
};

} // namespace Corvanne::Core

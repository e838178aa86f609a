#pragma once

#include "CampaignSdk/Types/Campaigns.hpp"
#include "Utilities/DictionaryExtensions.hpp"

namespace Corvanne::Core {

// What the game reads from campaigns beyond their plain members.
class CampaignExtensions {
    using Campaign = Orbisk::ICampaignWithCreative;

public:
    // Empty for a campaign that has none.
    static const Orbisk::ProductList& GetProducts(const Orbisk::ICampaign& campaign);
    // Null for a campaign whose creative is of another kind.
    template <class Kind>
    static const Kind* CreativeOf(const Campaign& campaign)
    {
        return dynamic_cast<const Kind*>(campaign.Creative.get());
    }
    // The id under which the campaign's panel is bound, and its processor, if it has one. Empty for a campaign without
    // a panel.
    static std::string GetScreenId(const Campaign& campaign);

    static bool IsEndlessPromo(const Campaign& campaign);

    // From the free settings of the campaign's creative.
    template <class T>
    static bool TryGetAttribute(const Campaign& campaign, std::string_view name, T& value)
    {
        value = {};
        return campaign.Creative &&
               Utilities::DictionaryExtensions::TryGetValue(campaign.Creative->Attributes, name, value);
    }
    // The name under which an offer of several steps keeps its progress. Campaigns may share one.
    static bool TryGetResultIdAttribute(const Campaign& campaign, std::string& resultId);
    // Seconds until the player may close it. A remote number may say otherwise for single spots.
    static float GetCloseButtonTimeout(const Campaign& campaign, const std::string& spot);
};

} // namespace Corvanne::Core

#pragma once

#include "CampaignSdk/Types/LtoInfo.hpp"
#include "CampaignSdk/Types/ProductDef.hpp"

#include <string>
#include <vector>

namespace Corvanne::Orbisk {

// Reads the JSON in which the plug-in describes products and offers. An entry that lacks a part, or has one of another
// kind, is a Utilities::JsonError.
class PayloadReader {
public:
    static ProductList ParseCampaignProducts(const std::string& json);
    // An offer that can't be read is logged and left out: it must not keep the others, or the game, from starting.
    static std::vector<LtoInfo> ParseLtoItemsList(const std::string& json);
    static LtoInfo ParseLtoItem(const Utilities::Json& offer);
    static LtoBadgeCreative ParseBadgeCreative(const Utilities::Json& badge);
    static ProductCreative ParseCardCreative(const Utilities::Json& card);
    static CreativeResource ParseCreativeResource(const Utilities::Json& resource);
    // Attributes travel as a text that holds an object. Anything else is none.
    static Utilities::BoxedMap ParseAttributes(const std::string& json);
};

} // namespace Corvanne::Orbisk

#pragma once

#include "CampaignSdk/Types/ProductDef.hpp"

#include <functional>
#include <map>
#include <string>

namespace Corvanne::Orbisk {

// A screen of the game that doesn't suit every campaign. Whoever reads the campaign declares the screen beside that
// code, and the campaign's makers hear of a mistake before a player meets it:
//
//     const KnownScreen Screen(PanelIds::BattlePass, [](auto& attributes, auto& products, auto& tell) { … });
class KnownScreen {
public:
    // Hears of mistakes that the game can live with.
    using Tell = std::function<void(const std::string& mistake)>;
    // Throws at what the game would refuse.
    using Check = void (*)(const Utilities::BoxedMap& attributes, const ProductList& products, const Tell& tell);

    KnownScreen(std::string screenId, Check check) { Checks()[std::move(screenId)] = check; }
    // Null for a screen that takes any campaign.
    static Check Find(const std::string& screenId)
    {
        auto found = Checks().find(screenId);
        return found == Checks().end() ? nullptr : found->second;
    }

private:
    static std::map<std::string, Check>& Checks()
    {
        static std::map<std::string, Check> checks;
        return checks;
    }
};

} // namespace Corvanne::Orbisk

#pragma once

#include "Utilities/JsonReader.hpp"

#include <limits>
#include <map>
#include <string>
#include <vector>

namespace Corvanne::Pimbrel {

// Amounts of things, by their names in the wallet.
using Goods = std::map<std::string, int>;

// What everything that the player can get is worth, as the game's makers wrote it into Assets/StreamingAssets. It reads
// their files by itself: what the game makes of them has to agree.
class Worth {
public:
    using Json = Utilities::Json;
    // A product, as its campaign offers it.
    struct Offered {
        Json Campaign, Product;

        std::string CampaignName() const { return Campaign.at("name"); }
        bool Is(std::string_view kind) const { return Product.at("productType") == kind; } // such as "Bonus"
        bool IsSold() const { return Is("Consumable") || Is("NonConsumable"); }
        // For something free in an offer of several steps: how often it can be had. Else 0, for no limit.
        int Limit() const;
        bool IsNext(int hadOfCampaign) const; // a wheel says which product turns it next
        int Points() const;                   // that it adds to its campaign's bar
    };

    // When an offer stands, in hours since the first start of the game.
    struct Times {
        double Start = 0, Hours = std::numeric_limits<double>::infinity();
        double Every = 0; // so many hours after it began it begins anew; 0 if it doesn't
    };

    Worth();
    // As its makers wrote it: the second time an offer and what only it sells are called by the day as well, such as
    // "star_pass@2026-01-29".
    static std::string WithoutDay(const std::string& name) { return name.substr(0, name.find('@')); }
    const Offered& Find(const std::string& product) const;
    // What the product gives to somebody who had so many of its campaign before: wheels turn in the order of their
    // spins, and one gift or chest follows the other.
    Goods Of(const Offered& offered, int hadBefore) const;
    // What the campaign's bar pays on its way from so many points to so many.
    Goods OfBar(const Offered& offered, int from, int to) const;
    Goods OfPass(const std::string& track, int stage) const; // "free" or "paid"; the first stage is 0
    int StagesOfPass(int stars) const;                       // that are complete
    // The free products that can be had once this one is paid.
    std::vector<std::string> PresentsAfter(const Offered& offered) const;
    Times TimesOf(const std::string& campaign) const;
    Goods OfDailyChest(int hadBefore, bool isDoubled) const; // in its month
    double SecondsToGift(int hadBefore) const;
    int BoardsToChest(int hadBefore) const;
    int DaysToChest(int hadBefore) const; // of its month, and impossibly many after the last one

private:
    std::map<std::string, Offered> _products;
    Json _offers, _settings;
};

} // namespace Corvanne::Pimbrel

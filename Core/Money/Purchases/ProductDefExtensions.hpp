#pragma once

#include "CampaignSdk/Types/ProductDef.hpp"
#include "Core/Money/Purchases/IStore.hpp"
#include "Engine/Widgets/TapGuard.hpp"
#include "Utilities/DictionaryExtensions.hpp"

#include <map>
#include <memory>
#include <string>

namespace Corvanne::Core {

class ProductDefExtensions {
public:
    static bool IsValid(const Orbisk::ProductDef& product) { return !product.Id.empty(); }
    // Whether the store sells it.
    static bool Purchasable(const Orbisk::ProductDef& product);
    // How a button that stands for the product answers: the player may give money for it, or their time for a film.
    static TapAnswer AnswerFor(const Orbisk::ProductPtr& product, TapAnswer whenFree = TapAnswer::AtOnce);
    static StoreProductType ToProductType(const Orbisk::ProductDef& product);
    // What reports call the product's kind: "InApp", "Ad" …
    static std::string ToSource(const Orbisk::ProductDef& product);
    // From the free settings of the product; false if it isn't there or makes no sense.
    template <class T>
    static bool TryGetAttribute(const Orbisk::ProductDef& product, std::string_view key, T& value)
    {
        return Utilities::DictionaryExtensions::TryGetValue(product.Context, key, value);
    }
    // The same product with other payouts.
    static std::shared_ptr<const Orbisk::ProductDef> CreateProduct(const Orbisk::ProductDef& product,
                                                                   Orbisk::ProductDef::Payouts payouts);
    // All that the product gives, by name, as profiles keep it; and back.
    static std::map<std::string, float> QuantitiesOf(const Orbisk::ProductDef& product);
    static Orbisk::ProductDef::Payouts PayoutsOf(const std::map<std::string, float>& quantities);
    // A payout that lists "items" of its own stands for these.
    static Orbisk::ProductDef::Payouts Unpack(const Orbisk::PayoutDef& payout);
    // "2/5" on the way to the reward; the default text for one that needs no goal. Repeated, the count begins anew
    // after each reward.
    static std::string GetGoalText(const Orbisk::RewardProduct& product, int count, const std::string& defaultText,
                                   bool repeat = false);
};

} // namespace Corvanne::Core

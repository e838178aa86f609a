/*
 * Answers questions about campaign products by their class: how a button reacts, what the store
 * calls them, what reports call them and what they give. The classes are told apart at run time,
 * so a new product class needs a place in ToSource and CreateProduct, which throw for one they
 * don't know; the other methods treat it as something free and consumable. Payouts can be turned
 * into quantities by name and back, which is the form that OfferedProduct keeps.
 */
#include "Core/Money/Purchases/ProductDefExtensions.hpp"

#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Engine/Log.hpp"

#include <stdexcept>

namespace Corvanne::Core {

using namespace Orbisk;

bool ProductDefExtensions::Purchasable(const ProductDef& product)
{
    return dynamic_cast<const InAppProduct*>(&product) || dynamic_cast<const SubscriptionProduct*>(&product);
}

// A film costs time as a purchase costs money, so rewards answer like products of the store.
// Without a product the answer is the one for free things.
TapAnswer ProductDefExtensions::AnswerFor(const ProductPtr& product, TapAnswer whenFree)
{
    bool isCostly = product && (Purchasable(*product) || dynamic_cast<const RewardProduct*>(product.get()));
    return isCostly ? TapAnswer::OnceRested : whenFree;
}

// Whatever is neither a subscription nor a lasting in-app product comes out as Consumable, even if
// the store doesn't sell it; ask Purchasable first where that matters.
StoreProductType ProductDefExtensions::ToProductType(const ProductDef& product)
{
    if (dynamic_cast<const SubscriptionProduct*>(&product))
        return StoreProductType::Subscription;
    auto inApp = dynamic_cast<const InAppProduct*>(&product);
    return inApp && !inApp->IsConsumable ? StoreProductType::NonConsumable : StoreProductType::Consumable;
}

std::string ProductDefExtensions::ToSource(const ProductDef& product)
{
    static const std::map<std::type_index, std::string> sources{{typeid(BonusProduct), "Bonus"},
                                                                {typeid(CrossPromoProduct), "PromoProduct"},
                                                                {typeid(ExternalLinkProduct), "ExternalLink"},
                                                                {typeid(InAppProduct), "InApp"},
                                                                {typeid(InfoProduct), "InfoProduct"},
                                                                {typeid(InternalLinkProduct), "InternalLink"},
                                                                {typeid(RewardProduct), "Ad"},
                                                                {typeid(SubscriptionProduct), "Subscription"}};
    // Looks for the exact class, unlike the casts elsewhere here: a class derived from one in the
    // table isn't found and throws.
    auto source = sources.find(typeid(product));
    if (source == sources.end())
        throw std::logic_error(TypeName(typeid(product)) + " product type is not compatible by Core yet.");
    return source->second;
}

std::shared_ptr<const ProductDef> ProductDefExtensions::CreateProduct(const ProductDef& product,
                                                                      ProductDef::Payouts payouts)
{
    // The first argument only tells the class to make. What a class has of its own, such as the
    // count of a reward, goes between the id and the creative, in the order its constructor takes
    // it.
    auto make = [&]<class T>(const T&, auto... own) -> std::shared_ptr<const ProductDef> {
        return std::make_shared<T>(product.Id, std::move(own)..., product.Creative, product.Context,
                                   std::move(payouts));
    };
    if (auto inApp = dynamic_cast<const InAppProduct*>(&product))
        return make(*inApp, inApp->IsConsumable);
    if (auto subscription = dynamic_cast<const SubscriptionProduct*>(&product))
        return make(*subscription);
    if (auto reward = dynamic_cast<const RewardProduct*>(&product))
        return make(*reward, reward->Count);
    if (auto bonus = dynamic_cast<const BonusProduct*>(&product))
        return make(*bonus);
    if (auto info = dynamic_cast<const InfoProduct*>(&product))
        return make(*info);
    if (auto link = dynamic_cast<const ExternalLinkProduct*>(&product))
        return make(*link, link->Url);
    if (auto link = dynamic_cast<const InternalLinkProduct*>(&product))
        return make(*link, link->Link);
    if (auto promo = dynamic_cast<const CrossPromoProduct*>(&product))
        return make(*promo, promo->BundleId, promo->Url, promo->Schemas);
    throw std::logic_error("A product of the class " + TypeName(typeid(product)) + " can't be made with other payouts");
}

// Payouts of the same type are added up: 100 and 50 coins become one entry of 150.
std::map<std::string, float> ProductDefExtensions::QuantitiesOf(const ProductDef& product)
{
    std::map<std::string, float> quantities;
    for (auto& payout : product.Payout)
        quantities[payout.Type] += payout.Quantity;
    return quantities;
}

// Gives one payout for each name, in the order of the names. Payouts that QuantitiesOf added up
// stay together, and only type and quantity are filled in.
ProductDef::Payouts ProductDefExtensions::PayoutsOf(const std::map<std::string, float>& quantities)
{
    ProductDef::Payouts payouts;
    for (auto& [type, quantity] : quantities)
        payouts.push_back({type, quantity});
    return payouts;
}

// With "items" in its context, the payout's own type and quantity are dropped in favour of the
// list; otherwise it comes back alone.
Orbisk::ProductDef::Payouts ProductDefExtensions::Unpack(const Orbisk::PayoutDef& payout)
{
    return payout.Context.contains("items"_setting) ? Orbisk::ProductDef::PayoutsOf(payout.Context)
                                                    : Orbisk::ProductDef::Payouts{payout};
}

std::string ProductDefExtensions::GetGoalText(const RewardProduct& product, int count, const std::string& defaultText,
                                              bool repeat)
{
    // Also keeps the remainder below from dividing by zero.
    if (product.Count == 0)
        return defaultText;
    // With a goal of 5, a count of 7 reads "2/5" when repeated and "7/5" when not. A repeated
    // count of 5 reads "0/5".
    return std::to_string(repeat ? count % product.Count : count) + "/" + std::to_string(product.Count);
}

} // namespace Corvanne::Core

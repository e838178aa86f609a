/*
 * Turns a campaign into a small record that can be saved, and such a record back into a campaign.
 * The constructor copies the name, the screen's attributes and each product's id, kind and
 * context; Recall builds new objects from these. TypeOf and Make are counterparts: a kind given by
 * one must be built by the other.
 */
#include "Core/Base/Profile/KeptCampaign.hpp"

#include "Utilities/MemberTable.hpp"

namespace Corvanne::Core {

using namespace Orbisk;

namespace {

// Films and links can't be had any more: one kind stands for all.
ProductType TypeOf(const ProductDef& product)
{
    if (dynamic_cast<const BonusProduct*>(&product))
        return ProductType::Bonus;
    if (dynamic_cast<const SubscriptionProduct*>(&product))
        return ProductType::Subscription;
    // One class covers both kinds, so its flag is folded into the type here and taken out again in
    // Make.
    if (auto sold = dynamic_cast<const InAppProduct*>(&product))
        return sold->IsConsumable ? ProductType::Consumable : ProductType::NonConsumable;
    return ProductType::Rewarded;
}

ProductPtr Make(const std::string& id, ProductType type, const Utilities::BoxedMap& context)
{
    switch (type) {
    case ProductType::Bonus:
        return std::make_shared<BonusProduct>(id, nullptr, context);
    case ProductType::Subscription:
        return std::make_shared<SubscriptionProduct>(id, nullptr, context);
    case ProductType::Consumable:
    case ProductType::NonConsumable:
        return std::make_shared<InAppProduct>(id, type == ProductType::Consumable, nullptr, context);
    // Rewarded ends here, and so does any value without a case of its own.
    default:
        return std::make_shared<RewardProduct>(id, 0, nullptr, context);
    }
}

} // namespace

void KeptCampaign::Product::Describe(Utilities::MemberTable& table)
{
    table.Member("Id", &Product::Id);
    table.Member("Type", &Product::Type);
    table.Member("Context", &Product::Context);
}

void KeptCampaign::Describe(Utilities::MemberTable& table)
{
    table.Member("Name", &KeptCampaign::_name);
    table.Member("Attributes", &KeptCampaign::_attributes);
    table.Member("Products", &KeptCampaign::_products);
}

KeptCampaign::KeptCampaign(const ICampaignWithCreative& campaign) : _name(campaign.Name)
{
    if (campaign.Creative)
        _attributes = campaign.Creative->Attributes;
    // A campaign of a class without products leaves the list empty, and Recall then returns null.
    if (auto selling = dynamic_cast<const ICampaignWithProducts*>(&campaign))
        for (auto& product : selling->Products)
            _products.push_back({product->Id, TypeOf(*product), product->Context});
}

CampaignWithCreativePtr KeptCampaign::Recall() const
{
    if (_products.empty())
        return nullptr;
    auto screen = std::make_shared<BundleCreative>();
    screen->Attributes = _attributes;
    // The class of the original isn't kept; this one takes products of different kinds side by
    // side.
    auto campaign = std::make_shared<MixedCampaign>();
    campaign->Name = _name;
    campaign->Creative = std::move(screen);
    for (auto& [id, type, context] : _products)
        campaign->Products.push_back(Make(id, type, context));
    return campaign;
}

} // namespace Corvanne::Core

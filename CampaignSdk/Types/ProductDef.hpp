#pragma once

#include "CampaignSdk/Types/CreativeResource.hpp"
#include "Utilities/BoxedValue.hpp"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Orbisk {

// An amount of an item, by its name in the wallet.
struct PayoutDef {
    std::string Type;
    float Quantity = 0;
    Utilities::BoxedMap Context; // the whole entry that it was read from
};

// The card that shows one product among others. What a campaign leaves open is empty.
struct ProductCreative {
    std::string Title, Text;
    std::optional<CreativeResource> Resource;
    std::string ActionButton, CloseButton; // their texts
    Utilities::BoxedMap Attributes;

    static void Describe(Utilities::MemberTable& table);
};

// One thing that a campaign offers, and what the player gets with it. It never changes; its class tells how it is had.
class ProductDef {
public:
    using Payouts = std::vector<PayoutDef>;
    // What the "items" of a context give: { "bonus": "hop", "count": 2 }. Entries without a name are left out.
    static Payouts PayoutsOf(const Utilities::BoxedMap& context);
    // The product of a campaign that only leads somewhere. It is never reported.
    static constexpr std::string_view FakeProductId = "<<fake.internal.product>>";

    // Without payouts of its own it grants the "items" of its context.
    explicit ProductDef(std::string id, std::shared_ptr<const ProductCreative> creative = nullptr,
                        Utilities::BoxedMap context = {}, std::optional<Payouts> payouts = {});
    virtual ~ProductDef() = 0;

    const std::string Id;
    const std::shared_ptr<const ProductCreative> Creative; // may be null
    const Utilities::BoxedMap Context;                     // free settings of the makers
    const Payouts Payout;

    // For messages.
    std::string ToJson(bool indented = false) const;

protected:
    virtual void AddMembers(Utilities::Json&) const {}
};

using ProductPtr = std::shared_ptr<const ProductDef>;
using ProductList = std::vector<ProductPtr>;

// Sold by the store, once or again and again.
class InAppProduct final : public ProductDef {
public:
    template <class... Rest>
    InAppProduct(std::string id, bool isConsumable, Rest&&... rest)
        : ProductDef(std::move(id), std::forward<Rest>(rest)...), IsConsumable(isConsumable)
    {
    }
    const bool IsConsumable;

protected:
    void AddMembers(Utilities::Json& json) const override { json["IsConsumable"] = IsConsumable; }
};

class SubscriptionProduct final : public ProductDef {
public:
    using ProductDef::ProductDef;
};

// Given for watching so many videos.
class RewardProduct final : public ProductDef {
public:
    template <class... Rest>
    RewardProduct(std::string id, int count, Rest&&... rest)
        : ProductDef(std::move(id), std::forward<Rest>(rest)...), Count(count)
    {
    }
    const int Count;

protected:
    void AddMembers(Utilities::Json& json) const override { json["Count"] = Count; }
};

// Given for nothing.
class BonusProduct final : public ProductDef {
public:
    using ProductDef::ProductDef;
};

// Tells something.
class InfoProduct final : public ProductDef {
public:
    using ProductDef::ProductDef;
};

// Leads to an address outside the game.
class ExternalLinkProduct final : public ProductDef {
public:
    template <class... Rest>
    ExternalLinkProduct(std::string id, std::string url, Rest&&... rest)
        : ProductDef(std::move(id), std::forward<Rest>(rest)...), Url(std::move(url))
    {
    }
    const std::string Url;

protected:
    void AddMembers(Utilities::Json& json) const override { json["Url"] = Url; }
};

// Leads to a place inside the game.
class InternalLinkProduct final : public ProductDef {
public:
    template <class... Rest>
    InternalLinkProduct(std::string id, std::string link, Rest&&... rest)
        : ProductDef(std::move(id), std::forward<Rest>(rest)...), Link(std::move(link))
    {
    }
    const std::string Link;
    // In front of a spot: a campaign is asked for there.
    static constexpr std::string_view OpenSpot = "open_spot_";

protected:
    void AddMembers(Utilities::Json& json) const override { json["Link"] = Link; }
};

// Leads to another game of the makers: by its package, its page in the store, or the links that it opens itself.
class CrossPromoProduct final : public ProductDef {
public:
    template <class... Rest>
    CrossPromoProduct(std::string id, std::string bundleId, std::string url, std::vector<std::string> schemas,
                      Rest&&... rest)
        : ProductDef(std::move(id), std::forward<Rest>(rest)...),
          BundleId(std::move(bundleId)),
          Url(std::move(url)),
          Schemas(std::move(schemas))
    {
    }
    const std::string BundleId, Url;
    const std::vector<std::string> Schemas;

protected:
    void AddMembers(Utilities::Json& json) const override;
};

} // namespace Corvanne::Orbisk

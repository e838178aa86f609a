#pragma once

#include "Core/Money/Purchases/OfferedProduct.hpp"
#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Utilities/DateTime.hpp"
#include "Utilities/Decimal.hpp"
#include "Utilities/EnumTable.hpp"
#include "Utilities/MemberTable.hpp"
#include "Utilities/NamedEnum.hpp"

#include <optional>
#include <string>
#include <vector>

namespace Corvanne::Core {

enum class StoreProductType { Consumable, NonConsumable, Subscription };
constexpr auto EnumTable(StoreProductType)
{
    using enum StoreProductType;
    return std::to_array<Utilities::EnumEntry<StoreProductType>>(
        {{Consumable, "Consumable"}, {NonConsumable, "NonConsumable"}, {Subscription, "Subscription"}});
}

struct StoreProduct {
    std::string Id;
    StoreProductType Type = StoreProductType::Consumable;
    Utilities::Decimal Price;
    std::string Currency; // ISO 4217
    std::string Details;  // what the store says of a subscription, as JSON text; see SubscriptionModel
};

// One purchase. Once it is paid, the store holds it open until the game says that the player has got everything.
struct StoreTransaction {
    std::string Id;
    std::string ProductId;
    StoreProductType Type = StoreProductType::Consumable;
    bool IsFinished = false;
    bool IsPending = false;                // not paid yet: it waits for its approval
    std::optional<OfferedProduct> Offered; // what was paid for; older payments lack it
    // Of a subscription:
    bool IsTrial = false;
    std::string Period; // ISO 8601: "P1M"
    std::optional<Utilities::DateTime> ExpiresAt;

    static void Describe(Utilities::MemberTable& table);
};

enum class StoreAnswer { Bought, Pending, Cancelled, Failed };

struct StorePurchase {
    StoreAnswer Answer = StoreAnswer::Failed;
    StoreTransaction Transaction; // if it was bought or is pending
    std::string Reason;           // if it failed
};

// The shop that sells for money. Everything may fail with an exception that says why.
struct IStore {
    // Whether there is any point in asking. A store that needs the network says no without it.
    virtual bool IsReachable() = 0;
    virtual Task<> Connect() = 0;
    // Leaves out what the store doesn't sell.
    virtual Task<std::vector<StoreProduct>> DescribeProducts(std::vector<std::string> productIds) = 0;
    // Whether a mistake of its makers keeps the product from being sold. The store has told of it.
    virtual bool IsRefused(const std::string& productId) const { return false; }
    // Shows the store's own window, which keeps touches from the game. The store keeps what is offered with the
    // payment.
    virtual Task<StorePurchase> Buy(std::string productId, OfferedProduct offered) = 0;
    virtual void Finish(const StoreTransaction& transaction) = 0;
    // What is owned for ever, subscriptions, and whatever is not finished or not even approved.
    virtual Task<std::vector<StoreTransaction>> Owned() = 0;
    // A purchase that was pending is bought now.
    virtual const Subject<const StoreTransaction&>& OnApproved() const = 0;
    // For testers: whatever was bought is not, as far as the store can do that.
    virtual void Forget() {}
    virtual ~IStore() = default;
};

} // namespace Corvanne::Core

namespace Corvanne::Utilities {

template <>
struct JsonValue<Core::StoreProductType> : NamedEnum<Core::StoreProductType> {};

} // namespace Corvanne::Utilities

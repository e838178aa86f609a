/*
 * Lists the kinds of products and of destinations, and pairs their values with texts in tables
 * built at compile time. Both tables come from overloads of one function name whose unnamed
 * parameter serves to choose the overload, so generic code can ask for the table of an enum by
 * passing a value of it.
 */
#pragma once

#include "Utilities/EnumTable.hpp"

namespace Corvanne::Orbisk {

// How the plug-in numbers the kinds of products.
enum class ProductType {
    // Numbering starts at 0 and follows this order, so Consumable is 0 and CrossPromo 8. A name
    // put in between would shift the later ones away from the plug-in's numbers.
    Consumable,
    NonConsumable,
    Subscription,
    Rewarded,
    Bonus,
    Info,
    ExternalLink,
    InternalLink,
    CrossPromo
};

constexpr auto EnumTable(ProductType)
{
    using enum ProductType;
    return std::to_array<Utilities::EnumEntry<ProductType>>({{Consumable, "Consumable"},
                                                             {NonConsumable, "NonConsumable"},
                                                             {Subscription, "Subscription"},
                                                             {Rewarded, "Rewarded"},
                                                             {Bonus, "Bonus"},
                                                             {Info, "Info"},
                                                             {ExternalLink, "ExternalLink"},
                                                             {InternalLink, "InternalLink"},
                                                             {CrossPromo, "CrossPromo"}});
}

// Where a campaign leads that only leads somewhere.
enum class DestinationType { Application, Link };

constexpr auto EnumTable(DestinationType)
{
    return std::to_array<Utilities::EnumEntry<DestinationType>>(
        {{DestinationType::Application, "Application"}, {DestinationType::Link, "Link"}});
}

} // namespace Corvanne::Orbisk

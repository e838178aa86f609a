#pragma once

#include "Utilities/Decimal.hpp"

#include <string>

namespace Corvanne::Core {

// What a button says of a product's price.
struct PriceInfo {
    Utilities::Decimal Price;
    std::string IsoCurrencyCode; // empty until the store has told the price
    std::string DefaultLabel;    // stands there until then

    // "$1,234.50". A label that writes in capitals does so itself.
    std::string ToString() const;
    bool operator==(const PriceInfo&) const = default;
};

} // namespace Corvanne::Core

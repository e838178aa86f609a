#pragma once

#include "Core/Money/Purchases/PriceInfo.hpp"

namespace Corvanne::Core {

class PriceExtensions {
public:
    // The text of a multiple of the price, such as the old one beside a discount. False if it reads like the price.
    static bool TryModifyPrice(const PriceInfo& price, const Utilities::Decimal& factor, std::string& text);
};

} // namespace Corvanne::Core

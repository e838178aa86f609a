/*
 * Multiplies a price and compares the two texts, not the numbers; without a currency both are the
 * default label.
 */
#include "Core/Money/Purchases/PriceExtensions.hpp"

namespace Corvanne::Core {

bool PriceExtensions::TryModifyPrice(const PriceInfo& price, const Utilities::Decimal& factor, std::string& text)
{
    auto modified = price;
    modified.Price = price.Price * factor;
    text = modified.ToString();
    return text != price.ToString();
}

} // namespace Corvanne::Core

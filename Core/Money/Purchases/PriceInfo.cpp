/*
 * Turns a price into text: the default label without a currency, the culture's format if one is
 * found, else number and code.
 */
#include "Core/Money/Purchases/PriceInfo.hpp"

#include "Utilities/CultureInfo.hpp"

namespace Corvanne::Core {

std::string PriceInfo::ToString() const
{
    if (IsoCurrencyCode.empty())
        return DefaultLabel;
    if (auto culture = Utilities::CultureInfoExtensions::GetCultureInfoByIsoCode(IsoCurrencyCode))
        return culture->FormatCurrency(Price);
    return Price.ToText() + "\u00A0" + IsoCurrencyCode;
}

} // namespace Corvanne::Core

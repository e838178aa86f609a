#pragma once

#include "Utilities/Decimal.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Utilities {

// How prices are written where a currency is used.
struct CultureInfo {
    std::string_view name;         // "en-US"
    std::string_view currencyCode; // ISO 4217
    std::string_view symbol;
    bool symbolFirst;
    int decimals;
    std::string_view group;
    std::string_view point;

    // "$1,234.50", "1.234,50 €"
    std::string FormatCurrency(const Decimal& price) const;
};

class CultureInfoExtensions {
public:
    // None for a currency that is not known.
    static const CultureInfo* GetCultureInfoByIsoCode(std::string_view code);
};

} // namespace Corvanne::Utilities

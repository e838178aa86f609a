/*
 * Writes prices by the conventions of their currency, which are held in a constant table. A caller
 * looks up the row by currency code, checks it for null and calls FormatCurrency on it. That
 * rounds the price as a Decimal first and from then on only moves characters about, so no
 * floating-point error can creep in. The rows live as long as the program, so pointers to them may
 * be kept and are not to be freed.
 */
#include "Utilities/CultureInfo.hpp"

#include <algorithm>
#include <array>

namespace Corvanne::Utilities {

namespace {

constexpr std::string_view Blank = "\u00A0"; // keeps a price on one line

// A symbol that goes first brings its own gap, if it has one. One that goes last must not, because
// FormatCurrency puts a blank before it.
constexpr auto Cultures = std::to_array<CultureInfo>({
    {"ar-AE", "AED", "AED ", true, 2, ",", "."},      {"es-AR", "ARS", "$\u00A0", true, 2, ".", ","},
    {"en-AU", "AUD", "$", true, 2, ",", "."},         {"bg-BG", "BGN", "лв.", false, 2, Blank, ","},
    {"pt-BR", "BRL", "R$\u00A0", true, 2, ".", ","},  {"en-CA", "CAD", "$", true, 2, ",", "."},
    {"de-CH", "CHF", "CHF\u00A0", true, 2, "’", "."}, {"es-CL", "CLP", "$", true, 0, ".", ","},
    {"zh-CN", "CNY", "¥", true, 2, ",", "."},         {"es-CO", "COP", "$\u00A0", true, 2, ".", ","},
    {"cs-CZ", "CZK", "Kč", false, 2, Blank, ","},     {"da-DK", "DKK", "kr.", false, 2, ".", ","},
    {"ar-EG", "EGP", "EGP ", true, 2, ",", "."},      {"de-DE", "EUR", "€", false, 2, ".", ","},
    {"en-GB", "GBP", "£", true, 2, ",", "."},         {"zh-HK", "HKD", "HK$", true, 2, ",", "."},
    {"hu-HU", "HUF", "Ft", false, 2, Blank, ","},     {"id-ID", "IDR", "Rp\u00A0", true, 2, ".", ","},
    {"he-IL", "ILS", "₪", false, 2, ",", "."},        {"hi-IN", "INR", "₹", true, 2, ",", "."},
    {"ja-JP", "JPY", "¥", true, 0, ",", "."},         {"ko-KR", "KRW", "₩", true, 0, ",", "."},
    {"kk-KZ", "KZT", "₸", false, 2, Blank, ","},      {"es-MX", "MXN", "$", true, 2, ",", "."},
    {"ms-MY", "MYR", "RM\u00A0", true, 2, ",", "."},  {"nb-NO", "NOK", "kr", false, 2, Blank, ","},
    {"en-NZ", "NZD", "$", true, 2, ",", "."},         {"es-PE", "PEN", "S/\u00A0", true, 2, ",", "."},
    {"fil-PH", "PHP", "₱", true, 2, ",", "."},        {"pl-PL", "PLN", "zł", false, 2, Blank, ","},
    {"ro-RO", "RON", "RON", false, 2, ".", ","},      {"ru-RU", "RUB", "₽", false, 2, Blank, ","},
    {"ar-SA", "SAR", "SAR ", true, 2, ",", "."},      {"sv-SE", "SEK", "kr", false, 2, Blank, ","},
    {"en-SG", "SGD", "$", true, 2, ",", "."},         {"th-TH", "THB", "฿", true, 2, ",", "."},
    {"tr-TR", "TRY", "₺", true, 2, ".", ","},         {"zh-TW", "TWD", "$", true, 2, ",", "."},
    {"uk-UA", "UAH", "₴", false, 2, Blank, ","},      {"en-US", "USD", "$", true, 2, ",", "."},
    {"vi-VN", "VND", "₫", false, 0, ".", ","},        {"en-ZA", "ZAR", "R\u00A0", true, 2, Blank, ","},
});

} // namespace

std::string CultureInfo::FormatCurrency(const Decimal& price) const
{
    auto digits = price.Round(decimals).ToText();
    // The sign is read after rounding, so -0.001 with two decimals becomes "0.00" without a minus.
    bool negative = digits.starts_with('-');
    digits.erase(0, negative);
    auto whole = digits.substr(0, digits.find('.'));
    // A number without a point, such as "1234", would make the start 5, past the end, where substr
    // throws. The limit gives an empty fraction instead.
    auto fraction = digits.substr(std::min(whole.size() + 1, digits.size()));
    // Only ever pads, as rounding has already limited the places: "5" becomes "50".
    fraction.resize(static_cast<std::size_t>(decimals), '0');

    std::string text = negative ? "-" : "";
    if (symbolFirst)
        text += symbol;
    for (std::size_t i = 0; i < whole.size(); ++i) {
        // Counts the digits still to come: 1234567 gets a separator before the 2 and the 5, and
        // 123 gets none.
        if (i > 0 && (whole.size() - i) % 3 == 0)
            text += group;
        text += whole[i];
    }
    if (decimals > 0)
        text.append(point).append(fraction);
    if (!symbolFirst)
        text.append(Blank).append(symbol);
    return text;
}

const CultureInfo* CultureInfoExtensions::GetCultureInfoByIsoCode(std::string_view code)
{
    auto found = std::ranges::find(Cultures, code, &CultureInfo::currencyCode);
    return found == Cultures.end() ? nullptr : &*found;
}

} // namespace Corvanne::Utilities

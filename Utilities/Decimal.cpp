/*
 * Keeps decimal numbers exactly, as a whole number of digits and a count of places: 123.45 is
 * 12345 with 2 places. Digits stay below 10^28 in size, which leaves room in 128 bits for sums and
 * for scaling by ten. Sums and products are worked out in full where possible and then go through
 * Fit, which gives up places to make them fit and throws when the whole part is too long. Parse
 * and the From functions answer with none for input they can't take.
 */
#include "Utilities/Decimal.hpp"

#include "Utilities/StringExtensions.hpp"

#include <cmath>
#include <fmt/format.h>
#include <stdexcept>

namespace Corvanne::Utilities {

namespace {

constexpr int MostPlaces = 28;

constexpr __int128 PowerOfTen(int exponent)
{
    __int128 power = 1;
    while (exponent-- > 0)
        power *= 10;
    return power;
}

constexpr __int128 Limit = PowerOfTen(MostPlaces);

bool Fits(__int128 digits) { return digits < Limit && digits > -Limit; }

} // namespace

Decimal Decimal::Fit(__int128 digits, int places)
{
    auto fittingPlaces = std::min(places, MostPlaces);
    // Looks for the most places that fit by cutting digits off, then rounds just once from the
    // full number. 30 digits with 5 places keep 3 of them.
    while (fittingPlaces > 0 && !Fits(digits / PowerOfTen(places - fittingPlaces)))
        --fittingPlaces;
    auto fitted = Decimal(digits, places).Round(fittingPlaces);
    if (!Fits(fitted._digits))
        throw std::overflow_error("A decimal number has more digits than fit");
    return fitted;
}

// Unlike Fit, this refuses what is too long instead of rounding it.
std::optional<Decimal> Decimal::FromDigits(__int128 digits, int places)
{
    if (!Fits(digits) || places < 0 || places > MostPlaces)
        return std::nullopt;
    return Decimal(digits, places);
}

std::optional<Decimal> Decimal::FromDouble(double value, int significantDigits)
{
    if (!std::isfinite(value) || std::abs(value) >= 1e28)
        return std::nullopt;
    // "-1.2345e+02": the digits without the point, and how far it moves
    auto text = fmt::format("{:.{}e}", value, significantDigits - 1);
    auto exponentAt = text.find('e');
    __int128 digits = 0;
    for (char c : text.substr(0, exponentAt))
        if (c >= '0' && c <= '9')
            digits = digits * 10 + (c - '0');
    // For -123.45 and five digits the text is "-1.2345e+02", so the digits are 12345 and the
    // places 5 - 1 - 2 = 2.
    auto places = significantDigits - 1 - std::stoi(text.substr(exponentAt + 1));
    for (; digits != 0 && digits % 10 == 0 && places > 0; --places)
        digits /= 10;
    // So many places mean a value too small to show in 28 of them, and it becomes zero.
    if (digits == 0 || places > MostPlaces + significantDigits)
        return Decimal();
    // A large number has negative places, which turn into zeros at its end: 1e20 with 15 digits
    // has -6, so six zeros are added.
    if (places < 0)
        digits *= PowerOfTen(-places), places = 0;
    return Fit(value < 0 ? -digits : digits, places);
}

std::optional<Decimal> Decimal::Parse(std::string_view text)
{
    text = StringExtensions::Trimmed(text);
    // The sign may stand at either end, but only one is removed. A second one reaches the loop and
    // is refused.
    bool negative = text.starts_with('-') || text.ends_with('-');
    if (text.starts_with('-') || text.starts_with('+'))
        text.remove_prefix(1);
    else if (text.ends_with('-') || text.ends_with('+'))
        text.remove_suffix(1);
    __int128 digits = 0;
    int places = 0;
    bool any = false, point = false;
    for (char c : text) {
        if (c == '.' && !point) {
            point = true;
        } else if (c >= '0' && c <= '9') {
            any = true;
            // Below a tenth of the limit, one more digit still fits. After that, further digits
            // behind the point are dropped without rounding, while those before it make the number
            // too large.
            if (digits < Limit / 10 && places < MostPlaces)
                digits = digits * 10 + (c - '0'), places += point;
            else if (!point)
                return std::nullopt;
        } else if (c != ',' || point || !any) {
            return std::nullopt;
        }
    }
    if (!any)
        return std::nullopt;
    return Decimal(negative ? -digits : digits, places);
}

double Decimal::ToDouble() const
{
    return std::stod(ToText()); // the nearest one, which dividing would not always give
}

std::string Decimal::ToText() const
{
    auto size = _digits < 0 ? -_digits : _digits;
    std::string text;
    // Digits come out last first and are reversed at the end. Going on until i passes the places
    // supplies leading zeros: 5 with 3 places gives "0.005".
    for (int i = 0; size != 0 || i <= _places; ++i, size /= 10) {
        if (i == _places && i > 0)
            text += '.';
        text += static_cast<char>('0' + static_cast<int>(size % 10));
    }
    if (_digits < 0)
        text += '-';
    return {text.rbegin(), text.rend()};
}

Decimal Decimal::Round(int places) const
{
    // In one step: rounding digit by digit could carry a half twice.
    if (places >= _places)
        return *this;
    auto unit = PowerOfTen(_places - places);
    auto kept = _digits / unit, rest = _digits % unit;
    auto twice = (rest < 0 ? -rest : rest) * 2;
    // A half goes to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4. Division cuts towards
    // zero, so the step away from zero follows the sign of the rest, and -2.7 becomes -3.
    if (twice > unit || (twice == unit && kept % 2 != 0))
        kept += rest < 0 ? -1 : 1;
    return {kept, places};
}

Decimal operator+(Decimal a, Decimal b)
{
    if (a._places < b._places)
        std::swap(a, b);
    // Room for the digits that b has to grow by.
    while (b._places < a._places && Fits(b._digits * 10))
        b._digits *= 10, ++b._places;
    // If b has no room left, the finer number gives up places instead.
    if (b._places < a._places)
        a = a.Round(b._places);
    return Decimal::Fit(a._digits + b._digits, a._places);
}

Decimal operator*(Decimal a, Decimal b)
{
    __int128 product;
    // Two factors of 28 digits can exceed 128 bits. The one with more places then loses its last,
    // until the product fits or both are whole numbers.
    while (__builtin_mul_overflow(a._digits, b._digits, &product)) {
        auto& finer = a._places >= b._places ? a : b;
        if (finer._places == 0)
            throw std::overflow_error("A decimal number has more digits than fit");
        finer = finer.Round(finer._places - 1);
    }
    return Decimal::Fit(product, a._places + b._places);
}

std::strong_ordering operator<=>(const Decimal& a, const Decimal& b)
{
    // Bringing both to the same places at once could overflow, so whole parts go first. The rests
    // keep their sign, which puts -0.5 below 0.5, and 1.5 equals 1.50.
    auto wholeA = a._digits / PowerOfTen(a._places), wholeB = b._digits / PowerOfTen(b._places);
    if (wholeA != wholeB)
        return wholeA <=> wholeB;
    // What is left is below one, so both fit when brought to the same number of places.
    auto restA = a._digits % PowerOfTen(a._places) * PowerOfTen(MostPlaces - a._places);
    auto restB = b._digits % PowerOfTen(b._places) * PowerOfTen(MostPlaces - b._places);
    return restA <=> restB;
}

} // namespace Corvanne::Utilities

#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Corvanne::Utilities {

// An exact decimal number of up to 28 digits, for prices. It remembers how many digits stand after the point: 1.50.
// Results that need more digits than fit are rounded, halves to even.
class Decimal {
public:
    constexpr Decimal() = default;
    Decimal(int value) : Decimal(static_cast<std::int64_t>(value)) {}
    Decimal(std::int64_t value) : _digits(value) {}
    // Keeps the number's first 15 digits; none for what isn't a number or is too large.
    static std::optional<Decimal> FromDouble(double value, int significantDigits = 15);
    // "-1,234.50" and "5-", with blanks around; no exponent.
    static std::optional<Decimal> Parse(std::string_view text);

    double ToDouble() const;
    std::string ToText() const;
    // Keeps at most that many digits after the point.
    Decimal Round(int places) const;
    // The number without its point, and how many of its digits stand behind it.
    __int128 Digits() const { return _digits; }
    int Places() const { return _places; }
    // None when it has more than 28 digits or places.
    static std::optional<Decimal> FromDigits(__int128 digits, int places);
    bool IsZero() const { return _digits == 0; }

    // These throw std::overflow_error when the result has more than 28 digits before its point.
    friend Decimal operator+(Decimal a, Decimal b);
    friend Decimal operator-(Decimal a, Decimal b) { return a + b.Negated(); }
    friend Decimal operator*(Decimal a, Decimal b);
    friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);
    friend bool operator==(const Decimal& a, const Decimal& b) { return a <=> b == 0; }

private:
    Decimal(__int128 digits, int places) : _digits(digits), _places(places) {}
    static Decimal Fit(__int128 digits, int places);
    Decimal Negated() const { return {-_digits, _places}; }

    __int128 _digits = 0;
    int _places = 0;
};

} // namespace Corvanne::Utilities

/*
 * Compares two texts character by character, except that digits starting at the same place in both
 * are compared as whole numbers. One index serves for both texts, because the walk only goes on
 * while everything so far was equal. So "Level_2" and "Level_10" agree up to index 6, where 2
 * against 10 decides.
 */
#include "LevelEditor/Files/LexicographicStringComparer.hpp"

#include <algorithm>
#include <cctype>
#include <cstdint>
#include <limits>

namespace Corvanne::LevelEditor {

namespace {

// Without the cast, a negative char would be undefined behaviour in isspace and toupper.
bool IsBlank(char c) { return std::isspace(static_cast<unsigned char>(c)) != 0; }
int Upper(char c) { return std::toupper(static_cast<unsigned char>(c)); }
int Sign(int a, int b) { return a < b ? -1 : a > b; }

// Of two characters, neither of which is a digit in both texts.
int CompareCharacters(char a, char b)
{
    // Blanks come before all else, then digits, then the other characters without regard to case.
    if (IsBlank(a) != IsBlank(b))
        return IsBlank(a) ? -1 : 1;
    bool isDigit = LexicographicStringComparer::IsDigit(a);
    if (isDigit != LexicographicStringComparer::IsDigit(b))
        return isDigit ? -1 : 1;
    return Upper(a) - Upper(b);
}

} // namespace

int ParsedNumber::CompareTo(const ParsedNumber& other) const
{
    if (Overflows != other.Overflows)
        return Sign(Overflows, other.Overflows);
    if (Remainder != other.Remainder)
        return Sign(Remainder, other.Remainder);
    // The arguments are swapped, since more zeros come first: 007, then 07, then 7.
    return Sign(other.LeadingZeroesCount, LeadingZeroesCount);
}

int LexicographicStringComparer::Comparison(std::string_view x, std::string_view y)
{
    for (std::size_t i = 0; i < x.size();) {
        if (i >= y.size())
            return 1;
        int length = 1;
        int result = IsDigit(x[i]) && IsDigit(y[i]) ? CompareNumbers(x, y, i, length) : CompareCharacters(x[i], y[i]);
        if (result != 0)
            return result;
        i += static_cast<std::size_t>(length);
    }
    // If one text is the beginning of the other, the shorter comes first.
    return y.size() > x.size() ? -1 : 0;
}

int LexicographicStringComparer::CompareNumbers(std::string_view x, std::string_view y, std::size_t ix, int& numChars)
{
    auto a = ParseNumber(x, ix), b = ParseNumber(y, ix);
    numChars = std::min(a.NumCharsRead, b.NumCharsRead);
    return a.CompareTo(b);
}

ParsedNumber LexicographicStringComparer::ParseNumber(std::string_view str, std::size_t offset)
{
    constexpr std::int64_t most = std::numeric_limits<int>::max();
    ParsedNumber number;
    bool onlyZeros = true;
    for (auto i = offset; i < str.size() && IsDigit(str[i]); ++i) {
        // Calculated in 64 bits, where ten times an int still fits.
        auto value = std::int64_t{number.Remainder} * 10 + (str[i] - '0');
        // For "2147483648" the last digit gives one more than the largest int: Overflows becomes 1
        // and Remainder 1. It thus sorts behind every number that fits.
        if (value > most) {
            ++number.Overflows;
            value %= most;
        }
        number.Remainder = static_cast<int>(value);
        ++number.NumCharsRead;
        onlyZeros &= str[i] == '0';
        number.LeadingZeroesCount += onlyZeros;
    }
    return number;
}

} // namespace Corvanne::LevelEditor

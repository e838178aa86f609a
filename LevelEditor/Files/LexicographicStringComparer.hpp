#pragma once

#include <cstddef>
#include <string_view>

namespace Corvanne::LevelEditor {

// A run of digits in a text. Numbers too large for an int are reduced, and how often counts first.
struct ParsedNumber {
    int Remainder = 0;
    int Overflows = 0;
    int LeadingZeroesCount = 0;
    int NumCharsRead = 0;

    // Negative, 0 or positive. Of equal numbers the one with more zeros in front comes first.
    int CompareTo(const ParsedNumber& other) const;
    static int Compare(const ParsedNumber& x, const ParsedNumber& y) { return x.CompareTo(y); }
};

// The order in which people expect file names: "Level_2" before "Level_10", and capitals as small letters.
class LexicographicStringComparer {
public:
    static int Comparison(std::string_view x, std::string_view y);
    // Compares the digits that begin at the same place of both texts; numChars is the length of the shorter run.
    static int CompareNumbers(std::string_view x, std::string_view y, std::size_t ix, int& numChars);
    static ParsedNumber ParseNumber(std::string_view str, std::size_t offset);
    static bool IsDigit(char c) { return c >= '0' && c <= '9'; }
};

} // namespace Corvanne::LevelEditor

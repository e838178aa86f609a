/*
 * Checks the helpers that shape texts for players: large numbers, cut and spaced texts, links and
 * prices. Lengths are counted in characters and not in bytes, which the umlauts bring to light.
 */
#include "Utilities/CultureInfo.hpp"
#include "Utilities/NumberExtensions.hpp"
#include "Utilities/StringExtensions.hpp"
#include "Utilities/UrlTools.hpp"

#include <gtest/gtest.h>

namespace Corvanne::Utilities {

TEST(NumberExtensions, BigNumbersChangeTheirUnitJustAboveEachThreshold)
{
    struct Case {
        std::uint64_t number;
        const char* text;
    };
    // The unit changes one above the threshold: 1 000 000 000 is written in full, while one more
    // is divided by 1000 and cut to 1 000 000K. K, M and B stand for 10^3, 10^6 and 10^9, and
    // anything larger stays at 999 999 999B.
    for (auto& [number, text] :
         {Case{0, "0"}, Case{999, "999"}, Case{1234567, "1 234 567"}, Case{1'000'000'000, "1 000 000 000"},
          Case{1'000'000'001, "1 000 000K"}, Case{1'000'000'000'000, "1 000 000 000K"},
          Case{1'000'000'000'001, "1 000 000M"}, Case{1'000'000'000'000'000, "1 000 000 000M"},
          Case{1'000'000'000'000'001, "1 000 000B"}, Case{999'999'999'999'999'999, "999 999 999B"},
          Case{~0ull, "999 999 999B"}})
        EXPECT_EQ(NumberExtensions::ToBigNumberString(number, " "), text);
    EXPECT_FALSE(NumberExtensions::InRange(std::nan(""), 0., 1.));
}

TEST(StringExtensions, CutAndSpaceTextsWithoutBreakingCharacters)
{
    EXPECT_EQ(StringExtensions::Truncate("Zoë!", 3), "Zoë");
    EXPECT_EQ(StringExtensions::Truncate("Zoë!", 4), "Zoë!");
    // Chunks are counted from the end, so the short one comes first. A separator also follows the
    // last chunk, unless the text is empty.
    EXPECT_EQ(StringExtensions::AddChunkSeparator("1234567", 3, " "), "1 234 567 ");
    EXPECT_EQ(StringExtensions::AddChunkSeparator("äöüäöü", 3, "·"), "äöü·äöü·");
    EXPECT_EQ(StringExtensions::AddChunkSeparator("12", 3, " "), "12 ");
    EXPECT_EQ(StringExtensions::AddChunkSeparator("", 3, " "), "");
    EXPECT_EQ(StringExtensions::AddSpacesToSentence("HelloWorld ABC"), "Hello World A B C");
    EXPECT_EQ(StringExtensions::AddSpacesToSentence("  "), "");
    EXPECT_TRUE(StringExtensions::Contains("Warm Buns", "bun", StringComparison::OrdinalIgnoreCase));
    EXPECT_FALSE(StringExtensions::Contains("Warm Buns", "bun"));
}

TEST(UrlTools, OnlyTheGamesOwnLinksAreDeepLinks)
{
    struct Case {
        const char* url;
        const char* link;
    };
    for (auto& [url, link] :
         {Case{"pimbrel://open_spot_5", "open_spot_5"}, Case{"a-b://x://y", "x"}, Case{"HTTPS://open_spot_5", nullptr},
          Case{"http://x", nullptr}, Case{"pimbrel:x", nullptr}, Case{"open spot://x", nullptr}, Case{"://x", nullptr},
          Case{"", nullptr}}) {
        // The old text shows that a refusal empties the output.
        std::string found = "old";
        EXPECT_EQ(UrlTools::TryGetDeepLink(url, found), link != nullptr) << url;
        EXPECT_EQ(found, link ? link : "");
    }
}

TEST(CultureInfo, PricesLookAsPlayersOfTheCurrencyKnowThem)
{
    auto price = [](const char* code, const char* amount) {
        // The lookup gives null for an unknown code, so this helper is just for known ones.
        return CultureInfoExtensions::GetCultureInfoByIsoCode(code)->FormatCurrency(*Decimal::Parse(amount));
    };
    EXPECT_EQ(price("USD", "1234.5"), "$1,234.50");
    EXPECT_EQ(price("EUR", "-1234567.891"), "-1.234.567,89\u00A0€");
    // The yen has no decimals, so 99.5 is rounded to a whole number.
    EXPECT_EQ(price("JPY", "99.5"), "¥100");
    EXPECT_EQ(CultureInfoExtensions::GetCultureInfoByIsoCode("usd"), nullptr);
}

} // namespace Corvanne::Utilities

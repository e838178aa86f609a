/*
 * Checks the comparison and parsing of versions, and the growth of the waiting times between
 * attempts.
 */
#include "Utilities/Version.hpp"
#include "Utilities/ExponentialBackoff.hpp"

#include <gtest/gtest.h>

namespace Corvanne::Utilities {

TEST(Version, ComparesByNumberAndRanksMissingNumbersLowest)
{
    EXPECT_LT(Version("1.6.4"), Version("1.6.10"));
    // A missing number ranks below 0, so "1.6" comes before "1.6.0".
    EXPECT_LT(Version("1.6"), Version("1.6.0"));
    EXPECT_LT(Version(), Version("0.0.0"));
    EXPECT_EQ(Version("1.6.04").ToText(), "1.6.4");
    // Two to four numbers are needed, and each has to fit its type.
    for (auto text : {"", "1", "1.", "1.2.3.4.5", "1.x", " 1.2", "1.-2", "1.9999999999"})
        EXPECT_FALSE(Version::Parse(text)) << text;
    EXPECT_THROW(Version("abc"), std::invalid_argument);
}

TEST(ExponentialBackoff, GrowsToItsLimitAndStartsAnewAfterAReset)
{
    ExponentialBackoff backoff;
    // The nth delay is 1000 * (2^n - 1) / 2: 500, 1500, 3500 and so on. The eighth would be 127500
    // and is held at 64000.
    for (auto expected : {500u, 1500u, 3500u, 7500u, 15500u, 31500u, 63500u, 64000u})
        EXPECT_EQ(backoff.NextDelay(), expected);
    backoff.Reset();
    EXPECT_EQ(backoff.NextDelay(), 500u);
    ExponentialBackoff endless(1, ~0ull);
    // 1 * (2 - 1) / 2 is 0 in whole numbers.
    EXPECT_EQ(endless.NextDelay(), 0u);
    for (int i = 0; i < 40; ++i)
        (void)endless.NextDelay();
    // The exponent stops at 30, so the shift can't overflow however often a delay is asked for.
    EXPECT_EQ(endless.NextDelay(), ((1ull << 30) - 1) / 2);
}

} // namespace Corvanne::Utilities

/*
 * Checks the tables that tie enumeration values to texts. Each enumeration supplies an EnumTable
 * overload, which is chosen by its parameter's type; the lookups go through that table. An entry
 * holds the value, its identifier, and optionally a text for the outside and a position for
 * sorting.
 */
#include "Utilities/EnumExtensions.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvanne::Utilities {

enum class Fruit { Apple = 1, Pear = 4 };
constexpr auto EnumTable(Fruit)
{
    // Pear has no text of its own, so its identifier serves as the text too.
    return std::to_array<EnumEntry<Fruit>>({{Fruit::Apple, "Apple", "red_apple"}, {Fruit::Pear, "Pear"}});
}

TEST(EnumTable, FindsMembersByNameAndTextAndWritesUnknownValuesAsNumbers)
{
    EXPECT_EQ(ParseEnum<Fruit>("red_apple"), Fruit::Apple);
    EXPECT_EQ(ParseEnum<Fruit>("Apple"), Fruit::Apple);
    EXPECT_EQ(ParseEnum<Fruit>("plum"), std::nullopt);
    EXPECT_EQ(EnumText(Fruit::Apple), "red_apple");
    EXPECT_EQ(EnumText(Fruit::Pear), "Pear");
    // A value without an entry is written as its number and doesn't fail.
    EXPECT_EQ(EnumName(Fruit{7}), "7");
}

enum class Nut { Unknown = -1, Hazel, Wal, Pea = 5 };
// Takes the identifiers from the compiler, so there is no list to keep in step with the
// enumeration. Negative values and gaps are allowed: 2 to 4 have no name.
constexpr auto EnumTable(Nut) { return OwnNames<Nut>(); }

TEST(EnumTable, TheCompilerKnowsTheNames)
{
    std::vector<std::pair<int, std::string_view>> nuts;
    for (auto& entry : EnumMembers<Nut>())
        nuts.emplace_back(std::to_underlying(entry.value), entry.name);
    EXPECT_THAT(nuts, testing::ElementsAre(std::pair(-1, "Unknown"), std::pair(0, "Hazel"), std::pair(1, "Wal"),
                                           std::pair(5, "Pea")));
    EXPECT_EQ(ParseEnum<Nut>("Pea"), Nut::Pea);
    EXPECT_EQ(EnumText(Nut{2}), "2");
}

enum class Coin { Gold, Silver, Copper, Tin };
constexpr auto EnumTable(Coin)
{
    // Silver's text is deliberately Gold's identifier, to show which of them wins. Gold and Copper
    // share position 2, and Tin has none.
    return std::to_array<EnumEntry<Coin>>({{Coin::Gold, "Gold", "gold_coins", 2},
                                           {Coin::Silver, "Silver", "Gold", 1},
                                           {Coin::Copper, "Copper", "copper_coins", 2},
                                           {Coin::Tin, "Tin", "tin_coins"}});
}

TEST(EnumExtensions, LooksUpMemberNamesOnlyAndListsMembersByTheirOrder)
{
    EXPECT_EQ(EnumExtensions::ToMemberNameSlow(Coin::Gold), "gold_coins");
    EXPECT_THROW(EnumExtensions::ToMemberNameSlow(Coin{9}), std::invalid_argument);
    // Starts at a value other than 0, because a failed lookup sets the output to the value 0,
    // which is Gold. "Copper" fails here since it is an identifier and not a text.
    Coin coin = Coin::Tin;
    EXPECT_FALSE(EnumExtensions::TryGetFromEnumMember("Copper", coin));
    EXPECT_EQ(coin, Coin::Gold);
    EXPECT_TRUE(EnumExtensions::TryGetFromEnumMember("copper_coins", coin));
    EXPECT_EQ(coin, Coin::Copper);
    EXPECT_EQ(ParseEnum<Coin>("Gold"), Coin::Silver); // a member name goes before an identifier
    // Position 1 comes first, equal positions keep the order of the table, and Tin is left out for
    // want of a position.
    EXPECT_EQ(EnumExtensions::EnumGetOrderedValues<Coin>(), (std::vector{Coin::Silver, Coin::Gold, Coin::Copper}));
}

} // namespace Corvanne::Utilities

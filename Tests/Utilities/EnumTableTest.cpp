#include "Utilities/EnumTable.hpp"

#include <gtest/gtest.h>

namespace Corvanne::Utilities {

enum class Fruit { Apple = 1, Pear = 4 };
constexpr auto EnumTable(Fruit)
{
    return std::to_array<EnumEntry<Fruit>>({{Fruit::Apple, "Apple", "red_apple"}, {Fruit::Pear, "Pear"}});
}

TEST(EnumTable, FindsMembersByNameAndTextAndWritesUnknownValuesAsNumbers)
{
    EXPECT_EQ(ParseEnum<Fruit>("red_apple"), Fruit::Apple);
    EXPECT_EQ(ParseEnum<Fruit>("Apple"), Fruit::Apple);
    EXPECT_EQ(ParseEnum<Fruit>("plum"), std::nullopt);
    EXPECT_EQ(EnumText(Fruit::Apple), "red_apple");
    EXPECT_EQ(EnumText(Fruit::Pear), "Pear");
    EXPECT_EQ(EnumName(Fruit{7}), "7");
}

} // namespace Corvanne::Utilities

/*
 * Checks lists of pairs used as maps, and random picks from containers, including the cases of a
 * doubled key and of an empty container.
 */
#include "Utilities/ListExtensions.hpp"

#include <gtest/gtest.h>

#include <string>

namespace Corvanne::Utilities {

TEST(ListsOfPairs, AreSmallMapsInWhichTheFirstOfAKeyCounts)
{
    std::vector<std::pair<std::string, int>> list{{"k", 1}, {"m", 2}, {"k", 3}};
    const std::string k = "k", none = "none";
    EXPECT_EQ(Get(list, k), 1);
    EXPECT_EQ(Get(list, none, 7), 7);
    Set(list, k, 9);
    Set(list, none, 4);
    EXPECT_EQ(list, (std::vector<std::pair<std::string, int>>{{"k", 9}, {"m", 2}, {"k", 3}, {"none", 4}}));
    // Removes just the first "k", after which the later entry with 3 comes to light.
    EXPECT_TRUE(Remove(list, k));
    EXPECT_TRUE(ContainsKey(list, k));
    EXPECT_TRUE(Remove(list, k));
    EXPECT_FALSE(Remove(list, k));
}

TEST(RandomPicks, TakeNoDrawFromNothing)
{
    Random random(5), same(5);
    EXPECT_EQ(GetRandomIndex(std::set<int>(), random), -1);
    // An equal generator that has not been used yet gives the same number, so the empty set took
    // no draw.
    EXPECT_EQ(GetRandomIndex(std::set{4, 5, 6}, random), same.Next(3));
}

} // namespace Corvanne::Utilities

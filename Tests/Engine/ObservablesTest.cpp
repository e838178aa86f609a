/*
 * Checks observable properties, lists and maps: JSON read into living objects, the replay of a
 * list to a new subscriber, and how values are printed when a comparison fails. Purse lists its
 * members in Describe, by whose names the JSON is read and written.
 */
#include "Engine/Log.hpp"
#include "Engine/Observables/PropertyJson.hpp"
#include "Utilities/Version.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

namespace {

struct Purse {
    Property<int> Coins{5};
    ObservableList<std::string> News{"old"};
    ObservableMap<std::string, Property<bool>> Unlocked;

    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("Coins", &Purse::Coins);
        table.Member("News", &Purse::News);
        table.Member("Unlocked", &Purse::Unlocked);
    }
};

} // namespace

TEST(Observables, ReadingJsonFillsTheSameObjectsAndTellsTheirSubscribers)
{
    Purse purse;
    std::string heard;
    auto coins = purse.Coins.SubscribeChanges([&](int value) { heard += std::to_string(value) + " "; });
    auto& noAds = purse.Unlocked.GetOrAdd("noads");
    auto ads = noAds.SubscribeChanges([&](bool value) { heard += value ? "unlocked " : "locked "; });

    auto json =
        Utilities::ParseJson(R"({"Coins":{"Value":7},"News":["a","b"],"Unlocked":{"noads":true,"x":{}}})", "test");
    // Filling in place keeps the objects that have subscribers. The entry noads was made
    // beforehand for that; x is new, and its empty object leaves it at false.
    Utilities::JsonReader("test", {.fillInPlace = true}).Read(json, purse);
    EXPECT_EQ(heard, "7 unlocked ");
    EXPECT_EQ(Utilities::JsonWriter({.propertiesAsObjects = true}).Write(purse).dump(),
              R"({"Coins":{"Value":7},"News":["a","b"],"Unlocked":{"noads":{"Value":true},"x":{"Value":false}}})");
    EXPECT_EQ(Utilities::JsonWriter().Write(purse)["Coins"], 7);
}

TEST(Observables, AListReplaysWhatItHoldsAndThenTellsWhatComes)
{
    ObservableList<std::string> list{"a", "b"};
    std::string heard;
    int changes = 0;
    auto changed = list.OnChanged().Subscribe([&] { ++changes; });
    auto added = ObserveAddIncludingExisting<std::string>(list, [&](int index, const std::string& item) {
        heard += std::to_string(index) + item + " ";
        if (item == "b")
            list.Add("c");
    });
    list.Insert(0, "d");
    EXPECT_EQ(heard, "0a 1b 2c 0d ");
    list.Move(0, 3);
    EXPECT_EQ(changes, 2);
    EXPECT_TRUE(list.Remove("d"));
    // Nothing is left to remove, so it returns false and isn't counted as a change.
    EXPECT_FALSE(list.Remove("d"));
    EXPECT_EQ(changes, 3);
    EXPECT_EQ(list.Count().Value(), 3);
}

TEST(Observables, AFailedComparisonShowsThemInWords)
{
    EXPECT_EQ(testing::PrintToString(Property(Utilities::Version("1.8"))), "1.8");
    EXPECT_EQ(testing::PrintToString(Property(TaskStatus::Faulted)), "Faulted (2)");
    // The number 9 has no name in the enum and is printed alone.
    EXPECT_EQ(testing::PrintToString(std::pair(LogKind::Warning, LogKind{9})), "(Warning (1), (9))");
}

} // namespace Corvanne

/*
 * Checks how loosely typed values are read as a wanted type, how they pass through JSON, and how
 * exact decimal numbers calculate. The map readers come in two forms with different rules: the Get
 * functions take a default, while TryGetValue tells whether it succeeded and overwrites its output
 * either way. The Decimal tests fix the rounding and the limits on which conversions to and from
 * it rest.
 */
#include "Utilities/DictionaryExtensions.hpp"

#include <gtest/gtest.h>

namespace Corvanne::Utilities {

TEST(DictionaryExtensions, ConvertsWhatMakesSenseAndAnswersTheRestWithTheDefault)
{
    // The two readers differ for fractions: GetInt cuts them off (2.9 gives 2, -2.9 gives -2),
    // while TryGetValue rounds to the nearest number and halves to even (2.5 gives 2, 3.5 gives
    // 4). An empty tried stands for a refusal. An empty BoxedValue counts as 0 for GetInt, not as
    // the default of 5.
    struct Case {
        BoxedValue value;
        int asInt; // with a default of 5
        std::optional<int> tried;
    };
    for (auto& [value, asInt, tried] : std::vector<Case>{
             {7, 7, 7},
             {2.9, 2, 3},
             {2.5, 2, 2},
             {3.5f, 3, 4},
             {-2.9, -2, -3},
             {BoxedValue(), 0, {}},
             {true, 1, 1},
             {U'A', 65, 65},
             {" 42 ", 42, 42},
             {"+42", 42, 42},
             {"4.2", 5, {}},
             {"many", 5, {}},
             {3'000'000'000, 5, {}},
             {~0ull, 5, {}},
             {1e300, 5, {}},
             {std::nan(""), 5, {}},
             {DateTime(2026, 1, 1), 5, {}},
             {BoxedList{1}, 5, {}},
             {*Decimal::Parse("2.50"), 2, 2},
         }) {
        BoxedMap map{{"key", value}};
        // Starts at a value other than 0, so that the reset to 0 after a refusal can be seen.
        int read = 1;
        EXPECT_EQ(DictionaryExtensions::GetInt(map, "key", 5), asInt) << value.ToText().value_or("?");
        EXPECT_EQ(DictionaryExtensions::TryGetValue(map, "key", read), tried.has_value());
        EXPECT_EQ(read, tried.value_or(0));
    }
    // Texts are converted too: a number may have thousands separators, and a bool may have spaces
    // and capitals around it, but "1" is no bool.
    BoxedMap map{{"price", "1,234.50"}, {"on", " TRUE"}, {"one", "1"}, {"map", BoxedMap{{"a", 1}}}, {"half", 0.5}};
    bool on = false;
    EXPECT_TRUE(DictionaryExtensions::TryGetValue(map, "on", on) && on);
    EXPECT_FALSE(DictionaryExtensions::TryGetValue(map, "one", on));
    Decimal price;
    EXPECT_TRUE(DictionaryExtensions::TryGetValue(map, "price", price));
    EXPECT_EQ(price.ToText(), "1234.50");
    EXPECT_EQ(DictionaryExtensions::GetDouble(map, "price"), 1234.5);
    std::shared_ptr<const BoxedMap> inner;
    EXPECT_TRUE(DictionaryExtensions::TryGetValue(map, "map", inner));
    // Compares pointers, not contents: the reader hands out the very map that the value holds.
    EXPECT_EQ(inner, *map["map"].As<std::shared_ptr<const BoxedMap>>());
    EXPECT_FALSE(DictionaryExtensions::TryGetValue(map, "on", inner));
    EXPECT_EQ(DictionaryExtensions::GetString(map, "half"), "0.5");
    EXPECT_EQ(DictionaryExtensions::GetString(map, "none"), "");
    // A stored 0 is a found value, so the default of 9 isn't used.
    EXPECT_EQ(DictionaryExtensions::SafeGetValue(std::map<int, int>{{1, 0}}, 1, 9), 0);
}

TEST(BoxedValue, SurvivesJson)
{
    // The comparison is between JSON trees, so the null inside the list and the difference between
    // 1 and 2.5 have to survive.
    auto json = ParseJson(R"({"a":[1,2.5,null,"x"],"b":{"c":true,"d":-1}})", "test");
    BoxedValue value;
    JsonReader("test").Read(json, value);
    EXPECT_EQ(JsonWriter().Write(value), json);
}

TEST(Decimal, CalculatesExactlyAndRoundsHalvesToEven)
{
    auto number = [](const char* text) { return *Decimal::Parse(text); };
    EXPECT_EQ((number("0.1") + number("0.2")).ToText(), "0.3");
    EXPECT_EQ((number("19.99") * number("1.5")).ToText(), "29.985");
    // 29.985 lies halfway between 29.98 and 29.99 and goes to the even last digit, 29.98.
    EXPECT_EQ((number("19.99") * number("1.5")).Round(2).ToText(), "29.98");
    EXPECT_EQ((number("-0.05") - 1).ToText(), "-1.05");
    EXPECT_EQ(number("1.50"), number("1.5"));
    EXPECT_LT(number("-2"), number("-1.99"));
    EXPECT_EQ(number("2.4999").Round(0), 2);
    // The double sum is 0.30000000000000004. The conversion keeps fewer digits than that, so the
    // noise disappears; a float needs the tighter limit of 7 digits.
    EXPECT_EQ(Decimal::FromDouble(0.1 + 0.2)->ToText(), "0.3");
    EXPECT_EQ(Decimal::FromDouble(0.1f, 7)->ToText(), "0.1");
    EXPECT_EQ(Decimal::FromDouble(-1.5e20)->ToText(), "-150000000000000000000");
    // Too small becomes zero, but too large gives no value.
    EXPECT_EQ(Decimal::FromDouble(1e-40), Decimal());
    EXPECT_EQ(Decimal::FromDouble(1e28), std::nullopt);
    // The exact product has 32 digits, more than a Decimal can be parsed from, and still has to
    // come out right after rounding.
    EXPECT_EQ((number("1234567890123456789.123") * number("0.00000000012345678901")).Round(6).ToText(),
              "152415787.529492");
    EXPECT_THROW(number("99999999999999999999999") * number("99999999999999999999999"), std::overflow_error);
    for (auto text : {"", "-", "1e5", "1.2.3", "--1", "1 2", ",5", "99999999999999999999999999999"})
        EXPECT_FALSE(Decimal::Parse(text)) << text;
}

} // namespace Corvanne::Utilities

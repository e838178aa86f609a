/*
 * Checks how objects are written to JSON and read back by way of the member tables that their
 * Describe functions fill. Writer and reader walk the same table, so a member is named once for
 * both directions. The tests also fix the reader's rules for nulls, numbers, enumerations and
 * unknown keys, and the exact wording of its errors, which start with the name given to the reader
 * and then tell the place.
 */
#include "Utilities/Json.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvanne::Utilities {

namespace {

enum class Oven { Cold, Hot };
constexpr auto EnumTable(Oven)
{
    return std::to_array<EnumEntry<Oven>>({{Oven::Cold, "Cold", "cold"}, {Oven::Hot, "Hot", "hot"}});
}

// The defaults matter to the tests: a member that the JSON lacks, or gives as null, keeps them.
// Rested is left out of the table, so it never reaches the JSON, but Rest can still be called by
// name.
struct Recipe {
    std::string Name = "bun";
    int Minutes = 5;
    Oven Heat = Oven::Cold;
    std::vector<short> Weights = {1, 2};
    std::map<std::string, int> Extras = {{"sugar", 1}};
    std::optional<double> Price;
    int Rested = 0;

    void Rest() { ++Rested; }
    static void Describe(MemberTable& table)
    {
        table.Member("Name", &Recipe::Name);
        // The remote name is a second name; the plain writer in these tests uses "Minutes".
        table.Member("Minutes", &Recipe::Minutes).Remote("bake_minutes").Range(1, 90);
        table.Member("Heat", &Recipe::Heat);
        table.Member("Weights", &Recipe::Weights);
        table.Member("Extras", &Recipe::Extras);
        table.Member("Price", &Recipe::Price);
        table.LeaveOut(&Recipe::Rested);
        table.Method("Rest", &Recipe::Rest);
    }
};

// Plans that can't be kept, a count that nobody wants to keep, and a list that was forgotten with its kind of entries.
class Inn {
public:
    struct Room {
        int Beds = 2;
    };
    static void Describe(MemberTable& table)
    {
        table.Member("Name", &Inn::_name);
        table.LeaveOut(&Inn::_open);
    }

private:
    std::string _name;
    std::function<void()> _plan;
    Inn* _neighbour = nullptr;
    bool _open = false;
    std::map<int, std::vector<Room>> _rooms;
};

// Answers with the complaint of BuildTables, or "none". The call doesn't name Inn; the tables find
// it by themselves.
std::string ForgottenMember()
{
    try {
        BuildTables();
        return "none";
    } catch (const std::logic_error& error) {
        return error.what();
    }
}

// Parser and reader get the same name, so errors of either begin with "menu.json". Without an
// error the answer is "none".
std::string ErrorOf(std::string_view text, JsonRules rules = {})
{
    try {
        Recipe recipe;
        JsonReader("menu.json", rules).Read(ParseJson(text, "menu.json"), recipe);
        return "none";
    } catch (const JsonError& error) {
        return error.what();
    }
}

} // namespace

TEST(Json, ADescribedObjectSurvivesARoundTrip)
{
    Recipe cake{"cake", 40, Oven::Hot, {3, 4, 5}, {{"cream", 2}}, 1.5};
    auto json = JsonWriter().Write(cake);
    // The enumeration is written as its number, 1 for Hot, not as its text.
    EXPECT_EQ(json.dump(),
              R"({"Name":"cake","Minutes":40,"Heat":1,"Weights":[3,4,5],"Extras":{"cream":2},"Price":1.5})");
    Recipe read;
    JsonReader("test").Read(json, read);
    EXPECT_EQ(JsonWriter().Write(read), json);
    // The table's method works on the object whose address it gets. Rested was not in the JSON, so
    // it starts at 0 and one call makes it 1.
    TableOf<Recipe>().FindMethod("Rest")->call(&read);
    EXPECT_EQ(read.Rested, 1);
}

TEST(Json, AMemberThatDescribeForgetsIsNamed)
{
    EXPECT_THAT(ForgottenMember(), testing::HasSubstr("Inn::_rooms is missing in Describe"));
}

TEST(Json, FillingInPlaceMergesMapsAndReplacesLists)
{
    // Both start with the defaults, where Extras holds sugar. Filling in place adds salt to it and
    // gives two entries; otherwise salt replaces the map. The list is replaced, not extended, even
    // in place.
    Recipe filled, replaced;
    auto json = ParseJson(R"({"Weights":[9],"Extras":{"salt":3},"Name":null})", "test");
    JsonReader("test", {.fillInPlace = true}).Read(json, filled);
    JsonReader("test").Read(json, replaced);
    EXPECT_EQ(filled.Extras.size(), 2u);
    EXPECT_EQ(replaced.Extras.size(), 1u);
    EXPECT_EQ(filled.Weights, std::vector<short>{9});
    EXPECT_EQ(filled.Name, "bun");
}

TEST(Json, ReadsWhatOtherProgramsWriteForWholeNumbersAndEnumerations)
{
    struct Case {
        const char* text;
        std::optional<int> minutes;
    };
    // Fractions are rounded with halves to even: 7.5 gives 8, 6.5 gives 6 and -2.5 gives -2. A
    // number in quotes is refused, and 3e9 is beyond an int.
    for (auto& [text, minutes] : {Case{"7", 7}, Case{"7.0", 7}, Case{"7.5", 8}, Case{"6.5", 6}, Case{"-2.5", -2},
                                  Case{"\"7\"", {}}, Case{"null", {}}, Case{"3e9", {}}}) {
        std::optional<int> read;
        try {
            JsonReader("test", {.skipNulls = false, .refuseNullIntegers = true}).Read(ParseJson(text, "test"), read);
        } catch (const JsonError&) {
            // A failed read may leave something behind, so it is cleared before the comparison.
            read.reset();
        }
        EXPECT_EQ(read, minutes) << text;
    }
    // Numbers, fractions, either of the two names, and digits in quotes all lead to Hot. Names
    // separated by commas are combined: 1 with 0 gives 1.
    for (auto text : {"1", "1.4", "\"hot\"", "\"Hot\"", "\"1\"", "\"hot, Cold\""}) {
        Oven oven{};
        JsonReader("test").Read(ParseJson(text, "test"), oven);
        EXPECT_EQ(oven, Oven::Hot) << text;
    }
    Oven oven{};
    JsonReader("test").Read(ParseJson("5", "test"), oven);
    // A number without an entry is kept as it is, but a bool is refused.
    EXPECT_EQ(oven, Oven{5});
    EXPECT_THROW(JsonReader("test").Read(ParseJson("true", "test"), oven), JsonError);
}

TEST(Json, TextsAndNumbersAreWrittenShortAndAlwaysWritten)
{
    // Floats get the shortest digits that still identify them: the float nearest to 3e10 is really
    // 30000001024. Whole ones keep a ".0", so they remain recognisable as fractions.
    EXPECT_EQ(JsonText(JsonWriter().Write(std::vector<float>{0.1f, 0, 3e10f})), "[0.1,0.0,30000000000.0]");
    // A byte that isn't valid UTF-8 is replaced by U+FFFD, so that writing doesn't fail on it.
    EXPECT_EQ(JsonText(JsonWriter().Write(std::string("a\xff"))), "\"a\uFFFD\"");
}

TEST(Json, ErrorsNameThePlaceAndWhatWasExpected)
{
    struct Case {
        const char* text;
        const char* error;
    };
    // Lines and columns count from 1, list places from 0. In the last case the first object is
    // complete, and the error points at the text after it.
    for (auto& [text, error] : {
             Case{"{\"Name\":\n  oops}", "menu.json: line 2, column 3: this is not valid JSON"},
             Case{R"({"Minutes":"soon"})", "menu.json: Minutes: expected a number, found \"soon\""},
             Case{R"({"Weights":[1,99999]})",
                  "menu.json: Weights[1]: expected a whole number from -32768 to 32767, found 99999"},
             Case{R"({"Minutes":1e300})",
                  "menu.json: Minutes: expected a whole number from -2147483648 to 2147483647, found 1e+300"},
             Case{R"({"Heat":"mild"})", "menu.json: Heat: expected one of the enumeration's names, found \"mild\""},
             Case{R"({} {})", "menu.json: line 1, column 4: this is not valid JSON"},
         })
        EXPECT_EQ(ErrorOf(text), error);
    EXPECT_EQ(ErrorOf(R"({"Minuets":3})", {.refuseUnknownKeys = true}),
              "menu.json: Minuets: there is no member of this name");
    EXPECT_EQ(ErrorOf(R"({"Minuets":3})"), "none");
    // The limit on nesting is reported before the missing brackets are, so a deep text can't
    // exhaust the stack.
    EXPECT_EQ(ErrorOf(std::string(5000, '[')), "menu.json: nested deeper than 200 levels");
}

} // namespace Corvanne::Utilities

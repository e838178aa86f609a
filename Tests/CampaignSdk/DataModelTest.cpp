/*
 * Checks the values that the SDK reads, compares and writes: products, offers, tracking records,
 * screens, and the converters and small helpers beneath them. These are plain tests without a
 * fixture; none of them starts OrbiskManager or builds a scene. Most go from a literal to a parsed
 * value or back to text, with bad input beside the good, since the readers differ in what they do
 * with it: some throw JsonError, some return nothing and some fall back to a default.
 */
#include "CampaignSdk/Internal/CampaignScreen.hpp"
#include "CampaignSdk/Internal/PayloadReader.hpp"
#include "CampaignSdk/Types/Campaigns.hpp"
#include "CampaignSdk/Types/DeviceState.hpp"
#include "CampaignSdk/Types/LtoInfo.hpp"
#include "CampaignSdk/Types/TrackingRecords.hpp"
#include "CampaignSdk/Types/Transaction.hpp"
#include "CampaignSdk/Utils/CollectionExtensions.hpp"
#include "CampaignSdk/Utils/DateConverters.hpp"
#include "CampaignSdk/Utils/EmailValidator.hpp"
#include "CampaignSdk/Utils/ExtensionMethods.hpp"
#include "CampaignSdk/Utils/JsonFacade.hpp"
#include "CampaignSdk/Utils/NullableConverters.hpp"
#include "CampaignSdk/Utils/UnitTimeConverters.hpp"
#include "CampaignSdk/Utils/UnixTimestamp.hpp"
#include "Utilities/NamedValues.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvanne::Orbisk {

using namespace Utilities;

TEST(ProductDefTest, GrantsWhatItsContextLists)
{
    // An item counts when it is an object whose "bonus" is a text, so { "count": 3 }, the bonus 7
    // and the bare "coins" are passed over. A count may be a number or a numeric text; "many" or
    // no count at all gives 0 and keeps the payout.
    auto context = JsonFacade::DeserializeObject<BoxedMap>(R"({ "items": [
        { "bonus": "coins", "count": 250, "note": "x" }, { "count": 3 }, { "bonus": 7 }, "coins",
        { "bonus": "hop", "count": "2.5" }, { "bonus": "plate", "count": "many" }, { "bonus": "undo" } ] })");
    BonusProduct product("gift", nullptr, context);
    std::vector<std::pair<std::string, float>> granted;
    for (auto& payout : product.Payout)
        granted.emplace_back(payout.Type, payout.Quantity);
    EXPECT_THAT(granted, testing::ElementsAre(std::pair("coins", 250.f), std::pair("hop", 2.5f),
                                              std::pair("plate", 0.f), std::pair("undo", 0.f)));
    // The payout keeps the members of its entry that it has no field for.
    EXPECT_EQ(product.Payout[0].Context.at("note"), BoxedValue("x"));

    // Payouts that are passed in win over the context, even when they are empty.
    EXPECT_TRUE(BonusProduct("gift", nullptr, context, ProductDef::Payouts()).Payout.empty());
    EXPECT_TRUE(BonusProduct("gift", nullptr, {{"items", "coins"}}).Payout.empty());
    EXPECT_EQ(RewardProduct("video", 2).ToJson(), R"({"Id":"video","Payout":[],"Count":2})");
}

TEST(CampaignsTest, TypesHaveTheNamesThatTheBackEndKnows)
{
    EXPECT_EQ(ParseEnum<CampaignType>("rate_and_review_custom"), CampaignType::RateReview);
    EXPECT_EQ(EnumText(CampaignType::LtoCrossPromo), "cross_promo_limited_time_offer");
    EXPECT_EQ(InAppCampaign().Type, CampaignType::InApp);
}

// Equality reaches into the badge's attributes and the lists in them. After TakeUpdatesFrom the
// two are equal again, so both the moved end and the changed tags were taken over; a badge on one
// side alone makes them differ.
TEST(LtoInfoTest, EqualsAnotherOnlyWithAllThatIsShown)
{
    LtoBadgeCreative badge{.Title = "Sale", .Attributes = {{"tags", BoxedList{1, "a"}}}};
    auto start = UnixTimestamp::ToDateTime(0);
    LtoInfo offer{"shop", "sale", start, start.AddHours(1), badge};
    auto update = offer;
    EXPECT_EQ(offer, update);
    update.EndTime = start.AddHours(2);
    update.BadgeCreative->Attributes["tags"] = BoxedList{1, "b"};
    EXPECT_NE(offer, update);
    offer.TakeUpdatesFrom(update);
    EXPECT_EQ(offer, update);
    offer.BadgeCreative.reset();
    EXPECT_NE(offer, update);
}

TEST(UnixTimestampTest, GoesBeyondTheYear2038)
{
    // These seconds are beyond 2'147'483'647, the largest signed 32-bit number, which is reached
    // in January 2038.
    auto moment = UnixTimestamp::ToDateTime(4'102'444'800);
    EXPECT_EQ(moment.ToText(), "2100-01-01T00:00:00Z");
    EXPECT_EQ(UnixTimestamp::ToUnixMilliseconds(moment), 4'102'444'800'000);
}

TEST(TrackingRecordsTest, LeaveOutWhatIsMissing)
{
    EXPECT_EQ(JsonFacade::SerializeObject(BonusInfo{.BonusName = "coins", .Quantity = 5, .FinalBalance = 9}),
              R"({"BonusName":"coins","Quantity":5,"FinalBalance":9})");
    ApplovinAdsImpression impression;
    impression.Id = "unit";
    // An unset Revenue is left out, while the Mediation of 0 is written: zero is a value, not a
    // gap.
    EXPECT_EQ(JsonText(impression.ToJson()), R"({"Mediation":0,"UnitId":"unit"})");
    impression.Revenue = 0.5;
    EXPECT_EQ(JsonText(impression.ToJson()), R"({"Mediation":0,"UnitId":"unit","Revenue":0.5})");
    // A random UUID: the third group starts with the version 4, the fourth with 8, 9, a or b. The
    // lengths of the groups aren't checked.
    EXPECT_THAT(Types::Transaction::CreateIncome("shop").Id,
                testing::MatchesRegex("[0-9a-f]+-[0-9a-f]+-4[0-9a-f]+-[89ab][0-9a-f]+-[0-9a-f]+"));
}

TEST(CampaignScreenTest, BecomesTheCreativeOfItsKind)
{
    // The opacity becomes a whole number by dropping the fraction, so 99.9 is 99 and not 100.
    CampaignScreen screen{.Type = ScreenType::Creative, .PortraitUrl = "a", .LandscapeUrl = "b", .Opacity = 99.9f};
    auto image = std::dynamic_pointer_cast<const ImageCreative>(screen.ToCreative());
    ASSERT_TRUE(image);
    EXPECT_EQ(image->Portrait + image->Landscape, "ab");
    EXPECT_EQ(image->Background->Opacity, 99);
    EXPECT_FALSE(image->IsFullScreen());
    screen.Type = ScreenType::Bundle;
    // A bundle has one address and takes it from PortraitUrl.
    EXPECT_EQ(std::dynamic_pointer_cast<const BundleCreative>(screen.ToCreative())->Url, "a");
    for (auto type : {ScreenType::SystemAlert, ScreenType::Playable, ScreenType::NotificationAlert}) {
        // These kinds have no creative, and the caller gets null instead of an exception.
        screen.Type = type;
        EXPECT_FALSE(screen.ToCreative());
    }
}

TEST(PayloadReaderTest, NamesTheProductThatCantBeRead)
{
    // Gives the message of the JsonError, or an empty text when the products could be read. Any
    // other exception passes through and fails the test.
    auto problem = [](const std::string& json) -> std::string {
        try {
            PayloadReader::ParseCampaignProducts(json);
            return "";
        } catch (const JsonError& error) {
            return error.what();
        }
    };
    // The type may also come as a numeric text.
    EXPECT_EQ(problem(R"([{"productId":"a","productContext":null,"productType":"5"}])"), "");
    EXPECT_EQ(problem(R"([{"productId":"a","productContext":null,"productType":9}])"), "Invalid product type: 9");
    EXPECT_EQ(problem(R"([{"productId":"a","productContext":null,"productType":3}])"),
              "A product: \"count\" is missing");
    // The count is missing here too, but the id is read first and is the one that is named.
    EXPECT_EQ(problem(R"([{"productId":7,"productContext":null,"productType":3}])"),
              "A product: \"productId\" is not a text");
}

// A valid address leaves Unexpected as its error, so callers have to look at the returned bool
// first. The long address has 250 + 5 = 255 characters; 65 characters before the @ are refused as
// well, but as Unexpected and not as TooLong.
TEST(EmailValidatorTest, TellsWhatIsWrong)
{
    using enum EmailValidationError;
    struct {
        std::string address;
        bool isValid;
        EmailValidationError error;
    } cases[] = {{"player@example.com", true, Unexpected},
                 {"", false, Empty},
                 {" \t", false, Empty},
                 {std::string(250, 'a') + "@b.co", false, TooLong},
                 {"player.example.com", false, NoAtSign},
                 {"a@b@example.com", false, DuplicatedAtSign},
                 {"player@example.c", false, Unexpected},
                 {"player@.com", false, Unexpected},
                 {"pla yer@example.com", false, Unexpected},
                 {"@example.com", false, Unexpected},
                 {std::string(65, 'a') + "@example.com", false, Unexpected}};
    for (auto& [address, isValid, expected] : cases) {
        // Left unset on purpose of the check below: IsValidEmail has to write it on success as
        // well as on failure.
        EmailValidationError error;
        EXPECT_EQ(EmailValidator::IsValidEmail(address, error), isValid) << address;
        EXPECT_EQ(error, expected) << address;
    }
}

TEST(ExtensionMethodsTest, ReadsColoursOfTheWeb)
{
    // Eight digits carry the alpha last, 0x80 = 128 of 255; six mean opaque, and the # may be
    // missing. Seven digits are no colour and give an opaque grey instead of an error.
    EXPECT_EQ(ExtensionMethods::ToColor("#ff000080"), (Color{1, 0, 0, 128 / 255.f}));
    EXPECT_EQ(ExtensionMethods::ToColor("00ff00"), (Color{0, 1, 0, 1}));
    EXPECT_EQ(ExtensionMethods::ToColor("#ff0000f"), (Color{0.5f, 0.5f, 0.5f, 1}));
}

TEST(NamedValuesTest, KeepTheirOrderAndKinds)
{
    // A repeated name keeps its first place and takes the later value, so "level" stays in front
    // with 9. AddMissing leaves it at that and appends "mode".
    NamedValues values{{"level", 8}, {"available", true}, {"level", 9}};
    values.AddMissing({{"level", 1}, {"mode", "daily"}});
    EXPECT_EQ(JsonFacade::SerializeObject(values), R"({"level":9,"available":true,"mode":"daily"})");
}

TEST(UnitTimeConvertersTest, CountInTheirUnit)
{
    // Without the second argument the fraction is cut and not rounded: 90.7 is 90 both in writing
    // and in reading.
    auto duration = TimeSpan::FromSeconds(90.7);
    EXPECT_EQ(UnitTimeSpanConverter{TimeUnit::Second}.Write(duration), 90);
    EXPECT_EQ((UnitTimeSpanConverter{TimeUnit::Second, true}).Write(duration), 90.7);
    EXPECT_EQ(UnitTimeSpanConverter{TimeUnit::Second}.Read(90.7), TimeSpan::FromSeconds(90));
    EXPECT_EQ(UnitTimeSpanConverter{TimeUnit::Millisecond}.Read("1500"), TimeSpan::FromSeconds(1.5));
    // The default converter refuses a fraction that the one for seconds would cut.
    EXPECT_THROW(UnitTimeSpanConverter().Read(1.5), JsonError);
    // So many days don't fit into a TimeSpan; this has to throw, not wrap around.
    EXPECT_THROW(UnitTimeSpanConverter{TimeUnit::Day}.Read(1e300), JsonError);
    EXPECT_EQ(UnitDateTimeConverter{TimeUnit::Day}.Read(1)->ToText(), "1970-01-02T00:00:00Z");
    EXPECT_FALSE(UnitDateTimeConverter().Read(nullptr));
}

// Null and an unknown name both read as none, but the unknown one is logged once, so that it can
// be told from a value that was left out.
TEST(StringNullableEnumConverterTest, AMemberOfALaterVersionIsNoneAndTold)
{
    int told = 0;
    auto listening = Log::Listen([&](LogKind, const std::string&) { ++told; });
    EXPECT_EQ(StringNullableEnumConverter::Read<CampaignType>("subscription"), CampaignType::Subscription);
    EXPECT_FALSE(StringNullableEnumConverter::Read<CampaignType>(nullptr));
    EXPECT_EQ(told, 0);
    EXPECT_FALSE(StringNullableEnumConverter::Read<CampaignType>("hologram"));
    EXPECT_EQ(told, 1);
}

TEST(DateConvertersTest, ReadWhatTheyWrite)
{
    EXPECT_EQ(DayOfWeekConverter::Write(4), "thur");
    EXPECT_EQ(DayOfWeekConverter::Read("ThUr"), 4);
    // The one text for this day is "thur", in whatever case. Read throws for the shorter form,
    // where ReadNullable gives none.
    EXPECT_THROW(DayOfWeekConverter::Read("thu"), JsonError);
    EXPECT_FALSE(DayOfWeekConverter::ReadNullable("thu"));
    DateFormatConverter german("%d.%m.%Y");
    EXPECT_EQ(german.Write(DateTime(2026, 1, 15)), "15.01.2026");
    EXPECT_EQ(german.Read("15.01.2026"), DateTime(2026, 1, 15));
    // The format must use up the whole text; a rest behind the date is an error.
    EXPECT_THROW(german.Read("15.01.2026 noon"), JsonError);
}

TEST(CollectionExtensionsTest, KeepToTheirEdges)
{
    // Duplicates are counted: both lists hold 1 and 2, but not equally often.
    EXPECT_FALSE(EqualsInAnyOrder<int>({1, 1, 2}, {1, 2, 2}));
    EXPECT_TRUE(EqualsInAnyOrder<int>({1, 2, 1}, {2, 1, 1}));
    for (bool removeEmpty : {false, true}) {
        std::vector<std::string> parts;
        // The empty piece after the last separator isn't reported even when empty ones are kept,
        // while the one before the first separator is.
        Split(",a,,b,", ',', removeEmpty, [&](std::string_view part) { parts.emplace_back(part); });
        EXPECT_EQ(parts,
                  removeEmpty ? std::vector<std::string>({"a", "b"}) : std::vector<std::string>({"", "a", "", "b"}));
    }
    EXPECT_EQ(GetUniqueFlags(Orientation::Both), (std::vector{Orientation::Portrait, Orientation::Landscape}));
    // A missing side doesn't take part, so the other one is the result.
    EXPECT_EQ(MinOf<int>(std::nullopt, 3), 3);
    EXPECT_EQ(MaxOf<int>(2, 3), 3);
}

} // namespace Corvanne::Orbisk

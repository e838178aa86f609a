/*
 * Checks how OrbiskAndroid turns typed SDK calls into plug-in calls and reads loosely typed
 * answers back. The fixture installs a fake plug-in, then builds the bridge that talks to it. On
 * the way out, the fake writes each call down as one line of text to compare; on the way back, it
 * hands over the value the test stored under the plug-in's method name, or an empty one. Answers
 * of a wrong or unusual form show which of them fail the whole call, which cost a single entry and
 * which are converted.
 */
#include "CampaignSdk/LocalServer/LocalObject.hpp"
#include "CampaignSdk/Types/OrbiskException.hpp"
#include "Tests/CampaignSdk/SdkTest.hpp"

namespace Corvanne::Orbisk {

using testing::ElementsAre;

namespace {

// Answers what the test says and notes what it was asked.
struct FakePlugin final : IPlugin, PluginObject, std::enable_shared_from_this<FakePlugin> {
    // Keyed by the plug-in's method name; std::less<> lets Call search with its string_view
    // without building a string first.
    std::map<std::string, PluginValue, std::less<>> answers;
    std::vector<std::string> calls;

    // Whatever class and method are asked for, the answer is this same object, so later calls on
    // it land in Call. shared_from_this needs a shared_ptr as owner, which is why the fixture uses
    // make_shared.
    PluginValue CallStatic(std::string_view, std::string_view) override
    {
        return std::static_pointer_cast<PluginObject>(shared_from_this());
    }
    PluginValue Constant(std::string_view, std::string_view name) override
    {
        // The constant's own name becomes its toString answer, so a recorded call shows which
        // constant was passed.
        return std::make_shared<LocalObject>(Utilities::Json{{"toString", name}});
    }
    PluginValue ApplicationContext() override { return {}; }
    PluginValue Call(std::string_view method, const PluginArguments& arguments) override
    {
        std::string call(method);
        for (auto& argument : arguments)
            call += " " + TextOf(argument);
        calls.push_back(call);
        // The call is already noted here, so one without a stored answer is listed as well; it
        // returns the empty value.
        auto found = answers.find(method);
        return found == answers.end() ? PluginValue() : found->second;
    }
    static std::string TextOf(const PluginValue& value)
    {
        // An object is written as its toString in angle brackets, which tells the constant STAGE
        // from the plain text STAGE. The object must answer toString with a string, or std::get
        // throws.
        return std::visit(
            []<class T>(const T& plain) -> std::string {
                if constexpr (std::is_same_v<T, std::monostate>)
                    return "null";
                else if constexpr (std::is_same_v<T, std::shared_ptr<PluginObject>>)
                    return "<" + std::get<std::string>(plain->Call("toString", {})) + ">";
                else
                    return fmt::format("{}", plain);
            },
            value);
    }
};

struct OrbiskAndroidTest : Core::CoreTest {
    std::shared_ptr<FakePlugin> plugin = std::make_shared<FakePlugin>();
    std::unique_ptr<OrbiskAndroid> bridge;

    OrbiskAndroidTest()
    {
        // Comes before the bridge is built, so that the bridge can find the fake from its
        // constructor on.
        OrbiskAndroid::UsePlugin(plugin);
        bridge = std::make_unique<OrbiskAndroid>();
    }
    // The plug-in is set statically and would otherwise outlast the test. Members are destroyed
    // after this body, so the bridge still exists here.
    ~OrbiskAndroidTest() override { OrbiskAndroid::UsePlugin(nullptr); }

    PluginValue Object(std::string_view json) const
    {
        return std::make_shared<LocalObject>(Utilities::ParseJson(json, "test"));
    }
};

} // namespace

TEST_F(OrbiskAndroidTest, PassesArgumentsInTheirOrderAndForm)
{
    bridge->TrackIncomeTransaction("Ad", {{"coins", 5, 9}}, std::nullopt);
    bridge->TrackIncomeTransaction("Shop", {}, ProductInfo{"pack", "4.99", "EUR"});
    // The period P1M and the last two receipt fields are absent from the expected line: just the
    // product, t and token reach the plug-in.
    bridge->TrackSubscriptionActivation(true, {"monthly", "9", "EUR"}, "P1M", {"t", "token", "o", "receipt"});
    bridge->TrackProductsImpression(CampaignType::Mixed, {"a", "b"});
    ApplovinAdsImpression impression;
    impression.Network = "net";
    bridge->TrackAdsImpression(CampaignType::RewardedVideo, impression);
    bridge->SetEnvironment(Environment::Staging);
    // Offline has no constant to pass: the plug-in gets null, while Staging arrives as the
    // constant STAGE.
    bridge->SetEnvironment(Environment::Offline);
    bridge->SetSubscriptionStatus(SubscriptionStatus::ExpiredTrial);
    EXPECT_THAT(
        plugin->calls,
        ElementsAre(R"(trackIncomeTransaction Ad [{"BonusName":"coins","Quantity":5,"FinalBalance":9}] null null null)",
                    "trackIncomeTransaction Shop [] pack 4.99 EUR",
                    "trackSubscriptionActivation true monthly 9 EUR t token", R"(trackProductsImpression 17 ["a","b"])",
                    R"(trackAdsImpression 7 0 {"Mediation":0,"Network":"net"})", "setEnvironment <STAGE>",
                    "setEnvironment null", "setSubscriptionStatus <EXPIRED_TRIAL>"));
    EXPECT_THROW(bridge->SetInAppStatus(InAppStatus::Purchased), std::logic_error);
}

TEST_F(OrbiskAndroidTest, AnswersOfAnotherFormAreNamed)
{
    // Gives the exception's text, or an empty string if the call went through.
    auto problem = [](auto call) -> std::string {
        try {
            call();
            return "";
        } catch (const std::exception& failure) {
            return failure.what();
        }
    };
    EXPECT_EQ(problem([&] { bridge->Environment(); }), "The plug-in has no environment");
    plugin->answers["getEnvironment"] = Object(R"({ "toString": "MOON" })");
    EXPECT_EQ(problem([&] { bridge->Environment(); }), "Invalid environment value: MOON");
    plugin->answers["getEnvironment"] = Object(R"({ "toString": "STAGE" })");
    EXPECT_EQ(bridge->Environment(), Environment::Staging);
    EXPECT_EQ(problem([&] { bridge->SessionNumber(); }),
              "The plug-in's \"getSessionNumber\" did not answer with a whole number");
    // One product of a type that doesn't fit fails the whole list, unlike an unreadable offer,
    // which is merely skipped.
    plugin->answers["getInAppProducts"] = R"([{"productId":"monthly","productContext":null,"productType":2}])";
    EXPECT_EQ(problem([&] { bridge->InAppProducts(); }),
              "The product monthly stands in a list of products of another kind");
}

TEST_F(OrbiskAndroidTest, AnOfferThatCantBeReadIsLeftOut)
{
    // The end time is pasted in unquoted, so a caller can pass a number or a quoted text. The
    // attributes are JSON inside a JSON string, and hasTimer is a text instead of a boolean.
    auto offer = [](std::string name, std::string end) {
        return R"({"name":")" + name + R"(","spot":"x","startTimeSec":0,"endTimeSec":)" + end +
               R"(,"badgeCreative":{"attributes":"{\"a\":1}","tag":"","title":"","labelText":"","placeholder":"",
                  "resource":{"type":1,"url":"u"},"hasTimer":"TRUE","lastMinutesTimer":5}})";
    };
    // Offer a has a text as its end time and c has nothing but a name, so b alone remains, with
    // two errors logged. 4102444800 seconds is midnight UTC on 1 January 2100.
    plugin->answers["getActiveLtoOffers"] =
        "[" + offer("a", "\"soon\"") + "," + offer("b", "4102444800") + ",{\"name\":\"c\"}]";
    auto offers = bridge->ActiveLtoOffers();
    ASSERT_EQ(offers.size(), 1u);
    EXPECT_EQ(offers[0].CampaignName, "b");
    EXPECT_EQ(offers[0].EndTime.Year(), 2100);
    EXPECT_TRUE(offers[0].BadgeCreative->HasTimer);
    EXPECT_EQ(offers[0].BadgeCreative->Attributes.at("a").To<int>(), 1);
    EXPECT_EQ(errors.size(), 2u);
}

TEST_F(OrbiskAndroidTest, ContentComesInTextsWhateverItIs)
{
    // A number as key gives an empty key, yet a number among the previews becomes the text 1; null
    // tags do no harm.
    plugin->answers["getContentList"] = R"([{"key":7,"link":"l","previews":[1,"b"],"tags":null}])";
    auto items = bridge->GetContentList("group", "key", {});
    ASSERT_EQ(items.size(), 1u);
    EXPECT_EQ(items[0].Key, "");
    EXPECT_THAT(items[0].Previews, ElementsAre("1", "b"));
    EXPECT_FALSE(bridge->GetEarliestContent("group", "key"));
    // Here the previews are a text that holds a JSON list, not a list itself, and are still read
    // as one entry.
    plugin->answers["getLatestContent"] = Object(R"({ "key": "k", "link": "l", "previews": "[\"p\"]", "tags": null })");
    EXPECT_THAT(bridge->GetLatestContent("group", "key")->Previews, ElementsAre("p"));
}

} // namespace Corvanne::Orbisk

/*
 * Plays a badge in the scene against offers that the SDK reads from a file, and checks which offer
 * it shows, with which title and picture. Offer() writes the file, starts or syncs OrbiskManager,
 * settles it and lets the pictures arrive; Play() moves the time on, and Seen() sums up the
 * visible state as a short text. TestBadge reports its callbacks through the shared texts below,
 * which the fixture resets before each test.
 */
#include "CampaignSdk/LimitedTimeOfferBase.hpp"

#include "CampaignSdk/Lto.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Tests/CampaignSdk/SdkTest.hpp"

namespace Corvanne::Orbisk {

namespace {

// Outside the class because the badge is made from JSON, where no test could hand it a place to
// write to. Each entry ends with a space, and tests compare the whole text, so an extra callback
// fails them.
std::string heard;
// What CanUpdateDefaultView answers: whether a badge with the shipped picture may try again for
// the offer's own.
bool isOnline = false;

class TestBadge final : public LimitedTimeOfferBase {
public:
    // The prefix shows that the title goes through this override and not straight to the base.
    std::string GetFormattedTimer() override { return "in " + LimitedTimeOfferBase::GetFormattedTimer(); }
    void OnButtonClick() override { heard += "tap "; }
    void OfferAdded(const LtoInfo& offer) override { heard += "+" + offer.CampaignName + " "; }
    void OfferUpdated(const LtoInfo& offer) override { heard += "~" + offer.CampaignName + " "; }
    void OfferRemoved(const LtoInfo& offer) override { heard += "-" + offer.CampaignName + " "; }
    bool CanUpdateDefaultView() override { return isOnline; }
};
SCENE_COMPONENT(TestBadge);

} // namespace

struct LimitedTimeOfferTest : SdkTest {
    TestBadge* badge = nullptr;

    LimitedTimeOfferTest()
    {
        heard.clear();
        isOnline = false;
        for (auto file : {"Templates/Orbisk/LtoTextureView.json", "Templates/Orbisk/LtoBundleView.json"})
            data.Write("Assets/" + std::string(file), *Utilities::SafeFile::Read(PackagedAssets() / file));
        // The shipped picture of the spot "home" is square and the offer's is 20 by 10, so the
        // proportions 1 and 2 in Seen() tell which of them is up.
        data.Write("Assets/StreamingAssets/Orbisk/default_spot_home.svg", R"(<svg width="1" height="1"></svg>)");
        data.Write("wide.svg", R"(<svg width="20" height="10"></svg>)");
        data.Write("sale.json", R"({ "Name": "Sale", "Components": { "BundledTemplate": {} } })");
        // Has to come before Make, since the template files have just been written anew.
        Templates::ForgetFiles();
        auto node = Templates::Make(Utilities::ParseJson(R"({ "Name": "Badge", "Rect": {},
            "Components": { "TestBadge": { "OfferSpot": "home", "Content": "Content", "BadgeContainer": "Content/Picture",
                                           "Title": "Content/Title", "Button": "" }, "Button": {} },
            "Children": [ { "Name": "Content", "Rect": {}, "Children": [
                { "Name": "Picture", "Rect": {} }, { "Name": "Title", "Components": { "Label": {} } } ] } ] })",
                                                         "badge"),
                                    "badge");
        badge = World::Add(node).Get<TestBadge>();
    }

    // Offers, and how each badge is made; the title is the offer's name.
    void Offer(std::map<std::string, std::string> badges, double hours = 1, std::string_view spot = "home")
    {
        // The creative is pasted right behind the label's text, so a non-empty one must begin with
        // a comma. The map sorts by name, and an empty map writes an empty list, which withdraws
        // all offers.
        std::string offers;
        for (auto& [name, creative] : badges)
            offers += fmt::format(R"({}{{ "name": "{}", "spot": "{}", "hours": {},
                                          "badgeCreative": {{ "labelText": "{}" {} }} }})",
                                  offers.empty() ? "" : ",", name, spot, hours, name, creative);
        WriteOwn(R"({ "offers": [)" + offers + "] }");
        // The first call in a test starts the SDK, later ones sync it, so offers keep what was
        // remembered of them in between.
        if (OrbiskManager::Initialized())
            OrbiskManager::Sync();
        else
            Start();
        Settle();
        ShowPictures();
    }
    std::string PictureFrom(std::string_view file) const
    {
        return fmt::format(R"(, "resource": {{ "type": "{}", "url": "{}" }})",
                           file.ends_with(".json") ? "Bundle" : "Image", (data.path / file).string());
    }
    static void Play(double seconds)
    {
        // A long time passes in a single frame, and the loop then adds one of 0.1 s: Play(600)
        // moves 600.1 s. Short times go in steps of 0.1 s. The small surplus is why the timers
        // below stand a second lower than plain subtraction says.
        if (seconds > 10)
            FrameLoop::RunFrame(std::exchange(seconds, 0));
        for (double played = 0; played <= seconds; played += 0.1)
            FrameLoop::RunFrame(0.1);
        ShowPictures();
    }
    // Another thread reads them.
    static void ShowPictures()
    {
        Aside::Finish();
        PlayFrames(1);
    }
    // What a player sees: nothing, or the title and the picture's proportions.
    std::string Seen() const
    {
        auto& node = badge->GetNode();
        if (!node.IsActiveInHierarchy())
            return "";
        // Pictures are recognized by their AspectFitter, and a bundle by its node "Sale".
        auto picture = node.GetInChildren<AspectFitter>();
        auto bundle = node.FindDeep("Sale");
        return fmt::format("{} {}", node.GetInChildren<Label>()->Text,
                           picture                                   ? fmt::to_string(picture->Ratio)
                           : bundle && bundle->IsActiveInHierarchy() ? "bundle"
                                                                     : "nothing");
    }
};

TEST_F(LimitedTimeOfferTest, CountsDownToAnEndThatMayMove)
{
    Play(1);
    EXPECT_EQ(Seen(), "") << "the SDK has not started";
    Offer({{"a", PictureFrom("wide.svg") + R"(, "hasTimer": true)"}});
    EXPECT_EQ(Seen(), "in 0:59:59 2");
    badge->Require<Button>().Click();
    Play(600);
    EXPECT_EQ(Seen(), "in 0:49:59 2");
    // The 26 hours count from when the offer was first seen, not from this sync: ten minutes are
    // gone, which leaves 25:49:59. The badge hears of a change, not of a new offer.
    Offer({{"a", PictureFrom("wide.svg") + R"(, "hasTimer": true)"}}, 26);
    EXPECT_EQ(Seen(), "in 25:49:59 2");
    EXPECT_EQ(heard, "+a tap ~a ");
    Play(26 * 3600 - 602);
    EXPECT_EQ(Seen(), "in 0:0:1 2");
    Play(2);
    EXPECT_EQ(Seen(), "");
    EXPECT_FALSE(badge->Offer());
}

TEST_F(LimitedTimeOfferTest, ShowsTheTimeInTheLastMinutesOnly)
{
    Offer({{"a", R"(, "lastMinutesTimer": 10)"}});
    EXPECT_EQ(Seen(), "a 1") << "the spot's own picture, since the offer has none";
    // 49 minutes leave 11, still more than the 10 of lastMinutesTimer; 61 seconds more bring it
    // below, and the time takes the place of the name.
    Play(49 * 60);
    EXPECT_EQ(Seen(), "a 1");
    Play(61);
    EXPECT_EQ(Seen(), "in 0:9:58 1");
}

TEST_F(LimitedTimeOfferTest, BelongsToTheOfferThatEndsFirstAtItsSpot)
{
    Offer({{"x", PictureFrom("wide.svg")}}, 1, "elsewhere");
    EXPECT_EQ(Seen(), "");
    Offer({{"b", ""}});
    Play(600);
    // "a" begins 600 s after "b" and lasts as long, so "b" ends first and keeps the badge although
    // "a" comes first by name.
    Offer({{"a", PictureFrom("sale.json")}, {"b", ""}});
    EXPECT_EQ(Seen(), "b 1");
    Play(3000);
    Settle();
    ShowPictures();
    EXPECT_EQ(Seen(), "a bundle") << "it waited for the end of the other one";
    Offer({{"a", ""}, {"c", ""}});
    EXPECT_EQ(Seen(), "a 1");
    Offer({{"c", ""}});
    EXPECT_EQ(Seen(), "c 1");
    Offer({});
    EXPECT_EQ(Seen(), "");
    // There is no "-b": it ran out and wasn't withdrawn. "-a" and "-c" come from syncs that no
    // longer list them.
    EXPECT_EQ(heard, "+b +a ~a -a +c -c ");
}

TEST_F(LimitedTimeOfferTest, ALatePictureReplacesTheShippedOneButNoLaterOffer)
{
    // The picture is held back for 4 seconds, and until then the badge stays hidden. It comes due
    // while "quick" is on show and must not replace that one's picture.
    WriteOwn(fmt::format(R"({{ "server": {{ "downloads": {{ "wide.svg": 4 }} }}, "offers": [
        {{ "name": "late", "spot": "home", "badgeCreative": {{ "labelText": "late" {} }} }} ] }})",
                         PictureFrom("wide.svg")));
    Start();
    Settle();
    EXPECT_EQ(Seen(), "");
    Offer({{"quick", ""}});
    EXPECT_EQ(Seen(), "quick 1");
    Play(5);
    EXPECT_EQ(Seen(), "quick 1");

    Offer({{"gone", PictureFrom("gone.svg")}});
    EXPECT_EQ(Seen(), "gone 1");
    // The file exists from now on, but the badge may not try again before CanUpdateDefaultView
    // says so; then 30 by 10 gives 3.
    data.Write("gone.svg", R"(<svg width="30" height="10"></svg>)");
    Play(1);
    EXPECT_EQ(Seen(), "gone 1");
    isOnline = true;
    Play(1);
    EXPECT_EQ(Seen(), "gone 3");
    // An offer that arrives after the badge is gone must not reach it. The fixture's pointer
    // dangles from here on, so Seen() can't be called any more.
    badge->GetNode().Destroy();
    Offer({{"next", ""}});
}

} // namespace Corvanne::Orbisk

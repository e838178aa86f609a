/*
 * Tests the components for text, buttons and switches on a panel shown by a camera. Each test
 * builds its nodes on the panel, acts by taps, setters or frames, and then reads the label, the
 * log or the layout. Effects that take time are checked after a run of frames. Settings are made
 * before the frame or tap that should use them.
 */
#include "Engine/Assets/Assets.hpp"
#include "Engine/Render/Label.hpp"
#include "Engine/Scene/Templates.hpp"
#include "SceneUtilities/CoordinatedTextSizeFitter.hpp"
#include "SceneUtilities/CurveText.hpp"
#include "SceneUtilities/HyperlinkOpener.hpp"
#include "SceneUtilities/MultipleGraphicsButton.hpp"
#include "SceneUtilities/Switch.hpp"
#include "SceneUtilities/TextSmoothCounter.hpp"
#include "Tests/Engine/TouchFixture.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gmock/gmock.h>
#include <limits>

namespace Corvanne::Utilities {

struct ScreenComponentsTest : PanelFixture {
    Label& AddText(std::string text, Vector2 size = {600, 100})
    {
        auto& node = panel.AddChild("Text");
        node.Rect().Size = size;
        auto& label = node.Add<Label>();
        label.Text = std::move(text);
        return label;
    }
};

TEST_F(ScreenComponentsTest, ALinkIsFoundBesideTheFingerButNotFarAway)
{
    auto& text = AddText("<link=terms>Terms</link>");
    std::string clicked;
    auto subscription = text.GetNode().Add<HyperlinkOpener>().OnLinkClicked().Subscribe(
        [&](const std::string& link) { clicked += link + ";"; });
    // These are the bounds of the laid-out words, which are much narrower than the label's box of
    // 600.
    auto bounds = text.Layout().Bounds();
    // The panel has 100 units to one world unit, so this is the width of one screen pixel on it.
    float pixel = (camera->ScreenToWorld({1, 0}).x - camera->ScreenToWorld({0, 0}).x) * 100; // in the panel's units
    TapAt(bounds.Center());
    EXPECT_EQ(clicked, "terms;");
    // A tap 40 pixels beside the link still finds it. The one at 60 below does not, so the reach
    // ends between the two.
    TapAt({bounds.Max().x + 40 * pixel, bounds.Center().y});
    EXPECT_EQ(clicked, "terms;terms;");
    TapAt({bounds.Max().x + 60 * pixel, bounds.Center().y});
    EXPECT_EQ(clicked, "terms;terms;");
}

// Its text may have been downloaded.
TEST_F(ScreenComponentsTest, ALinkOpensPagesAndMailOnly)
{
    std::vector<std::string> log;
    auto listening = Log::Listen([&](LogKind, const std::string& message) { log.push_back(message); });
    auto& text = AddText("");
    text.GetNode().Add<HyperlinkOpener>().AlwaysOpenURL = true;
    // The scheme is compared without regard to case. Addresses that name a file, a bare path or
    // another scheme open nothing and are logged with the node's path instead.
    for (auto& [address, opens] : std::map<std::string, bool>{{"https://example.com/terms", true},
                                                              {"HTTP://example.com", true},
                                                              {"mailto:us@example.com", true},
                                                              {"file:///etc/passwd", false},
                                                              {"/usr/bin/env", false},
                                                              {"ssh://example.com", false}}) {
        text.Text = "<link=" + address + ">Terms</link>";
        // Emptied before the tap, so that exactly one message has to come from it.
        log.clear();
        TapAt(text.Layout().Bounds().Center());
        EXPECT_THAT(log,
                    testing::ElementsAre(opens ? "Opens " + address
                                               : "Panel/Text.HyperlinkOpener leads to no page: \"" + address + "\""));
    }
}

TEST_F(ScreenComponentsTest, ACounterReachesItsValueInTimeAndNeverPassesIt)
{
    constexpr auto most = std::numeric_limits<std::uint64_t>::max();
    auto& text = AddText("");
    auto& counter = text.GetNode().Add<TextSmoothCounter>();
    EXPECT_EQ(text.Text, "0");
    std::string last;
    // Goes up, down, to the largest number and down again, so that a step computed with a sign or
    // too few bits would show.
    for (std::uint64_t goal : {std::uint64_t(1000), std::uint64_t(0), most, std::uint64_t(3)}) {
        counter.SetValue(goal);
        for (int i = 0; i < 62; ++i)
            Frame();
        // Taken before SetValueForce overwrites the label, so it holds what the counting itself
        // arrived at.
        auto reached = text.Text;
        counter.SetValueForce(goal);
        EXPECT_EQ(text.Text, std::to_string(goal));
        EXPECT_NE(reached, std::exchange(last, reached));
    }
    EXPECT_EQ(last, "3");
    counter.SetValue(1000);
    for (int i = 0; i < 70; ++i) {
        Frame();
        // The thin space takes three bytes, so the goal is 7 bytes long. A count that ran on to
        // five digits would need 8.
        ASSERT_LE(text.Text.size(), std::string("1\u2009000").size());
    }
}

TEST_F(ScreenComponentsTest, TextsOfAGroupShareTheSmallestSizeAndASwitchTellsOfItsDefault)
{
    auto path = Assets::Folder();
    Core::TemporaryFolder folder;
    folder.Write("Group.json", R"({
        "Components": { "CoordinatedTextSizeFitter": { "TextList": ["Roomy", "Narrow"] } },
        "Children": [
            { "Name": "Roomy", "Rect": { "Size": [600, 100] }, "Components": { "Label": { "Text": "Play" } } },
            { "Name": "Narrow", "Rect": { "Size": [120, 60] },
              "Components": { "Label": { "Text": "Unbelievable", "MinSize": 8 } } },
            { "Name": "Switch", "Components": { "Animator": {}, "Switch": { "Default": true } } } ] })");
    Assets::SetFolder(folder.path);
    auto& group = Templates::Spawn("Group.json", &panel);
    // Put back as soon as the template is spawned, because the folder setting is global and would
    // outlive this test.
    Assets::SetFolder(path);
    // The sizes are compared only after a frame, which gives the group time to be fitted.
    Frame();
    auto& roomy = group.Find("Roomy")->Require<Label>();
    EXPECT_EQ(roomy.ShownSize(), group.Find("Narrow")->Require<Label>().ShownSize());
    EXPECT_LT(roomy.ShownSize(), 40);

    auto& toggle = group.Find("Switch")->Require<Switch>();
    EXPECT_TRUE(toggle.IsOn());
    std::vector<bool> heard;
    auto subscription = toggle.OnSwitchChanged().Subscribe([&](bool on) { heard.push_back(on); });
    // The switch is on by default, so this changes nothing and is not told.
    toggle.SetState(true);
    PointerEvent tap;
    toggle.OnPointerClick(tap);
    toggle.GetNode().SetActive(false);
    // A switch on an inactive node still tells of its change, so the tap gives false and this
    // gives true.
    toggle.SetState(true);
    EXPECT_EQ(heard, (std::vector{false, true}));
}

TEST_F(ScreenComponentsTest, ACurvedTextRisesWithItsCurve)
{
    auto& text = AddText("wwwwwwwww");
    text.GetNode().Add<CurveText>();
    auto& glyphs = text.Layout().Glyphs();
    // Measures how far the curve lifts the middle of a glyph's baseline.
    auto rise = [&](std::size_t i) {
        Vector2 middle{glyphs[i].pen.x + glyphs[i].advance / 2, glyphs[i].pen.y};
        return text.Place(glyphs[i]).Apply(middle).y - middle.y;
    };
    // Nine equal letters put glyph 4 in the centre, with 2 and 6 at equal distances from it.
    EXPECT_NEAR(rise(4), 0, 0.01);
    EXPECT_GT(rise(2), 1.8);
    EXPECT_NEAR(rise(2), rise(6), 0.01);
    EXPECT_GT(text.Place(glyphs[1]).b, 0); // leans up the slope
    // The lean changes sign between glyphs 1 and 3, so the top of the first arch lies between
    // them.
    EXPECT_LT(text.Place(glyphs[3]).b, 0);
}

TEST_F(ScreenComponentsTest, AllPicturesOfAButtonShowItsState)
{
    auto& node = AddPicture(panel, {0, 0}, {200, 200});
    auto& badge = AddPicture(panel, {300, 300}, {50, 50}).Require<Image>();
    auto& button = node.Add<MultipleGraphicsButton>();
    // The badge is not a child of the button and is reached only through this list. An empty entry
    // is allowed and must be skipped.
    button.GraphicsList = {nullptr, badge};
    button.Interactable = false;
    // The tint fades to its disabled value over time, so it is read after the fade has had its
    // frames.
    for (int i = 0; i < 60; ++i)
        Frame();
    EXPECT_NEAR(badge.Tint.a, 0.5, 0.01);
}

} // namespace Corvanne::Utilities

/*
 * Checks three screen helpers by building small node trees, two from inline JSON and one by hand,
 * and reading the results off the live nodes. The fixture claims the main thread and starts a
 * world before each test. Afterwards it clears the world, the frame loop and the screen insets,
 * which are global and would otherwise reach the next test. Two tests run frames before they look,
 * while the toggle test reads the colour straight after each assignment.
 */
#include "Engine/Assets/Assets.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Widgets/Toggle.hpp"
#include "Game/Components/AnimationValueHelper.hpp"
#include "Game/Components/IgnoreSafeArea.hpp"

#include <gmock/gmock.h>

namespace Corvanne::Pimbrel {

struct ScreenHelpersTest : testing::Test {
    ScreenHelpersTest()
    {
        MainThread::Claim();
        World::Start();
    }
    ~ScreenHelpersTest() override
    {
        World::Clear();
        FrameLoop::Reset();
        Screen::SetInsets(0, 0, 0, 0);
    }
    static Node& Make(const char* json) { return World::Add(Templates::Make(Utilities::Json::parse(json), "test")); }
};

TEST_F(ScreenHelpersTest, ABackgroundRunsOnUnderACameraHole)
{
    // The insets make the safe area shorter than the canvas. Without them both would have the same
    // corners, and the comparison of the picture with the canvas would prove nothing.
    Screen::SetInsets(0, 40, 0, 80);
    auto& canvas = Make(R"({ "Name": "Screen", "Components": { "Canvas": {} }, "Children": [
        { "Name": "Safe", "Rect": { "Anchor": "stretch" }, "Components": { "FullscreenSafeArea": {} }, "Children": [
            { "Name": "Picture", "Rect": { "Anchor": "stretch" }, "Components": { "IgnoreSafeArea": {} } }] }] })");
    FrameLoop::RunFrame(0.02);
    auto whole = canvas.WorldCorners(), picture = canvas.Find("Safe/Picture")->WorldCorners();
    EXPECT_LT(canvas.Find("Safe")->LocalRect().height, canvas.LocalRect().height);
    EXPECT_NEAR(picture[0].y, whole[0].y, 0.001f);
    EXPECT_NEAR(picture[2].y, whole[2].y, 0.001f);
}

TEST_F(ScreenHelpersTest, APictureTakesTheColourOfItsToggle)
{
    auto& node = Make(R"({ "Name": "Switch", "Components": { "Image": {}, "Toggle": {},
        "ToggleColor": { "OnColor": "#00ff00", "OffColor": "#ff0000", "Background": "" } } })");
    auto& toggle = node.Require<Toggle>();
    for (bool on : {true, false, true}) {
        toggle.IsOn = on;
        EXPECT_EQ(node.Require<Image>().Color.g, on ? 1 : 0);
    }
}

TEST_F(ScreenHelpersTest, NumbersMovedByClipsAreToldOnlyWhenTheyChange)
{
    auto& numbers = World::Add(Node::Create("Numbers")).Add<AnimationValueHelper>();
    std::vector<float> heard;
    auto listening = numbers.FloatValueChanged().Subscribe([&](float value) { heard.push_back(value); });
    auto frame = [] { FrameLoop::RunFrame(0.02); };
    frame();
    numbers.ChangeFloatValue(0);
    frame();
    numbers.ChangeFloatValue(2);
    frame();
    // The call with 2 and the frame after it tell the number once between them, not twice.
    EXPECT_THAT(heard, testing::ElementsAre(0, 0, 2));
}

} // namespace Corvanne::Pimbrel

/*
 * Runs the whole application offscreen and checks what a frame makes of system events, layouts and
 * removed components. Mouse and finger events go into SDL's own queue, and the next
 * Application::Frame takes them from there, so they pass through the same steps as real input.
 * Each test builds its nodes under one canvas and looks at the result after a frame.
 */
#include "Engine/Application.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Engine/Widgets/ContentFitter.hpp"
#include "Engine/Widgets/LayoutElement.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

namespace Corvanne {

namespace {

// A program in a window twice as broad as its portrait picture.
struct SystemEventsTest : testing::Test {
    // Declared here so that it outlives the destructor's body: the application stops while its
    // data folder still exists.
    Core::TemporaryFolder folder;
    Node* canvas;

    SystemEventsTest()
    {
        Application::Start(
            {.Width = 1200, .Height = 800, .Offscreen = true, .SteppedTime = true, .DataFolder = folder.path});
        World::Add(Node::Create("Camera")).Add<Camera>();
        canvas = &World::Add(Node::Create("Canvas"));
        canvas->Add<Canvas>();
    }
    ~SystemEventsTest() override
    {
        Application::Stop();
        Application::Reset();
    }
    // Runs one frame for each event, so a press and its release are handled in separate frames.
    static void Push(SDL_Event event)
    {
        SDL_PushEvent(&event);
        Application::Frame();
    }
    static void Mouse(Uint32 type, int x, int y)
    {
        SDL_Event event{.type = type};
        event.button.button = SDL_BUTTON_LEFT;
        event.button.state = type == SDL_MOUSEBUTTONDOWN ? SDL_PRESSED : SDL_RELEASED;
        event.button.x = x;
        event.button.y = y;
        Push(event);
    }
};

} // namespace

TEST_F(SystemEventsTest, TheMouseTouchesWhatIsSeenUnderIt)
{
    auto& node = canvas->AddChild("Play");
    node.Rect() = {{0, 1}, {0, 1}, {0, 1}, {}, {200, 100}}; // in the upper left corner of the picture
    node.Add<Image>();
    int clicks = 0;
    auto subscription = node.Add<Button>().Clicked().Subscribe([&] { ++clicks; });
    Application::Frame();
    auto picture = Screen::PlaceInWindow();
    auto left = static_cast<int>(picture.x);
    EXPECT_GT(left, 100);
    // The first point lies in the bar beside the picture and the second near its lower edge, away
    // from the button. Only the third is on it, as y counts downwards in the window. The check at
    // the start of each pass shows that the earlier points gave no click.
    for (auto [x, y] : {std::pair{left - 5, 5}, {left + 5, 795}, {left + 5, 5}}) {
        EXPECT_EQ(clicks, 0);
        Mouse(SDL_MOUSEBUTTONDOWN, x, y);
        Mouse(SDL_MOUSEBUTTONUP, x, y);
    }
    EXPECT_EQ(clicks, 1);
}

TEST_F(SystemEventsTest, FingersAreNumberedFromZeroWhateverTheSystemCallsThem)
{
    std::string seen;
    auto touch = [&](Uint32 type, SDL_FingerID id) {
        SDL_Event event{.type = type};
        event.tfinger.fingerId = id;
        Push(event);
        for (auto& info : EventSystem::Touches())
            seen += std::to_string(info.FingerId);
        seen += ' ';
    };
    touch(SDL_FINGERDOWN, 7001);
    touch(SDL_FINGERDOWN, 35);
    touch(SDL_FINGERUP, 7001);
    touch(SDL_FINGERDOWN, 99);
    touch(SDL_FINGERUP, 35);
    touch(SDL_FINGERUP, 99);
    // A finger keeps its number until it is lifted, and a new one takes the lowest that is free.
    // After 7001 leaves, 35 is still 1 and 99 gets 0, which is listed second because it came
    // later: "10". The last release leaves no touches, only the space.
    EXPECT_EQ(seen, "0 01 1 10 0  ");
}

TEST_F(SystemEventsTest, LayoutsAreDoneBeforeTheFrameIsDrawn)
{
    auto& node = canvas->AddChild("Picture");
    node.Add<LayoutElement>().PreferredWidth = 321;
    node.Add<ContentFitter>().Width = true;
    // One frame must be enough: the fitter's width has to be there by the end of it, not one frame
    // late.
    Application::Frame();
    EXPECT_EQ(node.LocalRect().width, 321);
}

TEST_F(SystemEventsTest, APictureTakenOffItsNodeIsNoLongerDrawnOrTouched)
{
    auto& node = canvas->AddChild("Picture");
    node.Rect();
    auto& picture = node.Add<Image>();
    Application::Frame();
    EXPECT_EQ(EventSystem::HitAll(Screen::Size() / 2), std::vector{&node});
    node.DestroyComponent(picture);
    Application::Frame(); // frees it
    // This frame runs with the picture already freed, so anything that still held on to it would
    // show up here. The node itself stays.
    Application::Frame();
    EXPECT_TRUE(EventSystem::HitAll(Screen::Size() / 2).empty());
}

} // namespace Corvanne

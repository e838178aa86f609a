// Debug windows as a tester uses them: by fingers and keys, over a running game.
#include "Engine/Application.hpp"
#include "Engine/Container/GuiPages.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Time.hpp"
#include "Tests/Core/TemporaryFolder.hpp"
#include "Utilities/Scene/GUITools.hpp"
#include "Utilities/Scene/Prefs.hpp"

#include <gtest/gtest.h>
#include <imgui.h>

namespace Corvanne {

using Utilities::GUITools;

namespace {

// Runs a whole offscreen application for each test. GuiRender draws page in one window, while keys
// and letters count the input that gets past the windows to the game.
struct DebugWindowsTest : testing::Test, IGuiRenderable {
    Core::TemporaryFolder folder;
    // Has to be set before the first frame, as GuiRender calls it unchecked and an empty
    // std::function throws.
    std::function<void()> page;
    Subscription pageIsShown;
    int keys = 0, letters = 0; // that the game has heard of
    Disposables game;

    DebugWindowsTest()
    {
        Application::Start(
            {.Width = 540, .Height = 960, .Offscreen = true, .SteppedTime = true, .DataFolder = folder.path / "Data"});
        pageIsShown = GuiPages::Add(*this);
        // Down and up both count, so one whole key press adds 2.
        game += EventSystem::KeyDown().Subscribe([this](Key) { ++keys; });
        game += EventSystem::KeyUp().Subscribe([this](Key) { ++keys; });
        game += EventSystem::TextEntered().Subscribe([this](auto&) { ++letters; });
    }
    ~DebugWindowsTest() override
    {
        // By now the test body has returned and its locals are gone, so the page that may refer to
        // them is taken off before the application stops.
        pageIsShown.Dispose();
        game.Clear();
        Application::Stop();
        Application::Reset();
        Time::Reset();
    }

    void GuiRender() override
    {
        ImGui::SetNextWindowPos({0, 0});
        ImGui::SetNextWindowSize({GuiPass::Width, 200});
        ImGui::Begin("Page", nullptr, ImGuiWindowFlags_NoDecoration);
        page();
        ImGui::End();
    }

    // Down and up within one frame, as a quick finger does.
    void Tap(Vector2 place)
    {
        EventSystem::Touch(TouchKind::Down, 0, place);
        EventSystem::Touch(TouchKind::Up, 0, place);
        Frames();
    }
    void Tap(const char* label) { Tap(GuiPass::Find(label).value()); }
    void Type(const char* text)
    {
        EventSystem::EnterText(text);
        Frames();
    }
    void Press(Key key)
    {
        EventSystem::PressKey(key);
        Frames();
    }
    static void Frames()
    {
        for (int i = 0; i < 4; ++i)
            Application::Frame();
    }
};

TEST_F(DebugWindowsTest, TypedTextCountsWhenTheFieldIsLeft)
{
    int number = 60, edits = 0, presses = 0;
    page = [&] {
        // The button comes first, so it ends the typing before the field is drawn.
        presses += GUITools::DrawButton("Button");
        edits += GUITools::DrawNumberField("Number", number, 0, 100);
    };
    Frames();
    Tap("Number");
    Type("3");
    // Typing alone leaves the value at 60. The typed text also replaces the old one: appended, it
    // would read 6030 and be held to 100 instead of giving 30.
    EXPECT_EQ(number, 60);
    Type("0");
    Press(Key::Return);
    EXPECT_EQ(number, 30);
    EXPECT_EQ(edits, 1);
    Tap("Number");
    Type("450");
    Tap("Button");
    EXPECT_EQ(number, 100) << "held within its bounds";
    EXPECT_EQ(presses, 1);
    Tap("Number");
    // Text that is no number and typing ended by Back both leave 100 and count as no edit, so
    // edits stays at the two made by 30 and 450.
    Type("many");
    Press(Key::Return);
    Tap("Number");
    Type("7");
    Press(Key::Back);
    EXPECT_EQ(number, 100) << "no number, and a change that was taken back";
    EXPECT_EQ(edits, 2);
    EXPECT_EQ(keys + letters, 0) << "Escape ends the typing and closes nothing in the game";
}

TEST_F(DebugWindowsTest, WhatIsOnlyShownStaysAsItIs)
{
    double precise = 0.1234567890123;
    // This lies below the slider's minimum of 0.5, and drawing alone must not clamp it.
    float slid = 0.333f;
    // 0.123 * 255 is 31.365, so a round trip through whole bytes would change the color.
    Color color{0.123f, 0.456f, 0.789f, 0.5f};
    int edits = 0;
    page = [&] {
        edits += GUITools::DrawNumberField("Precise", precise);
        edits += GUITools::DrawSliderField("Slid", slid, 0.5f, 1);
        edits += GUITools::DrawColorField("Color", color);
    };
    Frames();
    // Entering the field and leaving it untouched must not write the shown text back, as that
    // could cost digits.
    Tap("Precise");
    Press(Key::Return);
    EXPECT_EQ(edits, 0);
    EXPECT_EQ(precise, 0.1234567890123);
    EXPECT_EQ(slid, 0.333f);
    EXPECT_EQ(color, (Color{0.123f, 0.456f, 0.789f, 0.5f}));
}

TEST_F(DebugWindowsTest, AWindowTakesWhatIsPressedOnItAndLeavesTheRestToTheGame)
{
    page = [] { GUITools::DrawButton("Button"); };
    Frames();
    // Keeps the finger down across a frame and reads the state before lifting it. Tap sends both
    // within one frame and leaves no moment to look.
    auto seen = [&](Vector2 place) {
        EventSystem::Touch(TouchKind::Down, 0, place);
        Application::Frame();
        bool isDown = EventSystem::PrimaryIsHeld();
        EventSystem::Touch(TouchKind::Up, 0, place);
        Application::Frame();
        return isDown;
    };
    EXPECT_FALSE(seen(GuiPass::Find("Button").value()));
    EXPECT_TRUE(seen({270, 100}));
    Press(Key::F8);
    EXPECT_EQ(keys, 2);
}

TEST_F(DebugWindowsTest, TheGameHearsNothingBehindACover)
{
    page = [] {};
    EventSystem::PutKey(Key::Space, true);
    Frames();
    auto cover = GuiPass::Cover();
    // Space went down before the cover came, so its release must still get through, or the game
    // would go on taking it as held.
    EventSystem::PutKey(Key::Space, false);
    Frames();
    EXPECT_EQ(keys, 2) << "what went down in the game also comes up there";
    EventSystem::PutKey(Key::Back, true);
    EventSystem::EnterText("a");
    EventSystem::Touch(TouchKind::Down, 0, {270, 100});
    Frames();
    EXPECT_FALSE(EventSystem::PrimaryIsHeld());
    // Back went down under the cover and comes up after it is gone. The game heard no press, so it
    // must hear no release either.
    cover.Dispose();
    EventSystem::PutKey(Key::Back, false);
    EventSystem::Touch(TouchKind::Up, 0, {270, 100});
    Frames();
    EXPECT_EQ(keys, 2) << "the key that closed the menu closes nothing else";
    EXPECT_EQ(letters, 0);
    EXPECT_FALSE(EventSystem::IsBlocked());
}

TEST_F(DebugWindowsTest, FoldsAreKeptFromOneRunToTheNext)
{
    Utilities::Prefs prefs("Menu");
    bool isOpen = false;
    page = [&] { isOpen = GUITools::IsFolded("Section", prefs); };
    Frames();
    EXPECT_FALSE(isOpen);
    EXPECT_FALSE(Preferences::Has("Menu.Section_fold-state.b")) << "looking stores nothing";
    // The tap opens the section, which turns the result true and is stored as 1.
    Tap("Section");
    EXPECT_TRUE(isOpen);
    EXPECT_EQ(Preferences::GetInt("Menu.Section_fold-state.b"), 1);
    // Prefs made inside others put the outer name in front, and a Vector2 is stored one axis at a
    // time, which gives Menu, Page, Place and y joined by dots.
    Utilities::Prefs inner("Page", prefs);
    inner.SetVector2("Place", {1, 2});
    EXPECT_EQ(Preferences::GetFloat("Menu.Page.Place.y"), 2);
}

} // namespace

} // namespace Corvanne

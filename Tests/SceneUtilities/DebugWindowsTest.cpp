// Debug windows as a tester uses them: by fingers and keys, over a running game.
#include "Engine/Application.hpp"
#include "Engine/Container/GuiPages.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/GuiPass.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Time.hpp"
#include "SceneUtilities/GUITools.hpp"
#include "SceneUtilities/Inspector.hpp"
#include "SceneUtilities/Prefs.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gtest/gtest.h>
#include <imgui.h>

namespace Corvanne {

using Utilities::GUITools;

enum class Taste { Sweet, Sour, Bitter };
constexpr auto EnumTable(Taste)
{
    using enum Taste;
    return std::to_array<Utilities::EnumEntry<Taste>>({{Sweet, "Sweet"}, {Sour, "Sour"}, {Bitter, "Bitter"}});
}

namespace {

// Runs an offscreen application with stepped time and draws one page that each test supplies. The
// counters hear the same key and text events as a game would, so they show what got past the debug
// window.
struct DebugWindowsTest : testing::Test, IGuiRenderable {
    Core::TemporaryFolder folder;
    // Has to be set before the first frame of a test, because GuiRender calls it without looking
    // and an empty function throws.
    std::function<void()> page;
    Subscription pageIsShown;
    int keys = 0, letters = 0; // that the game has heard of
    Disposables game;

    DebugWindowsTest()
    {
        Application::Start(
            {.Width = 540, .Height = 960, .Offscreen = true, .SteppedTime = true, .DataFolder = folder.path / "Data"});
        pageIsShown = GuiPages::Add(*this);
        game += EventSystem::KeyDown().Subscribe([this](Key) { ++keys; });
        game += EventSystem::KeyUp().Subscribe([this](Key) { ++keys; });
        game += EventSystem::TextEntered().Subscribe([this](auto&) { ++letters; });
    }
    ~DebugWindowsTest() override
    {
        // The page and the game's listeners refer to this fixture, so they go before the
        // application stops. The folder is a member and is removed only after this body, when
        // nothing runs on its data any longer.
        pageIsShown.Dispose();
        game.Clear();
        Application::Stop();
        Application::Reset();
        Time::Reset();
    }

    void GuiRender() override
    {
        // The fixed place and size keep the page in one strip, so a touch at {270, 100} misses it
        // and reaches the game.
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
    // A label that is not on the screen makes value() throw, which ends the test here instead of
    // tapping somewhere else.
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
        // Several frames leave room for the input to be taken in and for the page to be drawn
        // again with the result before a test looks.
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
    // The typed digit is held by the field and does not reach the variable until the typing ends.
    EXPECT_EQ(number, 60);
    Type("0");
    Press(Key::Return);
    EXPECT_EQ(number, 30);
    // Two digits typed in two steps make one edit, since the draw call reports a change only when
    // the text is taken over.
    EXPECT_EQ(edits, 1);
    Tap("Number");
    // Typing replaces the old 30. The tap on the button then ends the typing, and 450 is cut to
    // the upper bound of 100.
    Type("450");
    Tap("Button");
    EXPECT_EQ(number, 100) << "held within its bounds";
    EXPECT_EQ(presses, 1);
    Tap("Number");
    Type("many");
    Press(Key::Return);
    Tap("Number");
    Type("7");
    Press(Key::Back);
    EXPECT_EQ(number, 100) << "no number, and a change that was taken back";
    // The two edits are 60 to 30 and 30 to 100. Neither the unreadable text nor the cancelled 7
    // counts as one.
    EXPECT_EQ(edits, 2);
    EXPECT_EQ(keys + letters, 0) << "Escape ends the typing and closes nothing in the game";
}

TEST_F(DebugWindowsTest, WhatIsOnlyShownStaysAsItIs)
{
    // These values would change if drawing wrote back what it shows: the number has many digits,
    // 0.333 lies below the slider's range of 0.5 to 1, and 0.123 * 255 is not a whole number.
    double precise = 0.1234567890123;
    float slid = 0.333f;
    Color color{0.123f, 0.456f, 0.789f, 0.5f};
    int edits = 0;
    page = [&] {
        edits += GUITools::DrawNumberField("Precise", precise);
        edits += GUITools::DrawSliderField("Slid", slid, 0.5f, 1);
        edits += GUITools::DrawColorField("Color", color);
    };
    Frames();
    Tap("Precise");
    // Leaves the field without typing, which must not replace the number by its shown, possibly
    // shorter text.
    Press(Key::Return);
    EXPECT_EQ(edits, 0);
    EXPECT_EQ(precise, 0.1234567890123);
    EXPECT_EQ(slid, 0.333f);
    EXPECT_EQ(color, (Color{0.123f, 0.456f, 0.789f, 0.5f}));
    Tap("Color");
    Type("#f80");
    Press(Key::Return);
    // The short form doubles each digit, so f80 reads as ff8800. The comparison includes alpha, so
    // the former 0.5 is replaced as well.
    EXPECT_EQ(color, *Color::Parse("#ff8800"));
}

TEST_F(DebugWindowsTest, AWindowTakesWhatIsPressedOnItAndLeavesTheRestToTheGame)
{
    page = [] { GUITools::DrawButton("Button"); };
    Frames();
    // Tells whether the game sees a finger held at this place. The state is read between the two
    // touches, and the release lets the next call start with no finger down.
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
    // One press counts twice, once down and once up. It reaches the game because no field is being
    // typed in.
    EXPECT_EQ(keys, 2);
}

struct ScrolledList final : Component, IScroll {
    int steps = 0;
    void OnScroll(PointerEvent&) override { ++steps; }
};

TEST_F(DebugWindowsTest, TheGameHearsNothingBehindACover)
{
    // Draws nothing, but GuiRender still needs something to call.
    page = [] {};
    World::Add(Node::Create("Camera")).Add<Camera>();
    auto& node = World::Add(Node::Create("List"));
    node.Rect().Size = {100, 100};
    node.Add<Image>();
    auto& list = node.Add<ScrolledList>();
    auto turnWheel = [] {
        EventSystem::Wheel({270, 100}, {0, 1});
        Frames();
    };
    turnWheel();
    // Proves that the wheel does reach the list at this point. Without it, the unchanged count
    // under the cover would show nothing.
    EXPECT_EQ(list.steps, 1);
    // The key goes down before the cover exists and comes up beneath it. The game gets both
    // halves, so that it is not left with a key that seems held.
    EventSystem::PutKey(Key::Space, true);
    Frames();
    auto cover = GuiPass::Cover();
    EventSystem::PutKey(Key::Space, false);
    Frames();
    EXPECT_EQ(keys, 2) << "what went down in the game also comes up there";
    // The reverse case: this key goes down under the cover and comes up after it has gone. The
    // game never heard the press, so it must not hear the release.
    EventSystem::PutKey(Key::Back, true);
    EventSystem::EnterText("a");
    turnWheel();
    EXPECT_EQ(list.steps, 1);
    // The finger also starts under the cover and is lifted only after the cover is disposed.
    EventSystem::Touch(TouchKind::Down, 0, {270, 100});
    Frames();
    EXPECT_FALSE(EventSystem::PrimaryIsHeld());
    cover.Dispose();
    EventSystem::PutKey(Key::Back, false);
    EventSystem::Touch(TouchKind::Up, 0, {270, 100});
    Frames();
    EXPECT_EQ(keys, 2) << "the key that closed the menu closes nothing else";
    EXPECT_EQ(letters, 0);
    EXPECT_FALSE(EventSystem::IsBlocked());
}

struct Slice {
    std::string Name;
    float Weight = 1;
    static void Describe(Utilities::MemberTable& table)
    {
        table.Member("Name", &Slice::Name);
        // The range turns the field into a slider. Its middle is the default of 1, so a tap in the
        // middle leaves the weight about where it was.
        table.Member("Weight", &Slice::Weight).Range(0, 2);
    }
};

struct Topping {
    virtual ~Topping() = default;
    static void Describe(Utilities::MemberTable&) {}
    // Only declared here, because the definition names Candles, which has to be a complete type
    // derived from this one.
    static void Kinds(Utilities::KindTable<Topping>& table);
};
struct Candles final : Topping {
    int Count = 1;
    static void Describe(Utilities::MemberTable& table) { table.Member("Count", &Candles::Count); }
};
void Topping::Kinds(Utilities::KindTable<Topping>& table) { table.Kind<Candles>("Candles"); }

struct Cake {
    // The member hides the enum of the same name inside this class, which is why IsNice spells out
    // Corvanne::Taste.
    Taste Taste = Taste::Sweet;
    std::vector<int> Layers{1, 2, 3};
    std::vector<Slice> Slices{{"crust"}, {"cream"}};
    std::set<std::string> Shops{"north"};
    std::shared_ptr<Topping> Topping;

    static bool IsNice(Corvanne::Taste taste) { return taste != Taste::Bitter; }
    static void Describe(Utilities::MemberTable& table)
    {
        // The picker offers just the values that IsNice accepts, so Bitter is left out.
        table.Member("Taste", &Cake::Taste).Only(&IsNice).Below(Utilities::Decoration::Label("For everybody"));
        table.Member("Layers", &Cake::Layers).Label("cm");
        table.Member("Slices", &Cake::Slices);
        table.Member("Shops", &Cake::Shops);
        table.Member("Topping", &Cake::Topping);
    }
};

TEST_F(DebugWindowsTest, ARecordIsEditedAsItsTableTells)
{
    Cake cake;
    int edits = 0;
    page = [&] { edits += Utilities::Inspector::DrawSimpleFields(cake); };
    Frames();
    Tap("Taste");
    EXPECT_FALSE(GuiPass::Find("Bitter"));
    Tap("Sour");
    EXPECT_EQ(cake.Taste, Taste::Sour);
    EXPECT_FALSE(GuiPass::Find("Sour")) << "the picker has closed";

    // The buttons are repeated for each element, and the tap lands on those of the first. Moving
    // it down turns {1, 2, 3} into {2, 1, 3}.
    Tap("▼");
    EXPECT_EQ(cake.Layers, (std::vector{2, 1, 3}));
    // Removes the leading 2, which leaves {1, 3}. The plus then appends a new element with the
    // value 0.
    Tap("-");
    Tap("+");
    EXPECT_EQ(cake.Layers, (std::vector{1, 3, 0}));
    Tap("cm");
    Type("7");
    Press(Key::Return);
    EXPECT_EQ(cake.Layers.front(), 7);

    // The heading joins the position, counted from 1, with the name. The tap unfolds the slice so
    // that its fields can be found.
    Tap("2: cream");
    Tap("Name");
    Type("jam");
    Press(Key::Return);
    EXPECT_EQ(cake.Slices[1].Name, "jam");
    Tap("Weight");
    EXPECT_NEAR(cake.Slices[1].Weight, 1, 0.1) << "a slider, hit in its middle";
    // Removes the first slice, crust, so jam moves to the front.
    Tap("x");
    ASSERT_EQ(cake.Slices.size(), 1u);
    EXPECT_EQ(cake.Slices[0].Name, "jam");
    EXPECT_EQ(cake.Shops, std::set<std::string>{"north"});
    // Seven edits are certain: the taste, the move, the removal, the addition, the 7, the name and
    // the removed slice. The slider may add more, depending on whether the tap shifts the weight.
    EXPECT_GE(edits, 7);
}

TEST_F(DebugWindowsTest, AMemberOfABaseClassIsGivenItsClassAndThenEdited)
{
    Cake cake;
    // The listed members are left out, so Topping is the only one drawn.
    page = [&] { Utilities::Inspector::DrawSimpleFields(cake, {"Taste", "Layers", "Slices", "Shops"}); };
    Frames();
    // The pointer starts empty. Choosing Candles creates the object, and only then is there a
    // Count to tap.
    Tap("Topping");
    Tap("Candles");
    Tap("Count");
    Type("7");
    Press(Key::Return);
    auto candles = dynamic_cast<Candles*>(cake.Topping.get());
    ASSERT_TRUE(candles);
    EXPECT_EQ(candles->Count, 7);
    Tap("Topping");
    // Choosing None empties the pointer again.
    Tap("None");
    EXPECT_FALSE(cake.Topping);
}

TEST_F(DebugWindowsTest, AListDropsDownAndClosesWithTheChoice)
{
    int chosen = 0;
    page = [&] { GUITools::DrawDropdownList(GUITools::GetNumericEnum(2), chosen, 80); };
    Frames();
    // A closed list shows its current choice alone, so the other number cannot be found until the
    // list is opened.
    EXPECT_FALSE(GuiPass::Find("1"));
    Tap("0");
    Tap("1");
    EXPECT_EQ(chosen, 1);
    EXPECT_FALSE(GuiPass::Find("0"));
}

TEST_F(DebugWindowsTest, FoldsAreKeptFromOneRunToTheNext)
{
    Utilities::Prefs prefs("Menu");
    bool isOpen = false;
    page = [&] {
        isOpen = GUITools::IsFolded("Section", prefs);
        GUITools::DrawFoldout("Sounds", prefs, "Sounds.Visible");
    };
    Frames();
    EXPECT_FALSE(isOpen);
    // The key is put together from the name of the prefs, the label, a suffix for folds and an
    // ending for the type. It must stay the same between runs, or stored folds would be lost.
    EXPECT_FALSE(Preferences::Has("Menu.Section_fold-state.b")) << "looking stores nothing";
    Tap("Section");
    EXPECT_TRUE(isOpen);
    EXPECT_EQ(Preferences::GetInt("Menu.Section_fold-state.b"), 1);
    Tap("Sounds");
    // With a key of its own, the foldout stores under that name without the fold suffix.
    EXPECT_EQ(Preferences::GetInt("Menu.Sounds.Visible.b"), 1);
    Utilities::Prefs inner("Page", prefs);
    inner.SetVector2("Place", {1, 2});
    // Nested prefs put both names in front, and a vector is stored as one float for each axis.
    EXPECT_EQ(Preferences::GetFloat("Menu.Page.Place.y"), 2);
}

} // namespace

} // namespace Corvanne

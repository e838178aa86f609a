/*
 * Drives input fields and a dropdown through touches and keys, as a player would, on the panel of
 * PanelFixture. Key presses and typed text go to EventSystem, and Frame dispatches them, so the
 * checks come after a Frame or after a TapAt, which runs frames itself. Results are read from the
 * widgets and from what their subscribers heard.
 */
#include "Engine/Assets/Assets.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Widgets/Dropdown.hpp"
#include "Engine/Widgets/InputField.hpp"
#include "Engine/Widgets/LineLayout.hpp"
#include "Tests/Engine/TouchFixture.hpp"
#include "Tests/TemporaryFolder.hpp"

namespace Corvanne {

using TextWidgetsTest = PanelFixture;

TEST_F(TextWidgetsTest, ATextFieldTakesWhatFitsAndSaysWhenItIsDone)
{
    std::string ended;
    auto& node = AddPicture(panel, {0, 0}, {400, 100});
    auto& field = node.Add<InputField>();
    field.Display = node.AddChild("Text").Add<Label>();
    field.CharacterLimit = 4;
    auto subscription = field.EditEnded().Subscribe([&](const std::string& text) { ended += text + ";"; });
    EventSystem::EnterText("unheard");
    TapAt({0, 0});
    // The limit of 4 is applied to the whole text: Left and Backspace take out the ñ and leave
    // "ab" with the caret after the a, "xyz" makes that "axyzb", and the b at the end is cut off.
    EventSystem::EnterText("añb");
    EventSystem::PressKey(Key::Left);
    EventSystem::PressKey(Key::Backspace);
    EventSystem::EnterText("xyz");
    EventSystem::PressKey(Key::Return);
    Frame();
    EXPECT_EQ(ended, "axyz;");
    EXPECT_EQ(field.Display->Text, "axyz");
    field.Content = InputContent::WholeNumber;
    field.Text = "";
    TapAt({0, 0});
    // A whole number keeps a leading minus and digits, so the point and the e drop out and "-123"
    // remains, which just fills the limit of 4.
    EventSystem::EnterText("-1.2e3");
    Frame();
    TapAt({0, 300}); // elsewhere
    EXPECT_EQ(ended, "axyz;-123;");
    TapAt({0, 0});
    EventSystem::EnterText("9");
    int closed = 0; // whatever else the Back key closes
    auto back = EventSystem::KeyUp().Subscribe([&](Key) { ++closed; });
    // While the field is being edited it keeps the Back key to itself: editing ends and KeyUp
    // subscribers hear nothing. The next Back reaches them.
    EventSystem::PressKey(Key::Back);
    Frame();
    EXPECT_EQ(ended, "axyz;-123;-123;");
    EXPECT_EQ(closed, 0);
    EventSystem::PressKey(Key::Back);
    Frame();
    EXPECT_EQ(closed, 1);
}

TEST_F(TextWidgetsTest, TheFirstTapMarksTheTextAndTypingReplacesIt)
{
    auto& node = AddPicture(panel, {0, 0}, {400, 100});
    auto& field = node.Add<InputField>();
    field.Display = node.AddChild("Text").Add<Label>();
    field.Display->RaycastTarget = false;
    field.Mark = node.AddChild("Mark");
    field.Text = "-1";
    auto type = [](const char* text) {
        EventSystem::EnterText(text);
        Frame();
    };
    TapAt({0, 0});
    EXPECT_TRUE(field.Mark->IsActive());
    // The 2 replaces the marked "-1" and uses up the mark, so the 0 is added behind it and gives
    // "20".
    type("2");
    type("0");
    EXPECT_EQ(field.Text.Value(), "20");
    TapAt({0, 300}); // elsewhere
    TapAt({0, 0});
    TapAt({0, 0}); // the second tap is for changing a part
    EXPECT_FALSE(field.Mark->IsActive());
    type("5");
    EXPECT_EQ(field.Text.Value(), "205");
}

TEST_F(TextWidgetsTest, ADropdownOpensChoosesAndCloses)
{
    auto before = Assets::Folder();
    Core::TemporaryFolder folder;
    folder.Write("Item.json", R"({"Rect": {"Size": [200, 50]}, "Components": {"Image": {}, "Button": {}},
        "Children": [{"Name": "Text", "Components": {"Label": {"RaycastTarget": false}}}]})");
    Assets::SetFolder(folder.path);

    std::vector<int> heard;
    auto& node = AddPicture(panel, {0, 200}, {200, 50});
    auto& dropdown = node.Add<Dropdown>();
    dropdown.Caption = node.AddChild("Caption").Add<Label>();
    dropdown.Caption->RaycastTarget = false;
    dropdown.List = AddPicture(panel, {0, 0}, {200, 200});
    dropdown.List->Add<VerticalLayout>();
    dropdown.List->SetActive(false);
    dropdown.ItemTemplate = "Item.json";
    auto subscription = dropdown.Value.SubscribeChanges([&](int value) { heard.push_back(value); });
    // The subscription already exists here, yet heard ends up with the tapped 2 alone: filling the
    // list is not reported as a choice.
    dropdown.SetTexts({"Easy", "Hard", "Super hard"});
    EXPECT_EQ(dropdown.Caption->Text, "Easy");
    TapAt({0, 200});
    // ASSERT, because the lines below index into the items of an open list.
    ASSERT_TRUE(dropdown.IsOpen());
    // Gives the new items their places before the tap that aims at one. The list spans 100 down to
    // -100 and an item is 50 high, so the third has its middle at -25.
    Layout::Rebuild(*dropdown.List);
    EXPECT_EQ(dropdown.List->Children()[2]->GetInChildren<Label>()->Text, "Super hard");
    TapAt({0, -25}); // the third item, from 0 down to -50
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_TRUE(dropdown.List->Children().empty());
    EXPECT_EQ(dropdown.Caption->Text, "Super hard");
    TapAt({0, 200});
    TapAt({300, 300}); // elsewhere
    EXPECT_FALSE(dropdown.IsOpen());
    // Index 2 no longer exists among two texts, so the choice falls back to the last one, 1,
    // without telling subscribers.
    dropdown.SetTexts({"One", "Two"}); // the choice gives way in silence
    EXPECT_EQ(dropdown.ChosenText(), "Two");
    EXPECT_EQ(heard, std::vector{2});

    // The item template came from the temporary folder, so it is forgotten before the old folder
    // returns; a later test could otherwise meet it again.
    Templates::ForgetFiles();
    Assets::SetFolder(before);
}

} // namespace Corvanne

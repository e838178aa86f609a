/*
 * Builds small scenes from JSON bundles or bare nodes and checks where the creative components and
 * the layout put things. A bundle goes from text through AssetBundle into the World and is then
 * examined through its components. The arc has to be rebuilt before its children are measured, and
 * the edge test changes one rect step by step, so its expectations build on the calls before them.
 */
#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "CampaignSdk/Creatives/CreativeControls.hpp"
#include "CampaignSdk/Creatives/UniversalElementsContainer.hpp"
#include "CampaignSdk/Utils/UiRectExtensions.hpp"
#include "Engine/Widgets/Layout.hpp"
#include "Tests/CampaignSdk/SdkTest.hpp"

namespace Corvanne::Orbisk {

using CreativesTest = SdkTest;

TEST_F(CreativesTest, ABundleNamesItsPartsForTheGame)
{
    auto bundle = AssetBundle::FromBytes(R"({ "Components": { "BundledTemplate": {},
        "CreativeControls": { "CloseButton": "Close", "ColoredParts": [ "Close" ] },
        "UniversalElementsContainer": { "Elements": [ { "Id": "timer", "Element": "Close" },
                                                      { "Id": "timer", "Element": "" } ] } },
        "Children": [ { "Name": "Close", "Components": { "Button": {}, "Image": {} } } ] })",
                                         "sale");
    auto& sale = World::Add(bundle.MakeMainObject());
    auto& close = *sale.Find("Close");
    EXPECT_EQ(&sale.Require<CreativeControls>().CloseButton->GetNode(), &close);
    auto& elements = sale.Require<UniversalElementsContainer>();
    // Both entries have the Id "timer" and GetElements counts them both, but the lookup by name
    // takes the first, and its type must be found on that node.
    EXPECT_EQ(elements.TryGetElement<Node>("timer"), &close);
    EXPECT_EQ(elements.TryGetElement<Button>("timer"), close.Get<Button>());
    EXPECT_FALSE(elements.TryGetElement<CreativeControls>("timer")) << "only the first of a name counts";
    EXPECT_FALSE(elements.TryGetElement<Node>("Timer"));
    EXPECT_EQ(elements.GetElements([](auto& element) { return element.Id == "timer"; }).size(), 2u);
    // The list still names the node, yet must not hand it out once it is destroyed.
    close.Destroy();
    EXPECT_FALSE(elements.TryGetElement<Node>("timer"));
}

TEST_F(CreativesTest, AnArcSpreadsItsChildren)
{
    // The radius is half of what the group's size leaves beside a child: (220 - 20) / 2 = 100.
    // Three children share 90 degrees, hence 0, 45 and 90, and 100 * cos 45 rounds to 71. The
    // first child's own anchor must not shift it.
    auto places = [](std::string_view align, Vector2 size) {
        auto bundle = AssetBundle::FromBytes(fmt::format(R"({{ "Rect": {{ "Size": [{}, {}] }}, "Components": {{
            "BundledTemplate": {{}}, "ArcLayoutGroup": {{ "Align": "{}", "ArcAngle": 90 }} }}, "Children": [
            {{ "Rect": {{ "Anchor": "top", "Size": [20, 20] }} }}, {{ "Rect": {{ "Size": [20, 20] }} }},
            {{ "Rect": {{ "Size": [20, 20] }} }} ] }})",
                                                         size.x, size.y, align),
                                             "arc");
        auto& arc = World::Add(bundle.MakeMainObject());
        Layout::Rebuild(arc);
        std::string text;
        for (auto& child : arc.Children())
            text +=
                fmt::format("{} {}, ", std::lround(child->LocalPosition().x), std::lround(child->LocalPosition().y));
        return text;
    };
    EXPECT_EQ(places("Counterclockwise", {220, 220}), "100 0, 71 71, 0 100, ");
    EXPECT_EQ(places("Clockwise", {220, 220}), "100 0, 71 -71, 0 -100, ");
    // Half axes of 100 and 50: the middle child is about 58.7 away from both neighbours, while
    // halving the angle would give 71 35.
    EXPECT_EQ(places("Counterclockwise", {220, 120}), "100 0, 58 41, 0 50, ");
}

TEST_F(CreativesTest, EdgesMoveOneByOne)
{
    auto& screen = World::Add(Node::Create("Screen"));
    screen.Rect().Size = {400, 200};
    screen.Rect().Pivot = {0, 0};
    auto& card = screen.AddChild("Card");
    auto& rect = card.Rect();
    rect = {.AnchorMin = {0, 0}, .AnchorMax = {1, 1}, .Pivot = {0.25f, 1}, .Position = {7, 9}, .Size = {-50, 30}};
    auto expect = [&](float left, float bottom, float right, float top) {
        auto corners = card.WorldCorners();
        EXPECT_NEAR(corners[0].x, left, 0.01f);
        EXPECT_NEAR(corners[0].y, bottom, 0.01f);
        EXPECT_NEAR(corners[2].x, right, 0.01f);
        EXPECT_NEAR(corners[2].y, top, 0.01f);
    };
    // The width is 400 - 50 = 350 and the pivot lies at 0.25 * 400 + 7 = 107, so left is 107 -
    // 0.25 * 350 = 19.5; the top is 200 + 9.
    expect(19.5f, -21, 369.5f, 209);
    UiRectExtensions::SetLeft(rect, 10);
    expect(10, -21, 369.5f, 209);
    // Right and top count inwards from the parent's far edges: 400 - 20 = 380, and below 200 - 30
    // = 170.
    UiRectExtensions::SetRight(rect, 20);
    expect(10, -21, 380, 209);
    UiRectExtensions::SetTop(rect, 30);
    expect(10, -21, 380, 170);
    UiRectExtensions::SetBottom(rect, 40);
    expect(10, 40, 380, 170);
    rect.Position = {};
    // The height grows from 130 to 180 as well, so this call also replaces the vertical edges.
    UiRectExtensions::SetHorizontalFillPercentage(rect, 0.5f);
    expect(100, 10, 300, 190);
}

} // namespace Corvanne::Orbisk

/*
 * Builds node trees from JSON bundles and checks what the game gets out of them. One test looks up
 * bundle parts through CreativeControls and UniversalElementsContainer, the other lays out
 * children on an arc and compares their rounded positions.
 */
#include "Engine/Widgets/Layout.hpp"
#include "Runtime/Creatives/AssetBundle.hpp"
#include "Runtime/Creatives/CreativeControls.hpp"
#include "Runtime/Creatives/UniversalElementsContainer.hpp"
#include "Tests/Runtime/SdkTest.hpp"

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
    // The same name yields the node or one of its components, depending on the type asked for.
    EXPECT_EQ(elements.TryGetElement<Node>("timer"), &close);
    EXPECT_EQ(elements.TryGetElement<Button>("timer"), close.Get<Button>());
    EXPECT_FALSE(elements.TryGetElement<CreativeControls>("timer")) << "only the first of a name counts";
    EXPECT_FALSE(elements.TryGetElement<Node>("Timer"));
    // Unlike TryGetElement, this returns every match, even the second timer, whose Element is
    // empty.
    EXPECT_EQ(elements.GetElements([](auto& element) { return element.Id == "timer"; }).size(), 2u);
    // A destroyed node must no longer be handed out, although its entry is still named in the
    // container.
    close.Destroy();
    EXPECT_FALSE(elements.TryGetElement<Node>("timer"));
}

TEST_F(CreativesTest, AnArcSpreadsItsChildren)
{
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
    // Children of 20 in a box of 220 leave a radius of (220 - 20) / 2 = 100. Three children over
    // 90 degrees stand at 0, 45 and 90, and 100 * cos 45 rounds to 71. The first child's "top"
    // anchor makes no difference.
    EXPECT_EQ(places("Counterclockwise", {220, 220}), "100 0, 71 71, 0 100, ");
    EXPECT_EQ(places("Clockwise", {220, 220}), "100 0, 71 -71, 0 -100, ");
    // The radii are now 100 and 50. The middle child is not at 71 35, as plain 45 degree steps
    // would give, but at 58 41, about 59 away from both neighbours.
    EXPECT_EQ(places("Counterclockwise", {220, 120}), "100 0, 58 41, 0 50, ");
}

} // namespace Corvanne::Orbisk

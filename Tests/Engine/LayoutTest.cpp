/*
 * Checks where layouts put children inside a panel of 300 by 100, and how large they make them. A
 * test adds components, calls Laid to run the layout, and mostly compares text that lists the
 * child rectangles. Places are measured from the panel's upper left corner, rightward and
 * downward, and come from world corners, so they hold whatever the pivot is.
 */
#include "Engine/Scene/World.hpp"
#include "Engine/Widgets/AspectFitter.hpp"
#include "Engine/Widgets/ContentFitter.hpp"
#include "Engine/Widgets/GridLayout.hpp"
#include "Engine/Widgets/LayoutElement.hpp"
#include "Engine/Widgets/LineLayout.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

namespace {

struct LayoutTest : testing::Test {
    // World keeps the node, so the reference is no longer valid once the destructor has called
    // Clear.
    Node& panel = World::Add(Node::Create("Panel"));

    LayoutTest() { panel.Rect().Size = {300, 100}; }
    ~LayoutTest() override { World::Clear(); }

    static Node& AddChild(Node& parent, Vector2 size)
    {
        auto& child = parent.AddChild("Child");
        child.Rect().Size = size;
        child.Rect().Pivot = {0.25f, 1}; // places must not depend on it
        return child;
    }
    LayoutElement& AddFlexible(float min, float preferred, float flexible)
    {
        // A negative value counts as none given. The 7 by 7 start size shows what a line leaves
        // alone: widths change, while the height stays 7 in the expected texts.
        auto& element = AddChild(panel, {7, 7}).Add<LayoutElement>();
        element.MinWidth = min;
        element.PreferredWidth = preferred;
        element.FlexibleWidth = flexible;
        return element;
    }
    // "x y width height" of every child, counted from the parent's upper left corner.
    static std::string Places(Node& parent)
    {
        std::string text;
        auto outer = parent.WorldCorners();
        for (auto& child : parent.Children()) {
            // Corner 0 is lower left, 1 upper left and 2 upper right. World y grows upward, so the
            // way down is the parent's top minus the child's.
            auto corners = child->WorldCorners();
            text += fmt::format("{:g} {:g} {:g} {:g}, ", corners[0].x - outer[0].x, outer[1].y - corners[1].y,
                                corners[2].x - corners[0].x, corners[2].y - corners[0].y);
        }
        return text;
    }
    // Twice, since nothing may creep from one frame to the next.
    std::string Laid()
    {
        Layout::Rebuild(panel);
        Layout::RebuildAll();
        return Places(panel);
    }
};

} // namespace

TEST_F(LayoutTest, ALineAlignsWhatDoesNotFillIt)
{
    AddChild(panel, {50, 20});
    AddChild(panel, {30, 40}).SetActive(false);
    AddChild(panel, {70, 60});
    auto& line = panel.Add<HorizontalLayout>();
    // The order is left, bottom, right, top: at the upper left the first child starts at 10 and 6,
    // and at the lower right the last ends at 300 - 30 = 270 and 100 - 4 = 96.
    line.Padding = {10, 4, 30, 6};
    line.Spacing = 5;
    struct Case {
        ChildAlignment alignment;
        const char* first;
        const char* last;
    };
    for (auto& [alignment, first, last] : {
             // The active children take 50 + 5 + 70 = 125 of the 260 inside the padding, so the
             // centered line starts at 10 + 67.5 = 77.5.
             Case{ChildAlignment::UpperLeft, "10 6 50 20, ", "65 6 70 60, "},
             Case{ChildAlignment::MiddleCenter, "77.5 41 50 20, ", "132.5 21 70 60, "},
             Case{ChildAlignment::LowerRight, "145 76 50 20, ", "200 36 70 60, "},
         }) {
        line.Alignment = alignment;
        auto places = Laid();
        // The inactive child is still listed between the two, so the text is compared at its
        // beginning and end.
        EXPECT_TRUE(places.starts_with(first) && places.ends_with(last)) << places;
    }
}

TEST_F(LayoutTest, FlexibleChildrenShareTheRoomThatIsLeft)
{
    panel.Add<HorizontalLayout>().Spacing = 10;
    AddChild(panel, {80, 10});
    AddFlexible(-1, -1, 1);
    auto& wide = AddFlexible(-1, -1, 2);
    // 80 and two gaps of 10 leave 200, shared 1 to 2. With 1 to 4 the shares are 40 and 160, and
    // once wide is ignored its gap goes too, which leaves 300 - 80 - 10 = 210.
    EXPECT_EQ(Laid(), "0 0 80 10, 90 0 66.6667 7, 166.667 0 133.333 7, ");
    wide.FlexibleWidth = 4; // a chosen tab grows, the others give way
    EXPECT_EQ(Laid(), "0 0 80 10, 90 0 40 7, 140 0 160 7, ");
    wide.IgnoreLayout = true;
    EXPECT_TRUE(Laid().starts_with("0 0 80 10, 90 0 210 7, "));
}

TEST_F(LayoutTest, ChildrenShrinkNoFurtherThanTheirLeastSize)
{
    panel.Add<HorizontalLayout>();
    AddFlexible(100, 200, -1);
    AddFlexible(50, 250, -1);
    // The least widths make 150 and the preferred ones 450, so 300 lies halfway and each child
    // gets half of its own difference: 100 + 50 and 50 + 100. At 60 they keep their least and
    // overflow; at 500 they stop at the preferred and 50 stays empty.
    EXPECT_EQ(Laid(), "0 0 150 7, 150 0 150 7, ");
    panel.Rect().Size.x = 60;
    EXPECT_EQ(Laid(), "0 0 100 7, 100 0 50 7, ");
    panel.Rect().Size.x = 500;
    EXPECT_EQ(Laid(), "0 0 200 7, 200 0 250 7, ");
}

TEST_F(LayoutTest, AFittedListGrowsWithItsRowsAndTheirContent)
{
    auto& list = panel.Add<VerticalLayout>();
    list.Padding = {0, 10, 0, 20};
    list.Spacing = 5;
    list.ExpandWidth = true;
    panel.Add<ContentFitter>().Height = true;
    auto& row = AddChild(panel, {1, 1});
    row.Add<HorizontalLayout>();
    row.Add<ContentFitter>().Height = true;
    AddChild(row, {40, 30});
    AddChild(row, {40, 70});
    AddChild(panel, {1, 25});
    // The row is as high as its tallest child, 70, and the panel adds up 20 + 70 + 5 + 25 + 10 =
    // 130. The row's height has to be settled before the panel's, or the second row would land in
    // the wrong place.
    EXPECT_EQ(Laid(), "0 20 300 70, 0 95 300 25, ");
    EXPECT_EQ(panel.LocalRect().height, 130);
    row.Children()[1]->Destroy();
    EXPECT_EQ(Laid(), "0 20 300 30, 0 55 300 25, ");
    EXPECT_EQ(panel.LocalRect().height, 90);
}

TEST_F(LayoutTest, AGridFillsItsLinesFromTheChosenCorner)
{
    for (int i = 0; i < 5; ++i)
        AddChild(panel, {1, 1});
    auto& grid = panel.Add<GridLayout>();
    grid.CellSize = {40, 30};
    grid.Spacing = {10, 5};
    struct Case {
        GridConstraint constraint;
        int count;
        Axis start;
        GridCorner corner;
        ChildAlignment alignment;
        const char* places;
    };
    using enum GridConstraint;
    // Flexible takes as many cells as fit: six across, so the five make one row, but three down,
    // as 3 * 30 + 2 * 5 is exactly 100. Three columns are 140 wide and start at 80 when centered.
    // The corner decides where the first cell goes and which way the rest run, while the alignment
    // places the whole block.
    for (auto& [constraint, count, start, corner, alignment, places] : {
             Case{Flexible, 0, Axis::Horizontal, GridCorner::UpperLeft, ChildAlignment::UpperLeft,
                  "0 0 40 30, 50 0 40 30, 100 0 40 30, 150 0 40 30, 200 0 40 30, "},
             Case{Flexible, 0, Axis::Vertical, GridCorner::UpperLeft, ChildAlignment::UpperLeft,
                  "0 0 40 30, 0 35 40 30, 0 70 40 30, 50 0 40 30, 50 35 40 30, "},
             Case{FixedColumnCount, 3, Axis::Horizontal, GridCorner::UpperLeft, ChildAlignment::UpperCenter,
                  "80 0 40 30, 130 0 40 30, 180 0 40 30, 80 35 40 30, 130 35 40 30, "},
             Case{FixedColumnCount, 3, Axis::Horizontal, GridCorner::LowerRight, ChildAlignment::LowerRight,
                  "260 70 40 30, 210 70 40 30, 160 70 40 30, 260 35 40 30, 210 35 40 30, "},
             Case{FixedRowCount, 2, Axis::Vertical, GridCorner::UpperLeft, ChildAlignment::UpperLeft,
                  "0 0 40 30, 0 35 40 30, 50 0 40 30, 50 35 40 30, 100 0 40 30, "},
         }) {
        grid.Constraint = constraint;
        grid.ConstraintCount = count;
        grid.StartAxis = start;
        grid.StartCorner = corner;
        grid.Alignment = alignment;
        EXPECT_EQ(Laid(), places);
    }
}

TEST_F(LayoutTest, PicturesKeepTheirProportions)
{
    auto& picture = AddChild(panel, {50, 60});
    auto& fitter = picture.Add<AspectFitter>();
    struct Case {
        AspectMode mode;
        float ratio;
        Vector2 size;
    };
    for (auto& [mode, ratio, size] : {
             // The ratio is width by height. For 5 in a parent of 300 by 100, fitting takes the
             // full width and 300 / 5 = 60, while covering takes the full height and 100 * 5 =
             // 500.
             Case{AspectMode::WidthControlsHeight, 2, {50, 25}},
             Case{AspectMode::HeightControlsWidth, 2, {120, 60}},
             Case{AspectMode::FitInParent, 2, {200, 100}},
             Case{AspectMode::FitInParent, 5, {300, 60}},
             Case{AspectMode::CoverParent, 2, {300, 150}},
             Case{AspectMode::CoverParent, 5, {500, 100}},
         }) {
        // The fitter overwrites the size that the first two modes start from, so each case sets it
        // anew.
        picture.Rect().Size = {50, 60};
        fitter.Mode = mode;
        fitter.Ratio = ratio;
        Laid();
        EXPECT_EQ(picture.LocalRect().Size(), size);
        if (mode == AspectMode::FitInParent || mode == AspectMode::CoverParent) {
            auto corners = picture.WorldCorners();
            EXPECT_EQ((corners[0] + corners[2]) / 2, Vector2{}); // in the middle, whatever the pivot
        }
    }
}

} // namespace Corvanne

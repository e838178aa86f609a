/*
 * Checks a scrolling list that keeps rows only for what its window shows and uses them again. The
 * fixture is itself the list's source: it reports row heights, hands out numbered rows and counts
 * how often it is asked. Seen turns the rows under Content into pairs of position and number,
 * which the tests compare after scrolling, jumping, reloading and sharing a pool.
 */
#include "Core/Panels/RecycledContainers/RecyclingList.hpp"
#include "Tests/Engine/TouchFixture.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gmock/gmock.h>

#include <fstream>

namespace Corvanne::Core {

namespace {

struct NumberRow final : RecycledListItem {
    int number = -1;
    void PrepareToReuse() override { number = -1; }
    static void Describe(MemberTable& table) { RecycledListItem::Describe(table); }
};
SCENE_COMPONENT(NumberRow);

// A window of 400 units on 100 rows: every tenth is a headline of 200 units, the others are 100 high.
struct RecyclingListTest : PanelFixture, IListSource {
    // Must stand before the templates, whose initializers already write their files into this
    // folder.
    TemporaryFolder data;
    RowTemplate headline = WriteTemplate("headline", 200), line = WriteTemplate("line", 100);
    RecyclingList& list = AddPicture(panel, {0, 0}, {400, 400}).Add<RecyclingList>();
    int count = 100;
    int filled = 0;

    RecyclingListTest()
    {
        list.Content = list.GetNode().AddChild("Content");
        list.Content->Rect() = {{0, 1}, {1, 1}, {0.5f, 1}, {}, {0, 0}};
        list.SetSource(this);
    }
    RowTemplate WriteTemplate(const std::string& name, int height) const
    {
        auto path = data.path / name;
        std::ofstream(path) << R"({"Rect": {"Anchor": "stretch-top", "Size": [0, )" << height
                            << R"(]}, "Components": {"NumberRow": {"CellIdentifier": ")" << name << "\"}}}";
        return RowTemplate(path.string());
    }
    int GetNumberOfCells() const override { return count; }
    // Multiples of 10 are headlines, so row i begins at 100 * i plus 100 for each headline above
    // it: row 21 at 2100 + 300 = 2400. All rows together are 11000 high.
    float GetCellViewSize(int index) const override { return (index % 10 ? line : headline).Height(); }
    IRecycledCellView* GetCellView(RecyclingList& list, int index) override
    {
        auto& row = list.GetRow<NumberRow>(index % 10 ? line : headline);
        // The number is set on each call, because a row that comes back from reuse has lost its
        // old one.
        row.number = index;
        ++filled;
        return &row;
    }
    // The numbers that a player sees, from the top, and where each row begins below the window's upper edge.
    std::vector<std::pair<int, int>> Seen() const
    {
        std::vector<std::pair<int, int>> seen;
        for (auto row : list.Content->GetAllInChildren<NumberRow>()) {
            auto& node = row->GetNode();
            auto top = node.LocalPosition().y + node.LocalRect().Max().y + list.ContentPosition().y;
            seen.emplace_back(-std::lround(top), row->number);
            EXPECT_EQ(list.RowAt<NumberRow>(row->number), row);
            EXPECT_EQ(node.LocalRect().Size().x, 400);
        }
        // Rows that are used again need not be children in the order of their positions.
        std::ranges::sort(seen);
        return seen;
    }
    std::size_t RowsMade() const { return list.GetNode().GetAllInChildren<NumberRow>(true).size(); }
};

using Rows = std::vector<std::pair<int, int>>;

} // namespace

TEST_F(RecyclingListTest, OnlyRowsInSightExistAndTheyComeAgain)
{
    EXPECT_EQ(Seen(), (Rows{{0, 0}, {200, 1}, {300, 2}}));
    // Row 3 begins at 400, exactly the window's lower edge, and so is not in sight.
    EXPECT_EQ(list.RowAt(3), nullptr);
    EXPECT_EQ(list.RowAt(-1), nullptr);
    EXPECT_EQ(list.RowAt(100), nullptr);
    list.SetContentPosition({0, 250});
    EXPECT_EQ(Seen(), (Rows{{-50, 1}, {50, 2}, {150, 3}, {250, 4}, {350, 5}}));
    for (int y = 0; y < 10600; y += 70)
        list.SetContentPosition({0, static_cast<float>(y)});
    EXPECT_EQ(list.RowAt<NumberRow>(99)->number, 99);
    // Five lines are needed when the window cuts the first and the last, and one headline, which
    // has a template of its own and cannot stand in for a line.
    EXPECT_LE(RowsMade(), 6u);
    auto before = filled;
    Frame();
    EXPECT_EQ(filled, before);
}

TEST_F(RecyclingListTest, JumpsToARowAtOnceOrInTime)
{
    list.JumpTo(12);
    EXPECT_EQ(Seen().front(), (std::pair{0, 12}));
    list.JumpTo(99); // the end of the list is the end of the way
    EXPECT_EQ(Seen(), (Rows{{0, 96}, {100, 97}, {200, 98}, {300, 99}}));
    list.JumpTo(0);
    auto jump = list.JumpTo(21, 1);
    for (int i = 0; i < 31; ++i)
        Frame();
    // Row 21 begins at 2400, so half of the time should have led to about 1200.
    EXPECT_NEAR(list.ContentPosition().y, 1200, 50);
    for (int i = 0; i < 31; ++i)
        Frame();
    EXPECT_FALSE(jump.IsRunning());
    EXPECT_EQ(Seen().front(), (std::pair{0, 21}));
    jump = list.JumpTo(0, 1);
    Frame();
    Down({0, 0});
    EXPECT_FALSE(jump.IsRunning());
}

TEST_F(RecyclingListTest, ShowsNewContentWhereItStands)
{
    list.JumpTo(50);
    auto before = Seen();
    filled = 0;
    list.Reload();
    EXPECT_EQ(Seen(), before);
    EXPECT_EQ(filled, 3);
    count = 2;
    list.Reload();
    // Two rows are only 300 high, less than the window, so the list has to come back from row 50
    // to the top.
    EXPECT_EQ(Seen(), (Rows{{0, 0}, {200, 1}}));
    list.GetNode().Rect().Size.y = 100; // the phone was turned
    Frame();
    EXPECT_EQ(Seen(), (Rows{{0, 0}}));
    list.SetSource(nullptr);
    EXPECT_EQ(Seen(), Rows{});
    EXPECT_LE(RowsMade(), 6u);
}

TEST_F(RecyclingListTest, SharesItsRowsWithOtherLists)
{
    RecycledContainer pool(panel);
    list.SetSource(this, &pool);
    list.JumpTo(1);
    auto& other = AddPicture(panel, {0, 0}, {400, 150}).Add<RecyclingList>();
    other.Content = other.GetNode().AddChild("Content");
    list.SetSource(nullptr, &pool);
    auto parked = pool.Count();
    EXPECT_EQ(parked, 5u);
    other.SetSource(this, &pool);
    EXPECT_EQ(pool.Count(), parked - 1);
    EXPECT_EQ(other.RowAt<NumberRow>(0)->number, 0);
}

} // namespace Corvanne::Core

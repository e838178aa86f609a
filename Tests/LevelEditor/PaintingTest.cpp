/*
 * Drives the level editor as a designer would: choosing tools, skins, feats and obstacles in the
 * panels, clicking and dragging over the grid, then checking the level data that comes of it. The
 * Painting fixture opens the default level, and its helpers act on whichever level is open. What
 * stays selected in a panel carries over to the next click, so the order of choices matters in
 * every test that mixes them. Two of the boards are also handed to the game's own rules, which
 * must find no faults and a way to win.
 */
#include "Engine/Render/Camera.hpp"
#include "LevelEditor/Cells/CellObjectSettings.hpp"
#include "LevelEditor/Grid/GridFieldController.hpp"
#include "LevelEditor/Grid/OvensController.hpp"
#include "LevelEditor/Grid/SkinController.hpp"
#include "LevelEditor/Panels/FeatSelectablePanel.hpp"
#include "LevelEditor/Panels/ObstacleSelectablePanel.hpp"
#include "LevelEditor/Panels/SkinsSelectablePanel.hpp"
#include "LevelEditor/Panels/ToolsSelectablePanel.hpp"
#include "Rules/Levels/LevelValidator.hpp"
#include "Rules/Solver/WinSearch.hpp"
#include "Tests/LevelEditor/EditorTest.hpp"
#include "Tests/Rules/Boards.hpp"

namespace Corvanne::LevelEditor {

using testing::ElementsAre;
using testing::IsEmpty;

struct Painting : EditorTest {
    Painting() { Show(GridUtils::GetDefaultLevelData()); }

    // Column first, then row. The reference points into the open level, so it shows the present
    // state, and it is fetched anew on each call because resizing or opening a level may replace
    // the grid.
    CellData& Cell(int x, int y) const { return Level().InitialValues->Cells[x][y]; }
    void Choose(ToolsType tool) const
    {
        for (auto& button : Get<ToolsSelectablePanel>().PanelSelectableButtons())
            if (button->Type == tool)
                button->Click();
    }
    // Switches to the selection tool, then turns the palette to the page of the skin's category.
    // Categories count from 1 and the dropdown from 0, hence the minus one.
    void Choose(SkinType skin) const
    {
        Choose(ToolsType::Selection);
        auto& palette = Get<SkinsSelectablePanel>();
        palette.OnSkinsCategoryTypeDropdownChange(static_cast<int>(SkinUtilities::ToCategory(skin)) - 1);
        // The loop holds its own list of buttons while it clicks. A button that is already
        // selected is left alone, so choosing the same skin twice in a row still ends with that
        // skin chosen.
        for (auto buttons = palette.PanelSelectableButtons(); auto& button : buttons)
            if (button->Type == skin && palette.SelectedButton() != button)
                button->Click();
    }
    // Clicks the button at the given place, the first by default. A second call takes the choice
    // back, so a test that wants one oven calls it before and after the click. The place is not
    // checked against the number of buttons.
    template <class Palette>
    void Toggle(std::size_t place = 0) const
    {
        Get<Palette>().PanelSelectableButtons()[place]->Click();
    }
    // Places are typed as the designer counts them, from 1: "AddColumn" with "4" puts a column in
    // front of index 3. The field must be filled before the button is clicked, and the end of the
    // button's name tells which of the two fields that is.
    static void Resize(const std::string& button, const char* place)
    {
        World::FindActive(button.ends_with("Row") ? "Row" : "Column")->Require<InputField>().Text = place;
        World::FindActive(button)->Require<Button>().Click();
    }
    void Drag(Coord from, Coord to) const
    {
        auto& view = Get<GridFieldView>();
        // Goes from the cell to the screen: the middle of the grid's rectangle plus the cell's
        // offset, through the node's world matrix, then through the camera that draws it.
        auto at = [&](Coord coord) {
            auto& node = view.GetNode();
            auto world = node.WorldMatrix().Apply(node.LocalRect().Center() + view.GetCellPosition(coord));
            return Camera::For(node)->WorldToScreen({world, 0});
        };
        // A frame follows every touch, so that press, two moves and release reach the grid one
        // after another instead of all at once.
        EventSystem::Touch(TouchKind::Down, 0, at(from));
        Application::Frame();
        EventSystem::Touch(TouchKind::Move, 0, (at(from) + at(to)) / 2);
        Application::Frame();
        EventSystem::Touch(TouchKind::Move, 0, at(to));
        Application::Frame();
        EventSystem::Touch(TouchKind::Up, 0, at(to));
        Application::Frame();
    }
};

TEST_F(Painting, MakesABoardThatTheGameTakes)
{
    // Two boxes of four, in columns 0 and 2, with column 1 left free between them. The four cakes
    // lie in the upper halves, two in each box, so they can all end up in one box.
    Choose(ToolsType::Empty);
    for (int x : {0, 2})
        for (int y = 0; y < 4; ++y)
            Click({x, y});
    Choose(SkinType::Cake03);
    for (auto at : {Coord{0, 3}, Coord{0, 2}, Coord{2, 3}, Coord{2, 2}})
        Click(at);
    EXPECT_THAT(LevelValidator::FindFaults(Level()), IsEmpty());
    EXPECT_EQ(WinSearch::Search(std::make_shared<LevelData>(Level()), 1).Answer, WinSearch::Answer::Winnable);
    EXPECT_THAT(Level().SkinsParams, ElementsAre(SkinParam{SkinType::Cake03}));
    // BoxCell is the way from a cell to the head of its box: (0, 0) plus (0, 3) is the top cell
    // (0, 3).
    EXPECT_EQ(Cell(0, 0).BoxCell, (CellOffset{0, 3}));
}

// Boxes of all heights, an oven, ice, a cover, a two-cell tile and ten kinds.
TEST_F(Painting, MakesABoardOfEverythingThatTheGameTakes)
{
    auto level = GridUtils::GetDefaultLevelData();
    level.Columns = 8;
    level.Rows = 11;
    // The size goes in as rows, then columns, the other way round from the x and y of a cell.
    level.InitialValues = GridUtils::GetDefaultInitialGridData({level.Rows, level.Columns});
    Show(level);
    // 'A' is 100, 'B' 101 and so on to 'J' at 109. 'E' stands apart because it has to be the tile
    // of two cells.
    auto skinOf = [](char kind) { return kind == 'E' ? SkinType::Eclair01 : static_cast<SkinType>(100 + kind - 'A'); };
    // From the closed end down: letters are tiles, "." a slot, "O" an oven, "?" and "*" put a cover or ice on the next
    // tile, "^" is the lower half of the tile above.
    auto paint = [&](Coord at, std::string_view box) {
        Choose(ToolsType::Empty);
        // The whole box is laid out before anything goes into it. Marks take no cell of their own,
        // so "?CD" makes two cells and "*F" a box of a single one.
        for (int i = 0,
                 cells = static_cast<int>(std::ranges::count_if(box, [](char c) { return c != '?' && c != '*'; }));
             i < cells; ++i)
            Click(at + Coord{0, -i});
        for (char sign : box) {
            if (sign == '?' || sign == '*') {
                // The comparison doubles as the button's place: 0 for a cover, 1 for ice. Skipping
                // the rest leaves the position where it is, so the mark meets the tile of the next
                // sign.
                Toggle<FeatSelectablePanel>(sign == '*');
                continue;
            }
            if (sign == 'O') {
                // The box was laid with the Empty tool, which has to be put down before an oven
                // can be set. The second toggle puts the oven away again, or the next tile's click
                // would still carry it.
                Choose(ToolsType::Selection);
                Toggle<ObstacleSelectablePanel>();
                Click(at);
                Toggle<ObstacleSelectablePanel>();
            } else if (sign != '.' && sign != '^') {
                Choose(skinOf(sign));
                Click(at);
                // A mark is meant for one tile, so the feat is switched off once that tile is
                // down.
                if (auto& feats = Get<FeatSelectablePanel>(); feats.IsSelected())
                    feats.SelectedButton()->Click();
            }
            // Signs "." and "^" come straight here: a slot is already empty, and the lower half of
            // a long tile was taken when its upper half was clicked.
            at.Y -= 1;
        }
    };
    // Every letter comes to two tiles. 'B' is painted once, at (0, 4), and its second one is what
    // the oven at (0, 10) is given to bake after the last box.
    paint({0, 10}, "OA");
    paint({0, 7}, "A.");
    paint({0, 4}, "B.");
    paint({1, 9}, "?CD");
    paint({1, 6}, "C.");
    paint({1, 3}, "D.");
    paint({2, 10}, "E^..");
    paint({2, 5}, "E^");
    paint({3, 8}, "*F");
    paint({3, 5}, "F.");
    paint({4, 10}, "GG");
    paint({5, 9}, "HH");
    paint({6, 8}, "II");
    paint({7, 7}, "JJ");
    Get<OvensController>().UpdateLocalDropParams({0, 10}, {skinOf('B')});

    EXPECT_EQ(Level().SkinsParams.size(), 10);
    EXPECT_THAT(LevelValidator::FindFaults(Level()), IsEmpty());
    EXPECT_EQ(WinSearch::Search(std::make_shared<LevelData>(Level()), 1).Answer, WinSearch::Answer::Winnable);
}

// Every shipped board painted anew finds its boxes again.
TEST_F(Painting, FindsTheBoxesOfEveryShippedBoard)
{
    assets.BeAsShipped();
    panel->OpenLevels();
    // The loop walks a copy of the list, so it does not depend on what opening a level does to the
    // panel's own. The row that is already open is passed over; the others are opened one by one
    // and compared with what they held before the click.
    for (auto& row : std::vector(panel->LevelButtons())) {
        if (row == panel->CurrentLevelButton())
            continue;
        auto before = row->LevelData;
        row->OnClickLevel();
        EXPECT_EQ(row->LevelData, before) << row->InfoText();
    }
}

TEST_F(Painting, KeepsBoxesOfOtherHeightsApart)
{
    Choose(ToolsType::Empty);
    // Column 0 gets three cells and column 1 two. Though they touch, they stay two standing boxes:
    // (0, 0) points up by 2 to (0, 2), and (1, 0) up by 1 to (1, 1).
    for (auto at : {Coord{0, 0}, Coord{0, 1}, Coord{0, 2}, Coord{1, 0}, Coord{1, 1}}) // side by side
        Click(at);
    for (int x = 0; x < 3; ++x) // a line of its own
        Click({x, 4});
    auto& boxes = Level().InitialValues->Cells;
    EXPECT_EQ(boxes[0][0].BoxCell, (CellOffset{0, 2}));
    EXPECT_EQ(boxes[1][0].BoxCell, (CellOffset{0, 1}));
    // The head of a box points to itself, with an offset of zero.
    EXPECT_EQ(boxes[1][1].BoxCell, CellOffset());
    // A lying box has its head at the left: (2, 4) minus 2 is (0, 4).
    EXPECT_EQ(boxes[2][4].BoxCell, (CellOffset{-2, 0}));
}

// Whoever paints row by row wants rows; they stay when something stands below them.
TEST_F(Painting, KeepsBoxesThatLieTogetherLying)
{
    Choose(ToolsType::Empty);
    // Two rows of three, painted one after the other, could also be read as three standing boxes
    // of two.
    for (int y : {4, 3})
        for (int x = 0; x < 3; ++x)
            Click({x, y});
    // These two cells continue column 0 downwards. They must become a box of their own, with its
    // head at (0, 2), and not pull (0, 3) and (0, 4) out of their rows.
    for (int y : {2, 1})
        Click({0, y});
    // Painting a cell that is already empty must not change how the boxes are divided.
    Click({1, 4});
    EXPECT_EQ(Cell(2, 4).BoxCell, (CellOffset{-2, 0}));
    EXPECT_EQ(Cell(2, 3).BoxCell, (CellOffset{-2, 0}));
    EXPECT_EQ(Cell(0, 2).BoxCell, CellOffset());
    EXPECT_EQ(Cell(0, 1).BoxCell, (CellOffset{0, 1}));
}

TEST_F(Painting, CoversBothHalvesOfALongTile)
{
    Choose(ToolsType::Empty);
    for (int y = 0; y < 4; ++y)
        Click({0, y});
    Choose(SkinType::Eclair02);
    Click({0, 3});
    // Holds the dropdown's value itself, so each assignment below acts like a choice made by hand
    // and reaches the level at once, without a frame in between.
    auto& feat =
        World::FindComponent<CellObjectSettings>()->GetNode().FindDeep("Feat")->GetInChildren<Dropdown>(true)->Value;
    feat = static_cast<int>(FeatType::SecretItem);
    EXPECT_EQ(Cell(0, 3).FeatType, FeatType::SecretItem);
    EXPECT_EQ(Cell(0, 2).FeatType, FeatType::SecretItem);
    // Ice is refused on a tile of two cells: the cover stays and the designer gets one warning.
    feat = static_cast<int>(FeatType::Ice);
    EXPECT_EQ(Cell(0, 3).FeatType, FeatType::SecretItem) << "its inner half would never thaw";
    EXPECT_EQ(warnings.size(), 1);
}

TEST_F(Painting, AddsRowsAndColumnsAtEveryEdge)
{
    Choose(ToolsType::Empty);
    Click({0, 4});
    // The default board is five by five, so place 6 lies just past the last row or column. The new
    // ones are added at the far edge, and the cell at (0, 4) keeps its coordinates.
    Resize("AddRow", "6");
    Resize("AddColumn", "6");
    EXPECT_EQ(Level().Rows, 6);
    EXPECT_EQ(Level().Columns, 6);
    EXPECT_EQ(Cell(0, 4).CellType, CellType::Empty);
}

TEST_F(Painting, TakesTheSecondCellOfALongTileWithIt)
{
    Choose(ToolsType::Empty);
    for (int y = 0; y < 4; ++y)
        Click({0, y});
    Choose(SkinType::Eclair02);
    Click({0, 3});
    EXPECT_EQ(Cell(0, 2).CellType, CellType::Type1);
    // ParentCell leads from the lower half to the upper one: (0, 2) plus (0, 1) is (0, 3).
    EXPECT_EQ(Cell(0, 2).ParentCell, (CellOffset{0, 1}));
    Click({0, 0}); // there is no room below
    EXPECT_EQ(Cell(0, 0).CellType, CellType::Empty);
    Drag({0, 3}, {0, 0});
    EXPECT_EQ(Cell(0, 3).CellType, CellType::Type1) << "a tile that fits nowhere stays";
    Choose(ToolsType::Empty);
    // Clicking the upper half with the Empty tool removes the whole tile. The lower cell falls
    // back to Void, not to Empty, and the kind leaves the list along with its last tile.
    Click({0, 3});
    EXPECT_EQ(Cell(0, 2).CellType, CellType::Void);
    EXPECT_THAT(Level().SkinsParams, IsEmpty());
}

TEST_F(Painting, KeepsWhatAnOvenBakesWhereverItGoes)
{
    Choose(ToolsType::Selection);
    Toggle<ObstacleSelectablePanel>();
    Click({1, 4});
    Toggle<ObstacleSelectablePanel>();
    Get<OvensController>().UpdateLocalDropParams({1, 4}, {SkinType::Cake03, SkinType::Cake03, SkinType::Donut01});
    // An oven lasts as long as it has tiles to give: three in the list, durability 3. Kinds are
    // numbered in the order they turn up, so the cakes are Type1 and the donut Type2.
    EXPECT_EQ(Cell(1, 4).CellDurability, 3);
    EXPECT_THAT(*Level().LocalDropParams->Find({1, 4}), ElementsAre(CellType::Type1, CellType::Type1, CellType::Type2));
    // The list is kept by coordinate, so it has to move along with the oven and leave nothing
    // under the old one.
    Drag({1, 4}, {3, 3});
    EXPECT_EQ(Level().LocalDropParams->Find({3, 3})->size(), 3);
    EXPECT_EQ(Level().LocalDropParams->Find({1, 4}), nullptr);

    Resize("AddColumn", "4"); // in its own place
    // The oven at (3, 3) is pushed right by the new column and up by the new row, to (4, 4).
    Resize("AddRow", "4");
    ASSERT_TRUE(Level().LocalDropParams->Find({4, 4}));
    EXPECT_TRUE(Cell(4, 4).IsObstacle());
    // Taking away the lowest row brings it down to (4, 3). Column 5 is index 4, the oven's own, so
    // its list must go with it.
    Resize("RemoveRow", "1");
    EXPECT_TRUE(Level().LocalDropParams->Find({4, 3}));
    Resize("RemoveColumn", "5");
    EXPECT_EQ(Level().LocalDropParams->Count(), 0);
    EXPECT_EQ(Level().Columns, 5);
}

TEST_F(Painting, NumbersKindsAnewAndKeepsWhatWasDecidedOfThem)
{
    // Each string is a column from the top down: "AAB" puts cakes at (0, 2) and (0, 1) and a donut
    // at (0, 0).
    auto level = *MakeLevel({"AAB", "B*.", "..."});
    level.SkinsParams = {{SkinType::Cake03}, {SkinType::Donut01, true}, {SkinType::Muffin02}};
    level.GlobalDropParams = {{CellType::Type3, 1}};
    Show(level);
    Choose(ToolsType::Empty);
    Click({0, 1});
    Click({0, 2}); // no cake is left
    EXPECT_THAT(Level().SkinsParams, ElementsAre(SkinParam{SkinType::Donut01, true}, SkinParam{SkinType::Muffin02}));
    // With Type1 gone the other kinds move down by one: the donut from Type2 to Type1, the muffin
    // from Type3 to Type2. Its flag goes with the donut, and the global drops are renumbered to
    // match.
    EXPECT_EQ(Cell(0, 0).CellType, CellType::Type1);
    EXPECT_EQ((*Level().GlobalDropParams)[0].CellType, CellType::Type2) << "random tiles look as before";
}

TEST_F(Painting, RefusesASeventeenthKind)
{
    for (int i = 0; i < 17; ++i) {
        // Twelve skins from 100 on, then five from 200 on, laid out in rows of five. The last,
        // with i at 16, falls on (1, 3), which has to stay Void.
        Choose(static_cast<SkinType>(i < 12 ? 100 + i : 200 + i - 12));
        Click({i % 5, i / 5});
    }
    EXPECT_EQ(Level().SkinsParams.size(), 16);
    EXPECT_EQ(Cell(1, 3).CellType, CellType::Void);
    EXPECT_EQ(warnings.size(), 1);

    Toggle<ObstacleSelectablePanel>();
    Click({4, 4});
    auto& ovens = Get<OvensController>();
    EXPECT_TRUE(ovens.UpdateLocalDropParams({4, 4}, {SkinType::Donut01}));
    // The donut is on the board already, as its number Type1 shows, so it is accepted even with
    // all sixteen kinds in use. A list with one new kind is refused as a whole, and the earlier
    // list stays.
    EXPECT_FALSE(ovens.UpdateLocalDropParams({4, 4}, {SkinType::Donut01, SkinType::Cake01}));
    EXPECT_THAT(*Level().LocalDropParams->Find({4, 4}), ElementsAre(CellType::Type1));
}

TEST_F(Painting, PutsIceAndCoversOnTiles)
{
    // The feat is chosen before the skin and stays on while the skin is picked, so the click puts
    // down a tile already under ice, with three layers.
    Toggle<FeatSelectablePanel>(1);
    Choose(SkinType::Cake03);
    Click({0, 0});
    EXPECT_EQ(Cell(0, 0).FeatType, FeatType::Ice);
    EXPECT_EQ(Cell(0, 0).FeatDurability, 3);
    auto& layers = World::FindActive("Layers")->Require<InputField>().Text;
    // The number of layers is held between 1 and 3: 7 becomes 3 and 0 becomes 1. Text that is no
    // number leaves 1 as well.
    for (auto& [typed, stored] : {std::pair("7", 3), std::pair("2", 2), std::pair("0", 1), std::pair("x", 1)}) {
        layers = typed;
        EXPECT_EQ(Cell(0, 0).FeatDurability, stored) << typed;
    }
    // Ice and skin are still chosen here, yet the right button paints nothing: the single layer
    // stays.
    Click({0, 0}, PointerButton::Right); // only shows it
    EXPECT_EQ(Cell(0, 0).FeatDurability, 1);
}

} // namespace Corvanne::LevelEditor

/*
 * Checks the small helpers that know the kinds of cells: drawing a random one, finding its picture
 * in a level, naming it for saved games and turning the offset inside a two-cell tile. They are
 * called directly with made-up values, so no board or game is needed.
 */
#include "Rules/Cells/CellUtilities.hpp"

#include <gtest/gtest.h>

#include <set>

namespace Corvanne::Gameplay {

TEST(RandomKinds, AreDrawnFromTilesAndOvensThatAreNotExcluded)
{
    // A fixed seed, so that the thousand draws are the same in every run.
    Utilities::Random random(1);
    std::set<CellType> drawn;
    for (int i = 0; i < 1000; ++i)
        drawn.insert(CellUtilities::GetRandomCell(random, {CellType::Type3, CellType::Empty}));
    // Two kinds are excluded but only one is missing, as Empty is not among the regular cells. All
    // the others must have turned up.
    EXPECT_EQ(drawn.size(), CellUtilities::GetRegularCells().size() - 1);
    EXPECT_FALSE(drawn.contains(CellType::Type3));
    EXPECT_TRUE(drawn.contains(CellType::Oven));
    // With everything excluded the answer is None.
    EXPECT_EQ(CellUtilities::GetRandomCell(random, CellUtilities::GetRegularCells()), CellType::None);
}

TEST(KindsOfTiles, WearThePicturesOfTheirLevel)
{
    auto kinds = CellUtilities::GetAllTiles();
    std::erase(kinds, CellType::AnyCell);
    LevelData level;
    // One picture for each kind and none to spare, so a kind that looked beyond the list would be
    // noticed.
    level.SkinsParams.resize(kinds.size(), {SkinType::Donut01});
    for (auto kind : kinds)
        EXPECT_EQ(CellUtilities::GetSkinType(kind, level), SkinType::Donut01) << Utilities::EnumName(kind);
    EXPECT_EQ(CellUtilities::GetSkinType(CellType::AnyCell, level), SkinType::None);
    EXPECT_EQ(CellUtilities::GetSkinType(CellType::Oven, level), SkinType::None);
}

// Saved games know their board by these names.
TEST(KindsOfCells, KeepTheirShortNames)
{
    using enum CellType;
    for (auto [kind, name] : {std::pair(None, "None"),
                              {Void, "VD"},
                              {Empty, "EM"},
                              {AdditionalBox, "BOX"},
                              {AnyCell, "Any"},
                              {Type1, "T1"},
                              {Type16, "T16"},
                              {Oven, "Oven"}})
        EXPECT_EQ(CellUtilities::ToShortString(kind), name);
}

// The way from the second cell of a two-cell tile to its first.
TEST(TwoCellTiles, PointAtTheirFirstCellInEveryBox)
{
    using enum CellDirection;
    // An offset in a box that opens towards from, and the same one when the box opens towards to.
    // With the open end at the bottom the first cell lies one above, {0, 1}; with it on the right
    // it lies one to the left, {-1, 0}.
    struct {
        CellOffset offset;
        CellDirection from, to;
        CellOffset turned;
    } cases[] = {{{0, 1}, Bottom, Right, {-1, 0}}, {{-1, 0}, Right, Bottom, {0, 1}}, {{0, 1}, Bottom, Top, {0, 1}},
                 {{-1, 0}, Left, Right, {1, 0}},   {{0, 1}, Bottom, Left, {1, 0}},   {{0, 1}, None, Right, {0, 1}}};
    for (auto& [offset, from, to, turned] : cases)
        EXPECT_EQ(Rotate(offset, from, to), turned) << Utilities::EnumName(from) << " " << Utilities::EnumName(to);
}

} // namespace Corvanne::Gameplay

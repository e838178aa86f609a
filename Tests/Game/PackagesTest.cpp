/*
 * Packs one, two or three boards in a row and checks that tiles, packages and the bag come and go.
 * Each round shows a board, brings in the packages, moves the uncompleted boxes over and closes
 * the package. The rounds share session->SubLevel, which is also the number of packages expected.
 * Between two boards the packages are hidden and the cells and boxes cleared, while the last round
 * keeps its packages for the bag.
 */
#include "Core/Base/Profile/ProfileService.hpp"
#include "Engine/Scene/World.hpp"
#include "Game/Board/Packages/BagObject.hpp"
#include "Game/Board/Packages/PackageObject.hpp"
#include "Tests/Game/BoardTest.hpp"

namespace Corvanne::Pimbrel {

struct PackagesTest : BoardTest, testing::WithParamInterface<int> {
    PackagesController& packages = Find<PackagesController>();

    // A failed ASSERT returns from this helper alone, so the calling test runs on. Get() is
    // reached only by a finished task.
    void PlayUntilDone(const Task<>& task, double limit)
    {
        for (double passed = 0; passed < limit && !task.IsFinished(); passed += 0.1)
            Play(0.1);
        ASSERT_TRUE(task.IsFinished());
        task.Get();
    }
    std::size_t PackageCount() { return scene->GetAllInChildren<PackageObject>().size(); }
};

// Three boxes of three tiles that stand, or lie and are broader than their package.
std::shared_ptr<Gameplay::LevelData> ThreeBoxes(bool lying)
{
    auto level = Gameplay::MakeLevel({"AAA", "BBB", "CCC"});
    // Column x gets -x, so columns 0, 1 and 2 hold 0, -1 and -2. When lying is false the loop ends
    // before its first round.
    for (std::int16_t x = 0; lying && x < level->Columns; ++x)
        for (auto& cell : level->InitialValues->Cells[static_cast<std::size_t>(x)])
            cell.BoxCell = {static_cast<std::int16_t>(-x), 0};
    return level;
}

// An order may have fewer boards than three.
TEST_P(PackagesTest, AWholeOrderEndsInTheBag)
{
    for (session->SubLevel = 1; session->SubLevel <= GetParam(); ++session->SubLevel) {
        ShowBoard(ThreeBoxes(session->SubLevel == 2));
        for (auto cell : cells->Items())
            ASSERT_TRUE(cell->GetNode().IsActiveInHierarchy()) << "a packed tile stays hidden on the next board";
        Find<CameraController>().ApplyCameraData({{}, 12});
        packages.ShowPackages();
        EXPECT_EQ(PackageCount(), static_cast<std::size_t>(session->SubLevel));
        Play(0.6);
        std::vector<std::pair<Coord, BoxObject*>> all = boxes->GetUncompletedBoxes();
        PlayUntilDone(packages.MoveBoxesToPackage(all), 3);
        for (auto& [coord, box] : all)
            EXPECT_TRUE(box->CellsRoot().GetAllInChildren<CellObject>().empty()) << "a tile sticks out";
        PlayUntilDone(packages.ClosePackage(), 2);
        // Leaves before the clean-up, so the last board's packages are still shown when the bag
        // comes.
        if (session->SubLevel == GetParam())
            break;
        PlayUntilDone(packages.HidePackages(), 1);
        EXPECT_EQ(PackageCount(), 0u);
        cells->Clear();
        boxes->Dispose();
    }
    PlayUntilDone(packages.PutPackagesToBag(), 5);
    EXPECT_TRUE(scene->GetInChildren<BagObject>());
    packages.Dispose();
    Play(0.1);
    EXPECT_FALSE(scene->GetInChildren<BagObject>());
}
INSTANTIATE_TEST_SUITE_P(Boards, PackagesTest, testing::Values(1, 2, 3));

} // namespace Corvanne::Pimbrel

// What the editor says about boards: the checks of a pack, and the solver.
#include "Engine/Flows/Aside.hpp"
#include "LevelEditor/Preview/EditorGameplayManager.hpp"
#include "LevelEditor/Solver/AutoSolverManager.hpp"
#include "LevelEditor/Solver/SolverResultPanel.hpp"
#include "LevelEditor/Validation/ValidationPanel.hpp"
#include "LevelEditor/Validation/Validator.hpp"
#include "Tests/LevelEditor/EditorTest.hpp"
#include "Tests/Rules/Boards.hpp"

namespace Corvanne::LevelEditor {

using testing::Contains;
using testing::HasSubstr;

// Puts boards into the shortened pack, has the validator or the solver judge them, and reads the
// outcome from panels on the invisible screen. Faults are planted by assigning to the board of a
// button and come back as texts made of a level number and a message. A search outlasts the call
// that starts it, so its result can be read only after Aside::Finish and one more frame. The base
// fixture expects an empty error log at the end, so a test that provokes an error must clear it.
struct Checks : EditorTest {
    std::vector<std::string> Validate()
    {
        auto& panel = Get<ValidationPanel>();
        panel.Hide();
        Get<Validator>().TryValidateLevels();
        std::vector<std::string> found;
        for (auto& record : panel.NonValid())
            found.push_back(fmt::format("{}: {}", record->LevelNumber, record->Message));
        return found;
    }
    // Positions count from 1, as in the messages: At(4) is the button at index 3. The result is a
    // reference, so an assignment changes the pack itself.
    LevelData& At(int position) const
    {
        return panel->LevelButtons()[static_cast<std::size_t>(position - 1)]->LevelData;
    }
};

TEST_F(Checks, NameTheLevelOfEveryFault)
{
    EXPECT_THAT(Validate(), testing::IsEmpty());
    At(4).SkinsParams[0].SkinType = SkinType::Nigiri01;
    EXPECT_THAT(Validate(), Contains("4: Wrong Skin"));
    Get<Validator>().ApplyValidSkins();
    EXPECT_THAT(Validate(), testing::IsEmpty());

    auto tooMany = *MakeLevel({"AAA", "AA.", "..."});
    tooMany.SkinsParams.resize(1);
    At(2) = tooMany;
    auto noQueue = *MakeLevel({"O1A", "A..", "..."});
    noQueue.SkinsParams.resize(1);
    At(3) = noQueue;
    auto found = Validate();
    // Without HasSubstr the whole text must match, so board 2 needs a record with an empty message
    // besides the one about the boxes.
    EXPECT_THAT(found, Contains("2: "));
    EXPECT_THAT(found, Contains(HasSubstr("2: no box is left")));
    EXPECT_THAT(found, Contains("3: Smth wrong with oven"));

    panel->LevelButtons()[4]->SetOrderNumber("");
    EXPECT_THAT(Validate(), Contains(HasSubstr("5: it belongs to no order")));
    errors.clear(); // that this isn't a number
}

TEST_F(Checks, SayThatThereIsNoTable)
{
    std::filesystem::remove(assets.path / "Levels/common/available_skins.csv");
    // Boards count from 1, so number 0 marks a fault that belongs to none of them.
    EXPECT_THAT(Validate(), Contains(HasSubstr("0: ")));
    errors.clear(); // that it can't be read
}

TEST_F(Checks, PlayAWinningLineStepByStep)
{
    Show(*MakeLevel({"AB", "BA", ".."}));
    Get<AutoSolverManager>().TrySolveLevel(Level(), 10);
    EXPECT_TRUE(Get<AutoSolverManager>().IsSolving());
    Aside::Finish();
    Application::Frame();
    EXPECT_FALSE(Get<AutoSolverManager>().IsSolving());
    auto run = World::FindComponent<SolverRunItem>();
    ASSERT_TRUE(run);
    run->Press();
    auto& window = Get<SolverResultPanel>();
    // The search was limited to 10 moves, so 20 steps run past the end of the line. The index must
    // then stay at its last step, such as "4 / 4" for a line of four.
    for (int i = 0; i < 20; ++i)
        window.IncRunStep();
    auto index = World::FindActive("Navigator")->FindDeep("Index")->Require<Label>().Text;
    EXPECT_EQ(index, fmt::format("{0} / {0}", run->GetNode().FindDeep("Text")->Require<Label>().Text));
    EXPECT_TRUE(std::ranges::none_of(Get<MergesGame>().State()->GetTileCoords(),
                                     [&](Coord at) { return (*Get<MergesGame>().State())[at].IsActive; }));
    window.Hide();
    EXPECT_TRUE(World::FindActive("Grid"));

    Get<AutoSolverManager>().TrySolveLevel(Level(), 1); // too few moves
    Aside::Finish();
    Application::Frame();
    EXPECT_THAT(World::FindActive("Verdict")->Require<Label>().Text, HasSubstr("in 1 moves"));
    window.Hide();
    EXPECT_FALSE(World::FindActive("GameField"));
}

TEST_F(Checks, ListManyWinningLinesWithoutAButtonForEach)
{
    auto level = MakeLevel({"AB", "BA", ".."});
    auto report = std::make_shared<SolverReport>(std::make_unique<AutoSolver>(level, 10, 1), 10);
    // Copies the first win 50,000 times; at() throws if the solver found none.
    report->Wins.resize(50'000, report->Wins.at(0));
    auto& window = Get<SolverResultPanel>();
    window.Show(report, level, 0, "");
    auto list = World::FindComponent<Core::RecyclingList>();
    int rows = window.GetNumberOfCells();
    // One more than the last index, rows - 1: the jump has to end at the last row all the same.
    list->JumpTo(rows);
    auto last = list->RowAt<SolverRunsRow>(rows - 1);
    ASSERT_TRUE(last);
    last->Items()[0]->Press();
    EXPECT_TRUE(World::FindActive("Navigator"));
    EXPECT_LT(list->Content->GetAllInChildren<SolverRunItem>(true).size(), 400);
    window.Hide();
}

} // namespace Corvanne::LevelEditor

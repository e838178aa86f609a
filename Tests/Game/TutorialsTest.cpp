#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Profile/ProfileFiles.hpp"
#include "Scripts/Tutorial/TutorialManagerRegularGame.hpp"
#include "Scripts/Tutorial/TutorialProfile.hpp"
#include "Tests/Game/GameTest.hpp"

namespace Corvanne::Pimbrel {

using enum TutorialType;

// A tutorial that was cut off after its board was won would otherwise wait for that board for ever.
TEST_F(GameTest, TutorialsOfPassedBoardsAreBookedAsCompleted)
{
    WaitForBoard();
    auto& profile = Get<TutorialProfile>();
    EXPECT_TRUE(profile.Get(FirstMovingTutorial).IsActive());
    (*Get<Core::CommonProfile>().LevelsInfo)["common"].PassedLevels = 5;
    Get<TutorialManagerRegularGame>().Initialize();
    for (auto type : {FirstMovingTutorial, SecondMovingTutorial})
        EXPECT_TRUE(profile.IsCompleted(type)) << Utilities::EnumName(type);
    for (auto type : {AdditionalBoxTutorial, ShiftCellsTutorial, PlayDailyChallengeTutorial})
        EXPECT_FALSE(profile.IsCompleted(type)) << Utilities::EnumName(type);
}

// The file of an older build lacks what came later.
TEST_F(GameTest, NewTutorialsJoinThoseOfAnOlderFile)
{
    Quit();
    data.Write("profiles/TutorialProfile.json",
               R"({"Tutorials": [{"Type": 101, "TutorialMode": 2, "Completed": true, "CurrentPart": "step_02"}]})");
    Launch();
    WaitForBoard();
    auto& profile = Get<TutorialProfile>();
    EXPECT_TRUE(profile.IsCompleted(FirstMovingTutorial));
    EXPECT_FALSE(profile.IsCompleted(SecondMovingTutorial));
    EXPECT_EQ(profile.Tutorials.size(), 5u);
}

} // namespace Corvanne::Pimbrel

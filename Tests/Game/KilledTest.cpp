#include "Core/App/Profile/CommonProfile.hpp"
#include "Core/App/Profile/ProfileFiles.hpp"
#include "Core/Monetization/Quellon/DoubleBonus/DailyChallenge/DailyChallengeProfile.hpp"
#include "Scripts/Profiles/GeneralProfile.hpp"
#include "Scripts/Session/SessionManager.hpp"
#include "Tests/Core/FileSteps.hpp"
#include "Tests/Game/GameTest.hpp"

namespace Corvanne::Pimbrel {

using Core::ProfileFiles;

// A new player wins the first order. Whatever step of saving the program is killed at, the next start finds the order,
// the board in it, the number of passed levels and what they paid in step, and no won board is lost again.
TEST_F(GameTest, KilledAtAnyStepOfSavingTheGameGoesOnWithTheBoardThatIsDue)
{
    std::vector<std::filesystem::path> killed;
    {
        Core::FileSteps listening([&] {
            if (auto profile = data.path / "profiles"; std::filesystem::exists(profile))
                std::filesystem::copy(profile, killed.emplace_back(data.path / std::to_string(killed.size())),
                                      std::filesystem::copy_options::recursive);
        });
        for (int board = 1; board <= 3; ++board) {
            WaitForBoard();
            Get<SessionManager>().OnGameCompleted();
            Get<SessionManager>().OnGameFinished(true);
            Play(2);
        }
        WaitFor("GameplayWinPopup");
    }
    EXPECT_GT(killed.size(), 40u);

    int won = 0;
    for (auto& folder : killed) {
        ProfileFiles files(folder);
        Core::CommonProfile common;
        GeneralProfile general;
        auto isNew = files.Load(general) == ProfileFiles::State::New;
        files.Load(common);
        ASSERT_EQ(!common.LevelsInfo, isNew) << folder;
        if (isNew)
            continue;
        int passed = (*common.LevelsInfo)["common"].PassedLevels;
        EXPECT_EQ(general.LevelPassedTotal, passed) << folder;
        EXPECT_EQ(general.CurrentOrderNumber, passed / 3 + 1) << folder;
        EXPECT_EQ(general.CurrentStageNumber[Gameplay::ModesType::Common], passed % 3 + 1) << folder;
        EXPECT_EQ(common.Wallet.GetOrAdd("stars").Value(), passed) << folder << ": each board pays one star";
        EXPECT_GE(passed, won) << folder;
        won = passed;
    }
    EXPECT_EQ(won, 3);
}

} // namespace Corvanne::Pimbrel

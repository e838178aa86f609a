/*
 * Checks what the game sends to outside services: milestones once, little from a player who
 * refuses, and a game that still starts when services or their files fail. The tests quit and
 * launch again over the same data folder, since what was already told has to survive a restart.
 * They search the sent lines by a piece of text, and an empty piece gives all of them.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Log.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

struct OutsideServicesTest : GameTest {
    // Services and profiles fetched before this call belong to the ended game and have to be
    // fetched again.
    void StartAgain()
    {
        Quit();
        Launch();
        WaitForBoard();
    }
};

TEST_F(OutsideServicesTest, MilestonesOfSessionsAndMinutesAreToldOnce)
{
    WaitForBoard();
    // The start in the fixture is session 1, so the loop begins at 2. Nothing may be told before
    // the fifth start.
    for (int session = 2; session <= 5; ++session) {
        EXPECT_EQ(Sent(R"("event":"5_sessions")").size(), 0u);
        StartAgain();
    }
    EXPECT_EQ(Sent(R"("event":"5_sessions")").size(), 1u);

    auto& played = Get<Core::CommonProfile>().TotalPlayTime;
    // 298.5 seconds plus one is still below the 300 of five minutes; the next second passes them.
    played = 298.5f;
    Get<Core::CommonProfile>().LTV = 0.07;
    Play(1);
    EXPECT_EQ(Sent("5min_sessions_sum").size(), 0u);
    Play(1);
    EXPECT_EQ(Sent("5min_sessions_sum").size(), 1u);
    StartAgain();
    // The value rises again after the restart, yet the event must stay at one for each service.
    Get<Core::CommonProfile>().LTV = 0.08;
    Play(1);
    EXPECT_EQ(Sent(R"("event":"User_LTV_5")").size(), 2u) << "to each of two services";
    EXPECT_EQ(Sent(R"("event":"5_sessions")").size(), 1u);
    EXPECT_EQ(Sent("5min_sessions_sum").size(), 1u);
}

// Only the refusal itself is told, by every start.
TEST_F(OutsideServicesTest, WhoeverRefusesIsLeftAlone)
{
    // DenyAll is asked for in the first start only, with consent required by the settings file.
    // NotNow has to be tapped in both starts, without that file.
    for (std::string answer : {"DenyAll", "NotNow"}) {
        Quit();
        bool isAskedOnce = answer == "DenyAll";
        // Lines of earlier rounds stay in the log, so their number is kept and they are cut off
        // below.
        auto before = Sent("").size();
        std::filesystem::remove_all(data.path / "profiles");
        if (isAskedOnce)
            data.Write("OutsideServices.json", R"({"ConsentRequired": true, "Country": "DE"})");
        else
            std::filesystem::remove(data.path / "OutsideServices.json");
        for (int start = 0; start < 2; ++start) {
            Launch();
            if (start == 0 && isAskedOnce)
                Tap("Play"); // agrees to the terms
            if (start == 0 || !isAskedOnce)
                Tap(answer.c_str());
            WaitForBoard();
            auto& profile = Get<Core::CommonProfile>();
            profile.PurchasesCounter = profile.PurchasesCounter + 2; // a milestone
            profile.LTV = profile.LTV + 5;
            Play(1);
            Quit();
        }
        auto told = Sent("");
        told.erase(told.begin(), told.begin() + static_cast<std::ptrdiff_t>(before));
        std::erase_if(told, [](auto& line) { return line.contains(R"("to":"Orbisk")"); });
        // Each holds for an empty list as well, so there must be enough lines to look at.
        EXPECT_GT(told.size(), 8u);
        // No line may hold an event, a true, a granted or a filled id. An id with empty text
        // passes: _id":"" has no character between its quotes.
        EXPECT_THAT(told, testing::Each(testing::Not(testing::ContainsRegex(R"re("event"|true|granted|_id":"[^"])re"))))
            << answer;
    }
    Launch();
}

TEST_F(OutsideServicesTest, WithoutThemAndTheirFilesTheGameIsPlayedAndEachProblemToldOnce)
{
    WaitForBoard();
    Quit();
    Web::IsDeviceOnline = [] { return false; };
    data.Write("OutsideServices.json", R"({"Failing": ["Firebase", "Facebook", "Adjust", "Applovin"]})");
    errors.clear();
    Launch();
    WaitForBoard();
    // Four services fail while the device is offline, but exactly one error may come.
    EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr("Failed to initialize Firebase")));
    Quit();
    std::filesystem::remove(data.path / "OutsideServices.json");

    // One file is missing at a time and is restored before the next. Errors and warnings are
    // joined, and together they must be a single message that names the file.
    for (auto file : {"Configs/Analytics.json", "Configs/Attribution.json", "Configs/PimbrelAdjust.json",
                      "Configs/Applovin.json", "StreamingAssets/currency_rates.json"}) {
        assets.Remove(file);
        errors.clear();
        warnings.clear();
        Launch();
        WaitForBoard();
        errors.insert(errors.end(), warnings.begin(), warnings.end());
        EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr(std::filesystem::path(file).filename()))) << file;
        Quit();
        assets.Restore(file);
    }
    errors.clear();
    Launch();
}

} // namespace Corvanne::Pimbrel

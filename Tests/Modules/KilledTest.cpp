/*
 * Copies the saved files at the steps of writing them, as if the program had been killed there,
 * and loads the copies to see whether they agree with themselves. FileSteps calls back while its
 * scope lasts and the test plays on inside it; the copies gathered in killed are looked at once
 * the scope has closed. The first test compares progress with stars, the second compares boosters
 * with the board, the third compares a present with what the campaigns remember of it.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileFiles.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Profiles/GeneralProfile.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Tests/FileSteps.hpp"
#include "Tests/Modules/GameTest.hpp"
#include "Tests/Rules/Boards.hpp"

namespace Corvanne::Pimbrel {

using Core::ProfileFiles;

// A new player wins the first order. Whatever step of saving the program is killed at, the next start finds the order,
// the board in it, the number of passed levels and what they paid in step, and no won board is lost again.
TEST_F(GameTest, KilledAtAnyStepOfSavingTheGameGoesOnWithTheBoardThatIsDue)
{
    std::vector<std::filesystem::path> killed;
    {
        // Nothing is copied until the game has made its profiles folder. The number in the name is
        // the count before the new entry: 0, 1, 2.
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

    // The copies are in the order in which they were made, so the passed boards may stay or grow
    // from one to the next, but not fall.
    int won = 0;
    for (auto& folder : killed) {
        ProfileFiles files(folder);
        Core::CommonProfile common;
        GeneralProfile general;
        auto isNew = files.Load(general) == ProfileFiles::State::New;
        files.Load(common);
        // Both profiles are new or neither is. The assertion ends the test on a mismatch, since
        // LevelsInfo is dereferenced below.
        ASSERT_EQ(!common.LevelsInfo, isNew) << folder;
        if (isNew)
            continue;
        int passed = (*common.LevelsInfo)["common"].PassedLevels;
        EXPECT_EQ(general.LevelPassedTotal, passed) << folder;
        // Three boards make an order: 2 passed means order 1, stage 3, and 3 passed means order 2,
        // stage 1.
        EXPECT_EQ(general.CurrentOrderNumber, passed / 3 + 1) << folder;
        EXPECT_EQ(general.CurrentStageNumber[Gameplay::ModesType::Common], passed % 3 + 1) << folder;
        EXPECT_EQ(common.Wallet.GetOrAdd("stars").Value(), passed) << folder << ": each board pays one star";
        EXPECT_GE(passed, won) << folder;
        won = passed;
    }
    EXPECT_EQ(won, 3);
}

// The same while the player uses boosters and a revive: none is spent for nothing, and none does its work unpaid.
TEST_F(GameTest, KilledWhileItUsesABoosterTheGamePaysWithWhatItDid)
{
    WaitForBoard();
    auto& progress = Get<PimbrelProgressService>();
    for (int order = 1; order <= 3; ++order) {
        for (int boards = progress.GetSubLevelsCount(); boards > 0; --boards)
            progress.CompleteSubLevel();
        progress.CompleteOrder();
    }
    for (auto& tutorial : Get<TutorialProfile>().Tutorials)
        Get<TutorialProfile>().Complete(tutorial.Type);
    auto first = Handle(World::FindComponent<MovingController>());
    World::FindActive("Restart")->Require<Button>().Click();
    // first turns false when the old controller is gone. Without this wait, WaitForBoard could be
    // content with the board that is about to go.
    PlayUntil("the next module", [&] { return !first; });
    WaitForBoard();

    auto tap = [](Coord cell) {
        auto& board = Get<MergesBoard>();
        auto place = BoardWalk::PlaceOf(board, cell);
        EventSystem::Touch(TouchKind::Down, 0, place);
        Play(0.05);
        EventSystem::Touch(TouchKind::Up, 0, place);
        Play(1);
    };
    // What the player has on the disk: undos, shifts, revives and the board.
    using Possession = std::tuple<int, int, int, Gameplay::Boxes>;
    auto now = [] {
        return Possession{Owned(BaseCurrencyType::CancelMove), Owned(BaseCurrencyType::Transfer),
                          Owned(BaseCurrencyType::Revive), Gameplay::Draw(*Get<Gameplay::MergesGame>().State())};
    };
    std::vector<Possession> expected{now()}, found;
    Get<Core::ProfileService>().SaveAll(true); // what a new player has is made at the first look
    std::vector<std::filesystem::path> killed;
    {
        Core::FileSteps listening([&] {
            std::filesystem::copy(data.path / "profiles",
                                  killed.emplace_back(data.path / std::to_string(killed.size())),
                                  std::filesystem::copy_options::recursive);
        });
        tap({1, 5});
        tap({1, 3});
        expected.push_back(now());
        Tap("Undo");
        Play(1);
        // The undo puts the board back to what it was at the start, but there is one undo less, so
        // this entry differs from the first.
        expected.push_back(now());
        Tap("Shift");
        tap({0, 6});
        tap({1, 3});
        expected.push_back(now());
        Get<SessionManager>().OnGameFinished(false);
        Tap("Revive");
        WaitForBoard();
        expected.push_back(now());
        Get<Core::ProfileService>().SaveAll(true); // the last step is seen at the next one
    }
    for (auto& folder : killed) {
        Core::CommonProfile common;
        SessionProfile session;
        ProfileFiles(folder).Load(common);
        ProfileFiles(folder).Load(session);
        auto has = [&](auto booster) {
            return common.Wallet.GetOrAdd(std::string(Utilities::EnumText(booster))).Value();
        };
        auto& board = *session.RecordedStates[Gameplay::GameplayMode::Regular].back().State;
        Possession possession{has(BaseCurrencyType::CancelMove), has(BaseCurrencyType::Transfer),
                              has(BaseCurrencyType::Revive), Gameplay::Draw(board)};
        // Equal neighbours count once, so found has one entry for each change on the disk. A copy
        // with the undo paid and the board not yet moved back would be an extra entry, and the
        // comparison would fail.
        if (found.empty() || found.back() != possession)
            found.push_back(possession);
    }
    EXPECT_EQ(found, expected);
    EXPECT_EQ(std::get<0>(expected[2]), std::get<0>(expected[0]) - 1);
    EXPECT_EQ(std::get<1>(expected[3]), std::get<1>(expected[0]) - 1);
    EXPECT_EQ(std::get<2>(expected[4]), std::get<2>(expected[0]) - 1);
}

// A present is given by the profile and withdrawn by the campaigns, which keep their own file.
TEST_F(GameTest, KilledWhileItTakesAPresentTheGameKnowsThatItWasTaken)
{
    OpenMenu();
    auto parcel = [](const std::string& name, const std::string& spot = "home_coins") {
        return R"({"name": ")" + name + R"(", "spot": ")" + spot + R"(", "type": "bonus_inapp",
                   "screen": {"type": "Bundle", "portraitUrl": "booster-sale.json"},
                   "products": [{"productId": "gift", "productType": "Bonus",
                                 "productContext": {"items": [{"bonus": "revive", "count": 5}]}}]})";
    };
    Offer(parcel("parcel"));
    Tap("Coins");
    Play(2);
    int before = Owned(BaseCurrencyType::Revive), taken = 0;
    std::vector<std::filesystem::path> killed;
    {
        // Preferences.json lies outside profiles, so the whole data folder is copied. The copies
        // go next to it, because a folder can't be copied into itself, and are removed one by one
        // below.
        Core::FileSteps listening([&] {
            auto& copy = killed.emplace_back(data.path.string() + "-killed" + std::to_string(killed.size()));
            std::filesystem::copy(data.path, copy, std::filesystem::copy_options::recursive);
        });
        Tap("Get");
        Play(1);
    }
    for (auto& folder : killed) {
        Core::CommonProfile common;
        ProfileFiles(folder / "profiles").Load(common);
        bool isTaken = common.Wallet.GetOrAdd("revive") == before + 5;
        bool isTold = Utilities::SafeFile::Read(folder / "Preferences.json").value_or("").contains("parcel/gift");
        // A present that is paid must be known in one of two places: in Preferences.json, or in
        // UntoldPresents of the profile that paid it. In a copy without the payment, neither may
        // name it.
        EXPECT_EQ(isTaken, isTold || common.UntoldPresents["parcel"].contains("gift")) << folder;
        taken += isTaken;
        std::filesystem::remove_all(folder);
    }
    EXPECT_GT(taken, 0);
    EXPECT_LT(taken, static_cast<int>(killed.size()));

    // As the next start finds it.
    Offer(parcel("second"));
    // The state between the two files: the profile notes the present as taken, but the campaigns
    // haven't heard of it. Coins then has to open the store instead of offering it again.
    Get<Core::CommonProfile>().UntoldPresents["second"] = {"gift"};
    Tap("Coins");
    WaitFor("StorePanel");

    // What was told just before the end isn't taken from another campaign that has one of its name.
    auto& campaigns = Get<Core::QuellonCampaigns>();
    auto two = parcel("third", "third");
    // The last bracket closes products, so the text goes in as a second product behind gift.
    two.insert(two.rfind(']'), R"(, {"productId": "more", "productType": "Bonus",
                                     "productContext": {"items": [{"bonus": "hop", "count": 1}]}})");
    Offer(parcel("letter", "letter") + "," + two);
    campaigns.CampaignFor("letter");
    campaigns.CampaignFor("third");
    // Names the product without its campaign, and both letter and third have a gift.
    Orbisk::OrbiskManager::TrackFreeBonusGranted("gift");
    Get<Core::CommonProfile>().UntoldPresents["third"] = {"gift"};
    // third still has its other product to offer, and letter must not lose its gift to the note
    // about third.
    EXPECT_TRUE(campaigns.CampaignFor("third"));
    EXPECT_TRUE(campaigns.CampaignFor("letter"));
}

} // namespace Corvanne::Pimbrel

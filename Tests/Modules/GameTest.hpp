// The whole game on an invisible screen, with a stepped clock, and a profile, boards, offers and prices of its own.
#pragma once

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Web.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Game/Board/BoardCheck.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"
#include "Game/Walk/BoardWalk.hpp"
#include "Modules/Menu/PimbrelMenuMainPanel.hpp"
#include "Rules/MergesGame.hpp"
#include "Rules/Solver/WinSearch.hpp"
#include "Tests/CoreTest.hpp"
#include "Tests/OwnAssets.hpp"

#include <atomic>
#include <source_location>

namespace Corvanne::Pimbrel {

struct GameTest : Core::CoreTest {
    Core::OwnAssets assets;

    GameTest()
    {
        data.AgreeToTerms();
        Web::IsDeviceOnline = [] { return true; };
        Launch();
    }
    ~GameTest() override
    {
        Quit();
        EXPECT_THAT(errors, testing::IsEmpty());
        Web::IsDeviceOnline = Web::HasConnection;
    }

    void Launch()
    {
        Application::Start(
            {.Width = 270, .Height = 585, .Offscreen = true, .SteppedTime = true, .DataFolder = data.path});
        Core::BuildInfo::Load(R"({"VERSION": "1.8.0-r", "NUMBER": 1, "BUILD_TYPE": "Release"})");
        Scenes::Load("Boot");
    }
    void Quit()
    {
        Application::Stop();
        Core::BuildInfo::Forget();
    }
    // With the boards, offers and prices that players get.
    void LaunchAsShipped()
    {
        Quit();
        assets.BeAsShipped();
        Launch();
        WaitForBoard();
    }

    static void Play(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 1.0 / 30)
            Application::Frame(1.0 / 30);
    }
    // Plays until the condition holds; a test that waits in vain fails and ends, at the line that waits.
    using Line = std::source_location;
    template <class Condition>
    static void PlayUntil(const char* what, Condition condition, Line line = Line::current())
    {
        for (int i = 0; i < 30 * 30; ++i) {
            if (condition())
                return;
            Application::Frame(1.0 / 30);
        }
        auto file = line.file_name();
        auto number = static_cast<int>(line.line());
        ADD_FAILURE_AT(file, number) << "Nobody has seen: " << what;
        throw testing::AssertionException({testing::TestPartResult::kFatalFailure, file, number, what});
    }
    // Waits for a node or component, and until its popup has grown.
    static Node& WaitFor(const char* name, Line line = Line::current())
    {
        PlayUntil(name, [&] { return World::FindActive(name) != nullptr; }, line);
        Play(0.5);
        return *World::FindActive(name);
    }
    static void Tap(const char* name, Line line = Line::current())
    {
        auto& button = WaitFor(name, line).Require<Button>();
        ASSERT_TRUE(button.IsInteractable()) << name;
        button.Click();
        Play(0.5);
    }

    // From a board to the home screen.
    static void OpenMenu(Line line = Line::current())
    {
        WaitForBoard(line);
        Tap("Pause", line);
        Tap("Menu", line);
        WaitFor("PimbrelMenuMainPanel", line);
        Play(1);
    }

    // ---- The level that is being played, or the menu
    static Container& Module()
    {
        if (auto moving = World::FindComponent<MovingController>())
            return *Container::Of(*moving);
        return *Container::Of(*World::FindComponent<PimbrelMenuMainPanel>());
    }
    template <class T>
    static T& Get()
    {
        return Module().Resolve<T>();
    }
    static void WaitForBoard(Line line = Line::current())
    {
        auto isThere = [] {
            auto board = BoardWalk::FindBoard();
            return board && BoardCheck::IsAtRest(*board);
        };
        PlayUntil("a board at rest", isThere, line);
        Play(1); // the loading view goes
    }
    static void TouchBoard()
    {
        auto& board = Get<MergesBoard>();
        auto coord = board.Game().State()->Boxes().front().Cells.front();
        auto screen = BoardWalk::PlaceOf(board, coord);
        EventSystem::Touch(TouchKind::Down, 0, screen);
        Application::Frame();
        EventSystem::Touch(TouchKind::Up, 0, screen);
        Play(0.5);
    }
    // The first move of a way to win.
    static void Move()
    {
        auto& game = Get<Gameplay::MergesGame>();
        Gameplay::MergesGame trial(0);
        trial.Initialize(game.State(), game.LevelData());
        auto way = Gameplay::WinSearch::Search(trial);
        ASSERT_GT(way.Moves.size(), 1u);
        ASSERT_TRUE(Gameplay::PlayMove(game, game.State(), way.Moves[0]));
        WaitForBoard();
    }
    // What the player reads in its place, however it is worded today.
    static std::string Text(const std::string& key, const Core::TextArguments& arguments = {})
    {
        return Get<Core::ILocalizer>().Translate(key, arguments);
    }
    static int Owned(BaseCurrencyType currency) { return Get<Core::Wallet>().Currencies.Get(currency); }
    static void Own(BaseCurrencyType currency, int count)
    {
        Get<Core::Wallet>().Set(currency, count, "Test");
        PlayUntil("all of them at their counter", [] { return !Get<Core::RefillService>().InProgress(); });
    }

    // ---- Campaigns
    // The edited files count once the SDK has told of it.
    static void SyncCampaigns()
    {
        std::atomic_bool isTold = false;
        auto telling = Orbisk::OrbiskManager::OnConfigLoaded().Subscribe([&] { isTold = true; });
        Orbisk::OrbiskManager::Sync();
        PlayUntil("the SDK's news", [&] { return isTold.load(); });
    }
    // Lays entries of Campaigns.json over those of the game, as whoever edits the file does. One without a spot takes
    // the game's away.
    void Offer(const std::string& campaigns) const
    {
        data.Write("Campaigns.json", R"({"campaigns": [)" + campaigns + "]}");
        SyncCampaigns();
    }
    static std::string Video(const std::string& spot, const std::string& currency,
                             const std::string& type = "rewarded_video")
    {
        return R"({"name": "a_video", "spot": ")" + spot + R"(", "type": ")" + type + R"(", "products": [
            {"productId": "a_video", "productType": "Rewarded", "productContext": {"items": [{"bonus": ")" +
               currency + R"(", "count": 1}]}}]})";
    }
    static void WatchVideo()
    {
        WaitFor("TestAdvertisement");
        Play(6);
    }
    static void LeaveVideo()
    {
        WaitFor("TestAdvertisement").FindDeep("Close")->Require<Button>().Click();
        Play(0.5);
    }
    // What a spot was asked for since the program's first start, one line for each time.
    std::vector<std::string> AskedAt(const std::string& spot) const { return Sent(R"("spot":")" + spot + '"'); }
    // The lines with these words of all that has left the game.
    std::vector<std::string> Sent(const std::string& words) const
    {
        std::vector<std::string> lines;
        std::istringstream log(Utilities::SafeFile::Read(data.path / "Logs/Analytics.jsonl").value_or(""));
        for (std::string line; std::getline(log, line);)
            if (line.contains(words))
                lines.push_back(line);
        return lines;
    }
};

} // namespace Corvanne::Pimbrel

/*
 * Plays the game at random and then checks that it can still be left for the menu, with no more
 * nodes, flows or tweens there than before. DoAnything makes the mess, GoToMenu presses its way
 * out and has CheckBoard look at a board on the way, and WhatIsLeft counts what remains. Every
 * action is noted, and Story adds the latest of them to a failure. Further tests do the same while
 * an asset is missing or nothing can be saved, and put things right before they look for recovery.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Flows/Aside.hpp"
#include "Engine/Render/Renderer.hpp"
#include "Engine/Screen.hpp"
#include "Engine/Walk/TapTargets.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Engine/Widgets/Toggle.hpp"
#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/Moving/MovingManager.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Rules/Moving/MovingUtils.hpp"
#include "Rules/Solver/WinSearch.hpp"
#include "Tests/Modules/GameTest.hpp"
#include "Utilities/Random.hpp"

#include <SDL2/SDL.h>
#include <csignal>
#include <deque>
#include <fstream>
#include <sys/resource.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace Corvanne::Pimbrel {

// Somebody who touches whatever there is, at any time, leaves and comes back, turns the screen, and wins now and then.
// From everywhere the way back to the menu must stay open, and nothing may be left there.
//
// CHANCE=7 CARELESS_BURSTS=1000 search longer than the tests do.
struct CarelessPlayerTest : GameTest {
    static int Bursts()
    {
        // Unset means 12 bursts. A text that is no number gives 0, and then no burst is played at
        // all.
        auto wish = std::getenv("CARELESS_BURSTS");
        return wish ? std::atoi(wish) : 12;
    }

    Utilities::Random random = Utilities::Random::Fresh();
    std::deque<std::string> latest; // what was done last, for whoever has to find a fault
    // The moves still to be made. They hold only as long as the board is in the state kept in
    // wayFrom.
    std::vector<Gameplay::BoxMove> way;
    Gameplay::StatePtr wayFrom;

    void Note(std::string action)
    {
        latest.push_back(fmt::format("{:.2f} {}", Time::Now(), action));
        // Only the last 60 actions are kept, so a long search does not fill the memory and a
        // failure stays readable.
        if (latest.size() > 60)
            latest.pop_front();
    }
    std::string Story() const
    {
        std::string story;
        for (auto& action : latest)
            story += "\n  " + action;
        return story;
    }

    // ---- What can be touched
    static std::vector<Node*> OpenControls()
    {
        // While input is blocked nothing counts as open. A block that is never lifted therefore
        // shows up as a dead screen.
        auto open = EventSystem::IsBlocked() ? std::vector<Node*>() : TapTargets::Possible();
        std::erase_if(open, [](Node* node) { return !node->Get<Selectable>() || !TapTargets::IsFree(*node); });
        return open;
    }
    static Node* FindOpen(std::string_view name)
    {
        // The first match is taken if several controls share the name, and null means there is
        // none. Many checks here use that as their answer to which screen is in front.
        auto open = OpenControls();
        auto found = std::ranges::find(open, name, &Node::Name);
        return found == open.end() ? nullptr : *found;
    }

    // Drawing takes most of the time, and not every picture matters.
    static void Frame(double seconds)
    {
        // One frame in eight is a full one, for example the one after frame 7. The others only
        // pass on the input and run the game's own loop.
        if ((Time::FrameCount() + 1) % 8 == 0)
            return Application::Frame(seconds);
        EventSystem::Dispatch();
        FrameLoop::RunFrame(seconds);
    }
    // Hides the method of the same name from GameTest, so that waiting goes through the cheaper
    // frames above. Zero seconds run no frame.
    static void Play(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 1.0 / 30)
            Frame(1.0 / 30);
    }

    // ---- What is done
    void Frame()
    {
        // About one frame in twenty has an unusual length, from a thousandth of a second to two
        // whole seconds, as when a device stalls. Steps that rely on an even pace would fail here.
        constexpr double usual = 1.0 / 60;
        Frame(random.Next(20) ? usual : std::array{0.001, 0.1, 0.5, 2.0}[static_cast<std::size_t>(random.Next(4))]);
    }
    void Tap(Vector2 place)
    {
        // A frame runs between touching and letting go, so the game sees the two apart.
        EventSystem::Touch(TouchKind::Down, 0, place);
        Frame();
        EventSystem::Touch(TouchKind::Up, 0, place);
        Frame();
    }
    Vector2 AnyPlace()
    {
        auto size = Screen::Size();
        // The factor goes from 0 to 0.999, so the place is always within the screen.
        return {static_cast<float>(random.Next(1000)) / 1000 * size.x,
                static_cast<float>(random.Next(1000)) / 1000 * size.y};
    }
    void Press(Node& control)
    {
        // Noted before the tap, since the control may be gone afterwards.
        Note("presses " + control.Path());
        Tap(Walkthrough::MiddleOf(control));
    }
    void PressAny()
    {
        auto open = OpenControls();
        // May be called only while something is open. Called twice it can give the same control,
        // which makes a quick double tap.
        auto any = [&] -> Node& { return *open[static_cast<std::size_t>(random.Next(static_cast<int>(open.size())))]; };
        if (!open.empty() && random.Next(4))
            Press(any());
        else if (!open.empty())
            PressTogether(any(), any());
    }
    // After a frame that took long, both taps come at once.
    void PressTogether(Node& first, Node& second)
    {
        Note("presses " + first.Path() + " and at once " + second.Path());
        for (auto place : {Walkthrough::MiddleOf(first), Walkthrough::MiddleOf(second)})
            for (auto kind : {TouchKind::Down, TouchKind::Up})
                EventSystem::Touch(kind, 0, place);
        Frame();
    }
    // One move of a way that wins.
    void MoveWisely()
    {
        auto board = BoardWalk::FindBoard();
        // A board that is still moving would take the taps at the wrong moment, so the move is
        // left out this time.
        if (!board || board->Game().IsCompleted() || !BoardCheck::IsAtRest(*board))
            return;
        auto& game = board->Game();
        // Another state than the expected one means that something else has changed the board,
        // such as an undo or a stray touch, and the old way is worth nothing.
        if (wayFrom != game.State()) {
            // The search works on a game of its own, so the board on the screen is not disturbed.
            Gameplay::MergesGame trial(0);
            trial.Initialize(game.State(), game.LevelData());
            trial.Sequence = game.Sequence;
            way = Gameplay::WinSearch::Search(trial, 2000).Moves;
            wayFrom = game.State();
        }
        // Nothing was found, or all moves are used up. The state is remembered even then, so a
        // board without a known way is not searched again until it changes.
        if (way.empty())
            return;
        auto touched = [&](Coord box) {
            return BoardWalk::PlaceOf(*board, BoardWalk::CellToTouch(*game.State(), box));
        };
        // Both places are worked out before the first tap and before the move is taken off the
        // list, as both need it.
        auto from = touched(way.front().From), to = touched(way.front().To);
        Note("moves wisely");
        way.erase(way.begin());
        Tap(from);
        Tap(to);
        // The taps may have ended the board, so it is looked up again. If it is the same one, its
        // new state is where the rest of the way begins.
        if (auto now = BoardWalk::FindBoard(); now == board)
            wayFrom = now->Game().State();
    }
    void Resize()
    {
        int width = random.Next(180, 271), height = random.Next(320, 586);
        Note(fmt::format("resizes to {}x{}", width, height));
        SDL_SetWindowSize(Renderer::Window(), width, height);
    }
    void TouchAnything()
    {
        // Kinds of touch come in no sensible order, so a finger may be lifted that never went
        // down, or stay down. DoAnything lifts both fingers at the end for that reason.
        auto kind = static_cast<TouchKind>(random.Next(4));
        auto board = BoardWalk::FindBoard();
        // Without a board, and half of the time with one, any place will do, now and then with a
        // second finger. Otherwise the touch goes to a playable cell, where it is more likely to
        // matter.
        if (!board || random.Next(2))
            return EventSystem::Touch(kind, random.Next(8) ? 0 : 1, AnyPlace());
        auto cells = board->Game().State()->GetPlayableCoords();
        EventSystem::Touch(
            kind, 0,
            BoardWalk::PlaceOf(*board, cells[static_cast<std::size_t>(random.Next(static_cast<int>(cells.size())))]));
    }
    // As after a move that leaves no other.
    void Lose()
    {
        auto board = BoardWalk::FindBoard();
        // The session is told of the loss directly, so the board has to be in front, unfinished
        // and at rest before that.
        if (!board || !FindOpen("Pause") || board->Game().IsCompleted() || !BoardCheck::IsAtRest(*board))
            return;
        Note("loses");
        Get<SessionManager>().OnGameFinished(false);
    }
    // The wiser, the more boards are won.
    void DoOneThing(int wisdom)
    {
        // Wisdom 0 never moves wisely, and wisdom 9 does so nine times in ten. Of the other
        // things, out of twenty, 7 are presses, 8 are touches, 2 go back, 1 changes the focus, 1
        // pauses, and the last is shared by resizing and losing.
        if (random.Next(10) < wisdom) {
            MoveWisely();
            Play(0.3);
        } else if (auto choice = random.Next(20); choice < 7) {
            PressAny();
        } else if (choice < 15) {
            TouchAnything();
        } else if (choice < 17) {
            Note("goes back");
            EventSystem::PressKey(Key::Back);
        } else if (choice == 17) {
            Note("looks away or back");
            Application::SetFocus(!Application::Focus());
        } else if (choice == 18) {
            Note("turns off and on");
            Application::SetPaused(true);
            Application::SetPaused(false);
        } else if (random.Next(2)) {
            Resize();
        } else {
            Lose();
        }
        Frame();
        if (!random.Next(6))
            Play(random.Next(10) * 0.1);
        // The player may have left the game with the last action, and nothing more can be tried
        // until it runs again.
        if (Application::IsQuitting())
            StartAgain();
    }
    void DoAnything(int times)
    {
        // Drawn once for the whole burst, so some bursts win board after board and others hardly
        // ever do.
        for (int wisdom = random.Next(10); times > 0; --times)
            DoOneThing(wisdom);
        for (int finger : {0, 1})
            EventSystem::Touch(TouchKind::Up, finger, {});
        // The focus may have been lost by the last action. The frame after it lets the game take
        // in that it is back and that the fingers are up, before anybody looks for the menu.
        Application::SetFocus(true);
        Frame(1.0 / 60);
    }
    // Later boards, with boosters at hand and videos that pay.
    void Grow()
    {
        auto& progress = Get<PimbrelProgressService>();
        for (int order = random.Next(12); order > 0; --order) {
            // The number of boards is asked anew for each order but only once within it, so
            // completing them does not change how often this runs.
            for (int boards = progress.GetSubLevelsCount(); boards > 0; --boards)
                progress.CompleteSubLevel();
            progress.CompleteOrder();
        }
        auto& wallet = Get<Core::Wallet>();
        for (auto currency : {BaseCurrencyType::CancelMove, BaseCurrencyType::Transfer, BaseCurrencyType::Revive})
            wallet.Add(currency, random.Next(4));
        // Not everybody is offered every video.
        std::string missing;
        for (std::string video : {"revive_video", "plate_video", "undo_video", "hop_video"})
            if (random.Next(2))
                missing += (missing.empty() ? "" : ", ") + (R"({"name": ")" + video + "\"}");
        Offer(missing);
    }
    virtual void Repair() {} // what the program can't start without
    void StartAgain()
    {
        // Comes before the launch, which may need the very file that was taken away.
        Repair();
        Note("starts again");
        way.clear();
        Quit();
        Application::Reset();
        Launch();
    }

    // ---- What must hold
    static bool IsAnythingOpen()
    {
        // Loading and animations leave nothing to touch for a while, so a screen counts as dead
        // only after ten seconds of game time.
        for (auto end = Time::Now() + 10; Time::Now() < end && OpenControls().empty();)
            Play(0.1);
        return !OpenControls().empty();
    }
    // The menu's panel can be active with a popup above it, so the button has to be open as well.
    static bool IsMenuOpen() { return FindOpen("Play") && World::FindActive("PimbrelMenuMainPanel"); }
    void CheckBoard()
    {
        Note("checks the board");
        // Also true when the pause button is not open, since something else is in front then and
        // the wait would be for nothing.
        auto settled = [] {
            auto board = BoardWalk::FindBoard();
            return !FindOpen("Pause") ||
                   (board && !board->Game().IsCompleted() && BoardCheck::IsAtRest(*board) &&
                    Container::Of(board->MovingController())->Resolve<InputManager>().CanPerformActions() &&
                    BoardCheck::FindDifferences(*board).empty());
        };
        // A random touch may have begun something that waits for a second one, and the board would
        // not count as settled until that is over.
        if (auto board = BoardWalk::FindBoard())
            Container::Of(board->MovingController())->Resolve<InputManager>().TryCancelCurrentOperation();
        for (auto end = Time::Now() + 12; Time::Now() < end && !settled();)
            Play(0.1);
        if (!FindOpen("Pause"))
            return; // a popup came
        // Looked up again, because the board may have been replaced during the wait.
        auto board = BoardWalk::FindBoard();
        ASSERT_TRUE(settled()) << "completed: " << (board && board->Game().IsCompleted())
                               << (board ? testing::PrintToString(BoardCheck::FindDifferences(*board)) : "no board")
                               << Story();
        Gameplay::BoardReader reader(*board->Game().State());
        // A tutorial may leave only some boxes within reach.
        auto isLocked = [&](Coord at) { return board->CellsContainer()[at].Locked; };
        // Takes the first box that has something to select and is not locked, and checks that a
        // touch still selects it. One such box is enough. If there is none, nothing is checked.
        for (auto& box : board->Game().State()->Boxes())
            if (auto run = Gameplay::MovingUtils::GetSelectedCoords(box, reader);
                !run.empty() && !isLocked(run.front())) {
                auto& hand = Container::Of(board->MovingController())->Resolve<MovingManager>();
                // Tries again for up to three seconds, as a single touch may fall into an
                // animation. The loop ends as soon as the box is selected, since one more touch
                // could undo that.
                for (auto end = Time::Now() + 3; Time::Now() < end && hand.State() != MovingState::Selected;
                     Play(0.2)) {
                    auto place = BoardWalk::PlaceOf(*board, run.front());
                    EventSystem::Touch(TouchKind::Down, 0, place);
                    Frame(1.0 / 60);
                    EventSystem::Touch(TouchKind::Up, 0, place);
                    Frame(1.0 / 60);
                }
                EXPECT_EQ(hand.State(), MovingState::Selected)
                    << board->Game().State()->ToDiagnosticString() << Story();
                break;
            }
    }
    // Through whatever popups there are, by touches.
    void GoToMenu()
    {
        // The limit turns popups that lead to one another in a circle into a failure instead of an
        // endless walk.
        for (int step = 0; step < 60; ++step) {
            ASSERT_TRUE(IsAnythingOpen()) << "A dead screen" << Story();
            if (Application::IsQuitting())
                StartAgain();
            if (IsMenuOpen())
                return;
            if (FindOpen("Pause"))
                CheckBoard();
            // A failed ASSERT in CheckBoard leaves only CheckBoard, so it has to be asked for
            // here.
            if (HasFatalFailure())
                return;
            // The order is the preference. Once the pause popup offers "Menu", that is pressed
            // before anything that would lead back.
            auto wanted = std::array{"Menu", "Exit", "Pause"};
            auto found = std::ranges::find_if(wanted, [](auto name) { return FindOpen(name); });
            if (found != wanted.end())
                Press(*FindOpen(*found));
            else if (auto close = FindOpen("Close"); close && random.Next(2))
                Press(*close); // settings have so many other things to press
            else
                PressAny();
            Play(0.7);
        }
        FAIL() << "There is no way to the menu" << Story();
    }
    // The store thinks for a while about what was put off with "Later".
    static bool IsPurchasePending() { return std::ranges::count(FlowRegistry::Describe(), "LocalStore") > 0; }
    // Nodes, flows and tweens.
    static std::array<int, 3> WhatIsLeft()
    {
        // At least two seconds pass in any case, so that what is fading out is gone before it is
        // counted.
        do
            Play(2);
        while (World::FindActive("BubbleHint")); // it goes by itself
        Aside::Finish(); // what is being saved
        Application::Frame();
#if __has_feature(address_sanitizer)
        EXPECT_LT(__sanitizer_get_current_allocated_bytes(), 150'000'000u);
#endif
        // The lambda takes itself as a parameter to call itself for the children. A skipped node
        // is left out with everything below it.
        auto count = [](this auto self, const Node& node) -> int {
            if (node.Name == "AudioSource") // more of them lie idle once many have sounded together
                return 0;
            int nodes = 1;
            for (auto& child : node.Children())
                nodes += self(*child);
            return nodes;
        };
        // Starting from -1 takes this one node out of the sum: 200 nodes with it among them give
        // 199, the same as before it was made.
        int nodes = World::FindActive("Refills") ? -1 : 0; // made for the first reward, and kept
        for (auto& root : World::Roots())
            nodes += count(*root);
        return {nodes, FlowRegistry::RunningCount(), Tweens::RunningCount()};
    }
};

TEST_F(CarelessPlayerTest, AlwaysFindsTheWayToAMenuThatHoldsNothingOfThePast)
{
    std::array<int, 3> first{};
    for (int burst = 0, bursts = Bursts(); burst < bursts; ++burst) {
        // Progress and boosters are added only when the last burst left a board in place, and then
        // one time in three.
        if (BoardWalk::FindBoard() && !random.Next(3))
            Grow();
        DoAnything(20 + random.Next(100));
        GoToMenu();
        // A purchase that comes through late can open something over the menu, so the way back is
        // walked again after each wait.
        while (IsPurchasePending()) {
            Play(5);
            GoToMenu();
        }
        // The player was told, and may try again.
        std::erase_if(errors, [](auto& error) { return error.starts_with("Failed to show RewardVideo"); });
        ASSERT_THAT(errors, testing::IsEmpty()) << Story();
        // Failures inside GoToMenu end that method but not this test, which would otherwise go on
        // from a broken state.
        ASSERT_FALSE(HasFailure());
        auto left = WhatIsLeft();
        // Something may have opened during the wait in WhatIsLeft, and its nodes would spoil the
        // comparison.
        if (!IsMenuOpen())
            continue; // the daily gift has come
        if (burst == 0)
            first = left;
        // The numbers have to be equal, so even one node, flow or tween too many is found.
        ASSERT_EQ(left, first) << testing::PrintToString(FlowRegistry::Describe()) << Story();
    }
}

// The same player, while files vanish that the game needs.
struct DamagedGameTest : CarelessPlayerTest {
    // The file that is away at the moment, relative to the assets folder. Empty means that
    // everything is in its place.
    std::filesystem::path missing;
    std::vector<std::filesystem::path> files;

    DamagedGameTest()
    {
        for (auto& entry : std::filesystem::recursive_directory_iterator(assets.path))
            if (!entry.is_directory())
                files.push_back(entry.path().lexically_relative(assets.path));
        // The order in which a folder is listed is not fixed. Sorted, the same random number
        // stands for the same file in every run.
        std::ranges::sort(files);
    }
    void Remove(const std::filesystem::path& path)
    {
        Note("misses " + path.string());
        // Only one path is remembered, so Repair has to come between two removals or the first
        // file would stay away.
        missing = path;
        assets.Remove(missing);
    }
    void Repair() override
    {
        // Emptied in the same step, so a second call does nothing. That happens when the burst
        // started the game again and the test repairs afterwards.
        if (!missing.empty())
            assets.Restore(std::exchange(missing, {}));
    }
    // The window system shows it when the game has nothing left to show it with.
    bool IsAlerted() const
    {
        return std::ranges::any_of(infos, [](auto& message) { return message.starts_with("Alerts: "); });
    }
    // Missing files are bound to cause errors, and this runs before the destructors of the base
    // classes.
    ~DamagedGameTest() override { errors.clear(); }
};

TEST_F(DamagedGameTest, AMissingAssetLeavesNoDeadScreen)
{
    for (int bursts = Bursts(); bursts > 0; --bursts) {
        Remove(files[static_cast<std::size_t>(random.Next(static_cast<int>(files.size())))]);
        DoAnything(60);
        // With the file still missing it is enough that something can be pressed or that an alert
        // has been shown. The way to the menu is asked for only after the repair.
        ASSERT_TRUE(IsAnythingOpen() || IsAlerted()) << Story() << testing::PrintToString(errors);
        Repair();
        // An old alert would otherwise excuse a dead screen in the next burst.
        infos.clear();
        GoToMenu();
        ASSERT_FALSE(HasFailure()) << testing::PrintToString(errors);
        errors.clear();
    }
}

// The disk is full, or the folder of the saved files is gone, or a file stands in its place.
TEST_F(CarelessPlayerTest, GoesOnWhileNothingCanBeSaved)
{
    // Writing beyond the limit on file size raises this signal, which ends the process by default.
    // Ignored, the write just fails with an error, much as on a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    // Only the soft limit becomes 0. The hard one stays, because a process without special rights
    // could not raise it again.
    rlimit full{0, usual.rlim_max};
    for (int trouble : {0, 1, 2}) {
        // Saves that are still under way are finished first, so that they don't run into the
        // trouble halfway.
        Aside::Finish();
        if (trouble == 0)
            setrlimit(RLIMIT_FSIZE, &full);
        else
            std::filesystem::remove_all(data.path);
        if (trouble == 2)
            std::ofstream(data.path) << "no folder";
        DoAnything(60);
        GoToMenu();
        Get<Core::CommonProfile>().Save(); // the player may have changed nothing
        // Waits for the save while the trouble lasts. If the limit were lifted first, the save
        // might succeed and there would be nothing to recover from.
        Aside::Finish();
        setrlimit(RLIMIT_FSIZE, &usual);
        // The file has to go, since no folder could be made in its place.
        if (trouble == 2)
            std::filesystem::remove(data.path);
        ASSERT_FALSE(HasFailure()) << trouble << testing::PrintToString(errors);
        // It tries again by itself, at the latest after 64 seconds.
        for (auto end = Time::UnscaledNow() + 70;
             Time::UnscaledNow() < end && !std::filesystem::exists(data.path / "profiles/Common.json");) {
            // Frames of a whole second bring the 70 seconds to an end after about seventy rounds.
            Frame(1);
            // A save begun in this frame has to be finished before the loop looks for its file.
            Aside::Finish();
        }
        EXPECT_TRUE(std::filesystem::exists(data.path / "profiles/Common.json")) << trouble;
        errors.clear();
    }
}

} // namespace Corvanne::Pimbrel

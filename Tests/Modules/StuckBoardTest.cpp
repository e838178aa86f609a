#include "Game/Board/Boxes/BoxController.hpp"
#include "Game/Board/PoolManager.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Tests/Modules/GameTest.hpp"
#include "Tests/Rules/Boards.hpp"

namespace Corvanne::Pimbrel {

// What the game offers on a board without a move. The player owns no plates.
struct StuckBoardTest : GameTest {
    StuckBoardTest()
    {
        WaitForBoard();
        auto& lessons = Get<TutorialProfile>();
        for (auto& lesson : lessons.Tutorials)
            lessons.Complete(lesson.Type);
        Own(BaseCurrencyType::AdditionalBox, 0);
        Own(BaseCurrencyType::Transfer, 1);
    }

    static void Start(const Gameplay::Boxes& boxes, bool hasHop)
    {
        Get<PimbrelGameplayConfig>().TransferShowLevel = hasHop ? 1 : 100;
        auto level = Gameplay::MakeLevel(boxes);
        auto cleared = Get<SessionManager>().Reset();
        PlayUntil("a cleared table", [&] { return cleared.IsFinished(); });
        Get<UndoHistory>().ClearData();
        Get<PoolManager>().Initialize(std::span(level.get(), 1));
        Get<BoardSettings>().Initialize(level);
        Get<SessionManager>().StartSession(level, false);
    }
    static Coord Anchor(int column) { return {column, Get<Gameplay::MergesGame>().State()->Rows() - 1}; }
    // One sign for each box.
    static std::string Lit()
    {
        std::string lit;
        for (int x = 0; x < Get<Gameplay::MergesGame>().State()->Columns(); ++x)
            lit += Get<BoardSettings>().GetBox(Anchor(x)).MaskOrder() > 0 ? '+' : '-';
        return lit;
    }
    // The next locked slot of a box.
    static void TapPlus(int column)
    {
        auto& state = *Get<Gameplay::MergesGame>().State();
        auto isLocked = [&](Coord at) { return state[at].CellType == Gameplay::CellType::AdditionalBox; };
        auto slot = *std::ranges::find_if(state.GetBox(Anchor(column)).Cells, isLocked);
        auto screen = BoardWalk::PlaceOf(Get<MergesBoard>(), slot);
        EventSystem::Touch(TouchKind::Down, 0, screen);
        Play(0.1);
        EventSystem::Touch(TouchKind::Up, 0, screen);
        Play(1);
    }
    static bool IsOffered() { return World::FindActive("BoosterRefillPopup") != nullptr; }
};

TEST_F(StuckBoardTest, SellsOnlyThePlateThatHelps)
{
    Start({"AB", "CB#", "AC#", "BA"}, true);
    WaitFor("TutorialPanel");
    Play(1);
    EXPECT_EQ(Lit(), "-+--");
    TapPlus(2);
    EXPECT_FALSE(IsOffered());
    TapPlus(1);
    EXPECT_TRUE(IsOffered());
}

// A video brings two, and one of them is too few here.
TEST_F(StuckBoardTest, SellsPlatesThatHelpOnlyTogether)
{
    Start({"AABB", "BBAA", "##"}, false);
    WaitFor("TutorialPanel");
    Play(1);
    EXPECT_EQ(Lit(), "--+");
    TapPlus(2);
    EXPECT_TRUE(IsOffered());
}

// The hop alone takes the tip's light away, but the board is as stuck as before.
TEST_F(StuckBoardTest, SellsNoUselessPlateToWhoeverHoldsAHop)
{
    Start({"AB", "CB#", "AC#", "BA"}, true);
    WaitFor("TutorialPanel");
    Play(1);
    Tap("Shift");
    Play(1);
    EXPECT_EQ(Lit(), "----");
    TapPlus(2);
    EXPECT_FALSE(IsOffered());
}

// Two more slots, which a video brings, are too few for any run here, but three do.
TEST_F(StuckBoardTest, TakesPlatesThatThePlayerOwns)
{
    Start({"AAABBB", "BBBAAA", "###"}, true);
    WaitFor("TutorialPanel");
    Play(1);
    EXPECT_EQ(Lit(), "---");
    TapPlus(2);
    EXPECT_FALSE(IsOffered());
    Own(BaseCurrencyType::AdditionalBox, 3);
    for (int plate = 0; plate < 2; ++plate) {
        TapPlus(2);
        WaitFor("TutorialPanel");
        Play(1);
        EXPECT_EQ(Lit(), "--+");
    }
    TapPlus(2);
    Play(15);
    EXPECT_EQ(Gameplay::Draw(*Get<Gameplay::MergesGame>().State()).back(), "...");
    EXPECT_FALSE(World::FindActive("TutorialPanel"));
    EXPECT_FALSE(World::FindActive("GameplayLosePopup"));
}

TEST_F(StuckBoardTest, IsLostAtOnceIfNothingHelps)
{
    Start({"AAABBB", "BBBAAA", "###"}, false);
    PlayUntil("the end", [] {
        EXPECT_FALSE(World::FindActive("TutorialPanel"));
        return World::FindActive("GameplayLosePopup") != nullptr;
    });
}

// Whoever isn't stuck any more decides for themselves.
TEST_F(StuckBoardTest, SellsEveryPlateOnceItGoesOn)
{
    Start({"AB", "CB#", "AC#", "BA"}, true);
    WaitFor("TutorialPanel");
    Play(1);
    Own(BaseCurrencyType::AdditionalBox, 1);
    TapPlus(1);
    WaitForBoard();
    EXPECT_FALSE(World::FindActive("TutorialPanel"));
    TapPlus(2);
    EXPECT_TRUE(IsOffered());
}

} // namespace Corvanne::Pimbrel

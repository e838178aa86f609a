// A board that is played as a player does it: by touches, with a stepped clock.
#pragma once

#include "Engine/Input/EventSystem.hpp"
#include "Game/Board/BoardCheck.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Board/Moving/MovingManager.hpp"
#include "Game/Session/BoardInstaller.hpp"
#include "Rules/Cells/CellUtilities.hpp"
#include "Tests/Game/BoardTest.hpp"

namespace Corvanne::Pimbrel {

// Remembers what the board tells the session.
struct TestMergesSession final : Object, IMergesSession {
    Need<Gameplay::MergesGame> Game{this};
    std::vector<WrongMoveType> WrongMoves;
    std::vector<Pimbrel::ShiftTip> Tips;

    // Reads the level that the game holds at the time of the call, so the game must have been
    // initialized with one.
    SkinType GetSkinType(Gameplay::CellType type) const override
    {
        return Gameplay::CellUtilities::GetSkinType(type, *Game->LevelData());
    }
    // Together with SublevelInter(), which is finished at once, this keeps a board from waiting
    // for a next one.
    bool IsLastSubLevel() const override { return true; }
    void SetWinInvisibleObjectsState(bool) override {}
    Task<> SublevelInter() override { return FinishedTask(); }
    void WrongMove(WrongMoveType reason) override { WrongMoves.push_back(reason); }
    void ShowTip(Pimbrel::ShiftTip tip) override { Tips.push_back(tip); }
};

// Builds the real board in a test scene and drives it through EventSystem. Start() loads a level
// and waits for rest, the touch helpers act frame by frame, and Board() draws the state of the
// rules for comparison.
struct PlayTest : BoardSceneTest {
    TestMergesSession* session;
    MergesBoard* board;
    InputManager* input;
    MovingManager* hand;
    Camera* camera;

    PlayTest()
    {
        // The frame and both sessions are bound before the installer runs and Begin() is called;
        // the board, input and hand are resolved after that.
        auto& frame = scene->AddChild("Frame");
        frame.Rect().Size = {5.6f, 8}; // in the middle of what the HUD's camera sees
        container->Bind<TestSession>().Frame = frame;
        session = &container->Bind<TestMergesSession>();
        camera = scene->GetInChildren<Camera>(true);
        BoardInstaller::Install(*container, *scene);
        Begin();
        board = &container->Resolve<MergesBoard>();
        input = &container->Resolve<InputManager>();
        hand = &container->Resolve<MovingManager>();
    }

    // Each text is a column; see Boards.hpp.
    void Start(const Gameplay::Boxes& columns)
    {
        auto level = Gameplay::MakeLevel(columns);
        level->RowsOffset = 2;
        Start(level);
    }
    // The same level goes to the game, the board's settings and the pools before the board itself
    // is initialized. InitializeGame() comes last, when there is a board to show what it does, and
    // Settle() then waits until both agree.
    void Start(std::shared_ptr<const Gameplay::LevelData> level)
    {
        game->Initialize(level);
        board->BoardSettings().Initialize(level);
        // The span is a view of this one level and copies nothing; the shared pointer keeps the
        // level alive during the call.
        container->Resolve<PoolManager>().Initialize(std::span(level.get(), 1));
        board->Initialize();
        game->InitializeGame(true, true);
        Settle();
    }
    Gameplay::Boxes Board() const { return Gameplay::Draw(*game->State()); }

    // Until nothing moves any more and the player sees what the rules know.
    void Settle(double frame = 1.0 / 60)
    {
        // Rest alone is not enough: the tiles may stand still and yet differ from the rules. The
        // comparison is made only once the board is at rest.
        auto isDone = [&] { return BoardCheck::IsAtRest(*board) && BoardCheck::FindDifferences(*board).empty(); };
        // The limit is taken from Time::Now(), not from a number of frames. A board that is still
        // busy after 20 seconds of it leaves the loop and fails in the checks below, which tell
        // what was going on.
        for (auto end = Time::Now() + 20; Time::Now() < end && !isDone();)
            Frame(frame);
        EXPECT_TRUE(BoardCheck::IsAtRest(*board))
            << "showing steps: " << board->Visualizing << ", moving: " << board->MovingController().IsAnyCellsMoving()
            << ", baking: " << board->MovingController().IsSpawningOvensInProgress()
            << ", in the hand: " << hand->SelectedCells().size();
        EXPECT_THAT(BoardCheck::FindDifferences(*board), testing::IsEmpty());
    }

    // ---- Touches. Cells are counted from the closed end of their column.
    Coord At(int column, int place) const { return {column, game->State()->Rows() - 1 - place}; }
    // At() turns the place around: with 5 rows, place 0 is row 4 and place 4 is row 0.
    CellObject& CellAt(int column, int place) const { return board->CellsContainer()[At(column, place)]; }
    Vector3 PlaceOf(int column, int place) const { return board->BoardSettings().GetCellPosition(At(column, place)); }
    Vector2 ScreenOf(int column, int place) const { return camera->WorldToScreen(PlaceOf(column, place)); }
    // One frame follows each touch, so two touches in a row never fall into the same frame.
    static void Touch(TouchKind kind, Vector2 screen, int finger = 0)
    {
        EventSystem::Touch(kind, finger, screen);
        Frame();
    }
    // Both touches aim at the cell's own position on the board, not at the tile, so a tile that
    // rises when pressed does not move the target.
    void Tap(int column, int place)
    {
        Touch(TouchKind::Down, ScreenOf(column, place));
        Touch(TouchKind::Up, ScreenOf(column, place));
    }
    void Press(int column, int place) { Touch(TouchKind::Down, ScreenOf(column, place)); }
    // Goes in ten equal steps, one per frame. From x = 0 to x = 100 the finger is seen at 10, 20
    // and so on, and the last step lands exactly on the target, where Drag() lets go.
    void Carry(Vector2 from, Vector2 to)
    {
        for (int i = 1; i <= 10; ++i)
            Touch(TouchKind::Move, Lerp(from, to, static_cast<float>(i) / 10));
    }
    void Drag(int column, int place, int toColumn, int toPlace)
    {
        Press(column, place);
        Carry(ScreenOf(column, place), ScreenOf(toColumn, toPlace));
        Touch(TouchKind::Up, ScreenOf(toColumn, toPlace));
    }
};

} // namespace Corvanne::Pimbrel

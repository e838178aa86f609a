/*
 * Runs a table of verdicts through a SessionController and records when the game is reported
 * finished, and with what result. Each case wires a fresh set of objects in its own container,
 * then sends the board's step-finished signal with a step that carries the verdict. The reported
 * result is read twice, right after the signal and again after six seconds of frames. The order
 * matters: everything is bound before anything is injected, the level is set before the session is
 * initialized, and the listener subscribes before the signal is sent.
 */
#include "Game/Session/SessionController.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Flows/FrameLoop.hpp"
#include "Game/Board/IMergesSession.hpp"
#include "Game/Board/Input/FeatInputOperationController.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Board/Input/InputMovingController.hpp"
#include "Game/Board/MergesBoard.hpp"
#include "Game/Board/Moving/MovingController.hpp"
#include "Game/Board/Moving/MovingManager.hpp"
#include "Game/Board/Moving/ShiftManager.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Profiles/SessionProfile.hpp"
#include "Game/Profiles/UndoHistory.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Session/BoardSession.hpp"
#include "Game/Session/MovesController.hpp"
#include "Game/Tutorial/BackgroundMaskController.hpp"
#include "Game/Tutorial/CellLocker.hpp"
#include "Game/Tutorial/FailTip.hpp"
#include "Game/Tutorial/TipsTutorialManager.hpp"
#include "Game/Tutorial/TutorialDescriptions.hpp"
#include "Rules/Steps/CombineStep.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"
#include "Tests/Game/BoardTest.hpp"

namespace Corvanne::Pimbrel {

// A verdict ends the board at once, after a while in which a booster might help, or not at all.
TEST(SessionControllerTest, VerdictsEndTheBoardInTheirOwnWay)
{
    using enum Gameplay::ContinueGameState;
    constexpr auto Daily = Gameplay::GameplayMode::DailyChallenge;
    // Both texts hold all that was reported up to that moment, so "lost" in both means one report
    // at once and none after it; a second one would give "lostlost". An empty text means that the
    // board goes on.
    struct Case {
        Gameplay::ContinueGameState verdict;
        std::string atOnce, later;
        // With -1 a Continue verdict lets the board go on, whereas 0 ends it.
        int moves = -1;
        bool losePopup = true;
        Gameplay::GameplayMode mode = Gameplay::GameplayMode::Regular;
    };
    MainThread::Claim();
    // With Continue, 0 moves lose at once and 1 move plays on. FailByOutOfSpace depends on more:
    // by default the loss comes later, with 0 moves it comes at once, and without LosePopup it
    // does not come at all, except in the daily challenge, where it still comes later.
    for (auto& [verdict, atOnce, later, moves, losePopup, mode] : std::vector<Case>{
             {Continue, "", ""},
             {Continue, "lost", "lost", 0},
             {Continue, "", "", 1},
             {FailByMoves, "", ""},
             {FailByIce, "lost", "lost"},
             {FailByOutOfSpace, "", "lost"},
             {FailByLoop, "", "lost"},
             {FailByIceWithTip, "", "lost"},
             {FailByOutOfSpace, "lost", "lost", 0},
             {FailByOutOfSpace, "", "", -1, false},
             {FailByOutOfSpace, "", "lost", -1, false, Daily},
             {Win, "won", "won"},
         }) {
        auto config = std::make_shared<PimbrelSessionConfig>();
        auto info = std::make_shared<SessionInfo>();
        auto history = std::make_shared<UndoHistory>();
        auto profile = std::make_shared<SessionProfile>();
        auto game = std::make_shared<TestGame>();
        auto board = std::make_shared<MergesBoard>();
        auto movesController = std::make_shared<MovesController>();
        auto tips = std::make_shared<TipsTutorialManager>();
        auto input = std::make_shared<InputManager>();
        auto hand = std::make_shared<InputMovingController>();
        auto operations = std::make_shared<CellInputOperationController>();
        auto featOperations = std::make_shared<FeatInputOperationController>();
        auto session = std::make_shared<SessionController>();
        auto panels = std::make_shared<Core::PanelHelper>();
        auto refill = std::make_shared<Core::RefillService>();
        auto purchases = std::make_shared<Core::PurchaseMadeHandler>();
        auto quellon = std::make_shared<Core::QuellonService>();
        auto failTip = std::make_shared<FailTip>();
        auto locker = std::make_shared<CellLocker>();
        auto descriptions = std::make_shared<TutorialDescriptions>();
        auto wallet = std::make_shared<Core::Wallet>();
        auto plates = std::make_shared<WalletPlates>();
        auto screen = std::make_shared<ScreenWatch>();
        config->LosePopup = losePopup;
        info->GameplayMode = mode;
        auto container = Container::Create();
        auto bind = [&](auto&... objects) { (container->BindReady(*objects), ...); };
        bind(config, info, history, profile, game, board, movesController, tips, input, hand, operations,
             featOperations, session, panels, refill, purchases, quellon, screen, failTip, locker, descriptions, wallet,
             plates);
        // Injected only after all objects are bound, so that these six can find one another
        // whatever their place in the list.
        for (Object* object :
             std::initializer_list<Object*>{&*movesController, &*input, &*failTip, &*tips, &*session, &*screen})
            container->Inject(*object);
        auto level = std::make_shared<Gameplay::LevelData>();
        // Written before SetLevel receives the level, so the controller sees the count of this
        // case no matter when it reads it.
        level->Moves = moves;
        movesController->SetLevel(level);
        session->Initialize();

        std::string result;
        // Reports are appended rather than overwritten, which is how a repeated one would show.
        auto listening = session->OnGameFinished().Subscribe([&](bool isWin) { result += isWin ? "won" : "lost"; });
        // A board of one cell is enough, since the verdict is set by hand below and not worked out
        // from the cells.
        auto state = std::make_shared<const Gameplay::MergesState>(1, 1);
        auto step = std::make_shared<Gameplay::ContinueGameStep>(state);
        step->GameState = verdict;
        // As if the board had shown it.
        const_cast<Subject<const Gameplay::StepPtr&>&>(board->OnVisualizationStepFinished())(
            Gameplay::CombineStep::CalculateStep(state, {step}));
        EXPECT_EQ(result, atOnce) << Utilities::EnumName(verdict);
        // 60 frames of 0.1 are 6 seconds: a delayed loss has to arrive within them, and an empty
        // expectation means that none did.
        for (int i = 0; i < 60; ++i)
            FrameLoop::RunFrame(0.1);
        EXPECT_EQ(result, later) << Utilities::EnumName(verdict);
        tips->Dispose();
    }
    // The frame loop and the clock are global and have run through every case, so they are put
    // back for the tests that follow.
    FrameLoop::Reset();
    Time::Reset();
}

} // namespace Corvanne::Pimbrel

/*
 * Plays small boards by touching the screen and compares the drawn outcome. Each string is one
 * box, from its deepest slot to its outermost, with a dot for an empty slot. Rules and pictures
 * run apart: Board() can show a move as done while its tiles still fly, so tests choose with
 * Play() how far the animation gets and call Settle() to let it end. At() and ScreenOf() count
 * slots as the strings do, whereas the game's own coordinates run the other way, so slot 0 of a
 * box of four is row 3.
 */
#include "Core/Base/Profile/ProfileService.hpp"
#include "Engine/Application.hpp"
#include "Engine/Input/BoxCollider.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Sound/AudioSource.hpp"
#include "Game/Board/PimbrelSound.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"
#include "Tests/Game/PlayTest.hpp"

namespace Corvanne::Pimbrel {

using Gameplay::Boxes;
using testing::ElementsAre;
using testing::IsEmpty;

// Keeps each step that the game reports, so that a test can call Record(), make a move and take it
// back with Undo().
struct MovesTest : PlayTest {
    // What the latest action of the player did, to take it back.
    Gameplay::StatePtr before;
    std::vector<Gameplay::StepPtr> steps;

    MovesTest()
    {
        game->OnGameChanged.Subscribe([this](auto, auto&, auto& step) { steps.push_back(step); });
    }
    // Must come right before the action: the state and the steps have to belong to the same move.
    void Record()
    {
        before = game->State();
        steps.clear();
    }
    // The steps are copied, so that whatever the undo itself reports is added to `steps` without
    // changing the list being worked through.
    void Undo() { game->UndoGrid(before, std::vector(steps), true); }
};

TEST_F(MovesTest, ATapLiftsWhatABoxGivesAndTheNextOneDropsIt)
{
    Start({"CAA..", "BBA..", "B...."});
    Tap(0, 0);
    EXPECT_EQ(hand->SelectedCells().size(), 2u);
    Play(0.3);
    // A lifted tile has visibly left its place, although the rules haven't moved it yet.
    EXPECT_GT((CellAt(0, 2).GetNode().WorldPosition() - PlaceOf(0, 2)).Flat().Length(), 0.3f);
    Tap(1, 1);
    Settle();
    EXPECT_THAT(Board(), ElementsAre("C....", "BBAAA", "B...."));
}

TEST_F(MovesTest, ATapBetweenTwoPlacesIsForTheirBox)
{
    auto level = Gameplay::MakeLevel({"CAA..", "....."});
    // Spreads the slots out, so that there is a gap between two of them for the finger to hit.
    level->RowsOffset = 2.4f;
    Start(level);
    Play(0.5);
    Tap(0, 0);
    auto between = (ScreenOf(1, 0) + ScreenOf(1, 1)) / 2;
    Touch(TouchKind::Down, between);
    Touch(TouchKind::Up, between);
    Settle();
    EXPECT_THAT(Board(), ElementsAre("C....", "AA..."));
}

TEST_F(MovesTest, ABoxTakesTapsWhileTilesAreStillOnTheirWayIntoIt)
{
    Start({"CAA..", "BBA..", "....."});
    Tap(0, 0);
    Play(0.3);
    Tap(1, 1);
    Play(0.04);
    // Makes sure that the tap below really comes during the flight. Otherwise the test would pass
    // without showing anything.
    ASSERT_TRUE(board->MovingController().IsAnyCellsMoving());
    Tap(1, 4);
    // The tile that lay there and the two still flying towards it are lifted together.
    EXPECT_EQ(hand->SelectedCells().size(), 3u);
    Tap(2, 0);
    Settle();
    EXPECT_THAT(Board(), ElementsAre("C....", "BB...", "AAA.."));
}

TEST_F(MovesTest, WhatAFingerDoesIsHeardAtOnce)
{
    using enum PimbrelSound;
    std::vector<PimbrelSound> all{Lift, PutBack, Refuse, RollSwish1, RollSwish2, RollSwish3};
    // Lets the sounds begin and lists the clips that play at that moment.
    auto playing = [] {
        Play(0.05);
        std::vector<std::string> files;
        for (auto source : World::FindActive("AudioService")->GetAllInChildren<AudioSource>())
            if (source->IsPlaying())
                files.push_back(source->Clip.Path());
        return files;
    };
    auto heard = [&] {
        auto files = playing();
        // What still sounds is cut off after it was noted, so that the tail of one sound isn't
        // taken for the answer to the next touch.
        audio->StopCategory("PimbrelSound", 0);
        Play(0.5);
        return files;
    };
    auto fileOf = [](PimbrelSound sound) { return "Sounds/" + Core::SoundId(sound).ToString() + ".wav"; };
    Start({"CAA..", "BBA..", "B....", "....."});
    Tap(0, 0);
    EXPECT_THAT(heard(), ElementsAre(fileOf(Lift)));
    Tap(0, 0);
    EXPECT_THAT(heard(), ElementsAre(fileOf(PutBack)));
    Tap(0, 0);
    EXPECT_THAT(heard(), ElementsAre(fileOf(Lift)));
    Tap(2, 0);
    EXPECT_THAT(heard(), ElementsAre(fileOf(Refuse)));
    Press(0, 1);
    Carry(ScreenOf(0, 1), ScreenOf(2, 4));
    // Uses up the sounds of lifting and carrying, so that only those of letting go are left for
    // the loop.
    heard();
    Touch(TouchKind::Up, ScreenOf(2, 4));
    // Listens for a second in 20 short steps, since a sound on the way back could begin at any
    // time during the flight.
    for (int i = 0; i < 20; ++i)
        for (auto& file : playing())
            EXPECT_EQ(file, fileOf(Refuse)) << "the way back is silent";
    heard();
    auto picks = input->RequestOperation(2);
    // The same touches as before, now while two picks are requested: lift a tile, have it refused,
    // put it back.
    for (auto [column, sound] : {std::pair(0, Lift), std::pair(2, Refuse), std::pair(0, PutBack)}) {
        Tap(column, 0);
        EXPECT_THAT(heard(), ElementsAre(fileOf(sound))) << "with the booster";
    }
    // They all begin with their loudest part.
    for (auto sound : all) {
        auto clip = AudioClip::LoadAsset(fileOf(sound));
        auto& samples = clip->Samples();
        // A quarter of the peak counts as loud. The first sample above that must come near the
        // start of the file, or the sound would seem to lag behind the finger.
        auto loud = *std::ranges::max_element(samples) / 4;
        auto first = std::ranges::find_if(samples, [&](int sample) { return sample > loud; }) - samples.begin();
        EXPECT_LT(first / 2, AudioClip::Rate / 100) << Core::SoundId(sound).ToString();
    }
}

TEST_F(MovesTest, TilesFollowTheFingerAndLandWhereItLetsGo)
{
    Start({"CAA..", "BBA..", "B...."});
    Press(0, 1);
    auto goal = ScreenOf(1, 3);
    Carry(ScreenOf(0, 1), goal);
    Play(0.1);
    // Checked before the finger lifts: the tile already hangs over the column of the target.
    EXPECT_NEAR(CellAt(0, 1).GetNode().WorldPosition().x, PlaceOf(1, 3).x, 0.01f);
    Touch(TouchKind::Up, goal);
    Settle();
    EXPECT_THAT(Board(), ElementsAre("C....", "BBAAA", "B...."));
}

TEST_F(MovesTest, AQuickHandMayLetGoALittleBehindTheBox)
{
    Start({"CAA..", "BBA..", "B...."});
    // Beyond the box by twice the distance between its slots 0 and 3.
    auto behind = ScreenOf(1, 3) + (ScreenOf(1, 3) - ScreenOf(1, 0)) * 2;
    // The slow hand comes first because it must leave the board unchanged. The quick one then
    // starts from the same position and drops its tiles.
    for (auto [wait, box] : {std::pair(1.0, "BBA.."), std::pair(0.0, "BBAAA")}) {
        Press(0, 1);
        Carry(ScreenOf(0, 1), ScreenOf(1, 3));
        Touch(TouchKind::Move, behind);
        Play(wait);
        Touch(TouchKind::Up, behind);
        Settle();
        EXPECT_EQ(Board()[1], box);
    }
}

TEST_F(MovesTest, DropsFillTheDeepestSlotsAndTheRestFliesBack)
{
    using enum WrongMoveType;
    // Two drawings and what the move from the first box to the second should report. `plates` is
    // the number of slots the player can open at once.
    struct Case {
        Boxes before, after;
        std::vector<WrongMoveType> refused = {};
        int plates = 0;
        bool isHeld = false; // the outermost tile of the target
    };
    // In the first case three tiles meet two free slots: two go in and one flies back, so "CAAA"
    // and "BA.." become "CA.." and "BAAA". A full box with the same sweet outermost refuses
    // without reporting a wrong move, while one with another sweet reports Full. In the last case
    // two double tiles meet three slots, and only one goes in, because the remaining slot can't
    // take half a tile.
    for (auto& [before, after, refused, owned, isHeld] : std::vector<Case>{
             {{"CAAA", "BA.."}, {"CA..", "BAAA"}},
             {{"CAAA", "...."}, {"C...", "AAA."}},
             {{"CAA.", "CBA"}, {"CAA.", "CBA"}},
             {{"CAA.", "CB."}, {"CAA.", "CB."}, {NotMatched}},
             {{"CAA.", "CBB"}, {"CAA.", "CBB"}, {Full}},
             {{"CAA.", "CA."}, {"CAA.", "CA."}, {NotMatched}, 0, true},
             {{"CAAA", "BA.#"}, {"CAA.", "BAA#"}}, // nobody buys the slot
             {{"CAAA", "BA.#"}, {"CA..", "BAAA"}, {}, 1},
             {{"CA^AA^A", "..."}, {"CA^A..", "A^A."}}, // two-cell tiles stay whole
         }) {
        Start(before);
        session->WrongMoves.clear();
        plates->Owned = owned;
        // A fresh answer is set to "no" in advance, so an offer to buy a slot is turned down at
        // once and nothing of the previous case is left.
        plates->Answer = {};
        plates->Answer.TrySet(false);
        CellAt(1, 1).IsHolding = isHeld;
        Tap(0, 0);
        Tap(1, 0);
        Settle();
        EXPECT_EQ(Board(), after) << testing::PrintToString(before);
        EXPECT_EQ(session->WrongMoves, refused) << testing::PrintToString(before);
    }
}

TEST_F(MovesTest, ADropThatWaitsForAPurchaseIsVoidOnceTheTilesWentBack)
{
    Start({"CAAA", "BA#", "...."});
    Tap(0, 0);
    Tap(1, 0);
    EXPECT_EQ(plates->Offers, 1);
    // The tiles go back while the offer is still open. The answer that comes later opens the slot,
    // "BA#" becoming "BA.", but must not bring the drop back to life.
    input->TryCancelCurrentOperation(); // as an advertisement does
    plates->Owned = 1;
    plates->Answer.TrySet(true);
    Settle();
    EXPECT_THAT(Board(), ElementsAre("CAAA", "BA.", "...."));
}

TEST_F(MovesTest, ABoxThatChangesDuringThePurchaseMayRefuseTheDrop)
{
    for (bool isBought : {false, true}) {
        plates->Answer = {};
        Start({"CAAA", "BA#", "...."});
        Tap(0, 0);
        Tap(1, 0);
        // The outermost tile becomes held only after the drop was accepted for purchase, so the
        // box has to be asked again once the answer is there. A slot that was bought stays open
        // even so.
        CellAt(1, 1).IsHolding = true;
        plates->Owned = isBought;
        plates->Answer.TrySet(isBought);
        Settle();
        EXPECT_THAT(Board(), ElementsAre("CAAA", isBought ? "BA." : "BA#", "...."));
    }
}

TEST_F(MovesTest, StepsAreReportedInOrderAndAFailedOneKeepsNobodyWaiting)
{
    Start({"CAA..", "BBA..", "B...."});
    std::vector<std::string> raised, shown;
    auto unsubscribe =
        game->OnGameChanged.Subscribe([&](auto, auto&, auto& step) { raised.emplace_back(step->TypeName()); });
    auto listening =
        board->OnVisualizationStepFinished().Subscribe([&](auto& step) { shown.emplace_back(step->TypeName()); });
    // A listener that throws must neither keep the waiting task from finishing nor leave the input
    // barred.
    auto failing = board->OnVisualizationFinished().Subscribe([] { throw std::runtime_error("a listener"); });
    // Takes away the picture of a tile that is about to move, so that showing the step fails while
    // the rules carry it out.
    board->CellsContainer().Remove(At(0, 1));
    game->MoveCells(std::array{Gameplay::Move{At(0, 2), At(1, 3)}, Gameplay::Move{At(0, 1), At(1, 4)}}, {}, true);
    auto wait = board->WaitVisualizing();
    EXPECT_FALSE(input->CanPerformActions());
    Settle();
    unsubscribe();
    EXPECT_TRUE(wait.IsFinished());
    EXPECT_TRUE(input->CanPerformActions());
    // The step that failed is reported as finished too, in its place. Whoever waits for steps
    // would otherwise wait forever.
    EXPECT_EQ(shown, raised);
    EXPECT_GE(shown.size(), 3u);
    EXPECT_THAT(errors,
                ElementsAre(testing::HasSubstr("can't show a MoveCellsStep"), testing::HasSubstr("a listener")));
    errors.clear();
}

TEST_F(MovesTest, NoFrameIsTooLongForAFlight)
{
    // One frame that outlasts the whole flight, one of ordinary length and one so short that the
    // flight takes very many. All must end alike.
    for (double frame : {10.0, 0.05, 0.001}) {
        Start({"CAAA.", "BA...", "B...."});
        Tap(0, 0);
        Frame(frame);
        Tap(1, 0);
        Settle(frame);
        EXPECT_THAT(Board(), ElementsAre("C....", "BAAAA", "B...."));
    }
}

TEST_F(MovesTest, IceThatAnUndoPutsBackSurvivesTheIceThatBroke)
{
    Start({"CA..", "DA..", "E1B."});
    Record();
    Tap(0, 0);
    Tap(1, 0);
    Play(0.3);
    // The rules have broken the ice next to the filled box, but its pieces are still to be seen.
    EXPECT_EQ(Board()[2], "EB.");
    Undo();
    // Time for the broken ice to finish its animation, which must not take the restored ice along.
    Play(3);
    Settle();
    EXPECT_THAT(Board(), ElementsAre("CA..", "DA..", "E1B."));
}

TEST_F(MovesTest, WhoeverLooksAwayInMidDragHasAnEmptyHand)
{
    Start({"CAA..", "BBA..", "B...."});
    Press(0, 1);
    Carry(ScreenOf(0, 1), ScreenOf(1, 3));
    // Losing focus puts the tiles back, so the finger that lifts later has nothing to drop over
    // the second box.
    Application::SetFocus(false);
    Settle();
    Application::SetFocus(true);
    Touch(TouchKind::Up, ScreenOf(1, 3));
    Settle();
    EXPECT_THAT(Board(), ElementsAre("CAA..", "BBA..", "B...."));
    // The hand must work as usual afterwards. The second tap puts the tiles down again and leaves
    // nothing lifted.
    Tap(0, 0);
    EXPECT_EQ(hand->State(), MovingState::Selected);
    Tap(0, 0);
    Settle();
}

TEST_F(MovesTest, ASecondFingerChangesNothing)
{
    Start({"CAA..", "BBA..", "BC..."});
    Press(0, 1);
    // The last argument is the number of the finger. The drag belongs to finger 0, so finger 1 can
    // go down, move and lift over another box without ending it.
    Touch(TouchKind::Down, ScreenOf(2, 0), 1);
    Carry(ScreenOf(0, 1), ScreenOf(1, 3));
    Touch(TouchKind::Move, ScreenOf(2, 3), 1);
    Touch(TouchKind::Up, ScreenOf(2, 3), 1);
    EXPECT_EQ(hand->State(), MovingState::Drag);
    Touch(TouchKind::Up, ScreenOf(1, 3));
    Settle();
    EXPECT_THAT(Board(), ElementsAre("C....", "BBAAA", "BC..."));
}

TEST_F(MovesTest, ATileThatIsOnlyMovedALittleIsPickedAsByATap)
{
    Start({"DAB.", "CC..", "...."});
    // Asks for two picks, here a tile and then the place it should go to. Until both are made,
    // taps serve this request and can reach a tile that lies under another.
    auto picks = input->RequestOperation(2);
    auto nearby = Lerp(ScreenOf(0, 1), ScreenOf(1, 1), 0.4f); // still over the same cell
    Press(0, 1);
    Carry(ScreenOf(0, 1), nearby);
    // The tile did follow the finger, so this was a real drag that ended where it began and not a
    // tap.
    EXPECT_TRUE(board->MovingController().IsMoving(At(0, 1)));
    Touch(TouchKind::Up, nearby);
    EXPECT_THAT(session->Tips, testing::IsEmpty());
    Play(1);
    Tap(2, 0);
    EXPECT_TRUE(picks.IsFinished());
    Settle();
    EXPECT_THAT(Board(), ElementsAre("DB..", "CC..", "A..."));
}

TEST_F(MovesTest, APickedTileGoesIntoTheSlotThatIsBoughtForIt)
{
    Start({"DAB.", "CCA#", "...."});
    plates->Owned = 1;
    auto picks = input->RequestOperation(2);
    Tap(0, 1);
    Play(0.5);
    // The closed slot is tapped itself. Opening it comes first and uses up the one plate, then the
    // tile moves in.
    Tap(1, 3);
    Play(3);
    EXPECT_EQ(plates->Used, 1);
    EXPECT_TRUE(picks.IsFinished());
    Settle();
    EXPECT_THAT(Board(), ElementsAre("DB..", "CCAA", "...."));
}

TEST_F(MovesTest, ObstaclesThatCanBeTouchedCanBePicked)
{
    Start({"1AB.", "1BA.", "...."});
    // Obstacles can only be picked if a touch can hit them, so each gets a collider here.
    for (int column : {0, 1})
        board->FeatsContainer()[At(column, 0)].GetNode().Add<BoxCollider>();
    // Collects the calls in order, with a plus for a pick and a minus for one taken back.
    std::string told;
    auto request = [&] {
        return input->RequestOperation(
            2, [&](Coord at) { told += "+" + ToText(at); }, [&](Coord at) { told += "-" + ToText(at); });
    };
    auto picks = request();
    Tap(0, 0);
    Tap(0, 0); // put back
    Tap(1, 0);
    EXPECT_FALSE(picks.IsFinished());
    Tap(0, 0);
    ASSERT_TRUE(picks.IsFinished());
    // The first pick was taken back and made again last, so it comes second. The places appear in
    // `told` as row 3, because rows count from the outermost slot.
    EXPECT_THAT(picks.Get(), ElementsAre(At(1, 0), At(0, 0)));
    EXPECT_EQ(told, "+(0, 3)-(0, 3)+(1, 3)+(0, 3)");
    EXPECT_FALSE(input->IsOperation());

    picks = request();
    // While the input is locked, a press must end the open request instead of leaving its owner
    // waiting.
    auto lock = input->Lock();
    Press(0, 0);
    EXPECT_EQ(picks.Status(), TaskStatus::Cancelled);
}

TEST_F(MovesTest, ATapCountsAfterAPressWhoseTileWasTakenAway)
{
    Start({"CAA..", "BBA..", "B...."});
    Press(0, 2);
    // The game moves the tile away from under the finger. The release then belongs to nothing, and
    // it must not make the next tap count as its second half.
    game->MoveCells(std::array{Gameplay::Move{At(0, 2), At(1, 3)}}, {}, true);
    Settle();
    Touch(TouchKind::Up, ScreenOf(0, 2));
    Tap(0, 1);
    EXPECT_EQ(hand->State(), MovingState::Selected);
    Tap(1, 1);
    Settle();
    EXPECT_THAT(Board(), ElementsAre("C....", "BBAAA", "B...."));
}

TEST_F(MovesTest, TheBoosterTakesATileFromUnderOthers)
{
    Start({"DAB.", "CC..", "...."});
    auto picks = input->RequestOperation(2);
    Tap(0, 2); // lies free, so it needs no booster
    EXPECT_THAT(session->Tips, ElementsAre(ShiftTip::FailShift));
    Tap(0, 1);
    // A refused place doesn't use up the second pick, so the request stays open and the free box
    // can still be chosen.
    Tap(1, 1); // refuses it; the tile stays picked
    Play(1);
    EXPECT_THAT(session->WrongMoves, ElementsAre(WrongMoveType::NotMatched));
    EXPECT_FALSE(picks.IsFinished());
    Tap(2, 0);
    ASSERT_TRUE(picks.IsFinished());
    EXPECT_THAT(picks.Get(), ElementsAre(At(0, 1), At(2, 0)));
    Settle();
    EXPECT_THAT(Board(), ElementsAre("DB..", "CC..", "A..."));

    // A booster that is put away leaves everything in its place.
    picks = input->RequestOperation(2);
    Tap(0, 0);
    Play(0.5);
    input->TryCancelCurrentOperation();
    EXPECT_EQ(picks.Status(), TaskStatus::Cancelled);
    Settle();
}

TEST_F(MovesTest, WhatTheBoosterTookReturnsWithTheTilesThatSlid)
{
    struct Case {
        Boxes before, after;
    };
    for (auto& [before, after] : std::vector<Case>{
             {{"DA1BC.", "CC..", "...."}, {"D1BC..", "CC..", "A..."}}, // ice slides with its tile
             {{"CA^AB1D", "CC..", "...."}, {"CB1D..", "CC..", "A^A.."}},
         })
        for (double wait : {0.0, 0.2, 3.0}) {
            Start(before);
            Record();
            auto picks = input->RequestOperation(2);
            Tap(0, 1);
            Tap(2, 0);
            // The rules are done at once, whatever the pictures show: the picked tile has moved
            // and those above it have slid down.
            EXPECT_EQ(Board(), after);
            Play(wait);
            Undo();
            Settle();
            EXPECT_EQ(Board(), before);
        }
}

TEST_F(MovesTest, ATwoCellTileIsSeenOnceWhenItsCoverIsGone)
{
    Start({"?A?^AB.", "B..."});
    // Lifts the single tile that covers the double one. The double tile takes two cells but must
    // be given one picture when it is revealed.
    Tap(0, 2);
    Tap(1, 1);
    Settle(); // looks for whatever is drawn twice
    EXPECT_THAT(Board(), ElementsAre("A^A..", "BB.."));
}

TEST_F(MovesTest, AnOvenBakesIntoItsEmptiedBox)
{
    auto level = Gameplay::MakeLevel({"O2A.", "A...", "...", "..."});
    level->RowsOffset = 2;
    // The map is optional and must exist before an entry can be added to it. The entry belongs to
    // the oven at {0, 3}, which is slot 0 of the first box.
    level->LocalDropParams.emplace();
    (*level->LocalDropParams)[{0, 3}] = {Gameplay::CellType::Type4};
    Start(level);
    Tap(0, 1);
    Tap(1, 0);
    Play(0.5);
    Tap(0, 1); // the oven is at work
    EXPECT_EQ(hand->State(), MovingState::None);
    Settle();
    // The oven had two tiles to give. One of them, the D named in its entry, now fills the slot
    // that was emptied, and the count drops from 2 to 1.
    EXPECT_THAT(Board(), ElementsAre("O1D.", "AA..", "...", "..."));
}

TEST_F(MovesTest, ABoardThatIsDealtAnewWhileAnOvenBakesShowsTheNewTiles)
{
    auto level = Gameplay::MakeLevel({"O2A.", "BCA...", "CBC.", "..."});
    level->RowsOffset = 2;
    level->LocalDropParams.emplace();
    level->GlobalDropParams = {{Gameplay::CellType::Type4, 1}};
    // The shuffle comes at four moments, so that it meets the flight and the baking at different
    // stages. Settle() has to find the pictures in order each time.
    for (double wait : {0.1, 0.4, 0.7, 1.0}) {
        Start(level);
        Tap(0, 1);
        Tap(1, 2);
        Play(wait);
        game->Shuffle();
        Settle();
    }
}

// Some tiles have arrived and wait for the others, whenever that is.
TEST(LeftBoardTest, TilesMayFlyWhileTheirBoardIsLeft)
{
    // The framework's test class is abstract without a body. An empty one allows whole games to be
    // made and destroyed inside a loop.
    struct Game : PlayTest {
        void TestBody() override {}
    };
    // Leaves the board after 0, 2, 4 and so on up to 28 frames. The game is destroyed at the end
    // of each round, with its tiles wherever they are by then.
    for (int frames = 0; frames < 30; frames += 2) {
        Game game;
        game.Start({"CAAA...", "......."});
        game.Tap(0, 3);
        game.Play(0.3);
        game.Tap(1, 0);
        game.Play(frames / 60.0);
    }
}

TEST_F(MovesTest, AWonBoardIsPackedAndTheNextOneTakesItsPlace)
{
    Start({"AAA.", "A..."});
    bool isWon = false;
    auto listening = board->OnVisualizationStepFinished().Subscribe([&](auto& step) {
        // Other kinds of steps give null here and leave `isWon` as it was.
        auto verdict = dynamic_cast<const Gameplay::ContinueGameStep*>(step.get());
        isWon |= verdict && verdict->GameState == Gameplay::ContinueGameState::Win;
    });
    Tap(1, 0);
    Tap(0, 0);
    auto& box = *board->BoardSettings().GetBox(At(0, 0)).GetNode().GetInChildren<Animator>();
    // Gives up after 120 frames, so that a lid that never closes fails the test instead of hanging
    // it.
    for (int i = 0; i < 120 && !box.IsIn("completing"); ++i)
        Frame();
    EXPECT_FALSE(board->MovingController().IsMoving(At(0, 3))) << "the lid waits for the last sweet";
    Play(20);
    EXPECT_TRUE(isWon);
    // The old board has to be cleared away completely before the next level is handed to the rules
    // and to the view, and only then is the new game started.
    auto reset = board->Reset();
    Play(3);
    EXPECT_TRUE(reset.IsFinished());
    auto level = Gameplay::MakeLevel({"BA.", "AB."});
    game->Initialize(level);
    board->BoardSettings().Initialize(level);
    game->InitializeGame(false, true);
    Settle();
}

// The scene goes first then, and with it every animation that a step waits for.
struct ClosedGameTest : PlayTest, testing::WithParamInterface<float> {};

TEST_P(ClosedGameTest, ReportsNoStepOfABoardThatIsBeingPacked)
{
    Start({"AAA.", "A..."});
    bool isClosed = false, isReported = false;
    // Steps before closing are expected and ignored. Only one that finishes after `isClosed` is
    // set counts.
    auto listening = board->OnVisualizationStepFinished().Subscribe([&](auto&) { isReported |= isClosed; });
    Tap(1, 0);
    Tap(0, 0);
    Play(GetParam());
    isClosed = true;
    // The scene is destroyed while the objects that wait for its animations still exist. Its end
    // must not be taken for the end of a step.
    scene->Destroy();
    container->Dispose();
    Play(0.1);
    EXPECT_FALSE(isReported);
}
// Ten moments from 0.2 to 3.8 seconds after the winning move. The upper bound of 4 is not
// included.
INSTANTIATE_TEST_SUITE_P(Seconds, ClosedGameTest, testing::Range(0.2f, 4.f, 0.4f));

} // namespace Corvanne::Pimbrel

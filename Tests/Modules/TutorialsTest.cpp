/*
 * Checks tutorials and their bubbles inside a running game. The tests wait for a board, then
 * change the profile, a saved file, the window or the nodes of the HUD, and look at what becomes
 * of the lesson. Bubbles are loaded through the panel loader and shown for a node of the HUD.
 * Since loading, layout and text take time, the tests let the game play on before they check.
 */
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileFiles.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Label.hpp"
#include "Game/Board/Input/InputManager.hpp"
#include "Game/Configs/TutorialConfig.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Game/Session/SessionManager.hpp"
#include "Game/Tutorial/TutorialManagerRegularGame.hpp"
#include "Game/Tutorial/TutorialPanel.hpp"
#include "Game/Tutorial/TutorialProfile.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

using enum TutorialType;

// A tutorial that was cut off after its board was won would otherwise wait for that board for ever.
TEST_F(GameTest, TutorialsOfPassedBoardsAreBookedAsCompleted)
{
    WaitForBoard();
    auto& profile = Get<TutorialProfile>();
    EXPECT_TRUE(profile.Get(FirstMovingTutorial).IsActive());
    (*Get<Core::CommonProfile>().LevelsInfo)["common"].PassedLevels = 5;
    // Runs again after the count has changed, since it is this call that is expected to compare
    // the tutorials with the passed levels.
    Get<TutorialManagerRegularGame>().Initialize();
    for (auto type : {FirstMovingTutorial, SecondMovingTutorial})
        EXPECT_TRUE(profile.IsCompleted(type)) << Utilities::EnumName(type);
    // Five passed levels must leave these open; without this check, booking all tutorials at once
    // would pass too.
    for (auto type : {AdditionalBoxTutorial, ShiftCellsTutorial, PlayDailyChallengeTutorial})
        EXPECT_FALSE(profile.IsCompleted(type)) << Utilities::EnumName(type);
}

// The file of an older build lacks what came later.
TEST_F(GameTest, NewTutorialsJoinThoseOfAnOlderFile)
{
    // The game has to be stopped first, so that the file lies ready when the next launch reads the
    // profile.
    Quit();
    data.Write("profiles/TutorialProfile.json",
               R"({"Tutorials": [{"Type": 101, "TutorialMode": 2, "Completed": true, "CurrentPart": "step_02"}]})");
    Launch();
    WaitForBoard();
    auto& profile = Get<TutorialProfile>();
    EXPECT_TRUE(profile.IsCompleted(FirstMovingTutorial));
    EXPECT_FALSE(profile.IsCompleted(SecondMovingTutorial));
    // One entry came from the file, so the other four must have been added while loading.
    EXPECT_EQ(profile.Tutorials.size(), 5u);
}

TEST_F(GameTest, ABubbleKeepsItsPlaceWhenTheWindowChangesItsSize)
{
    WaitForBoard();
    auto& tag = *World::FindComponent<PimbrelGameplayHudPanel>()->GetNode().FindDeep("fail_tips_scenario");
    auto loading = Get<Core::IPanel<TutorialPanel>>().LoadPanel();
    PlayUntil("the bubble", [&] { return loading.IsFinished(); });
    loading.Get()->ShowPanel({"One"}, TutorialPanel::AutoCompleteType::Finished, tag);
    auto& body = *loading.Get()->GetNode().FindDeep("Body");
    auto size = Screen::Size(), before = tag.WorldPosition().Flat();
    // The new shape moves the HUD node that the bubble belongs to; the short play after it gives
    // both time to settle.
    Screen::SetWindow({900, 1200}, {900, 1200});
    Play(0.1);
    auto after = tag.WorldPosition().Flat(), shown = body.WorldPosition().Flat();
    // Put back before the checks, which need only the copied positions, so that a failure does not
    // leave the window changed.
    Screen::SetWindow(size, size);
    // Proves that the node moved at all; otherwise the next check would also hold for a bubble
    // that ignores the change.
    EXPECT_GT((after - before).Length(), 0.1);
    EXPECT_LT((after - shown).Length(), 0.001);
}

TEST_F(GameTest, ALessonWhoseTextHasNoPlaceIsTaughtAllTheSame)
{
    WaitForBoard();
    auto& hud = World::FindComponent<PimbrelGameplayHudPanel>()->GetNode();
    // Has to go before the win below, so that the next lesson looks for its place in vain.
    hud.FindDeep("move_cells_scenario")->Destroy();
    Get<SessionManager>().OnGameCompleted();
    Get<SessionManager>().OnGameFinished(true);
    WaitFor("TutorialPanel");
    PlayUntil("a board that can be touched", [] { return Get<InputManager>().CanPerformActions(); });
    EXPECT_THAT(warnings, testing::Contains(testing::HasSubstr("move_cells_scenario")));
}

// Each kind of bubble goes on in its own way: at once, with time or a tap, or with a tap alone.
TEST_F(GameTest, ABubbleGoesOnWithATapOrInTime)
{
    using enum TutorialPanel::AutoCompleteType;
    // The expected value of Complete right after showing, after both texts without a touch, and
    // after a tap on both.
    struct Case {
        TutorialPanel::AutoCompleteType type;
        bool atOnce, afterAWhile, afterATap;
    };
    WaitForBoard();
    auto& tag = *World::FindComponent<PimbrelGameplayHudPanel>()->GetNode().FindDeep("fail_tips_scenario");
    auto& loader = Get<Core::IPanel<TutorialPanel>>();
    for (auto& [type, atOnce, afterAWhile, afterATap] : std::initializer_list<Case>{
             {Instant, true, true, true}, {Delayed, false, true, true}, {Finished, false, false, true}}) {
        for (bool isTapped : {false, true}) {
            auto loading = loader.LoadPanel();
            PlayUntil("the bubble", [&] { return loading.IsFinished(); });
            auto panel = loading.Get();
            panel->ShowPanel({"One", "Two"}, type, tag);
            EXPECT_EQ(panel->Complete, atOnce);
            auto& text = panel->GetNode().FindDeep("Text")->Require<Label>();
            // Both texts have three letters, so three visible characters mean that either is fully
            // written. Complete must not change before the second text has had its tap or its
            // time. Untouched, even a Finished bubble turns from "One" to "Two"; only its
            // completion waits for the tap.
            for (int i = 0; i < 2; ++i) {
                Play(1);
                EXPECT_EQ(text.Text, i == 0 ? "One" : "Two");
                EXPECT_EQ(text.VisibleCharacters, 3);
                EXPECT_EQ(panel->Complete, atOnce);
                if (isTapped) {
                    auto place = Camera::For(text.GetNode())->WorldToScreen(text.GetNode().WorldPosition());
                    EventSystem::Touch(TouchKind::Down, 0, place);
                    Play(0.1);
                    EventSystem::Touch(TouchKind::Up, 0, place);
                    Play(0.5);
                } else {
                    Play(Get<TutorialConfig>().TutorialMessageAutoChangeTime);
                }
            }
            EXPECT_EQ(panel->Complete, isTapped ? afterATap : afterAWhile);
            panel->HidePanel();
            // The six runs share one loader, so the next may load only when this panel is gone.
            PlayUntil("the bubble gone", [&] { return loader.State() == Core::PanelLoaderState::Unloaded; });
        }
    }
}

} // namespace Corvanne::Pimbrel

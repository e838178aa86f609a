/*
 * Checks that GameUtils::AwaitTime is paused and resumed together with the tweens of its id, and
 * that a stop request ends it with OperationCancelled.
 */
#include "Game/Components/GameUtils.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Pimbrel {

struct GameUtilsTest : Core::CoreTest {};

TEST_F(GameUtilsTest, AWaitStandsStillWithTheTweensOfItsIdAndEndsWithItsToken)
{
    auto play = [](double seconds) { PlayFrames(static_cast<int>(seconds / 0.02)); };
    std::stop_source end;
    auto wait = GameUtils::AwaitTime("NonActiveTip", 13, {});
    auto cancelled = GameUtils::AwaitTime("other", 13, end.get_token());
    play(5);
    Tweens::Pause("NonActiveTip");
    play(20);
    EXPECT_FALSE(wait.IsFinished());
    Tweens::Resume("NonActiveTip");
    // 5 + 7.9 = 12.9 seconds count towards the 13; the 20 in the pause don't.
    play(7.9);
    EXPECT_FALSE(wait.IsFinished());
    play(0.2);
    EXPECT_TRUE(wait.IsFinished());
    EXPECT_TRUE(cancelled.IsFinished());

    cancelled = GameUtils::AwaitTime("other", 13, end.get_token());
    end.request_stop();
    PlayFrames(1);
    EXPECT_THROW(cancelled.Get(), OperationCancelled);
}

} // namespace Corvanne::Pimbrel

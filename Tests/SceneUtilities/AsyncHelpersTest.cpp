/*
 * Drives repeated tasks, a watch and a group of disposables frame by frame, so the waits pass in
 * simulated time. FrameLoop::RunFrame moves a waiting task on, and the tests read counters and
 * token states between frames. Some checks follow a call with no frame between them, which pins
 * down what has to happen at once.
 */
#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Time.hpp"
#include "SceneUtilities/AsyncRepeatExtensions.hpp"
#include "SceneUtilities/CancellationTokenExtensions.hpp"

#include <gtest/gtest.h>

namespace Corvanne::Utilities {

TEST(AsyncHelpers, RepeatingPausesLongerEachTimeAndStopsWhenCancelled)
{
    Time::UseSteppedClock({});
    ExponentialBackoff backoff;
    std::stop_source source;
    int tries = 0;
    // The condition refuses every result, so only the stop token can end this loop.
    auto task = AsyncRepeatExtensions::RepeatWhile([&] { return ++tries, FinishedTask(); }, [] { return false; },
                                                   source.get_token(), &backoff);
    auto triesAfter = [&](double seconds) {
        // Adding 0.5 rounds to the nearest whole frame, because a product such as 1.3 * 20 may
        // land just below 26 and be cut to 25.
        for (int i = 0; i < static_cast<int>(seconds * 20 + 0.5); ++i)
            FrameLoop::RunFrame(0.05);
        return tries;
    };
    EXPECT_EQ(triesAfter(0.4), 1);
    EXPECT_EQ(triesAfter(0.2), 2); // after half a second
    EXPECT_EQ(triesAfter(1.3), 2);
    // The frames now add up to 2.1 seconds, past the third try, which is due at 0.5 + 1.5 = 2.
    EXPECT_EQ(triesAfter(0.2), 3); // and one and a half more
    source.request_stop();
    EXPECT_EQ(task.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(triesAfter(9), 3);
    EXPECT_EQ(FlowRegistry::RunningCount(), 0);
    Time::Reset();
}

TEST(AsyncHelpers, RepeatingGivesTheFirstGoodResultOrTheFailure)
{
    int tries = 0;
    auto found = AsyncRepeatExtensions::RepeatWhile<int>([&] { return FinishedTask(++tries); },
                                                         [](const int& result) { return result == 3; }, {});
    for (int i = 0; i < 5; ++i)
        FrameLoop::RunFrame(0.01);
    EXPECT_EQ(found.Get(), 3);
    EXPECT_EQ(tries, 3);
    auto failed = AsyncRepeatExtensions::RepeatWhile<int>([]() -> Task<int> { throw std::runtime_error("no"); },
                                                          [](const int&) { return true; }, {});
    EXPECT_THROW(failed.Get(), std::runtime_error);
}

TEST(AsyncHelpers, AWatchCancelsWhenItsConditionEndsOrFails)
{
    bool open = true;
    std::stop_source source, broken;
    auto watch = CancellationTokenExtensions::WatchAsync(source, [&] { return open; });
    FrameLoop::RunFrame(0.01);
    EXPECT_FALSE(source.stop_requested());
    open = false;
    // The watch looks at its condition once a frame, so the change above shows only after this
    // one.
    FrameLoop::RunFrame(0.01);
    EXPECT_TRUE(source.stop_requested());
    EXPECT_TRUE(watch.IsFinished());
    // The condition is called right away, before any frame, so its exception has already cancelled
    // the source on the next line and is kept in the task.
    auto failed = CancellationTokenExtensions::WatchAsync(broken, []() -> bool { throw std::runtime_error("no"); });
    EXPECT_TRUE(broken.stop_requested());
    EXPECT_THROW(failed.Get(), std::runtime_error);
}

TEST(AsyncHelpers, AGroupHasOneTokenUntilItIsCleared)
{
    Disposables group;
    auto first = group.Token();
    EXPECT_EQ(first, group.Token());
    group.Clear();
    EXPECT_TRUE(first.stop_requested());
    auto second = group.Token();
    EXPECT_FALSE(second.stop_requested());
    group.Dispose();
    EXPECT_TRUE(second.stop_requested());
    // A disposed group hands out a token that is already stopped, whereas a cleared one starts
    // afresh.
    EXPECT_TRUE(group.Token().stop_requested());
}

} // namespace Corvanne::Utilities

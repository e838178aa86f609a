/*
 * Exercises tasks, waits, events and background work on a frame loop that the tests step by hand
 * with RunFrame. A flow runs at once up to its first unfinished wait and resumes inside the call
 * or frame that ends it. Several tests append to heard, whose text then shows the order of events.
 * The frame loop and the failure handler outlive a single test, so the fixture resets them and
 * expects no flow to be left running.
 */
#include "Engine/Flows/Aside.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"

#include <cstdio>
#include <cstdlib>
#include <gtest/gtest.h>
#include <thread>

namespace Corvanne {

struct FlowTest : testing::Test {
    std::string heard;

    ~FlowTest() override
    {
        EXPECT_EQ(FlowRegistry::RunningCount(), 0);
        FrameLoop::Reset();
        SetUnobservedFailureHandler(nullptr);
    }

    // Takes its parameters by value, because the flow goes on after the call that started it, when
    // the arguments are gone.
    Task<> Say(std::string word, Task<> after)
    {
        heard += word + "<";
        co_await after;
        heard += word + ">";
    }
    Task<> SayNextFrame(std::string word, std::stop_token token = {})
    {
        heard += co_await TryNextFrame(token) ? word : "(" + word + ")";
    }
};

TEST_F(FlowTest, StartsAtOnceAndResumesInWaitingOrderInsideTheCompletingCall)
{
    CompletionSource<> source;
    Detach(Say("a", source.GetTask()));
    Detach(Say("b", source.GetTask()));
    EXPECT_EQ(heard, "a<b<");
    EXPECT_TRUE(source.TrySet());
    EXPECT_EQ(heard, "a<b<a>b>");
    EXPECT_FALSE(source.TrySet());
    // Awaiting a finished task does not suspend, so c runs to its end within this line.
    Detach(Say("c", source.GetTask()));
    EXPECT_EQ(heard, "a<b<a>b>c<c>");
}

TEST_F(FlowTest, FrameWaitsGoOnFirstComeFirstServedAndACancelledOneSeesItInItsTurn)
{
    std::stop_source stop;
    Detach(SayNextFrame("a"));
    Detach(SayNextFrame("b", stop.get_token()));
    Detach(SayNextFrame("c"));
    // The stop is not heard until the frame comes, so b keeps its place between a and c.
    stop.request_stop();
    EXPECT_EQ(heard, "");
    FrameLoop::RunFrame(0.01);
    EXPECT_EQ(heard, "a(b)c");
}

TEST_F(FlowTest, BothKindsOfCancellationEndTheWaitButNotTheWork)
{
    CompletionSource<> work;
    std::stop_source stop;
    auto throwing = WaitFor(work.GetTask(), stop.get_token());
    auto quiet = TryWaitFor(work.GetTask(), stop.get_token());
    stop.request_stop();
    EXPECT_EQ(throwing.Status(), TaskStatus::Cancelled);
    EXPECT_FALSE(quiet.Get());
    EXPECT_FALSE(work.IsFinished());
    // The token is already stopped, so this ends with false although no frame is run.
    EXPECT_EQ(TryDelay(1, stop.get_token()).Get(), false);
    work.TrySet();
}

TEST_F(FlowTest, OnlyARealFailureOfADetachedFlowReachesTheHandler)
{
    std::string reported;
    SetUnobservedFailureHandler([&](std::exception_ptr failure) {
        try {
            std::rethrow_exception(failure);
        } catch (const std::exception& exception) {
            reported += exception.what();
        }
    });
    auto fail = [](bool cancel) -> Task<> {
        co_await NextFrame();
        if (cancel)
            throw OperationCancelled();
        throw std::runtime_error("oven too hot");
    };
    Detach(fail(true));
    Detach(fail(false));
    // The closure is a temporary that is gone when the flow resumes, so it must capture nothing;
    // the parameter lives on in the coroutine.
    auto awaited = [](Task<> inner) -> Task<> {
        try {
            co_await inner;
        } catch (const std::runtime_error&) {
        }
    }(fail(false));
    FrameLoop::RunFrame(0.01);
    // Three flows fail in this frame. The cancelled one is passed over and the awaited one is
    // caught by its caller, so the text appears once; a second report would be appended to it.
    EXPECT_EQ(reported, "oven too hot");
    EXPECT_EQ(awaited.Status(), TaskStatus::Succeeded);
}

TEST_F(FlowTest, ARunningFlowKeepsItsObjectAndTheContainerThatInjectedItAlive)
{
    struct Panel : Object {
        bool& gone;
        int booked = 0;
        explicit Panel(bool& gone) : gone(gone) {}
        ~Panel() override { gone = true; }
        Task<> Book(Task<> closed)
        {
            co_await closed;
            // Touches the object after the wait, so the running flow has to keep the panel alive
            // once the test has let go of it.
            ++booked;
        }
    };
    bool gone = false;
    CompletionSource<> closed;
    auto module = std::make_shared<int>(1);
    auto panel = std::make_shared<Panel>(gone);
    // The panel now holds the module, so a flow that keeps the panel keeps the module too.
    panel->SetScope(module);
    Detach(panel->Book(closed.GetTask()));
    std::weak_ptr<int> moduleAlive = module;
    module.reset();
    panel.reset();
    EXPECT_FALSE(gone);
    EXPECT_FALSE(moduleAlive.expired());
    closed.TrySet();
    EXPECT_TRUE(gone);
    EXPECT_TRUE(moduleAlive.expired());
}

TEST_F(FlowTest, HandlersMaySubscribeUnsubscribeAndDestroyTheSubjectWhileTheyAreCalled)
{
    auto subject = std::make_unique<Subject<>>();
    Subscription a, b, late;
    a = subject->Subscribe([&] {
        heard += "a";
        b.Dispose();
        late = subject->Subscribe([&] { heard += "late"; });
    });
    b = subject->Subscribe([&] { heard += "b"; });
    auto c = subject->Subscribe([&] {
        heard += "c";
        subject.reset();
    });
    auto d = subject->Subscribe([&] { heard += "d"; });
    subject->Publish();
    // b is disposed before its turn, late joins a call already under way, and c destroys the
    // subject before d is reached.
    EXPECT_EQ(heard, "ac");
}

TEST_F(FlowTest, PropertiesGiveTheirValueOnSubscribingAndThenOnlyChanges)
{
    Property<int> coins(3);
    auto subscription = coins.Subscribe([&](int value) { heard += std::to_string(value) + " "; });
    coins = 3;
    coins = 4;
    auto reached = WaitForValue<int>(coins, [](int value) { return value >= 5; });
    // 4 did not meet the condition; this assignment does, and it ends the wait without a frame.
    coins = 5;
    EXPECT_EQ(heard, "3 4 5 ");
    EXPECT_EQ(reached.Get(), 5);
}

TEST_F(FlowTest, DelaysEndAfterTheirFramesAndStandStillWithTheClock)
{
    Time::Reset();
    auto delay = TryDelay(0.05, {});
    // Four frames make 0.04 of the 0.05 needed. The later frame at scale 0 adds nothing, and the
    // one after that ends the delay.
    for (int i = 0; i < 4; ++i)
        FrameLoop::RunFrame(0.01);
    EXPECT_FALSE(delay.IsFinished());
    Time::SetScale(0);
    auto unscaled = TryDelay(0.01, {}, DelayKind::Unscaled);
    FrameLoop::RunFrame(0.01);
    EXPECT_THROW(delay.Get(), std::logic_error) << "it has not ended";
    EXPECT_TRUE(unscaled.IsFinished());
    Time::SetScale(1);
    FrameLoop::RunFrame(0.01);
    EXPECT_TRUE(delay.Get());
    Time::Reset();
}

TEST_F(FlowTest, WorkAsideIsDoneInOrderOnAnotherThreadAndEndsOnThisOne)
{
    MainThread::Claim();
    std::string done;
    auto first = Aside::Do([&] { done += MainThread::IsCurrent() ? "here" : "aside"; });
    auto second = Aside::Do([&] {
        done += ", then";
        throw std::runtime_error("the disk is full");
    });
    second.OnFinished([&] { heard += MainThread::IsCurrent() ? "here" : "aside"; });
    // Waits for the other thread, so done can be read below. The tasks themselves end in the next
    // frame, on this thread, which is why first is still unfinished.
    Aside::Finish();
    EXPECT_EQ(done, "aside, then");
    EXPECT_FALSE(first.IsFinished());
    FrameLoop::RunFrame(0.01);
    EXPECT_TRUE(first.IsFinished());
    EXPECT_EQ(heard, "here");
    EXPECT_THROW(second.Get(), std::runtime_error);
}

TEST_F(FlowTest, TheProgramsEndWaitsForWhatIsSavedAndForNoPictures)
{
    auto quit = [](bool inOrder) {
        for (auto thread : {Aside::Thread::Usual, Aside::Thread::Saving}) {
            // The sleep keeps each queue busy, so the writing job behind it is still waiting when
            // the program goes to its end.
            Detach(Aside::Do([] { std::this_thread::sleep_for(std::chrono::milliseconds(100)); }, thread));
            Detach(Aside::Do([=] { std::fputs(thread == Aside::Thread::Saving ? "saved" : "shown", stderr); }, thread));
        }
        if (inOrder) {
            Aside::End();
            std::fputs(" before the end", stderr);
        }
        std::exit(0);
    };
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // EXPECT_EXIT compares what the child process wrote to stderr. The saving queue is worked off
    // even by a bare exit, and End returns after it; "shown" from the usual queue must not appear
    // either time.
    EXPECT_EXIT(quit(false), testing::ExitedWithCode(0), "^saved$");
    EXPECT_EXIT(quit(true), testing::ExitedWithCode(0), "^saved before the end$");
}

} // namespace Corvanne

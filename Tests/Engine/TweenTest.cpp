/*
 * Checks tweens, sequences, curves and eases. The fixture steps the clock by hand, 0.1 s a frame,
 * so positions and the order of callbacks can be worked out exactly. Callbacks and waiting flows
 * add words to one shared string, heard, whose order is then compared. A tween can end by itself,
 * by Kill, by a cancelled wait or with its owner, and the tests tell these ends apart by which
 * words appear and by where the node stands.
 */
#include "Engine/Motion/Tween.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Time.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

namespace {

struct TweenTest : testing::Test {
    std::string heard;
    Node* node;

    TweenTest()
    {
        Time::Reset();
        World::Start();
        node = &World::Add(Node::Create("Tile"));
    }
    ~TweenTest() override
    {
        // A test must leave no flow or tween running. This is counted before World::Clear, as
        // clearing the nodes could end tweens that belong to them and hide a leftover.
        EXPECT_EQ(FlowRegistry::RunningCount(), 0);
        EXPECT_EQ(Tweens::RunningCount(), 0);
        World::Clear();
        FrameLoop::Reset();
        Time::Reset();
    }
    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            FrameLoop::RunFrame(0.1);
    }
    std::function<void()> Say(std::string word)
    {
        return [this, word] { heard += word + " "; };
    }
    Task<> SayAfter(Tween tween, std::string word, std::stop_token token = {}, OnCancel cancel = OnCancel::Kill)
    {
        // An exception from the wait, as with OnCancel::KillAndThrow, leaves the coroutine here,
        // so the word is not added. The "!" marks a tween that was forced to its end.
        co_await tween.Wait(token, cancel);
        heard += word + (tween.WasForced() ? "! " : " ");
    }
};

} // namespace

TEST_F(TweenTest, StartsInALaterFrameAndReadsItsStartAfterTheDelay)
{
    // The tween is made inside frame 1 and starts counting in frame 2. Its 0.2 s delay fills
    // frames 2 and 3, so the move to 6 after frame 2 still becomes its start. Frame 4 is halfway,
    // 6 + (10 - 6) / 2 = 8, and frame 5 arrives at 10. A start read at creation would give 5 in
    // frame 4.
    auto update = FrameLoop::Every(FramePhase::Start, [&] {
        if (Time::FrameCount() == 1)
            Tweens::MoveTo(*node, {10, 0}, 0.2f).Ease(Ease::Linear).Delay(0.2f);
    });
    Frames(2);
    node->SetLocalPosition(Vector2{6, 0});
    Frames(2);
    EXPECT_FLOAT_EQ(node->WorldPosition().x, 8);
    Frames(1);
    EXPECT_EQ(node->WorldPosition().x, 10);
}

TEST_F(TweenTest, ForcedEndsAreToldFromNaturalOnesAndWaitersGoOnInsideTheCall)
{
    struct Case {
        void (*end)(TweenTest&, Tween&);
        const char* heard;
        float scale;
    };
    // After one of two frames the scale is halfway from 1 to 3, at 2. A plain Kill leaves it there
    // and skips OnComplete; Kill(true) jumps to 3 and runs it. OnEnd runs in each case, and
    // WasForced is true just for the completed kills.
    for (auto& [end, expected, scale] : {
             Case{[](TweenTest& test, Tween&) { test.Frames(2); }, "complete end waiter ", 3},
             Case{[](TweenTest&, Tween& tween) { tween.Kill(true); }, "complete end waiter! ", 3},
             Case{[](TweenTest&, Tween& tween) { tween.Kill(); }, "end waiter ", 2},
             Case{[](TweenTest& test, Tween&) { Tweens::Kill(*test.node); }, "end waiter ", 2},
             Case{[](TweenTest&, Tween&) { Tweens::Kill("pulse", true); }, "complete end waiter! ", 3},
         }) {
        heard.clear();
        node->SetLocalScale({1, 1});
        auto tween = Tweens::ScaleTo(*node, 3, 0.2f).Ease(Ease::Linear).Id("pulse");
        tween.OnComplete(Say("complete")).OnEnd(Say("end"));
        Detach(SayAfter(tween, "waiter"));
        Frames(1);
        end(*this, tween);
        // No frame has run since a Kill, so the waiter must have gone on inside that call.
        EXPECT_EQ(heard, expected);
        EXPECT_FLOAT_EQ(node->LocalScale().x, scale);
    }
}

TEST_F(TweenTest, ACancelledWaitDoesToTheTweenWhatWasAskedFor)
{
    struct Case {
        OnCancel cancel;
        const char* heard;
        float x;
    };
    for (auto& [cancel, expected, x] : {Case{OnCancel::Kill, "waiter ", 1}, Case{OnCancel::KillAndThrow, "", 1},
                                        Case{OnCancel::Complete, "waiter! ", 2}}) {
        heard.clear();
        node->SetLocalPosition(Vector2{});
        std::stop_source stop;
        auto tween = Tweens::MoveLocalTo(*node, {2, 0}, 0.2f).Ease(Ease::Linear);
        auto waiter = SayAfter(tween, "waiter", stop.get_token(), cancel);
        Frames(1);
        // The stop takes effect inside this call. After one frame x is 1 of 2: Kill leaves it
        // there and lets the waiter go on, KillAndThrow leaves it there and cancels the waiter,
        // and Complete moves it to 2 as a forced end.
        stop.request_stop();
        EXPECT_EQ(heard, expected);
        EXPECT_FLOAT_EQ(node->LocalPosition().x, x);
        EXPECT_EQ(waiter.Status(), cancel == OnCancel::KillAndThrow ? TaskStatus::Cancelled : TaskStatus::Succeeded);
    }
}

TEST_F(TweenTest, SequencesKeepTheirOrderAtAnyFrameLengthAndWhenForced)
{
    for (auto step : {0.1, 0.05, 0.35}) {
        for (bool force : {false, true}) {
            heard.clear();
            auto sequence = Tweens::Sequence();
            // Append starts at the end of what is there, Join beside the last appended part and
            // Insert at a given time. So a ends at 0.1, b runs from 0.1 to 0.3, c ends at 0.2, d
            // follows at 0.3, and "first", though added last, comes at 0.
            sequence.Append(Tweens::After(0.1f, Say("a")))
                .Append(Tweens::Value(0, 1, 0.2f, [](float) {}).OnStart(Say("b")).OnComplete(Say("/b")))
                .Join(Tweens::After(0.1f, Say("c")))
                .Call(Say("d"))
                .Insert(0, Tweens::After(0, Say("first")));
            Detach(SayAfter(sequence, "end"));
            FrameLoop::RunFrame(step);
            if (force)
                sequence.Kill(true);
            for (int i = 0; i < 10; ++i)
                FrameLoop::RunFrame(step);
            // The ends of b and c may swap, as the two run side by side; the rest has one
            // permitted order. A forced sequence still calls what it had not reached.
            auto inOrder = heard == (force ? "first a b c /b d end! " : "first a b c /b d end ") ||
                           heard == (force ? "first a b /b c d end! " : "first a b /b c d end ");
            EXPECT_TRUE(inOrder) << heard << " at " << step;
        }
    }
}

TEST_F(TweenTest, EndsWithItsOwnerEvenInsideASequence)
{
    auto& owner = node->AddChild("Owner");
    auto& other = node->AddChild("Other");
    // Recycling the owner ends this tween before its 0.2 s are over, without its callback, so
    // "recycled" must not be heard.
    Tweens::After(0.2f, Say("recycled")).Owner(owner);
    auto sequence = Tweens::Sequence();
    sequence.Append(Tweens::MoveTo(other, {1, 0}, 0.2f)).Call(Say("sequence"));
    Detach(SayAfter(sequence, "waiter"));
    Frames(1);
    owner.Recycle();
    // Destroying the node ends the move inside the sequence but not the sequence: it goes on to
    // its Call and ends unforced.
    other.Destroy();
    Frames(4);
    EXPECT_EQ(heard, "sequence waiter ");
}

TEST_F(TweenTest, PauseByIdAndTimeScaleHoldTheRightOnes)
{
    Tweens::After(0.1f, Say("tip")).Id("tip");
    Tweens::After(0.1f, Say("press")).Unscaled();
    Tweens::After(0.1f, Say("game"));
    Tweens::Pause("tip");
    // At scale 0 the unscaled "press" alone moves on. Back at scale 1 "game" finishes, while "tip"
    // has stood still throughout and needs its full 0.1 s after Resume.
    Time::SetScale(0);
    Frames(2);
    Time::SetScale(1);
    Frames(2);
    Tweens::Resume("tip");
    Frames(1);
    EXPECT_EQ(heard, "press game tip ");
}

TEST_F(TweenTest, AFailingCallbackStopsItsTweenAlone)
{
    int steps = 0;
    Tweens::Value(0, 1, 1, [&](float) {
        ++steps;
        throw std::runtime_error("no such tile");
    });
    Tweens::After(0.2f, Say("other"));
    Detach(SayAfter(Tweens::After(0.1f, [] { throw std::runtime_error("too late"); }), "waiter"));
    // Neither exception gets out of the frame. The value tween is not stepped again, the waiter of
    // the second failing tween goes on, and "other" finishes on time.
    Frames(3);
    EXPECT_EQ(steps, 1);
    EXPECT_EQ(heard, "waiter other ");
}

TEST_F(TweenTest, ATweenMayCompleteItselfFromItsOwnCallbacks)
{
    int steps = 0;
    // The callback refers to the variable that this statement initializes. That works because the
    // first step comes with a frame, not inside Tweens::Value.
    Tween tween = Tweens::Value(0, 1, 1, [&](float) {
        ++steps;
        tween.Kill(true);
    });
    tween.OnComplete(Say("complete"));
    Frames(2);
    // The frame makes the first step; Kill(true) inside it steps once more with the end value. The
    // Kill from that second step changes nothing, so the chain stops there and OnComplete runs
    // once.
    EXPECT_EQ(steps, 2);
    EXPECT_EQ(heard, "complete ");
}

TEST_F(TweenTest, PunchesEndWhereTheyBeganAndTurnsGoBeyondACircle)
{
    node->SetLocalScale({2, 2});
    Tweens::PunchScale(*node, {1, 1}, 0.4f, 3);
    Tweens::RotateBy(*node, 720, 0.4f);
    Frames(1);
    EXPECT_GT(node->LocalScale().x, 2.1f);
    Frames(3);
    // Compared exactly: a punch must give back the very scale it found. The angle is kept as 720
    // and not wrapped to 0.
    EXPECT_EQ(node->LocalScale().x, 2);
    EXPECT_NEAR(node->LocalRotation(), 720, 1e-3);
}

TEST(CurveTest, GoesThroughItsKeysAndNeverBeyondThem)
{
    Curve curve;
    Utilities::JsonReader reader("curve");
    // A key is a time, a value and, if given, the ease of the stretch that leads to it. So "Step"
    // holds 3 from 0.5 until 1, and "BackOut" overshoots 2 on its way to the last key. After that
    // key its value stays.
    reader.Read(Utilities::ParseJson(R"([[0, 0], [0.2, 1], [0.5, 3], [1, 1, "Step"], [2, 2, "BackOut"]])", "curve"),
                curve);
    for (auto& key : curve.Keys())
        EXPECT_FLOAT_EQ(curve.Evaluate(key.time), key.value);
    float last = 0;
    for (float time = 0; time < 0.5f; time += 0.01f) {
        EXPECT_GE(curve.Evaluate(time), last);
        last = curve.Evaluate(time);
    }
    EXPECT_FLOAT_EQ(curve.Evaluate(0.9f), 3);
    EXPECT_GT(curve.Evaluate(1.7f), 2);
    EXPECT_EQ(curve.Evaluate(5), 2);
    EXPECT_EQ(curve.LastTime(), 2);
}

TEST(EaseTest, EveryEaseLeadsFromStartToEndWithoutAJump)
{
    for (auto& entry : Utilities::EnumMembers<Ease>()) {
        auto ease = entry.value;
        // Step is a jump by its nature, so the limit on the change between neighbours cannot hold
        // for it.
        if (ease == Ease::Step)
            continue;
        float last = 0;
        for (int i = 0; i <= 1000; ++i) {
            auto value = Evaluate(ease, i / 1000.f);
            // Starting with last at 0 also checks the beginning. Over a thousandth of the time the
            // value may change by 0.04 at most.
            EXPECT_NEAR(value, last, 0.04f) << entry.name << " at " << i;
            last = value;
        }
        EXPECT_EQ(last, 1) << entry.name;
    }
}

} // namespace Corvanne

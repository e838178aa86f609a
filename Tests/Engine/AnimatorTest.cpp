/*
 * Tests the animator's state machine, clips, events and file checks on a small scene: a root node
 * with the animator and a child with a Lamp. The fixture points the asset folder at a temporary
 * one, writes the controller text there and starts the world; MakeAnimator then loads that file.
 * Tests set parameters or play states, advance time in frames of 0.1 s, and read the moved values,
 * the current state and the methods that the Lamp has heard.
 */
#include "Engine/Motion/Animator.hpp"

#include "Engine/Scene/Templates.hpp"
#include "Engine/Time.hpp"
#include "Tests/TemporaryFolder.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

// What an animator can move and call.
struct Lamp : Component {
    Color Light;
    float Warmth = 0;
    int Count = 0;
    std::string Text;
    // Not in Describe, so no track can reach it; it records the called methods in their order.
    std::string heard;
    void Ring() { heard += "ring "; }
    // Destroys the root, and with it the animator that is calling this method.
    void Vanish()
    {
        heard += "vanish ";
        GetNode().Parent()->Destroy();
    }
    // Tracks and events find these by name. In "Lamp:Lamp.Light.a" the node's path stands before
    // the colon, then come the component, the member and a part of it; an empty path is the
    // animator's own node.
    static void Describe(MemberTable& table)
    {
        table.Member("Light", &Lamp::Light);
        table.Member("Warmth", &Lamp::Warmth);
        table.Member("Count", &Lamp::Count);
        table.Member("Text", &Lamp::Text);
        table.Method("Ring", &Lamp::Ring);
        table.Method("Vanish", &Lamp::Vanish);
    }
};
SCENE_COMPONENT(Lamp);

namespace {

// The machine begins in "hidden". Order matters in AnyState: the entry that needs both "show" and
// "fast" stands first, since the plain "show" would otherwise take the trigger every time. A list
// under When needs all of its conditions. The clip "show" gives no Length and lasts until its last
// key, at 0.4. Both events of "end" share one time, so the first can destroy the scene before the
// second is due.
constexpr auto panel = R"({
    "Parameters": {"show": "trigger", "hide": "trigger", "fast": false, "side": 0},
    "States": {
        "hidden": {},
        "showing": {"Clip": "show", "Transitions": [{"To": "shown", "When": "ended"}]},
        "shown": {"Transitions": [{"To": "hidden", "When": ["hide", "side == 2"], "Fade": 0.2}]},
        "waving": {"Clip": "wave", "Speed": 2},
        "resting": {"Clip": "show"},
        "ending": {"Clip": "end"}
    },
    "AnyState": [{"To": "shown", "When": ["show", "fast"]}, {"To": "showing", "When": "show"}],
    "Clips": {
        "show": {"Tracks": {
            ":Position.x": [[0, 0], [0.4, 4, "Linear"]], "Lamp:Scale": [[0, 1], [0.4, 3, "Linear"]],
            "Lamp:Lamp.Light.a": [[0, 0], [0.2, 1, "Linear"]], "Lamp:Lamp.Text": [[0, "off"], [0.2, "on"]],
            "Lamp:Lamp.Count": [[0, 0], [0.4, 10, "Linear"]]},
            "Events": [[0, "Lamp:Lamp.Ring"], [0.2, "Lamp:Lamp.Ring"]]},
        "wave": {"Loop": true, "Length": 0.4, "Tracks": {"Lamp:Rotation": [[0, 0], [0.4, 40, "Linear"]]},
            "Events": [[0.2, "Lamp:Lamp.Ring"]]},
        "end": {"Length": 0.4, "Events": [[0.1, "Lamp:Lamp.Vanish"], [0.1, "Lamp:Lamp.Ring"]]}
    }})";

struct AnimatorTest : testing::Test {
    // Remembered before the constructor changes the folder, so that the destructor can put it back
    // for other tests.
    std::filesystem::path before = Assets::Folder();
    Core::TemporaryFolder folder;
    Node* root;
    Lamp* lamp;

    AnimatorTest()
    {
        Time::Reset();
        World::Start();
        Assets::SetFolder(folder.path);
        Write("Panel.json", panel);
        root = &World::Add(Node::Create("Panel"));
        lamp = &root->AddChild("Lamp").Add<Lamp>();
    }
    ~AnimatorTest() override
    {
        World::Clear();
        FrameLoop::Reset();
        Time::Reset();
        Assets::SetFolder(before);
    }
    void Write(const std::string& name, const std::string& text) { folder.Write(name, text); }
    Animator& MakeAnimator()
    {
        auto& animator = root->Add<Animator>();
        animator.Controller = AssetHandle<AnimatorController>::Load("Panel.json");
        return animator;
    }
    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            FrameLoop::RunFrame(0.1);
    }
};

} // namespace

TEST_F(AnimatorTest, ATriggerTakenAtOnceLeadsThroughTheClipToItsEnd)
{
    auto& animator = MakeAnimator();
    Frames(1);
    EXPECT_EQ(animator.CurrentState(), "hidden");
    animator.SetTrigger("show");
    // Evaluating with no time takes the transition and fires the event at 0, but moves nothing on.
    // Two frames later the clip stands at 0.2, half of its 0.4: x is 2 of 4, the scale is 2
    // between 1 and 3, the count is 5 of 10, and the second event has rung.
    animator.Evaluate(0);
    EXPECT_EQ(animator.CurrentState(), "showing");
    EXPECT_EQ(lamp->heard, "ring ");
    Frames(2);
    EXPECT_FLOAT_EQ(root->LocalPosition().x, 2);
    EXPECT_FLOAT_EQ(lamp->GetNode().LocalScale().y, 2);
    EXPECT_FLOAT_EQ(lamp->Light.a, 1);
    EXPECT_EQ(lamp->Text, "on");
    EXPECT_EQ(lamp->Count, 5);
    EXPECT_EQ(lamp->heard, "ring ring ");
    Frames(2);
    EXPECT_EQ(animator.CurrentState(), "shown");
    EXPECT_EQ(root->LocalPosition().x, 4);
    EXPECT_FLOAT_EQ(animator.ClipLength("show"), 0.4f);
    EXPECT_EQ(animator.ClipLength("none"), 0);
}

TEST_F(AnimatorTest, ConditionsChooseTheWayAndOnlyATakenTransitionUsesUpItsTrigger)
{
    auto& animator = MakeAnimator();
    animator.SetBool("fast", true);
    animator.SetTrigger("show");
    Frames(1);
    EXPECT_EQ(animator.CurrentState(), "shown");
    animator.SetTrigger("hide");
    // The trigger alone is not enough while "side" is 0, and it stays set through these frames.
    // Once "side" is 2 the fade of 0.2 s begins, which takes two frames, and the trigger is used
    // up.
    Frames(2);
    EXPECT_EQ(animator.CurrentState(), "shown");
    animator.SetInteger("side", 2);
    Frames(1);
    EXPECT_EQ(animator.CurrentState(), "shown"); // the old state counts until the fade is over
    Frames(1);
    EXPECT_EQ(animator.CurrentState(), "hidden");
    EXPECT_EQ(animator.Value("hide"), 0);
}

TEST_F(AnimatorTest, AnInactiveOneStandsStillButKeepsItsTriggersAndItsState)
{
    for (bool keep : {true, false}) {
        root->SetLocalPosition(Vector2{});
        auto& animator = MakeAnimator();
        animator.KeepState = keep;
        root->SetActive(false);
        animator.SetTrigger("show");
        animator.Evaluate(0);
        Frames(2);
        EXPECT_EQ(animator.CurrentState(), "hidden");
        root->SetActive(true);
        Frames(1);
        EXPECT_EQ(animator.CurrentState(), "showing");
        root->SetActive(false);
        root->SetActive(true);
        // One frame has already moved x to 1. A kept state goes on to 0.2 s and x = 2; otherwise
        // the animator is back in "hidden", which has no clip, and x stays at 1.
        Frames(1);
        EXPECT_EQ(animator.CurrentState(), keep ? "showing" : "hidden");
        EXPECT_FLOAT_EQ(root->LocalPosition().x, keep ? 2 : 1);
        // The next round adds an animator to the same node, so this one has to go first.
        root->DestroyComponent(animator);
    }
}

TEST_F(AnimatorTest, PlayedStatesCountFromTheNextEvaluationAndFadesBlend)
{
    auto& animator = MakeAnimator();
    lamp->GetNode().SetLocalRotation(100);
    // The 1 is a share of the clip, its end, so the next evaluation sets the last keys and goes
    // straight on to "shown".
    animator.Play("showing", 1);
    EXPECT_EQ(animator.CurrentState(), "hidden");
    animator.Evaluate(0);
    EXPECT_EQ(root->LocalPosition().x, 4);
    EXPECT_EQ(animator.CurrentState(), "shown");
    animator.CrossFade("waving", 0.2f);
    Frames(1);
    EXPECT_EQ(animator.CurrentState(), "shown");
    EXPECT_FLOAT_EQ(lamp->GetNode().LocalRotation(), 60); // half way from 100 to the clip's 20
    Frames(1);
    EXPECT_EQ(animator.CurrentState(), "waving");
    // This ring belongs to "wave", at 0.2; starting "showing" at its end has skipped both of its
    // own events.
    EXPECT_EQ(lamp->heard, "ring ");
    // At 2 to the 31st, one more than a 32-bit int holds, a single frame spans about a billion
    // loops of the clip. The event must still ring once for that frame, not once per loop.
    animator.Speed = 2147483648.f;
    Frames(1);
    EXPECT_EQ(lamp->heard, "ring ring ");
}

TEST_F(AnimatorTest, AnEventMayDestroyWhatIsBeingAnimated)
{
    Handle<Animator> animator = MakeAnimator();
    animator->Play("ending");
    Component* held = lamp;
    // The event destroys the node, and this share keeps the Lamp readable afterwards.
    auto keepAlive = Share(*held);
    Frames(3);
    EXPECT_FALSE(animator);
    // "Ring" is due at the same time as "Vanish" but comes second, so it must not be called any
    // more.
    EXPECT_EQ(lamp->heard, "vanish ");
}

TEST_F(AnimatorTest, WhatAFinishedClipHasMovedIsFreeAgainAndCanBePutBack)
{
    lamp->Text = "new";
    auto& animator = MakeAnimator();
    animator.Play("resting");
    Frames(6);
    EXPECT_EQ(lamp->Text, "on");
    lamp->Count = 77;
    Frames(1);
    // The clip ended at 0.4 s and no longer writes its last value of 10 over this one.
    EXPECT_EQ(lamp->Count, 77);
    animator.RestoreDefaults();
    EXPECT_EQ(lamp->Text, "new");
    EXPECT_EQ(root->LocalPosition().x, 0);
}

TEST_F(AnimatorTest, ARecycledNodeBeginsAnewAndStillMoves)
{
    auto& animator = MakeAnimator();
    animator.SetTrigger("show");
    Frames(2);
    // After two frames x was 2. Recycling sends the machine back to its first state, so the next
    // show starts its clip at 0 and one frame gives 1.
    root->Recycle();
    Frames(1);
    EXPECT_EQ(animator.CurrentState(), "hidden");
    animator.SetTrigger("show");
    Frames(1);
    EXPECT_FLOAT_EQ(root->LocalPosition().x, 1);
}

TEST_F(AnimatorTest, BrokenFilesNameThePlace)
{
    struct Case {
        const char* text;
        const char* error;
    };
    for (auto& [text, error] : {
             Case{R"({"States":{"a":{"Clip":"b"}}})", "Broken.json: States.a.Clip: there is no clip b"},
             Case{R"({"States":{"a":{"Transitions":[{"To":"b","When":"ended"}]}}})",
                  "Broken.json: States.a.Transitions[0].To: there is no state b"},
             Case{R"({"States":{"a":{"Transitions":[{"To":"a","When":"go"}]}}})",
                  "Broken.json: States.a.Transitions[0].When: there is no parameter \"go\""},
             Case{R"({"States":{"a":{"Transitions":[{"To":"a"}]}}})",
                  "Broken.json: States.a.Transitions[0]: expected a transition with To and When, found {\"To\":\"a\"}"},
             Case{R"({"Clips":{"a":{"Tracks":{":Scale":[[0.5,1],[0,1]]}}}})",
                  "Broken.json: Clips.a.Tracks.:Scale[1]: keys must stand in the order of their times, from 0 on"},
             Case{R"({"Clips":{"a":{"Trakcs":{}}}})",
                  "Broken.json: Clips.a.Trakcs: a clip has Loop, Length, Tracks {} and Events []"},
             Case{"[]", "Broken.json: expected an object with States and Clips, found []"},
         }) {
        // All cases use the same file name, so each load has to read the file again and not repeat
        // an earlier result.
        Write("Broken.json", text);
        EXPECT_EQ(AssetHandle<AnimatorController>::Load("Broken.json").Error(), error);
    }
}

TEST_F(AnimatorTest, TracksThatLeadNowhereAreLoggedAndLeftOut)
{
    // Written before MakeAnimator loads the file. One track among the broken ones is right,
    // "Lamp:Scale", and has to work all the same.
    Write("Panel.json", R"({"States":{"a":{"Clip":"c"}},"Clips":{"c":{"Tracks":{"Lmap:Scale":[[0,2]],
        "Lamp:Lamp.Glow":[[0,2]],"Lamp:Scale":[[0,2]],"Lamp:Rotation":[[0,[1,2]]],
        "Lamp:Lamp.Count":[[0,"no"]]},"Events":[[0,"Lamp:Lamp.Rign"]]}}})");
    std::string log;
    // The listener refers to the text above, which is declared first and therefore outlives it.
    auto listening = Log::Listen([&](LogKind, const std::string& message) { log += message + "\n"; });
    MakeAnimator();
    Frames(1);
    EXPECT_EQ(lamp->GetNode().LocalScale().x, 2);
    std::string place = "Panel.Animator: Panel.json: clip c, ";
    EXPECT_EQ(log, place + "track Lmap:Scale: there is no node \"Lmap\"\n" + place +
                       "track Lamp:Lamp.Glow: there is no member Glow\n" + place +
                       "track Lamp:Rotation: the keys have 2 numbers, the member 1\n" + place +
                       "track Lamp:Lamp.Count: Panel/Lamp.Count: expected a number, found \"no\"\n" + place +
                       "event Lamp:Lamp.Rign: Lamp describes no method Rign\n");
}

} // namespace Corvanne

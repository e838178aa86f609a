/*
 * Checks the helpers for camera, splines and geometry on a small world of one node. The camera and
 * spline results can be read straight after a setter, whereas the walker moves only with frames.
 * World, frame loop and screen are global, so the fixture starts and clears them around each test.
 */
#include "SceneUtilities/Bezier.hpp"
#include "SceneUtilities/CameraSize.hpp"
#include "SceneUtilities/SceneExtensions.hpp"
#include "SceneUtilities/TypeExtensions.hpp"

#include "Engine/Scene/World.hpp"
#include "Engine/Widgets/Button.hpp"

#include <gmock/gmock.h>

namespace Corvanne::Utilities {

struct SceneHelpersTest : testing::Test {
    // Remembered because a test may change the window, which would otherwise stay changed for
    // those that follow.
    Vector2 screen = Screen::Size();
    Node* node = nullptr;

    SceneHelpersTest()
    {
        World::Start();
        node = &World::Add(Node::Create("Node"));
    }
    ~SceneHelpersTest() override
    {
        World::Clear();
        FrameLoop::Reset();
        Screen::SetWindow(screen, screen);
    }
};

TEST_F(SceneHelpersTest, TheCameraShowsTheSameWidthOnEveryScreenAndFollowsItsChange)
{
    Screen::SetWindow({1080, 2400}, {1080, 2400});
    auto& camera = node->Add<Camera>();
    auto& size = node->Add<CameraSize>();
    EXPECT_NEAR(camera.OrthographicSize, 15.625, 1e-3);
    EXPECT_NEAR(node->Rect().Position.y, 2.34, 1e-3);
    Screen::SetWindow({1536, 2048}, {1536, 2048});
    // No frame has run since the window changed, so the component has to react to the change
    // itself.
    EXPECT_NEAR(camera.OrthographicSize, 12, 1e-3);
    EXPECT_NEAR(node->Rect().Position.y, 0.9, 1e-3);
    size.UpdateAspectRatio(3, 2);
    Screen::SetWindow({1080, 2160}, {1080, 2160});
    EXPECT_NEAR(camera.OrthographicSize, 45, 1e-3); // the proportions in use are kept
}

TEST_F(SceneHelpersTest, HandlesOfASplineFollowTheirJunctionAndItsMode)
{
    auto& spline = node->Add<BezierSpline>();
    spline.AddCurve();
    // The first curve has four points. The second shares its start with the end of the first and
    // adds three.
    ASSERT_EQ(spline.ControlPointCount(), 7);
    EXPECT_EQ(spline.GetControlPoint(6), Vector3(7, 0));
    spline.SetControlPointMode(3, BezierControlPointMode::Mirrored);
    spline.SetControlPoint(2, {3, 1});
    // Mirrored around the junction at (4, 0), the handle at (3, 1) has its partner at (5, -1).
    EXPECT_EQ(spline.GetControlPoint(4), Vector3(5, -1));
    // Moving the junction up by 2 carries both handles along by the same amount.
    spline.SetControlPoint(3, {4, 2});
    EXPECT_EQ(spline.GetControlPoint(2), Vector3(3, 3));
    EXPECT_EQ(spline.GetControlPoint(4), Vector3(5, 1));
    spline.SetControlPointMode(3, BezierControlPointMode::Aligned);
    spline.SetControlPoint(4, {7, 2});
    EXPECT_NEAR(spline.GetControlPoint(2).y, 2, 1e-5); // in line, at its own distance
    // The distance from (4, 2) to (3, 3) is the root of 2. It is kept while the handle turns to
    // face (7, 2).
    EXPECT_NEAR(spline.GetControlPoint(2).x, 4 - std::sqrt(2.f), 1e-5);
    node->SetLocalPosition({10, 0, 0});
    EXPECT_EQ(spline.GetPoint(0), Vector3(11, 0));
    EXPECT_EQ(spline.GetPoint(1), Vector3(17, 0));
    // Asked by curve and position, the spline answers in its own space, without the node's offset
    // of 10.
    EXPECT_EQ(spline.GetPoint({1, 1.0}), Vector3(7, 0));
    spline.SetLoop(true);
    EXPECT_EQ(spline.GetControlPoint(6), spline.GetControlPoint(0));
}

TEST_F(SceneHelpersTest, AWalkerThatTurnsBackIsAtTheStartAfterTwoWays)
{
    auto& spline = node->Add<BezierSpline>();
    auto& walker = World::Add(Node::Create("Walker")).Add<SplineWalker>();
    walker.Spline = spline;
    walker.Mode = SplineWalkerMode::PingPong;
    for (int i = 0; i < 15; ++i)
        FrameLoop::RunFrame(0.1);
    // One way takes a second, so after 1.5 seconds the walker is halfway back.
    EXPECT_NEAR(walker.Progress, 0.5, 1e-3);
    for (int i = 0; i < 5; ++i)
        FrameLoop::RunFrame(0.1);
    EXPECT_NEAR(walker.GetNode().LocalPosition().x, 1, 0.01);
}

TEST_F(SceneHelpersTest, PlacesRectanglesAndClassesAreCompared)
{
    Vector3 r0{0, 0}, r1{10, 0};
    EXPECT_TRUE(OnLineInRange({0, 0.1f}, r0, r1));
    EXPECT_TRUE(OnLineInRange({5, 0}, r0, r1));
    // A point 0.3 beyond the end is too far, while 0.1 beside the line still counts.
    EXPECT_FALSE(OnLineInRange({10.3f, 0}, r0, r1));
    EXPECT_FALSE(OnLineInRange({5, 5}, r0, r1));
    EXPECT_FALSE(Approximately({0, 0, 1, 1}, {0, 0, 1.0001f, 1}));
    // This is the nearest float above 1, a difference that rounding alone can make.
    EXPECT_TRUE(Approximately({0, 0, 1, 1}, {0, 0, 1.0000001f, 1}));
    auto named = [](const char* name) { return testing::Field(&ComponentType::name, name); };
    EXPECT_THAT(GetAllImplementations<Selectable>(), testing::Contains(testing::Pointee(named("Button"))));
    EXPECT_THAT(GetAllInheritedTypes<Button>(), testing::Not(testing::Contains(testing::Pointee(named("Button")))));
}

} // namespace Corvanne::Utilities

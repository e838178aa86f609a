/*
 * Checks how the board's camera fits a board into the frame that the HUD leaves for it, and how it
 * glides to another place and back. SetFrame places that frame through the system camera,
 * GetCameraData works out a view for a board's corners, and ApplyCameraData puts a view to use.
 * Seen maps a world rectangle back to fractions of the screen, so results compare directly with
 * the frame.
 */
#include "Core/Base/Profile/ProfileService.hpp"
#include "Tests/Game/BoardTest.hpp"

namespace Corvanne::Pimbrel {

struct CameraFitTest : BoardTest {
    CameraController& camera = Find<CameraController>();

    // Puts the HUD's frame for the board over a part of the screen, given in fractions of it.
    void SetFrame(Rect part)
    {
        auto low = systemCamera->ViewportToWorld(part.Min()), high = systemCamera->ViewportToWorld(part.Max());
        if (!session->Frame)
            session->Frame = scene->AddChild("Frame");
        auto& rect = session->Frame->Rect();
        rect.Pivot = {0, 0};
        rect.Size = (high - low).Flat();
        session->Frame->SetWorldPosition(low);
    }
    // Where the fitted camera shows a rectangle of the world, in fractions of the screen.
    Rect Seen(const CameraData& data, Vector2 low, Vector2 high)
    {
        // This moves the real camera and leaves it there.
        auto& shown = camera.Camera();
        shown.GetNode().SetWorldPosition(data.Position);
        shown.OrthographicSize = data.Size;
        return Rect::FromCorners(shown.WorldToViewport(low), shown.WorldToViewport(high));
    }
};

TEST_F(CameraFitTest, EveryBoardFillsItsFrameOnOneSideAndStandsInItsMiddle)
{
    Rect frame{0.05f, 0.2f, 0.9f, 0.6f};
    SetFrame(frame);
    for (Vector2 half : {Vector2{12, 6}, {8, 14}, {6, 20}, {30, 30}}) {
        auto data = camera.GetCameraData(-half, half);
        auto seen = Seen(data, -half, half);
        // The tighter side fills the frame, so the larger of the two ratios is 1.
        EXPECT_NEAR(std::max(seen.width / frame.width, seen.height / frame.height), 1, 0.001) << half.x;
        EXPECT_NEAR(seen.Center().y, frame.Center().y, 0.001) << half.x;
        EXPECT_NEAR(seen.Center().x, 0.5, 0.001) << half.x;
    }
    // A small board is not blown up.
    EXPECT_FLOAT_EQ(camera.GetCameraData({-1, -1}, {1, 1}).Size, 8);
}

TEST_F(CameraFitTest, ABoardStaysInItsFrameWhenTheWindowChanges)
{
    Rect frame{0.1f, 0.1f, 0.8f, 0.8f};
    SetFrame(frame);
    camera.ApplyCameraData(camera.GetCameraData({-12, -9}, {12, 9}));
    Play(0.1);
    auto size = Screen::Size();
    Screen::SetWindow({900, 1200}, {900, 1200});
    // The frame's world corners came from the old window's view, so they are worked out anew. The
    // frame is now 720 by 960 pixels, and the 24 by 18 board is limited by its width.
    SetFrame(frame);
    Play(0.1);
    auto& shown = camera.Camera();
    auto seen = Rect::FromCorners(shown.WorldToViewport(Vector2{-12, -9}), shown.WorldToViewport(Vector2{12, 9}));
    // Put back before the check, as the window outlives this test.
    Screen::SetWindow(size, size);
    EXPECT_NEAR(seen.width, frame.width, 0.001);
}

TEST_F(CameraFitTest, GlidesToThePackingAndBack)
{
    camera.ApplyCameraData({{0, 1, -10}, 12});
    Play(0.1);
    auto& node = camera.Camera().GetNode();
    EXPECT_FLOAT_EQ(node.WorldPosition().y, 1);
    EXPECT_FLOAT_EQ(camera.Camera().OrthographicSize, 12);
    // The target is a position, not an offset: from y = 1 the camera ends at -5, not at -4.
    camera.ChangeCamera(1, {0, -5, 0});
    Play(0.2);
    EXPECT_LT(node.WorldPosition().y, 1);
    EXPECT_GT(node.WorldPosition().y, -5);
    Play(1);
    EXPECT_FLOAT_EQ(node.WorldPosition().y, -5);
    camera.ResetCamera();
    Play(0.2);
    EXPECT_LT(node.WorldPosition().y, 1);
    Play(1);
    EXPECT_FLOAT_EQ(node.WorldPosition().y, 1);
}

TEST_F(CameraFitTest, TheSceneryStaysInPlaceWhenTheNextBoardTurnsUpDuringAGlide)
{
    camera.ApplyCameraData({{0, 1, -10}, 12});
    camera.ChangeCamera(1, {0, -5, 0});
    Play(1);
    camera.ResetCamera();
    Play(0.3);
    // Scenery is fitted to the board's view.
    auto seen = [&] {
        // Camera offset and size in units of the board's view: with the board at y = 1 and size
        // 12, a camera at -5 gives -0.5.
        auto& shown = camera.Camera();
        auto& board = camera.BoardView();
        return Vector2{(shown.GetNode().WorldPosition().y - board.Position.y) / board.Size,
                       shown.OrthographicSize / board.Size};
    };
    auto before = seen();
    camera.ApplyCameraData({{0, 6, -10}, 18});
    Play(0.01);
    // Looser than the check of the size, since the glide goes on during the frame.
    EXPECT_NEAR(seen().x, before.x, 0.04);
    EXPECT_NEAR(seen().y, before.y, 0.001);
}

} // namespace Corvanne::Pimbrel

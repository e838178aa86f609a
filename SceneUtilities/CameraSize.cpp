/*
 * Refits an orthographic camera and its node's height whenever the screen's proportions change.
 * Created takes the reference proportions and subscribes Fit to the screen's size.
 * UpdateAspectRatio swaps those proportions and fits at once. Fit passes them through CameraTools,
 * which compares them with the present screen.
 */
#include "SceneUtilities/CameraSize.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(CameraSize);

namespace {

float ScreenRatio() { return Screen::Size().x / Screen::Size().y; }

} // namespace

float CameraTools::GetResizedCameraSize(float defaultOrthographicSize, Vector2 defaultAspectRatio)
{
    // With size 15 for 15:32 (0.46875), a screen of 0.45 gives 7.03125 / 0.45 = 15.625. One of
    // 0.75 gives 9.375, which Fit raises to its minimum, 12 by default.
    return defaultAspectRatio.x / defaultAspectRatio.y * defaultOrthographicSize / ScreenRatio();
}

float CameraTools::GetResizedCameraPosition(float defaultCameraPosition, Vector2 defaultAspectRatio)
{
    // Equal proportions give the position back. For 2.25 at 15:32, a screen of 0.45 gives 4.5 -
    // 2.16 = 2.34.
    return 2 * defaultCameraPosition -
           defaultCameraPosition * ScreenRatio() / (defaultAspectRatio.x / defaultAspectRatio.y);
}

Vector2 GetOrthographicSize(const Camera& camera)
{
    return {ScreenRatio() * 2 * camera.OrthographicSize, 2 * camera.OrthographicSize};
}

Rect GetOrthographicBounds(const Camera& camera)
{
    auto size = GetOrthographicSize(camera);
    // The camera stands in the middle of what it sees, so half the size leads to the lower left
    // corner.
    auto low = camera.GetNode().WorldPosition().Flat() - size / 2;
    return {low.x, low.y, size.x, size.y};
}

void CameraSize::Describe(MemberTable& table)
{
    table.Member("DefaultOrthographicSize", &CameraSize::_defaultOrthographicSize);
    table.Member("MinOrthographicSize", &CameraSize::_minOrthographicSize);
    table.Member("DefaultAspectRatio", &CameraSize::_defaultAspectRatio);
    table.Member("DefaultPositionY", &CameraSize::_defaultPositionY);
}

void CameraSize::Created()
{
    _aspectRatio = _defaultAspectRatio;
    UntilDestroyed() += Screen::SizeChanged().Subscribe([this](Vector2) { Fit(); });
}

void CameraSize::UpdateAspectRatio(float x, float y)
{
    _aspectRatio = {x, y};
    Fit();
}

void CameraSize::Fit()
{
    Require<Camera>().OrthographicSize =
        std::max(_minOrthographicSize, CameraTools::GetResizedCameraSize(_defaultOrthographicSize, _aspectRatio));
    GetNode().Rect().Position.y = CameraTools::GetResizedCameraPosition(_defaultPositionY, _aspectRatio);
}

} // namespace Corvanne::Utilities

#pragma once

#include "Engine/Render/Camera.hpp"

namespace Corvanne::Utilities {

// Sizes and places of a camera that was set up on a screen of other proportions.
class CameraTools {
public:
    // The half height that shows the same width.
    static float GetResizedCameraSize(float defaultOrthographicSize, Vector2 defaultAspectRatio);
    static float GetResizedCameraPosition(float defaultCameraPosition, Vector2 defaultAspectRatio);
};

// What an orthographic camera sees, in units of the world.
Vector2 GetOrthographicSize(const Camera& camera);
Rect GetOrthographicBounds(const Camera& camera);

// Fits the camera on its node to the screen, at its creation and whenever the screen changes, so that the same width is
// seen on all of them.
class CameraSize final : public Component {
public:
    // Proportions to keep from now on, width to height.
    void UpdateAspectRatio(float x, float y);

    void Created() override;
    static void Describe(MemberTable& table);

private:
    void Fit();

    float _defaultOrthographicSize = 15; // at the reference proportions
    float _minOrthographicSize = 12;
    Vector2 _defaultAspectRatio{15, 32};
    float _defaultPositionY = 2.25f;
    Vector2 _aspectRatio;
};

} // namespace Corvanne::Utilities

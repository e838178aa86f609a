#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Render/Camera.hpp"

#include <vector>

namespace Corvanne::Pimbrel {

struct IBoardSession;

// Where the board's camera stands and how much it shows.
struct CameraData {
    Vector3 Position;
    float Size = 0;
};

// A view that the board's camera can take. The one with the highest priority is shown.
struct VirtualCameraSettings {
    bool ApplyPosition = false; // the fit to a board moves it
    bool ApplySize = false;
    int Priority = 0;
    Vector3 Position;
    float Size = 10.5f;

    static void Describe(MemberTable& table);
};

// Fits the board's camera to each board: the board fills the part of the screen that the HUD leaves free. For the
// packing of a won board it glides to another view.
class CameraController final : public Component {
public:
    // The screen has taken other proportions, and the board has been fitted anew.
    const Subject<>& OnRefitted() const { return _onRefitted; }

    // The fit for a board between two corners of the world.
    CameraData GetCameraData(Vector2 bottomLeft, Vector2 topRight);
    void ApplyCameraData(const CameraData& data);
    // Glides to the view of that index, 1 being that of the packing, placed at the target.
    void ChangeCamera(int index, Vector3 target);
    // Glides back to the view of the board.
    void ResetCamera();

    // How much farther the camera sees than in the scene; packages, bag and background grow with it.
    float ScaleModifier() const { return _boardView.Size / _defaultCameraSize; }
    // The view of the present board, even while another one is shown.
    const CameraData& BoardView() const { return _boardView; }
    Camera& Camera() const { return *_camera; }
    // The point that the screen's camera shows where the board's shows this one.
    Vector3 ConvertToUIPosition(Vector3 point) const;

    void Created() override;
    void LateUpdate() override;
    static void Describe(MemberTable& table);

private:
    Subject<> _onRefitted;

    float GetCameraSize(Vector2 bottomLeft, Vector2 topRight);
    void FollowScreen();

    Handle<Corvanne::Camera> _camera;
    std::vector<VirtualCameraSettings> _virtualCameras; // the board's, then that of the packing
    float _minOrthographicSize = 10.5f;
    float _pivot = 0.5f; // where the board sits between bottom and top
    float _blendSeconds = 0.6f;

    Need<IBoardSession> _session{this};
    Need<Corvanne::Camera, "SystemCameraId"> _uiCamera{this};
    Need<Node, "SafeAreaRoot"> _safeArea{this};
    Vector3 _cameraOrigin; // as the scene has it, like the size
    float _defaultCameraSize = 0;
    CameraData _boardView;
    float _centerOffset = 0;        // from the middle of the board to that of its frame, as seen after the fit
    Vector2 _bottomLeft, _topRight; // of the board that was fitted last
    Vector2 _fittedScreen, _lastScreen;
    int _currentCamera = -1; // the view that was raised last

    // The glide from one view to the next.
    int _shownCamera = -1;
    CameraData _from;
    float _blended = 0;
};

} // namespace Corvanne::Pimbrel

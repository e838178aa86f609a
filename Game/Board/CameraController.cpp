/*
 * Works out how large a view the board needs to fit its frame on the screen, and moves the real
 * camera between prioritised views. GetCameraData computes a fit and remembers its input,
 * ApplyCameraData hands the result to the views, and LateUpdate carries the winning view over to
 * the camera. The same frame step refits the board when the screen changes size. Sizes are half
 * the visible height, and the camera's state at creation is the measure for every fit.
 */
#include "Game/Board/CameraController.hpp"

#include "Engine/Motion/Ease.hpp"
#include "Engine/Time.hpp"
#include "Game/Board/IBoardSession.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CameraController);

namespace {

// They lie on either side of the default priority 0, so a lowered view gives way to an untouched
// one and a raised view beats it.
constexpr int Raised = 20, Lowered = -1;

// What an upright rectangle of the world covers of a screen, in fractions of it.
Rect ViewportOf(const Camera& camera, Vector2 low, Vector2 high)
{
    return Rect::FromCorners(camera.WorldToViewport(low), camera.WorldToViewport(high));
}

} // namespace

void VirtualCameraSettings::Describe(MemberTable& table)
{
    table.Member("ApplyPosition", &VirtualCameraSettings::ApplyPosition);
    table.Member("ApplySize", &VirtualCameraSettings::ApplySize);
    table.Member("Priority", &VirtualCameraSettings::Priority);
    table.Member("Position", &VirtualCameraSettings::Position);
    table.Member("Size", &VirtualCameraSettings::Size);
}

void CameraController::Describe(MemberTable& table)
{
    table.Member("Camera", &CameraController::_camera).Required();
    table.Member("VirtualCameras", &CameraController::_virtualCameras);
    table.Member("MinOrthographicSize", &CameraController::_minOrthographicSize);
    table.Member("Pivot", &CameraController::_pivot).Range(0, 1);
    table.Member("BlendSeconds", &CameraController::_blendSeconds);
}

void CameraController::Created()
{
    // Read before any fit changes the camera; the fit and ScaleModifier count on these staying as
    // they are.
    _defaultCameraSize = _camera->OrthographicSize;
    _cameraOrigin = _camera->GetNode().WorldPosition();
}

// ---- The fit

CameraData CameraController::GetCameraData(Vector2 bottomLeft, Vector2 topRight)
{
    // Kept so that FollowScreen can repeat the fit without a new call from outside.
    _bottomLeft = bottomLeft;
    _topRight = topRight;
    _fittedScreen = Screen::Size();
    float size = GetCameraSize(bottomLeft, topRight); // also finds the offset that the place depends on
    float boardCenter = (bottomLeft.y + topRight.y) / 2, viewHeight = 2 * _defaultCameraSize;
    // A pivot of 0.5 adds nothing. With a default size of 10, a pivot of 0.4 raises the camera by
    // 20 * 0.1 = 2, so the board appears lower.
    float y = boardCenter + viewHeight * (0.5f - _pivot) - _centerOffset;
    CameraData data{{_cameraOrigin.x, y, _cameraOrigin.z}, size};
    // Only the place is set at once; the size reaches the camera through a view in LateUpdate.
    _camera->GetNode().SetWorldPosition(data.Position);
    return data;
}

float CameraController::GetCameraSize(Vector2 bottomLeft, Vector2 topRight)
{
    auto boardRect = _session->BoardRect();
    // Without a board rectangle from the session, the safe area is the frame. Corners 0 and 2 are
    // opposite ones.
    auto corners = (boardRect ? *boardRect : *_safeArea).WorldCorners();
    auto frame = ViewportOf(*_uiCamera, corners[0], corners[2]);

    // The board as the camera shows it where the scene has put it.
    auto view = Vector2{Screen::Size().x / Screen::Size().y, 1} * (2 * _defaultCameraSize);
    // The board's share of the unfitted view: 9 by 10 units in a view of 11.25 by 20 give 0.8 and
    // 0.5.
    Vector2 board{(topRight.x - bottomLeft.x) / view.x, (topRight.y - bottomLeft.y) / view.y};

    // The tighter direction decides, so that the board fits in both. Shares of 0.8 and 0.5 in a
    // frame of 0.64 by 0.5 give 1.25 and 1, so a default size of 10 becomes 12.5.
    float factor = std::max(board.x / frame.width, board.y / frame.height);
    float frameCenter = _cameraOrigin.y + (frame.Center().y - 0.5f) * view.y;
    // The gap is scaled because the fitted view shows that much more. A frame centred 2 above the
    // board's middle, with a factor of 1.5, gives 3; the camera goes down by 3 and the board
    // appears higher.
    _centerOffset = (frameCenter - (bottomLeft.y + topRight.y) / 2) * factor;
    return std::max(_defaultCameraSize * factor, _minOrthographicSize);
}

void CameraController::ApplyCameraData(const CameraData& data)
{
    // The scenery is fitted to the new board at once: a glide to it goes on as seen from there.
    if (_boardView.Size > 0 && _blended < _blendSeconds) {
        float growth = data.Size / _boardView.Size;
        // The start of the glide keeps its relation to the board's view. If that grows from 10 to
        // 12, a start 5 away with size 15 becomes one 6 away with size 18.
        _from = {data.Position + (_from.Position - _boardView.Position) * growth, _from.Size * growth};
    }
    for (auto& camera : _virtualCameras) {
        if (camera.ApplyPosition)
            camera.Position = data.Position;
        if (camera.ApplySize)
            camera.Size = data.Size;
    }
    // Comes last, since the rescaling above needs the previous view.
    _boardView = data;
}

void CameraController::FollowScreen()
{
    // The HUD takes its new shape in the frame in which the screen does.
    auto screen = Screen::Size();
    // True once two frames in a row report the same size, so a screen that is still being resized
    // isn't refitted at every step.
    bool isSettled = screen == std::exchange(_lastScreen, screen);
    // A zero fitted screen means that no board has been fitted yet.
    if (_fittedScreen == Vector2{} || screen == _fittedScreen || !isSettled)
        return;
    ApplyCameraData(GetCameraData(_bottomLeft, _topRight));
    // Only while the board's view is shown; a raised view keeps its glide.
    if (_currentCamera < 0 || _virtualCameras[_currentCamera].Priority == Lowered)
        _shownCamera = -1; // no gliding
    // Told after the new data is applied, so listeners already get the new ScaleModifier and
    // BoardView.
    _onRefitted();
}

// ---- The views

void CameraController::ChangeCamera(int index, Vector3 target)
{
    // Tested before anything changes, so a bad index leaves the present view raised.
    if (index < 0 || index >= std::ssize(_virtualCameras))
        throw std::out_of_range("Not found virtual cam with index " + std::to_string(index));
    // Lowering comes before raising: when the same index is asked for again, the other order would
    // leave it lowered.
    if (_currentCamera >= 0)
        _virtualCameras[_currentCamera].Priority = Lowered;
    _currentCamera = index;
    _virtualCameras[index].Position = target;
    _virtualCameras[index].Priority = Raised;
}

void CameraController::ResetCamera()
{
    // The index is kept; FollowScreen tells from the lowered priority that the view is no longer
    // in use.
    if (_currentCamera >= 0)
        _virtualCameras[_currentCamera].Priority = Lowered;
}

void CameraController::LateUpdate()
{
    // Comes first so that a refit takes effect in this same frame.
    FollowScreen();
    // Among equal priorities the earliest view in the list wins.
    auto live = std::ranges::max_element(_virtualCameras, {}, &VirtualCameraSettings::Priority);
    if (live == _virtualCameras.end())
        return;
    int index = static_cast<int>(live - _virtualCameras.begin());
    auto& node = _camera->GetNode();
    if (index != _shownCamera) {
        _blended = _shownCamera < 0 ? _blendSeconds : 0; // without a view before it there is nothing to glide from
        // Taken from the camera itself, so a glide that is interrupted goes on from where it
        // stands.
        _from = {node.WorldPosition(), _camera->OrthographicSize};
        _shownCamera = index;
    }
    _blended = std::min(_blended + Time::Delta(), _blendSeconds);
    // With 0.6 seconds, 0.3 gives a part of 0.5, and sizes 10 and 15 give 12.5. At the end the
    // part stays 1, so the camera follows changes of the view at once. A time of zero jumps there
    // without dividing.
    float part = _blendSeconds > 0 ? Evaluate(Ease::SineInOut, _blended / _blendSeconds) : 1;
    // The depth is that of the scene; a view's own z has no effect.
    node.SetWorldPosition({Lerp(_from.Position, live->Position, part).Flat(), _cameraOrigin.z});
    _camera->OrthographicSize = Lerp(_from.Size, live->Size, part);
}

Vector3 CameraController::ConvertToUIPosition(Vector3 point) const
{
    // Both cameras are linked by the fraction of the screen: what the board's camera shows at
    // (0.5, 0.25) is looked up at (0.5, 0.25) in the other.
    return _uiCamera->ViewportToWorld(_camera->WorldToViewport(point));
}

} // namespace Corvanne::Pimbrel

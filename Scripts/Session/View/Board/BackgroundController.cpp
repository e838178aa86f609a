/*
 * Fits the background picture to the camera's view and places it at the upper edge. The work is
 * put off to the end of the frame, after Initialize as well as after each refit of the camera, so
 * that it measures the camera in its new place.
 */
#include "Scripts/Session/View/Board/BackgroundController.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Scripts/Session/IBoardSession.hpp"
#include "Scripts/Session/Utils/CameraController.hpp"
#include "Scripts/Session/View/ViewAssets/ViewAssetsContainer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BackgroundController);

void BackgroundController::Describe(MemberTable& table)
{
    table.Member("Background", &BackgroundController::_background).Required();
}

void BackgroundController::Construct()
{
    // Kept as the base for every later fit: ApplyBackground overwrites the node's scale, and
    // starting from that result would multiply the factors again.
    _scale = _background->GetNode().LocalScale();
    UntilDestroyed() += _cameraController->OnRefitted().Subscribe([this] { Detach(Refit()); });
}

Task<> BackgroundController::Refit()
{
    if (co_await TryEndOfFrame(DestroyToken()))
        ApplyBackground();
}

void BackgroundController::Initialize() { Detach(InitializeAsync()); }

Task<> BackgroundController::InitializeAsync()
{
    // The camera takes its new place later in this frame.
    if (!co_await TryEndOfFrame(DestroyToken()))
        co_return;
    try {
        ApplyBackground();
    } catch (...) {
        Log::Exception(std::current_exception(), "The board has no background"); // and is played all the same
    }
    // Reached after a failed picture too, so that whoever waits for the signal can go on.
    std::exchange(_initialized, {}).TrySet();
}

void BackgroundController::ApplyBackground()
{
    auto& node = _background->GetNode();
    auto& camera = _cameraController->Camera();
    _background->Sprite = _viewAssets->GetBackgroundView(_session->CurrentMode());
    auto scale = _scale * _cameraController->ScaleModifier();
    // The picture is made for phones: on a tablet it grows until it fills the view.
    auto width = _background->LocalBounds().width * scale.x;
    // For a view 10 wide and a picture 8 wide the factor is 1.25. For a picture 12 wide it stays
    // 1, so the picture is not shrunk to the view.
    node.SetLocalScale(scale * std::max(1.f, camera.ViewSize().x / width));
    auto top = camera.ViewportToWorld({0.5f, 1});
    node.SetWorldPosition({node.WorldPosition().x, top.y, node.WorldZ()});
}

} // namespace Corvanne::Pimbrel

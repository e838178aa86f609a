#include "Game/Board/BackgroundController.hpp"

#include "Engine/Render/SpriteRenderer.hpp"
#include "Engine/Render/Textures.hpp"
#include "Engine/Screen.hpp"
#include "Game/Board/CameraController.hpp"
#include "Game/Board/IBoardSession.hpp"
#include "Game/Board/ViewAssetsContainer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(BackgroundController);

void BackgroundController::Describe(MemberTable& table)
{
    table.Member("Background", &BackgroundController::_background).Required();
}

void BackgroundController::Construct()
{
    _scale = _background->GetNode().LocalScale();
    UntilDestroyed() += _cameraController->OnRefitted().Subscribe([this] { ApplyBackground(); });
    Detach(PreparePicture());
}

// Another thread makes it while the first board is set up. However far the camera will see, it is as large on the
// screen as the scene has it.
Task<> BackgroundController::PreparePicture()
{
    auto picture = _viewAssets->GetBackgroundView(_session->CurrentMode());
    auto screen = Screen::Size();
    float unit = screen.y / (2 * _cameraController->Camera().OrthographicSize * Sprite::UnitsPerWorldUnit);
    auto size = picture.NaturalSize() * _scale * unit;
    co_await Textures::Preload(picture.Path, size * std::max(1.f, screen.x / size.x));
}

void BackgroundController::Initialize()
{
    try {
        ApplyBackground();
    } catch (...) {
        Log::Exception(std::current_exception(), "The board has no background"); // and is played all the same
    }
    std::exchange(_initialized, {}).TrySet();
}

void BackgroundController::ApplyBackground()
{
    auto& node = _background->GetNode();
    auto& view = _cameraController->BoardView();
    _background->Sprite = _viewAssets->GetBackgroundView(_session->CurrentMode());
    auto scale = _scale * _cameraController->ScaleModifier();
    // The picture is made for phones: on a tablet it grows until it fills the view.
    auto width = _background->LocalBounds().width * scale.x;
    auto viewWidth = 2 * view.Size * Screen::Size().x / Screen::Size().y;
    node.SetLocalScale(scale * std::max(1.f, viewWidth / width));
    node.SetWorldPosition({node.WorldPosition().x, view.Position.y + view.Size, node.WorldZ()});
}

} // namespace Corvanne::Pimbrel

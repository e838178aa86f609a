/*
 * Covers the panel's background with a blurred picture of the screen, taken during initialization
 * and handed back when the panel is taken down.
 */
#include "Game/Popups/LoadingPanelBlur.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(LoadingPanelBlur);

void LoadingPanelBlur::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("BlurImage", &LoadingPanelBlur::_blurImage).Required();
}

void LoadingPanelBlur::Initialize()
{
    _blurImage->GetNode().SetActive(false);
    AddInitializer([this] { return SetupBlur(); });
    Panel::Initialize();
}

Task<> LoadingPanelBlur::SetupBlur()
{
    for (auto& animator : _animators)
        animator.ShowConfig.UseInstance = animator.HideConfig.UseInstance = true;
    // Held until the method returns, so the panel's own node stays out of the picture taken on the
    // next line.
    auto leftOut = Core::ScreenBlur::LeaveOut(GetNode());
    _blurImage->Sprite = _screenBlur->CaptureScreenshotAndBlurIt();
    _blurImage->GetNode().SetActive(true);
    return FinishedTask();
}

void LoadingPanelBlur::DeInitialize()
{
    // The exchange empties the image as it hands the sprite over, so a second call finds nothing
    // to release.
    if (_blurImage->Sprite)
        _screenBlur->Release(std::exchange(_blurImage->Sprite, {}));
    Panel::DeInitialize();
}

} // namespace Corvanne::Pimbrel

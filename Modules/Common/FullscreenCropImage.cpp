/*
 * Gives the parent node the size of the popups' root and lets the picture cover it, cut at the
 * edges where the proportions differ.
 */
#include "Modules/Common/FullscreenCropImage.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(FullscreenCropImage);

void FullscreenCropImage::Describe(MemberTable& table)
{
    table.Member("Parent", &FullscreenCropImage::_parent).Required();
    table.Member("Image", &FullscreenCropImage::_image).Required();
}

void FullscreenCropImage::Construct()
{
    if (!_systemPopupsRoot)
        return;
    auto screen = _systemPopupsRoot->LocalRect();
    _parent->Rect().Size = {screen.width, screen.height};
}

void FullscreenCropImage::SetSprite(const Sprite& sprite)
{
    // The height is a divisor below, so a picture without one is ignored. One of 200 by 100 gives
    // a ratio of 2.
    auto size = sprite.NaturalSize();
    if (!IsAlive() || size.y <= 0)
        return;
    _image->Sprite = sprite;
    auto& fitter = Require<AspectFitter>();
    fitter.Mode = AspectMode::CoverParent;
    fitter.Ratio = size.x / size.y;
}

} // namespace Corvanne::Pimbrel

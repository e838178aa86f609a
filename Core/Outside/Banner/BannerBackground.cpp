/*
 * Lays out and colours the strip behind the banner. The setters keep their values in fields and
 * apply them at once; Enabled applies the kept ones again.
 */
#include "Core/Outside/Banner/BannerBackground.hpp"

#include "Engine/Screen.hpp"
#include "SceneUtilities/DeviceTypeChecker.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BannerBackground);

void BannerBackground::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("Background", &BannerBackground::_background).Required();
    table.Member("Close", &BannerBackground::_close).Required();
    table.Member("BackgroundClose", &BannerBackground::_backgroundClose).Required();
    table.Member("BackgroundCloseTabletScale", &BannerBackground::_backgroundCloseTabletScale);
}

void BannerBackground::Enabled()
{
    Panel::Enabled();
    UpdateColors();
    UpdateHeight();
}

void BannerBackground::SetHeight(float height)
{
    _height = height;
    UpdateHeight();
}

void BannerBackground::SetColor(Color background, Color close)
{
    _colorBackground = background;
    _colorClose = close;
    UpdateColors();
}

void BannerBackground::SetVisibleCloseBannerButton(bool isVisible) { _backgroundClose->GetNode().SetActive(isVisible); }

void BannerBackground::UpdateHeight()
{
    auto& strip = _background->GetNode().Rect();
    strip.AnchorMin = {0, 0};
    // The strip spans the full width and rises from the very bottom, so the safe area's lower
    // margin is added to the height. With a margin of 34, a height of 150 and a screen 1840 high,
    // it ends at 184 / 1840 = 0.1.
    strip.AnchorMax = {1, (Screen::SafeArea().y + _height) / Screen::Size().y};
    if (Utilities::DeviceTypeChecker::IsTablet())
        _backgroundClose->GetNode().SetLocalScale({_backgroundCloseTabletScale, _backgroundCloseTabletScale});
}

void BannerBackground::UpdateColors()
{
    // The backing of the cross shares the strip's colour; only the cross itself has its own.
    _background->Color = _backgroundClose->Color = _colorBackground;
    _close->Color = _colorClose;
}

} // namespace Corvanne::Core

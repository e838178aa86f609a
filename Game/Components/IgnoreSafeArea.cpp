/*
 * Pushes the lower and upper edges out by the strips that the safe area leaves free, measured in
 * canvas units.
 */
#include "Game/Components/IgnoreSafeArea.hpp"

#include "Engine/Render/Canvas.hpp"
#include "Engine/Screen.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(IgnoreSafeArea);

void IgnoreSafeArea::Describe(MemberTable& table) { table.Member("ApplyOnStart", &IgnoreSafeArea::_applyOnStart); }

void IgnoreSafeArea::Started()
{
    if (_applyOnStart)
        ApplySize();
}

void IgnoreSafeArea::ApplySize()
{
    auto canvas = Canvas::Root(GetNode());
    if (!canvas)
        throw std::runtime_error(Place() + " has to stand on a canvas");
    auto safe = Screen::SafeArea();
    float unit = canvas->GetNode().LocalRect().height / Screen::Size().y; // canvas units a pixel
    float above = Screen::Size().y - safe.y - safe.height;
    // Negative insets reach outwards. With 2000 pixels shown as 1000 units, a safe area from 40
    // with height 1860 leaves 40 below and 100 above, which gives -20 and -100 * 0.5 = -50.
    GetNode().Rect() = RectTransform::Stretch(0, -safe.y * unit, 0, -above * unit);
}

} // namespace Corvanne::Pimbrel

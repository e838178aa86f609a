#include "Core/Panels/Components/PopupShade.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(PopupShade);

namespace {

// On the screen now, the newest last.
std::vector<PopupShade*>& Shown()
{
    static std::vector<PopupShade*> shown;
    return shown;
}

} // namespace

void PopupShade::Awake()
{
    _group = Require<CanvasGroup>();
    _image = Require<Image>();
}

void PopupShade::Enabled() { Shown().push_back(this); }
void PopupShade::Disabled() { std::erase(Shown(), this); }

void PopupShade::LateUpdate()
{
    auto next = std::ranges::find(Shown(), this) + 1;
    if (_image->Color.a != _shownAlpha) // a campaign chooses its own
        _alpha = _image->Color.a;
    _image->Color.a = _shownAlpha = _alpha * (next == Shown().end() ? 1 : 1 - (*next)->_group->Alpha);
}

} // namespace Corvanne::Core

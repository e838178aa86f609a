#pragma once

#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/Image.hpp"

namespace Corvanne::Core {

// The dark sheet behind a popup. Under a second popup it gives way to that one's sheet, so that the screen behind both
// never gets darker than behind one.
class PopupShade final : public Component {
public:
    void Awake() override;
    void Enabled() override;
    void LateUpdate() override;
    void Disabled() override;
    static void Describe(MemberTable&) {}

private:
    Handle<CanvasGroup> _group; // fades with the popup
    Handle<Image> _image;
    float _alpha = 1;       // alone on the screen
    float _shownAlpha = -1; // at present
};

} // namespace Corvanne::Core

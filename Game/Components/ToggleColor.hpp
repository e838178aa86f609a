#pragma once

#include "Engine/Render/Graphic.hpp"

namespace Corvanne::Pimbrel {

// Gives a picture one colour while the toggle beside it is on, and another one while it is off.
class ToggleColor final : public Component {
public:
    void Toggle(bool value);

    void Created() override;
    static void Describe(MemberTable& table);

private:
    Color _onColor, _offColor;
    Handle<Graphic> _background;
};

} // namespace Corvanne::Pimbrel

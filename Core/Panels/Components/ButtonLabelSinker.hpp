#pragma once

#include "Engine/Widgets/Selectable.hpp"

namespace Corvanne::Core {

// Lets what is written on a button sink with it while it is pressed.
class ButtonLabelSinker final : public Component {
public:
    Handle<Node> Content;
    float Depth = 10;

    void LateUpdate() override;
    void Disabled() override { Sink(false); }
    static void Describe(MemberTable& table);

private:
    void Sink(bool pressed);
    bool _pressed = false;
};

} // namespace Corvanne::Core

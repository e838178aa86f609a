#pragma once

#include "Engine/Widgets/Selectable.hpp"

namespace Corvanne::Core {

// Lets what is written on a button sink with it while it is pressed.
class ButtonLabelSinker final : public Engine::Component {
public:
    Engine::Handle<Engine::Node> Content;
    float Depth = 10;

    void LateUpdate() override;
    void Disabled() override { Sink(false); }
    static void Describe(Engine::MemberTable& table);

private:
    void Sink(bool pressed);
    bool _pressed = false;
};

} // namespace Corvanne::Core

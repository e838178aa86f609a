#pragma once

#include "Engine/Widgets/Toggle.hpp"

namespace Corvanne::Core {

// Shows one node while the toggle beside it is on, and another one while it is off.
class SceneObjectToggle final : public Component {
public:
    void Toggle(bool value);

    void Created() override;
    static void Describe(MemberTable& table);

private:
    Handle<Node> _on, _off;
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Pimbrel {

// A tap on one button does what another button does, even while that one can't be used.
class ButtonClickInvokeTransferer final : public Component {
public:
    void Started() override;
    static void Describe(MemberTable& table);

private:
    Handle<Button> _buttonToTap, _buttonToInvoke;
};

} // namespace Corvanne::Pimbrel

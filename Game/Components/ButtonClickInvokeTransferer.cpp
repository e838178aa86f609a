/*
 * Listens to one button and clicks the other in code, until this component is destroyed.
 */
#include "Game/Components/ButtonClickInvokeTransferer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ButtonClickInvokeTransferer);

void ButtonClickInvokeTransferer::Describe(MemberTable& table)
{
    table.Member("ButtonToTap", &ButtonClickInvokeTransferer::_buttonToTap).Required();
    table.Member("ButtonToInvoke", &ButtonClickInvokeTransferer::_buttonToInvoke).Required();
}

void ButtonClickInvokeTransferer::Started()
{
    UntilDestroyed() += _buttonToTap->Clicked().Subscribe([this] {
        // Checked at each tap, since the second button may be gone by then; the tap then does
        // nothing.
        if (_buttonToInvoke)
            _buttonToInvoke->Click();
    });
}

} // namespace Corvanne::Pimbrel

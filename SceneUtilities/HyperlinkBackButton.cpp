/*
 * Passes each click of its node's button on to the referenced opener with a default-made event,
 * which is enough because the opener takes the pointer's position from the event system.
 */
#include "SceneUtilities/HyperlinkBackButton.hpp"

#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Utilities {

SCENE_COMPONENT(HyperlinkBackButton);

void HyperlinkBackButton::Describe(MemberTable& table)
{
    table.Member("HyperlinkOpener", &HyperlinkBackButton::_hyperlinkOpener).Required();
}

void HyperlinkBackButton::Awake()
{
    UntilDestroyed() += Require<Button>().Clicked().Subscribe([this] {
        PointerEvent event;
        if (_hyperlinkOpener)
            _hyperlinkOpener->OnPointerClick(event);
    });
}

} // namespace Corvanne::Utilities

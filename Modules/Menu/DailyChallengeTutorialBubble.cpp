/*
 * Sends the player to the daily challenge screen through the tab bar when its button is clicked,
 * so the bar must be loaded by then.
 */
#include "Modules/Menu/DailyChallengeTutorialBubble.hpp"

#include "Core/App/TabBar/TabBarPanel.hpp"
#include "Engine/Widgets/Button.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeTutorialBubble);

void DailyChallengeTutorialBubble::Construct()
{
    UntilDestroyed() += Require<Button>().Clicked().Subscribe(
        [this] { _tabBar->GetPanel()->NavigateTo(PanelIds::DailyChallenge, true); });
}

} // namespace Corvanne::Pimbrel

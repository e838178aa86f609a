/*
 * Lets controls in a scene end an order with a win or a loss. Both methods pass a flag to the
 * order player, which handles the result.
 */
#include "Modules/Gameplay/Panels/GameplayPimbrelMechanicPanel.hpp"

#include "Modules/Gameplay/OrderPlayer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(GameplayPimbrelMechanicPanel);

void GameplayPimbrelMechanicPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    // Scenes find the methods by these strings, so they must match the names used there.
    table.Method("OnSuccess", &GameplayPimbrelMechanicPanel::OnSuccess);
    table.Method("OnFail", &GameplayPimbrelMechanicPanel::OnFail);
}

void GameplayPimbrelMechanicPanel::OnSuccess() { Order->OnGameplayResult(true); }
void GameplayPimbrelMechanicPanel::OnFail() { Order->OnGameplayResult(false); }

} // namespace Corvanne::Pimbrel

/*
 * Registers the daily challenge panel as a scene component; its behaviour is inherited.
 */
#include "Modules/Gameplay/Panels/DailyChallengeGameplayMechanicPanel.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeGameplayMechanicPanel);

} // namespace Corvanne::Pimbrel

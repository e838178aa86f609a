/*
 * Makes the shift booster available once the player's highest level reaches the configured one,
 * that level included.
 */
#include "Game/Session/Boosters/ShiftBoosterButton.hpp"

#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ShiftBoosterButton);

bool ShiftBoosterButton::IsAvailable() const { return _progress->MaxLevel() >= _config->TransferShowLevel; }

} // namespace Corvanne::Pimbrel

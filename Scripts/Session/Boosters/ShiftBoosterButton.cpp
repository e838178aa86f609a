/*
 * Makes the shift booster available from TransferShowLevel on, that level included: if it is 8, a
 * MaxLevel of 8 is enough.
 */
#include "Scripts/Session/Boosters/ShiftBoosterButton.hpp"

#include "Scripts/Configs/PimbrelGameplayConfig.hpp"
#include "Scripts/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(ShiftBoosterButton);

bool ShiftBoosterButton::IsAvailable() const { return _progress->MaxLevel() >= _config->TransferShowLevel; }

} // namespace Corvanne::Pimbrel

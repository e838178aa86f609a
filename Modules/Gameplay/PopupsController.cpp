/*
 * Each call looks up the popup registered last, so hiding and restoring may reach different ones.
 */
#include "Modules/Gameplay/PopupsController.hpp"

namespace Corvanne::Pimbrel {

void PopupsController::TemporaryHideLastPopup()
{
    if (!_popupStack.empty())
        _popupStack.back()->TemporaryHide();
}

void PopupsController::RestoreLastPopup()
{
    if (!_popupStack.empty())
        _popupStack.back()->Restore();
}

} // namespace Corvanne::Pimbrel

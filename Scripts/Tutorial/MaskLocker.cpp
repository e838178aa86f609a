/*
 * Ties the lock to the background mask: both go on and off together.
 */
#include "Scripts/Tutorial/MaskLocker.hpp"

#include "Scripts/Tutorial/BackgroundMaskController.hpp"

namespace Corvanne::Pimbrel {

void MaskLocker::ApplyMask()
{
    _isLocked = true;
    _background->Show();
}

void MaskLocker::ClearMask()
{
    _isLocked = false;
    _background->Hide();
}

} // namespace Corvanne::Pimbrel

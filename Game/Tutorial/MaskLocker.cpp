/*
 * Keeps the lock flag and the background in step: both change in the same call.
 */
#include "Game/Tutorial/MaskLocker.hpp"

#include "Game/Tutorial/BackgroundMaskController.hpp"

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

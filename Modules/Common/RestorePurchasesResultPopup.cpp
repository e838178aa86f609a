/*
 * Chooses the message by the outcome of a restore and leaves the title and button keys as they
 * were.
 */
#include "Modules/Common/RestorePurchasesResultPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(RestorePurchasesResultPopup);

void RestorePurchasesResultPopup::Describe(MemberTable& table)
{
    using P = RestorePurchasesResultPopup;
    CommonInfoPopup::Describe(table);
    table.Member("SuccessKey", &P::_successKey);
    table.Member("NothingKey", &P::_nothingKey);
}

void RestorePurchasesResultPopup::Configure(Core::RestorePurchasesResult result)
{
    using enum Core::RestorePurchasesResult;
    // After NothingRestore, a later failure keeps the "nothing" message. The base call is
    // qualified because this overload hides the base's Configure.
    if (result == RestoreSuccessful || result == NothingRestore)
        CommonInfoPopup::Configure(_titleKey, result == RestoreSuccessful ? _successKey : _nothingKey, _buttonKey);
}

} // namespace Corvanne::Pimbrel

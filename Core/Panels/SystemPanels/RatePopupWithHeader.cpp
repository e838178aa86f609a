/*
 * Adds a translated header and a translated label for the refusing button to the rating popup. The
 * base class runs first in both methods, so its members and its rate button keep working as
 * before.
 */
#include "Core/Panels/SystemPanels/RatePopupWithHeader.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(RatePopupWithHeader);

void RatePopupWithHeader::Describe(MemberTable& table)
{
    using P = RatePopupWithHeader;
    RatePopup::Describe(table);
    table.Member("Header", &P::_header).Required();
    table.Member("NoButton", &P::_noButton).Required();
    table.Member("HeaderKey", &P::_headerKey);
    table.Member("NoButtonKey", &P::_noButtonKey);
}

void RatePopupWithHeader::Initialize()
{
    RatePopup::Initialize();
    _header->Text = _localizer->Translate(_headerKey);
    _noButton->Text = _localizer->Translate(_noButtonKey);
}

} // namespace Corvanne::Core

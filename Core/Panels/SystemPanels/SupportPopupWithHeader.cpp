/*
 * Adds a translated header to the support popup, whose own Initialize() runs first and connects
 * the buttons. The key can be set through the member table.
 */
#include "Core/Panels/SystemPanels/SupportPopupWithHeader.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SupportPopupWithHeader);

void SupportPopupWithHeader::Describe(MemberTable& table)
{
    SupportPopup::Describe(table);
    table.Member("Header", &SupportPopupWithHeader::_header).Required();
    table.Member("HeaderKey", &SupportPopupWithHeader::_headerKey);
}

void SupportPopupWithHeader::Initialize()
{
    SupportPopup::Initialize();
    _header->Text = _localizer->Translate(_headerKey);
}

} // namespace Corvanne::Core

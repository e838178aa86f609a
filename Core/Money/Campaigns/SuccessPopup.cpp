/*
 * Adds a campaign request to the popup's close button; the request is detached, so hiding doesn't
 * wait for its result.
 */
#include "Core/Money/Campaigns/SuccessPopup.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SuccessPopup);

void SuccessPopup::Describe(MemberTable& table)
{
    Popup::Describe(table);
    table.Member("CloseCampaignSpot", &SuccessPopup::_closeCampaignSpot);
}

void SuccessPopup::HideByCloseButton()
{
    Popup::HideByCloseButton();
    if (!_closeCampaignSpot.empty())
        Detach(_quellonService->RequestCampaign(_closeCampaignSpot));
}

} // namespace Corvanne::Core

/*
 * Records what came of the e-mail popup: logs that it was shown, stores the address and logs it as
 * sent once the result is Applied, and logs a close for other results.
 */
#include "Core/Offers/Email/EmailProcessor.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/ShopEvents.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Offers/Email/EmailPopup.hpp"

namespace Corvanne::Core {

void EmailProcessor::PreprocessShow() { _analytics->LogEvent(EmailPopupShownEvent()); }

Task<> EmailProcessor::ProcessPurchase(CreativePanel& panel, Orbisk::ProductPtr, Orbisk::CampaignWithCreativePtr,
                                       CampaignResult result)
{
    auto popup = dynamic_cast<EmailPopup*>(&panel);
    if (!popup || result != CampaignResult::Applied)
        return FinishedTask();
    TellSdk([&] { Orbisk::OrbiskManager::SetUserEmail(popup->Email()); });
    _commonProfile->Email = popup->Email();
    _analytics->LogEvent(EmailPopupSentEvent());
    // Set before the thanks are shown, so that the purchase itself doesn't close the popup;
    // without a purchased state SetPurchasedState hides it instead.
    popup->CloseAfterPurchase = false;
    popup->SetPurchasedState();
    return FinishedTask();
}

void EmailProcessor::PostprocessHide(CampaignResult result)
{
    if (result != CampaignResult::Applied)
        _analytics->LogEvent(EmailPopupClosedEvent());
}

} // namespace Corvanne::Core

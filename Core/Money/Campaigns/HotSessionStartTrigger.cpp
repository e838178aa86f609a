/*
 * Waits for focus to come back and then asks for the hot-session campaign, skipping the request if
 * a campaign was running when focus was lost.
 */
#include "Core/Money/Campaigns/HotSessionStartTrigger.hpp"

#include "Core/Money/Campaigns/SessionStartParams.hpp"

namespace Corvanne::Core {

Task<> HotSessionStartTrigger::InitializeAsync(std::stop_token)
{
    AddDisposer(_relay->OnEventFired().Subscribe([this](AppEventType event) {
        if (event == AppEventType::FocusLost)
            _hadCampaign = _quellon->AnyCampaignInProgress();
        if (event == AppEventType::FocusGain)
            OnFocusGain();
    }));
    return FinishedTask();
}

void HotSessionStartTrigger::OnFocusGain()
{
    if (!_profile->PauseTime || _profile->PauseTime == _answeredPause || !_quellon->SessionStarted() || _hadCampaign)
        return;
    // Noted before the request goes out, so that another focus gain with the same PauseTime asks
    // for nothing more.
    _answeredPause = _profile->PauseTime;
    Detach(_quellon->RequestCampaign(_config->HotSessionStartedEvent,
                                     SessionStartParams(*_profile, *_config, _links->DeepLink())));
}

} // namespace Corvanne::Core

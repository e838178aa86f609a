/*
 * Syncs campaigns when the game regains focus, unless one was in progress when focus was lost and
 * the absence was short.
 */
#include "Core/Money/Campaigns/FocusSync.hpp"

#include "CampaignSdk/OrbiskManager.hpp"

namespace Corvanne::Core {

Task<> FocusSync::InitializeAsync(std::stop_token)
{
    AddDisposer(_relay->OnEventFired().Subscribe([this](AppEventType event) {
        if (event == AppEventType::FocusLost)
            _hadCampaign = _quellon->AnyCampaignInProgress();
        if (event == AppEventType::FocusGain)
            OnFocusGain();
    }));
    return FinishedTask();
}

void FocusSync::OnFocusGain()
{
    auto& left = _profile->PauseTime;
    // Without a pause time the absence counts as 0 seconds, so with a campaign in progress any
    // positive threshold prevents the sync.
    auto away = left ? (Utilities::DateTime(Time::UtcNow()) - *left).TotalSeconds() : 0;
    if (!Orbisk::OrbiskManager::Initialized() || (_hadCampaign && away < _config->ForceSyncOnFocusAfter))
        return;
    _networkTime->MarkAsUnprotected();
    Orbisk::OrbiskManager::Sync();
}

} // namespace Corvanne::Core

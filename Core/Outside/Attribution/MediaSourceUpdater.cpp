/*
 * Passes the device id and each attribution report on to the campaign SDK as they arrive. What
 * comes while that SDK isn't initialized is passed over, not kept.
 */
#include "Core/Outside/Attribution/MediaSourceUpdater.hpp"

#include "CampaignSdk/OrbiskManager.hpp"
#include "Core/Money/Campaigns/QuellonInitializer.hpp"
#include "Core/Outside/Attribution/IAttribution.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

Task<> MediaSourceUpdater::InitializeAsync(std::stop_token)
{
    // Attribution is optional here; without it there is nothing to follow, and the service still
    // finishes.
    if (!_attribution)
        return FinishedTask();
    AddDisposer(_attribution->AdId().Subscribe([](auto& id) {
        if (!id.empty() && OrbiskManager::Initialized())
            OrbiskManager::SetAdjustId(id);
    }));
    AddDisposer(_attribution->AttributionInfo().Subscribe([](auto& info) {
        if (info && OrbiskManager::Initialized())
            OrbiskManager::SetMediaSource(info->NetworkName, info->CampaignName, info->AdGroup);
    }));
    return FinishedTask();
}

} // namespace Corvanne::Core

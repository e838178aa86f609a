#pragma once

#include "CampaignSdk/OrbiskManager.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Core {

// Tells the campaign SDK something. A report that fails stops nothing, and without the SDK nobody hears of it.
//
//     TellSdk([&] { OrbiskManager::TrackImpression(campaign->Type); });
template <class Report>
void TellSdk(Report report)
{
    if (!Orbisk::OrbiskManager::Initialized())
        return;
    try {
        report();
    } catch (...) {
        Log::Exception(std::current_exception(), "A report to the campaign SDK");
    }
}

} // namespace Corvanne::Core

/*
 * Passes on updates from whichever feature source is current to one lasting event, checking every
 * frame whether the source was exchanged.
 */
#include "CampaignSdk/Features.hpp"

#include "Engine/Flows/FrameLoop.hpp"

namespace Corvanne::Orbisk {

void OrbiskManager::Features::Initialize()
{
    Follow();
    _watch = FrameLoop::Every(FramePhase::Update, Follow);
}

void OrbiskManager::Features::Follow()
{
    auto source = Source("Features");
    // The weak pointer compares identity without keeping an old source alive.
    if (source == _followed.lock())
        return;
    _followed = source;
    _updates = source->OnUpdate().Subscribe([] { _onFeaturesUpdated(); });
}

void OrbiskManager::Features::Reset()
{
    _onFeaturesUpdated.Clear();
    _watch.Dispose();
}

} // namespace Corvanne::Orbisk

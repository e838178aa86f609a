/*
 * Mutes music and sounds while at least one subscription from DisableAudio is held. The
 * subscriptions share one object, which saves both states when made and writes them back when the
 * last holder lets go.
 */
#include "Core/App/Audio/AudioTemporaryMuter.hpp"

#include "Core/App/Profile/CommonProfile.hpp"

#include <memory>

namespace Corvanne::Core {

namespace {

// One mute, held by all its users together.
struct DisposableAudio {
    explicit DisposableAudio(CommonProfile& profile) : profile(profile), music(profile.Music), sounds(profile.Sounds)
    {
        for (auto channel : {&profile.Music, &profile.Sounds})
            if (*channel == AudioState::Enabled)
                *channel = AudioState::TemporaryMuted;
    }
    ~DisposableAudio()
    {
        profile.Music = music;
        profile.Sounds = sounds;
    }
    CommonProfile& profile;
    AudioState music, sounds;
};

std::weak_ptr<DisposableAudio> current;

} // namespace

Engine::Subscription AudioTemporaryMuter::DisableAudio(CommonProfile& profile)
{
    auto mute = current.lock();
    // A second user joins the running mute; a new one would save TemporaryMuted as the state to
    // restore.
    if (!mute)
        current = mute = std::make_shared<DisposableAudio>(profile);
    return Engine::Subscription([mute]() mutable { mute.reset(); });
}

} // namespace Corvanne::Core

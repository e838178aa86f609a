#include "Core/Base/Audio/AudioTemporaryMuter.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"

#include <memory>

namespace Corvanne::Core {

namespace {

// One mute, held by all its users together.
struct DisposableAudio {
    explicit DisposableAudio(CommonProfile& muted) : profile(Share(muted)), music(muted.Music), sounds(muted.Sounds)
    {
        for (auto channel : {&muted.Music, &muted.Sounds})
            if (*channel == AudioState::Enabled)
                *channel = AudioState::TemporaryMuted;
    }
    ~DisposableAudio()
    {
        profile->Music = music;
        profile->Sounds = sounds;
    }
    std::shared_ptr<CommonProfile> profile;
    AudioState music, sounds;
};

std::weak_ptr<DisposableAudio> current;

} // namespace

Subscription AudioTemporaryMuter::DisableAudio(CommonProfile& profile)
{
    auto mute = current.lock();
    if (!mute || mute->profile.get() != &profile) // a forgotten mute may outlive a restart of the game
        current = mute = std::make_shared<DisposableAudio>(profile);
    return Subscription([mute]() mutable { mute.reset(); });
}

} // namespace Corvanne::Core

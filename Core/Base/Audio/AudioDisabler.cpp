/*
 * Ties the Mute flag of the node's AudioSource to the profile's music or sound switch for as long
 * as the component lives.
 */
#include "Core/Base/Audio/AudioDisabler.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Log.hpp"
#include "Engine/Scene/Node.hpp"
#include "Engine/Sound/AudioSource.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(AudioDisabler);

void AudioDisabler::Describe(MemberTable& table) { table.Member("Channel", &AudioDisabler::Channel); }

void AudioDisabler::Construct()
{
    auto& source = Require<AudioSource>();
    // Channel may hold a number that matches no member; without this check it would be treated as
    // Music.
    if (!Utilities::FindEnumEntry(Channel))
        return Log::Error(fmt::format("{}: Unexpected type of sound {}", Place(), std::to_underlying(Channel)));
    auto& channel = Channel == SoundType::Sounds ? _profile->Sounds : _profile->Music;
    UntilDestroyed() += channel.Subscribe([&source](AudioState state) { source.Mute = IsMuted(state); });
    Log::Error(Place() + ": Use new AudioService instead");
}

} // namespace Corvanne::Core

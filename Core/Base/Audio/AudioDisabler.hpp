#pragma once

#include "Core/Base/Audio/AudioState.hpp"
#include "Engine/Scene/Component.hpp"

namespace Corvanne::Core {

class CommonProfile;

// Mutes the sound source on its own node while the player has music or sounds switched off. It remains for old scenes:
// sounds that the audio service plays need no such thing.
class AudioDisabler final : public Component {
public:
    enum class SoundType { Music, Sounds };
    SoundType Channel = SoundType::Music;

    void Construct() override;
    static void Describe(MemberTable& table);

private:
    Need<CommonProfile> _profile{this};
};
constexpr auto EnumTable(AudioDisabler::SoundType) { return Utilities::OwnNames<AudioDisabler::SoundType>(); }

} // namespace Corvanne::Core

#pragma once

#include "Engine/Motion/Tween.hpp"
#include "Engine/Scene/Node.hpp"

#include <string>
#include <vector>

namespace Corvanne::Core {
class AudioConfig;
class AudioService;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// One volume of the mixer, "MusicVolume" or "SoundVolume".
struct MixerVolume {
    std::string Name;
    float Decibels = 0;
    static void Describe(MemberTable& table);
};

// Lets all sounds fall silent behind a loading view and come back after it. A clip of the view's animator calls the two
// methods; the packaged view has none, since its music plays on.
class LoadingPanelAudioTransition final : public Component {
public:
    using Snapshot = std::vector<MixerVolume>;

    void SnapshotEnable();
    void SnapshotDisable();

    void Destroyed() override { _transition.Kill(true); }
    static void Describe(MemberTable& table);

private:
    void TransitionTo(const Snapshot& snapshot);

    Snapshot _enable, _disable;
    float _transitionTime = 0;
    Tween _transition;
    Need<Core::AudioService> _audio{this};
    Need<Core::AudioConfig> _config{this};
};

} // namespace Corvanne::Pimbrel

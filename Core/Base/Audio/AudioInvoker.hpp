#pragma once

#include "Core/Base/Audio/AudioService.hpp"

namespace Corvanne::Core {

// Plays a sound for a screen: when it is asked to, or as soon as the screen has been injected.
class AudioInvoker : public Component {
public:
    bool PlayOnStart = false;
    std::string Key = "CommonSounds.DefaultClick";
    bool FromBeginning = true; // restart a sound that is already playing

    void Construct() override;
    virtual void InvokeAudio();
    // Ends when the sound has started, or at once if there is none to play.
    virtual Task<> InvokeAudioAsync();

    static void Describe(MemberTable& table);

private:
    std::shared_ptr<PlayOperation> Play();
    Need<AudioService> _audioService{this};
};

// Plays its sound at every click of the button on the same node.
class ButtonAudioInvoker : public AudioInvoker {
public:
    void Created() override;
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Assets/AssetHandle.hpp"
#include "Engine/Scene/Component.hpp"
#include "Engine/Sound/AudioClip.hpp"

#include <memory>
#include <string>

namespace Corvanne {

struct Voice;

// Plays one sound at a time. It goes by the program's clock, whether or not there is a sound card, and falls silent
// when it becomes inactive.
class AudioSource final : public Component {
public:
    AssetHandle<AudioClip> Clip;
    bool Loop = false;
    float Volume = 1; // 0 to 1
    bool Mute = false;
    std::string Group = "Sound"; // see AudioMixer
    bool PlayWhenEnabled = false;

    void Play(); // from the beginning
    void Stop();
    void Pause();
    void UnPause(); // only what was paused
    // False while paused and after the end.
    bool IsPlaying() const;
    double Position() const;          // seconds into the clip
    void SetPosition(double seconds); // of what is playing or paused

    void Enabled() override;
    void LateUpdate() override;
    void Disabled() override { Stop(); }
    static void Describe(MemberTable& table);

private:
    enum class State { Stopped, Playing, Paused };

    void Sound(double from);
    void FallSilent();
    double Passed() const; // seconds since the beginning, all rounds of a loop
    float Loudness() const;

    State _state = State::Stopped;
    double _from = 0;  // where it was …
    double _since = 0; // … at this time
    std::shared_ptr<Voice> _voice;
};

} // namespace Corvanne

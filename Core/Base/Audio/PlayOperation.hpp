#pragma once

#include "Core/Base/Audio/FadeOperation.hpp"
#include "Engine/Sound/AudioSource.hpp"

namespace Corvanne::Core {

enum class PlayOperationState { Loading, Active, Completed };
enum class SoundCommand { Play, Stop, Pause, Resume };
// What becomes of the sound when the wait for its end is cancelled.
enum class SoundCancelBehaviour { Stop, StopImmediately, Pause, Nothing };

struct PlaySettings {
    float CategoryVolume = 1;
    float VolumeShift = 0; // added to the category's
    float FadeInTime = -1, FadeOutTime = -1;
    float VolumeFactor = 1;
};

// One sound that is being played, or will be as soon as its clip is loaded. Commands may come at any time; durations
// are seconds, a negative one means the sound's own.
class PlayOperation : public Object {
public:
    PlayOperationState State = PlayOperationState::Loading;

    // Waits until the sound has started or was stopped before that.
    Task<> WaitActivation(std::stop_token token = {});
    Task<> WaitCompletion(std::stop_token token = {}, SoundCancelBehaviour behaviour = SoundCancelBehaviour::Stop);
    void SetVolumeFactor(float factor);
    std::shared_ptr<IFadeOperation> Stop(float fadeOutDuration = -1);
    std::shared_ptr<IFadeOperation> Pause(float fadeOutDuration = -1);
    std::shared_ptr<IFadeOperation> Resume(float fadeInDuration = -1);

    // For the audio service.
    void Initialize(const PlaySettings& settings, float fadeInDuration);
    void Play(float fadeInDuration = -1);
    void SetAudioSource(AudioSource& source);
    SoundCommand Command() const { return _command; }
    void Advance(float seconds);
    bool IsFinished() const;
    // Gives up the source, if there is one.
    AudioSource* MarkCompleted();

private:
    bool SetFade(Fade direction, float duration); // true if it is over at once
    void ApplyVolume();
    void ResumeSource();

    PlaySettings _settings;
    Handle<AudioSource> _source;
    bool _playingStarted = false;
    SoundCommand _command = SoundCommand::Play;
    std::shared_ptr<FadeOperation> _fade;
};

} // namespace Corvanne::Core

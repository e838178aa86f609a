/*
 * Keeps the latest command for one sound and carries it out on an audio source that may arrive
 * later. Play, Stop, Pause and Resume start a fade from the loudness reached so far, Advance moves
 * that fade, and SetAudioSource applies the stored command to the new source. Initialize has to
 * run before Advance or MarkCompleted, because these use the fade it creates. After MarkCompleted
 * the playback commands leave the sound alone.
 */
#include "Core/Base/Audio/PlayOperation.hpp"

namespace Corvanne::Core {

void PlayOperation::Initialize(const PlaySettings& settings, float fadeInDuration)
{
    State = PlayOperationState::Loading;
    _settings = settings;
    Play(fadeInDuration);
}

Task<> PlayOperation::WaitActivation(std::stop_token token)
{
    co_await WaitWhile([this] { return State == PlayOperationState::Loading; }, token);
}

Task<> PlayOperation::WaitCompletion(std::stop_token token, SoundCancelBehaviour behaviour)
{
    // False means the token was cancelled first. The chosen behaviour then acts on the sound, and
    // the exception follows in every case, even for Nothing.
    if (co_await TryWaitUntil([this] { return State == PlayOperationState::Completed; }, token))
        co_return;
    switch (behaviour) {
    case SoundCancelBehaviour::Stop:
        Stop();
        break;
    case SoundCancelBehaviour::StopImmediately:
        Stop(0);
        break;
    case SoundCancelBehaviour::Pause:
        Pause();
        break;
    case SoundCancelBehaviour::Nothing:
        break;
    }
    throw OperationCancelled();
}

void PlayOperation::SetVolumeFactor(float factor)
{
    _settings.VolumeFactor = factor;
    ApplyVolume();
}

bool PlayOperation::SetFade(Fade direction, float duration)
{
    auto before = _fade;
    // Waiters on the replaced fade would otherwise hang, since Advance moves only the newest one.
    if (before)
        before->ForceComplete();
    if (duration < 0)
        duration = direction == Fade::Out ? _settings.FadeOutTime : _settings.FadeInTime;
    // A 2 second fade-in stopped at 0.5 gives a 2 second fade-out that begins halfway and lasts 1
    // second, with no jump in volume.
    auto start = before ? before->FadeFactor() : direction == Fade::Out ? 1.f : 0.f;
    _fade = MakeFade<FadeOperation>(direction, duration, start);
    ApplyVolume();
    return duration <= 0;
}

void PlayOperation::Play(float fadeInDuration)
{
    if (State == PlayOperationState::Completed)
        return;
    _command = SoundCommand::Play;
    SetFade(Fade::In, fadeInDuration);
    if (_source) {
        _source->Play();
        _playingStarted = true;
    }
}

std::shared_ptr<IFadeOperation> PlayOperation::Stop(float fadeOutDuration)
{
    if (State == PlayOperationState::Completed)
        return MakeFade<FadeOperation>(Fade::Out, 0.f, 0.f);
    _command = SoundCommand::Stop;
    // A timed stop leaves the source playing while the volume falls, and IsFinished reports the
    // end. After an immediate one the cleared flag makes Resume call Play without UnPause.
    if (SetFade(Fade::Out, fadeOutDuration) && _source) {
        _playingStarted = false;
        _source->Stop();
    }
    return _fade;
}

std::shared_ptr<IFadeOperation> PlayOperation::Pause(float fadeOutDuration)
{
    if (State == PlayOperationState::Completed)
        return MakeFade<FadeOperation>(Fade::Out, 0.f, 0.f);
    _command = SoundCommand::Pause;
    if (SetFade(Fade::Out, fadeOutDuration) && _source)
        _source->Pause();
    return _fade;
}

std::shared_ptr<IFadeOperation> PlayOperation::Resume(float fadeInDuration)
{
    if (State == PlayOperationState::Completed)
        return MakeFade<FadeOperation>(Fade::In, 0.f, 1.f);
    _command = SoundCommand::Resume;
    SetFade(Fade::In, fadeInDuration);
    if (_source)
        ResumeSource();
    return _fade;
}

void PlayOperation::ResumeSource()
{
    if (_playingStarted) {
        _source->UnPause();
        if (_source->IsPlaying())
            return;
    }
    _source->Play();
    _playingStarted = true;
}

void PlayOperation::SetAudioSource(AudioSource& source)
{
    State = PlayOperationState::Active;
    _source = source;
    // Set before the command runs, so that a fade-in doesn't begin at the source's former volume.
    ApplyVolume();
    switch (_command) {
    case SoundCommand::Play:
        source.Play();
        _playingStarted = true;
        break;
    case SoundCommand::Stop:
        source.Stop();
        break;
    case SoundCommand::Pause:
        source.Pause();
        break;
    case SoundCommand::Resume:
        ResumeSource();
        break;
    }
}

void PlayOperation::ApplyVolume()
{
    // Clamped last: 0.8 plus a shift of 0.4 is 1.2, which a factor of 0.5 brings to 0.6 rather
    // than 0.5.
    if (_source)
        _source->Volume = std::clamp((_settings.CategoryVolume + _settings.VolumeShift) * _settings.VolumeFactor *
                                         (_fade ? _fade->FadeFactor() : 1),
                                     0.f, 1.f);
}

void PlayOperation::Advance(float seconds)
{
    // UpdateProgress would recompute the flag that ForceComplete set, so completed fades are left
    // alone.
    if (_fade->IsCompleted())
        return;
    _fade->UpdateProgress(seconds);
    ApplyVolume();
    // A sound that has faded into its pause stands still there, so that it goes on from the same place.
    if (_command == SoundCommand::Pause && _fade->IsCompleted() && _source)
        _source->Pause();
}

bool PlayOperation::IsFinished() const
{
    if (_command == SoundCommand::Stop)
        return _fade->IsCompleted();
    // Silence alone is no end: a paused sound and one still without a source are silent too.
    return _command != SoundCommand::Pause && _source && !_source->Loop && !_source->IsPlaying();
}

AudioSource* PlayOperation::MarkCompleted()
{
    State = PlayOperationState::Completed;
    _fade->ForceComplete();
    return std::exchange(_source, nullptr);
}

} // namespace Corvanne::Core

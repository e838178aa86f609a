/*
 * Plays a clip by handing a voice to the mixer and working out from the clock, not from the voice,
 * how far it has come. Sound is the one place where a voice begins, and FallSilent the one where
 * it is given up; playing, resuming and jumping all go through them. LateUpdate passes the current
 * loudness to the voice and stops the source once the clip has ended.
 */
#include "Engine/Sound/AudioSource.hpp"

#include "Engine/Scene/Node.hpp"
#include "Engine/Sound/AudioMixer.hpp"
#include "Engine/Sound/AudioOutput.hpp"

namespace Corvanne {

SCENE_COMPONENT(AudioSource);

void AudioSource::Describe(MemberTable& table)
{
    table.Member("Clip", &AudioSource::Clip);
    table.Member("Loop", &AudioSource::Loop);
    table.Member("Volume", &AudioSource::Volume).Range(0, 1);
    table.Member("Mute", &AudioSource::Mute);
    table.Member("Group", &AudioSource::Group);
    table.Member("PlayWhenEnabled", &AudioSource::PlayWhenEnabled);
    table.Method("Play", &AudioSource::Play);
    table.Method("Stop", &AudioSource::Stop);
}

void AudioSource::Enabled()
{
    if (PlayWhenEnabled)
        Play();
}

void AudioSource::Play()
{
    Stop();
    if (!IsActiveAndEnabled())
        return Log::Warning(Place() + ": an inactive source plays no sound");
    if (Clip)
        Sound(0);
}

void AudioSource::Stop()
{
    FallSilent();
    _state = State::Stopped;
    _from = 0;
}

void AudioSource::Pause()
{
    if (!IsPlaying())
        return;
    // Taken before the state changes: Passed counts the running time only while playing.
    _from = Position();
    _state = State::Paused;
    FallSilent();
}

void AudioSource::UnPause()
{
    if (_state == State::Paused && Clip)
        Sound(_from);
}

void AudioSource::Sound(double from)
{
    // The old voice has to leave the mixer first, or it would sound on beside the new one with
    // nothing left to remove it.
    FallSilent();
    AudioOutput::Open();
    _state = State::Playing;
    _from = from;
    _since = AudioOutput::Now();
    _voice = AudioOutput::Voices().Add(Clip.Share(), from, Loop, Loudness());
}

void AudioSource::FallSilent()
{
    if (_voice)
        AudioOutput::Voices().Remove(_voice);
    _voice.reset();
}

double AudioSource::Passed() const { return _state == State::Playing ? _from + AudioOutput::Now() - _since : _from; }

bool AudioSource::IsPlaying() const
{
    // A millionth of a second keeps a sound of n frames from taking n + 1.
    return _state == State::Playing && Clip && (Loop || Passed() < Clip->Length() - 1e-6);
}

double AudioSource::Position() const
{
    auto length = Clip ? Clip->Length() : 0;
    if (length == 0)
        return 0;
    // A looping clip of 4 seconds that has run for 9 is at 1; without the loop it stays at 4.
    return Loop ? std::fmod(Passed(), length) : std::min(Passed(), length);
}

void AudioSource::SetPosition(double seconds)
{
    if (IsPlaying())
        Sound(seconds);
    else
        _from = seconds;
}

float AudioSource::Loudness() const { return Mute ? 0 : std::clamp(Volume, 0.f, 1.f) * AudioMixer::Factor(Group); }

void AudioSource::LateUpdate()
{
    // A paused source has no voice, so it returns here and keeps its state and position.
    if (!_voice)
        return;
    if (IsPlaying())
        _voice->volume = Loudness();
    else
        Stop();
}

} // namespace Corvanne

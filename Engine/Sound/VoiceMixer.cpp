/*
 * Mixes all voices into the piece of sound that the audio thread asks for. Add, Remove, SetPaused
 * and Mix share one mutex, so the list of voices never changes in the middle of a piece. A voice
 * that has reached its end adds nothing more but stays in the list until it is removed.
 */
#include "Engine/Sound/VoiceMixer.hpp"

#include <algorithm>
#include <cmath>

namespace Corvanne {

std::shared_ptr<Voice> VoiceMixer::Add(std::shared_ptr<const AudioClip> clip, double fromSecond, bool loop,
                                       float volume)
{
    auto voice = std::make_shared<Voice>();
    // Half a second is frame 22050; a negative start counts as 0.
    voice->at = static_cast<std::size_t>(std::max(fromSecond, 0.0) * AudioClip::Rate);
    voice->clip = std::move(clip);
    voice->loop = loop;
    // Both are equal, so the first piece starts at full volume instead of sliding up to it.
    voice->volume = voice->lastVolume = volume;
    std::lock_guard lock(_mutex);
    _voices.push_back(voice);
    return voice;
}

void VoiceMixer::Remove(const std::shared_ptr<Voice>& voice)
{
    std::lock_guard lock(_mutex);
    std::erase(_voices, voice);
}

void VoiceMixer::SetPaused(bool paused)
{
    std::lock_guard lock(_mutex);
    _isPaused = paused;
}

void VoiceMixer::Mix(std::span<std::int16_t> samples)
{
    std::lock_guard lock(_mutex);
    // Added up as floats, so that several loud voices can exceed 16 bits on the way; the sum is
    // cut to the range only at the end.
    _sum.assign(samples.size(), 0);
    if (!_isPaused)
        for (auto& voice : _voices)
            AddVoice(*voice, samples.size() / 2);
    float loudest = 0;
    for (float sample : _sum)
        loudest = std::max(loudest, std::abs(sample));
    _loudness = std::min(loudest / 32767, 1.f);
    std::ranges::transform(_sum, samples.begin(), [](float sample) {
        return static_cast<std::int16_t>(std::lround(std::clamp(sample, -32768.f, 32767.f)));
    });
}

void VoiceMixer::AddVoice(Voice& voice, std::size_t frames)
{
    // The voice doesn't move on meanwhile, so a clip decoded late still starts at the frame it was
    // given.
    if (!voice.clip->IsReady())
        return;
    auto& source = voice.clip->Samples();
    auto length = voice.clip->FrameCount();
    auto volume = voice.lastVolume;
    auto slide = (voice.volume - volume) / static_cast<float>(frames);
    for (std::size_t i = 0; i < frames; ++i, volume += slide) {
        if (voice.at >= length) {
            // Without the test for length an empty looping clip would be read at frame 0, which it
            // doesn't have.
            if (!voice.loop || length == 0)
                break;
            voice.at = 0;
        }
        _sum[2 * i] += source[2 * voice.at] * volume;
        _sum[2 * i + 1] += source[2 * voice.at + 1] * volume;
        ++voice.at;
    }
    voice.lastVolume = voice.volume;
}

} // namespace Corvanne

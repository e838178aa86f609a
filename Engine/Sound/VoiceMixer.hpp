#pragma once

#include "Engine/Sound/AudioClip.hpp"

#include <atomic>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

namespace Corvanne {

// One clip that is being played. Its volume may be changed at any time.
struct Voice {
    std::shared_ptr<const AudioClip> clip;
    std::size_t at = 0; // the next frame of the clip
    bool loop = false;
    std::atomic<float> volume = 1;
    float lastVolume = 0; // each piece slides from it to the volume, so that changes make no click
};

// Adds up the voices for the sound card, which asks for the next piece on a thread of its own.
class VoiceMixer {
public:
    std::shared_ptr<Voice> Add(std::shared_ptr<const AudioClip> clip, double fromSecond, bool loop, float volume);
    void Remove(const std::shared_ptr<Voice>& voice);
    // Fills the samples with what comes next. While paused it fills them with silence, and the voices stand still.
    void Mix(std::span<std::int16_t> samples);
    void SetPaused(bool paused);
    // The loudest sample of the last piece, up to 1.
    float Loudness() const { return _loudness; }

private:
    void AddVoice(Voice& voice, std::size_t frames);

    std::mutex _mutex;
    bool _isPaused = false;
    std::vector<std::shared_ptr<Voice>> _voices;
    std::vector<float> _sum;
    std::atomic<float> _loudness = 0;
};

} // namespace Corvanne

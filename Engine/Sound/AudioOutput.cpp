/*
 * Opens SDL's audio device on demand, with a silent driver as the fallback, and has the audio
 * thread fetch its samples from the one VoiceMixer. A single static object holds all state,
 * including the sounds' clock: program time less the time spent paused. Pausing stops the clock
 * and the voices together, so they still agree afterwards.
 */
#include "Engine/Sound/AudioOutput.hpp"

#include "Engine/Log.hpp"
#include "Engine/Time.hpp"

#include <SDL.h>
#include <SDL_mixer.h>
#include <optional>

namespace Corvanne {

namespace {

struct OutputState {
    VoiceMixer voices;
    bool open = false;
    std::optional<double> pausedAt; // by the sounds' clock
    double pausedFor = 0;           // seconds, all pauses before this one
    // The body runs before the members are destroyed, so the device is closed while the voices its
    // thread reads still exist.
    ~OutputState() { Close(); }

    void Close()
    {
        if (!std::exchange(open, false))
            return;
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
};

OutputState& TheOutput()
{
    static OutputState state;
    return state;
}

bool OpenDevice()
{
    constexpr int piece = 1024; // 23 ms
    return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
           Mix_OpenAudioDevice(AudioClip::Rate, AUDIO_S16SYS, 2, piece, nullptr, 0) == 0;
}

} // namespace

VoiceMixer& AudioOutput::Voices() { return TheOutput().voices; }
void AudioOutput::Close() { TheOutput().Close(); }

void AudioOutput::SetPaused(bool paused)
{
    auto& state = TheOutput();
    if (paused == state.pausedAt.has_value())
        return;
    // Paused at 10 by this clock and resumed 20 seconds after the start, pausedFor becomes 10 and
    // Now goes on from 10.
    if (paused)
        state.pausedAt = Now();
    else
        state.pausedFor = Time::SinceStart() - *std::exchange(state.pausedAt, std::nullopt);
    state.voices.SetPaused(paused);
}

double AudioOutput::Now() { return TheOutput().pausedAt.value_or(Time::SinceStart() - TheOutput().pausedFor); }

void AudioOutput::Open()
{
    if (TheOutput().open)
        return;
    if (!OpenDevice()) {
        Log::Info(std::string("There is no sound: ") + SDL_GetError());
        // SDL picks its driver when the audio subsystem starts, so that is shut down before
        // another is named.
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
        if (!OpenDevice())
            throw std::runtime_error(std::string("Not even a silent sound output can be opened: ") + SDL_GetError());
    }
    TheOutput().open = true;
    // The size comes in bytes: 4096 of them are 2048 samples, or 1024 frames.
    Mix_HookMusic(
        [](void* voices, Uint8* samples, int bytes) {
            static_cast<VoiceMixer*>(voices)->Mix(
                {reinterpret_cast<std::int16_t*>(samples), static_cast<std::size_t>(bytes) / 2});
        },
        &TheOutput().voices);
}

} // namespace Corvanne

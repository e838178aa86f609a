/*
 * Loads sounds as 16-bit samples in the output's format. LoadAsset decodes .ogg files on another
 * thread and everything else before it returns; IsReady asks without waiting whether the samples
 * are there, while Samples waits for them.
 */
#include "Engine/Sound/AudioClip.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Log.hpp"
#include "Engine/Sound/AudioOutput.hpp"

#include <SDL_mixer.h>
#include <stdexcept>

namespace Corvanne {

namespace {

std::vector<std::int16_t> Decode(const std::string& path)
{
    auto file = Assets::Text(path);
    std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk(
        Mix_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1), Mix_FreeChunk);
    if (!chunk)
        throw std::runtime_error(path + ": this is not a sound that can be played (" + Mix_GetError() + ")");
    auto first = reinterpret_cast<const std::int16_t*>(chunk->abuf);
    // Four bytes make a frame of two samples, and an incomplete last frame is dropped: 10 bytes
    // give 4 samples.
    return {first, first + chunk->alen / 4 * 2};
}

// For the other thread, where an exception would only surface later, in Samples. A broken file is
// logged and gives an empty clip instead.
std::vector<std::int16_t> DecodeOrBeSilent(const std::string& path)
{
    try {
        return Decode(path);
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
        return {};
    }
}

} // namespace

std::shared_ptr<const AudioClip> AudioClip::LoadAsset(std::string_view path)
{
    if (!Assets::Exists(path))
        throw std::runtime_error("There is no asset " + std::string(path));
    AudioOutput::Open(); // decoding needs to know the output's format
    if (path.ends_with(".ogg"))
        return std::make_shared<AudioClip>(std::async(std::launch::async, DecodeOrBeSilent, std::string(path)));
    return std::make_shared<AudioClip>(Decode(std::string(path)));
}

bool AudioClip::IsReady() const
{
    // Without a valid future the samples were handed over ready.
    return !_decoding.valid() || _decoding.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

const std::vector<std::int16_t>& AudioClip::Samples() const { return _decoding.valid() ? _decoding.get() : _samples; }

} // namespace Corvanne

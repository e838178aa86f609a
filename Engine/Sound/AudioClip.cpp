#include "Engine/Sound/AudioClip.hpp"

#include "Engine/Assets/Assets.hpp"
#include "Engine/Sound/AudioOutput.hpp"

#include <SDL_mixer.h>
#include <stdexcept>

namespace Corvanne {

std::shared_ptr<const AudioClip> AudioClip::LoadAsset(std::string_view path)
{
    if (!Assets::Exists(path))
        throw std::runtime_error("There is no asset " + std::string(path));
    AudioOutput::Open(); // decoding needs to know the output's format
    std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk(Mix_LoadWAV(Assets::PathOf(path).c_str()), Mix_FreeChunk);
    if (!chunk)
        throw std::runtime_error(std::string(path) + ": this is no sound that can be played (" + Mix_GetError() + ")");
    auto first = reinterpret_cast<const std::int16_t*>(chunk->abuf);
    return std::make_shared<AudioClip>(std::vector(first, first + chunk->alen / 4 * 2));
}

} // namespace Corvanne

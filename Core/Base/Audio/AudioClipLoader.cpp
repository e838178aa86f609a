/*
 * Loads clips on demand and counts the plays that hold them. Lock adds one to the count and
 * MarkPlayed takes one away, so the calls must come in pairs; ReleaseTemporaryClips spares an
 * entry while its count is above zero.
 */
#include "Core/Base/Audio/AudioClipLoader.hpp"

#include "Engine/Time.hpp"

namespace Corvanne::Core {

void AudioClipLoader::Preload(const SoundId& id)
{
    auto clip = AssetHandle<AudioClip>::Load(_configs->Sound(id).Sound.RuntimeKey());
    if (clip)
        _clips[id] = {std::move(clip), true};
}

AssetHandle<AudioClip> AudioClipLoader::Lock(const SoundId& id)
{
    auto known = _clips.find(id);
    if (known == _clips.end()) {
        auto& sound = _configs->Sound(id);
        auto clip = AssetHandle<AudioClip>::Load(sound.Sound.RuntimeKey());
        if (!clip)
            return {};
        known = _clips.emplace(id, Entry{std::move(clip), sound.KeepInMemory}).first;
    }
    ++known->second.lockers;
    known->second.lastUsage = Time::UnscaledNow();
    return known->second.clip;
}

void AudioClipLoader::MarkPlayed(const SoundId& id)
{
    if (auto known = _clips.find(id); known != _clips.end()) {
        --known->second.lockers;
        known->second.lastUsage = Time::UnscaledNow();
    }
}

void AudioClipLoader::ReleaseTemporaryClips()
{
    std::erase_if(_clips, [&](auto& known) {
        auto& entry = known.second;
        // The time must be exceeded, not just reached: with a lifetime of 5 seconds, a clip last
        // used at 100 is still kept at 105.
        return !entry.permanent && entry.lockers == 0 &&
               Time::UnscaledNow() > entry.lastUsage + _configs->OriginalConfig().UnusedAssetLifetimeSeconds;
    });
}

} // namespace Corvanne::Core

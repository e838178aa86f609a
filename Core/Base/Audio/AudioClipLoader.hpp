#pragma once

#include "Core/Base/Audio/AudioConfig.hpp"
#include "Engine/Assets/AssetHandle.hpp"
#include "Engine/Sound/AudioClip.hpp"

#include <map>

namespace Corvanne::Core {

// Keeps the clips of sounds: for good where the configuration says so, else until a while after their last use.
class AudioClipLoader {
public:
    void Initialize(const AudioConfigsCache& configs) { _configs = &configs; }

    void Preload(const SoundId& id);
    // The clip, locked for one play until MarkPlayed; an invalid handle if it cannot be loaded.
    AssetHandle<AudioClip> Lock(const SoundId& id);
    void MarkPlayed(const SoundId& id);
    // Lets go of what nobody has used for the configured time.
    void ReleaseTemporaryClips();
    void Clear() { _clips.clear(); }

private:
    struct Entry {
        AssetHandle<AudioClip> clip;
        bool permanent = false;
        int lockers = 0;
        double lastUsage = 0;
    };
    const AudioConfigsCache* _configs = nullptr;
    std::map<SoundId, Entry> _clips;
};

} // namespace Corvanne::Core

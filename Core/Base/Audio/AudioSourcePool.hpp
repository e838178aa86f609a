#pragma once

#include "Core/Base/Audio/SoundId.hpp"
#include "Engine/Assets/AssetHandle.hpp"
#include "Engine/Sound/AudioClip.hpp"
#include "Engine/Sound/AudioSource.hpp"

#include <deque>

namespace Corvanne::Core {

// Lends sources to play operations, so that a sound makes no new object. It grows when more sounds play at once than
// expected, and shrinks again as their sources come back.
class AudioSourcePool {
public:
    static constexpr auto SoundGroup = "Sound";
    static constexpr auto MusicGroup = "Music";

    // The sources stand under the root and go with it.
    void Initialize(Node& rootTransform, int initialPoolSize);
    AudioSource& Take(AudioType type, const AssetHandle<AudioClip>& clip, bool loop);
    void Return(AudioSource& source);

private:
    void AddItemToPool();

    std::deque<Handle<AudioSource>> _pool;
    Handle<Node> _rootTransform;
    std::size_t _initialPoolSize = 0;
};

} // namespace Corvanne::Core

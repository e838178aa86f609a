/*
 * Keeps idle sources on inactive nodes and activates one for each play. The initial size is also
 * the limit for idle sources: with 10 and 12 sounds at once, two sources are added, and the last
 * two to come back are destroyed.
 */
#include "Core/Base/Audio/AudioSourcePool.hpp"

#include "Engine/Scene/Node.hpp"

namespace Corvanne::Core {

void AudioSourcePool::Initialize(Node& rootTransform, int initialPoolSize)
{
    _rootTransform = rootTransform;
    // A negative size counts as 0; each source is then made in Take and destroyed in Return.
    _initialPoolSize = static_cast<std::size_t>(std::max(initialPoolSize, 0));
    while (_pool.size() < _initialPoolSize)
        AddItemToPool();
}

void AudioSourcePool::AddItemToPool()
{
    auto& node = _rootTransform->AddChild("AudioSource");
    _pool.push_back(node.Add<AudioSource>());
    node.SetActive(false);
}

AudioSource& AudioSourcePool::Take(AudioType type, const AssetHandle<AudioClip>& clip, bool loop)
{
    if (_pool.empty())
        AddItemToPool();
    auto& source = *_pool.front();
    _pool.pop_front();
    source.GetNode().SetActive(true);
    source.Clip = clip;
    source.Loop = loop;
    source.Group = type == AudioType::Sound ? SoundGroup : MusicGroup;
    return source;
}

void AudioSourcePool::Return(AudioSource& source)
{
    source.Stop();
    // Drops the source's handle, so an idle source does not hold on to its clip.
    source.Clip.Release();
    source.Group.clear();
    source.GetNode().SetActive(false);
    if (_pool.size() < _initialPoolSize)
        _pool.push_back(source);
    else
        source.GetNode().Destroy();
}

} // namespace Corvanne::Core

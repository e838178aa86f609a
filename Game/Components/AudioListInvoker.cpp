/*
 * Picks an index into the list of keys and asks the audio service to play that key. The index
 * comes from a shared counter, from chance, or from an item's place in a row. All ways end in
 * Play, which ignores an index outside the list, so an empty list stays silent.
 */
#include "Game/Components/AudioListInvoker.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Utilities/Random.hpp"

#include <algorithm>

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(AudioListInvoker);

void AudioListInvoker::Construct()
{
    if (PlayOnStart)
        InvokeAudio();
}

void AudioListInvoker::InvokeAudio() { Play(NextIndex()); }

Task<> AudioListInvoker::InvokeAudioAsync()
{
    // Without a sound there is nothing to wait for, and the task ends at once.
    if (auto sound = Play(NextIndex()))
        co_await sound->WaitCompletion(DestroyToken());
}

void AudioListInvoker::InvokeAudioSpecial(int count, int num)
{
    auto keys = static_cast<int>(Keys.size());
    // Enough sounds: each item has its own.
    if (keys >= count)
        Play(num);
    else if (num + 1 == count || keys == 1)
        Play(keys - 1);
    else
        Play(keys > 1 && num >= count / (keys - 1) ? 1 : 0);
}

// All lists go on from one another, so that two pieces that play together sound different.
std::size_t AudioListInvoker::NextIndex() const
{
    // Static, so it is shared by all components; the random branch leaves it alone.
    static std::size_t last = 0;
    static auto random = Utilities::Random::Fresh();
    if (Randomize)
        return random.Next(static_cast<int>(Keys.size()));
    // An index past the end of a shorter list falls back to 0. The first call of all gives 1 if
    // there are two sounds or more.
    return last = last + 1 < Keys.size() ? last + 1 : 0;
}

std::shared_ptr<Core::PlayOperation> AudioListInvoker::Play(std::size_t index)
{
    using enum Core::PlayOperationExistBehaviour;
    if (index >= Keys.size())
        return nullptr;
    return _audioService->TryPlay(Keys[index], FromBeginning ? RestartFromBeginning : ResumeOrIgnore);
}

void AudioListInvoker::Describe(MemberTable& table)
{
    table.Member("PlayOnStart", &AudioListInvoker::PlayOnStart);
    table.Member("Keys", &AudioListInvoker::Keys);
    table.Member("FromBeginning", &AudioListInvoker::FromBeginning);
    table.Member("Randomize", &AudioListInvoker::Randomize);
    table.Method("InvokeAudio", &AudioListInvoker::InvokeAudio);
}

} // namespace Corvanne::Pimbrel

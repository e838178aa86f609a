/*
 * Plays the sound named by Key through AudioService::TryPlay, so a missing sound gives null
 * instead of an exception in the screen. Start, click and scene method all go through the virtual
 * InvokeAudio, so an override takes effect for each of them.
 */
#include "Core/Base/Audio/AudioInvoker.hpp"

#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(AudioInvoker);
SCENE_COMPONENT(ButtonAudioInvoker);

void AudioInvoker::Describe(MemberTable& table)
{
    table.Member("PlayOnStart", &AudioInvoker::PlayOnStart);
    table.Member("Key", &AudioInvoker::Key);
    table.Member("FromBeginning", &AudioInvoker::FromBeginning);
    table.Method("InvokeAudio", &AudioInvoker::InvokeAudio);
}

void AudioInvoker::Construct()
{
    if (PlayOnStart)
        InvokeAudio();
}

std::shared_ptr<PlayOperation> AudioInvoker::Play()
{
    // Always passes a definite behaviour, so the one configured for the sound is not used here.
    return _audioService->TryPlay(Key, FromBeginning ? PlayOperationExistBehaviour::RestartFromBeginning
                                                     : PlayOperationExistBehaviour::ResumeOrIgnore);
}

void AudioInvoker::InvokeAudio() { Play(); }

Task<> AudioInvoker::InvokeAudioAsync()
{
    if (auto operation = Play())
        co_await operation->WaitActivation(DestroyToken());
}

void ButtonAudioInvoker::Created()
{
    UntilDestroyed() += Require<Button>().Clicked().Subscribe([this] { InvokeAudio(); });
}

} // namespace Corvanne::Core

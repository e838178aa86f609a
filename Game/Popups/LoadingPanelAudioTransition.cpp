/*
 * Fades mixer volumes between two stored snapshots, and pauses or resumes the sound categories of
 * the audio config along with the fade. Both public methods go through TransitionTo, which keeps
 * at most one fade running.
 */
#include "Game/Popups/LoadingPanelAudioTransition.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Engine/Sound/AudioMixer.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(LoadingPanelAudioTransition);

void MixerVolume::Describe(MemberTable& table)
{
    table.Member("Name", &MixerVolume::Name);
    table.Member("Decibels", &MixerVolume::Decibels);
}

void LoadingPanelAudioTransition::Describe(MemberTable& table)
{
    using P = LoadingPanelAudioTransition;
    table.Member("Enable", &P::_enable);
    table.Member("Disable", &P::_disable);
    table.Member("TransitionTime", &P::_transitionTime);
    table.Method("SnapshotEnable", &P::SnapshotEnable);
    table.Method("SnapshotDisable", &P::SnapshotDisable);
}

void LoadingPanelAudioTransition::SnapshotEnable()
{
    TransitionTo(_enable);
    for (auto& category : _config->Categories)
        _audio->ResumeCategory(category.Category);
}

void LoadingPanelAudioTransition::SnapshotDisable()
{
    TransitionTo(_disable);
    for (auto& category : _config->Categories)
        _audio->PauseCategory(category.Category);
}

void LoadingPanelAudioTransition::TransitionTo(const Snapshot& snapshot)
{
    // The running fade has to stop first, or two would write the same volumes. The new one then
    // starts from wherever the old one had got to.
    _transition.Kill();
    // Copied for its names and length, so both lists match index by index; the loop replaces the
    // levels with the present ones.
    auto before = snapshot;
    for (auto& volume : before)
        volume.Decibels = AudioMixer::Get(volume.Name);
    // Both lists are captured by value because the tween outlives this call. From -80 to 0
    // decibels, a share of 0.25 gives -60.
    _transition = Tweens::Value(0, 1, _transitionTime, [before, snapshot](float share) {
                      for (std::size_t i = 0; i < snapshot.size(); ++i)
                          AudioMixer::Set(snapshot[i].Name, std::lerp(before[i].Decibels, snapshot[i].Decibels, share));
                  }).Unscaled();
}

} // namespace Corvanne::Pimbrel

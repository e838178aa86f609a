/*
 * Plays a sound when the panel starts and another when it begins to hide, and pauses a sound
 * category between the two. The pause made in Started is undone in OnHiding.
 */
#include "Modules/Common/LevelBasedPanelSoundController.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(LevelBasedPanelSoundController);

namespace {

// Compared with std::string, so the text counts and not the pointer.
constexpr char Nothing[] = "None";

} // namespace

void LevelBasedPanelSoundController::Describe(MemberTable& table)
{
    using C = LevelBasedPanelSoundController;
    table.Member("ShowSound", &C::_showSound);
    table.Member("HideSound", &C::_hideSound);
    table.Member("PauseCategory", &C::_pauseCategory);
}

void LevelBasedPanelSoundController::Started()
{
    // Other state changes are ignored. The subscription lasts until this component is destroyed.
    UntilDestroyed() += Require<Core::Panel>().State().SubscribeChanges([this](Core::PanelState state) {
        if (state == Core::PanelState::Hiding)
            OnHiding();
    });
    if (_pauseCategory != Nothing)
        _audioService->PauseCategory(_pauseCategory);
    Play(_showSound);
}

void LevelBasedPanelSoundController::OnHiding()
{
    // Must test the same condition as Started, so that a category is resumed just when one was
    // paused.
    if (_pauseCategory != Nothing)
        _audioService->ResumeCategory(_pauseCategory);
    Play(_hideSound);
}

void LevelBasedPanelSoundController::Play(const std::string& sound)
{
    if (sound != Nothing)
        _audioService->TryPlay(sound);
}

} // namespace Corvanne::Pimbrel

/*
 * Sets three toggles from the player's profile and writes each later change straight back into it.
 * The subscriptions are kept in the disposers of the panel.
 */
#include "Core/UI/Settings/SettingsPanel.hpp"

#include "Core/App/Profile/CommonProfile.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(SettingsPanel);

void SettingsPanel::Describe(MemberTable& table)
{
    Popup::Describe(table);
    table.Member("MusicToggle", &SettingsPanel::_musicToggle).Required();
    table.Member("SoundToggle", &SettingsPanel::_soundToggle).Required();
    table.Member("VibrationToggle", &SettingsPanel::_vibrationToggle).Required();
}

void SettingsPanel::Initialize()
{
    Popup::Initialize();
    auto& profile = *_profile;
    // Music and sounds are stored as a state and not as a bool, so a muted one gives a toggle that
    // is off, and switching it on stores Enabled.
    auto stateOf = [](bool isOn) { return isOn ? AudioState::Enabled : AudioState::Muted; };
    Connect(*_musicToggle, !IsMuted(profile.Music), [=, &profile](bool isOn) { profile.Music = stateOf(isOn); });
    Connect(*_soundToggle, !IsMuted(profile.Sounds), [=, &profile](bool isOn) { profile.Sounds = stateOf(isOn); });
    Connect(*_vibrationToggle, profile.Vibrations, [&profile](bool isOn) { profile.Vibrations = isOn; });
}

void SettingsPanel::Connect(Toggle& toggle, bool isOn, std::function<void(bool)> change)
{
    // Set before subscribing, so that the starting value isn't written back as if the player had
    // changed it.
    toggle.IsOn = isOn;
    _disposers += toggle.IsOn.SubscribeChanges(std::move(change));
}

} // namespace Corvanne::Core

#pragma once

#include "Core/UI/Panels/Popup.hpp"
#include "Engine/Widgets/Toggle.hpp"

namespace Corvanne::Core {

class CommonProfile;

// The player's switches: music, sounds, vibration. They take effect at once.
class SettingsPanel : public Popup {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;

private:
    void Connect(Toggle& toggle, bool isOn, std::function<void(bool)> change);

    Handle<Toggle> _musicToggle, _soundToggle, _vibrationToggle;
    Need<CommonProfile> _profile{this};
};

} // namespace Corvanne::Core

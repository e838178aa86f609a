#pragma once

#include "Core/Panels/Panel.hpp"

namespace Corvanne::Pimbrel {

// Gives the panel beside it a sound when it comes and when it goes, and keeps a category of sounds quiet in between.
// "None" stands for nothing.
class LevelBasedPanelSoundController final : public Component {
public:
    void Started() override;
    static void Describe(MemberTable& table);

private:
    void Play(const std::string& sound);
    void OnHiding();

    std::string _showSound = "None", _hideSound = "None", _pauseCategory = "None";
    Need<Core::AudioService> _audioService{this};
};

} // namespace Corvanne::Pimbrel

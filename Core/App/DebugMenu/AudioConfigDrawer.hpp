#pragma once

#include "Core/App/DebugMenu/ConfigSectionDrawer.hpp"
#include "Core/Base/Audio/AudioConfig.hpp"

namespace Corvanne::Core {

// Every category with its sounds, even those that nobody has configured yet.
class AudioConfigDrawer final : public ConfigSectionDrawer<AudioConfig> {
public:
    bool Draw(Utilities::Prefs& prefs, AudioConfig& config) override;

private:
    bool DrawCategory(CategorySettings& category);
    Utilities::Prefs _prefs{"SoundConfig"};
};

} // namespace Corvanne::Core

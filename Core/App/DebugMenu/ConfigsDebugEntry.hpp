#pragma once

#include "Core/App/DebugMenu/ConfigSectionDrawer.hpp"
#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"

#include <vector>

namespace Corvanne::Core {

class ConfigService;

// The page on which every setting can be changed while the game runs. What was changed is kept for later starts of this
// version, in place of the game's own files.
class ConfigsDebugEntry final : public Object, public IDebugEntry, public ITickable {
public:
    std::string Name() const override { return "Configs"; }
    float SortingWeight() const override { return 1; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    void Construct() override;
    void Tick() override;
    struct Entry {
        ConfigSection* section;
        std::unique_ptr<IConfigSectionDrawer> drawer;
    };
    // True when a setting was edited.
    static bool DrawSection(const Entry& entry, Utilities::Prefs& prefs);
    static void Share(const ConfigSection& section);

    Need<ConfigService> _service{this};
    std::vector<Entry> _sections; // in the order of the page
    bool _isEdited = false;       // and has still to be saved
};

} // namespace Corvanne::Core

#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class PanelHelper;

// The page that tells which panels and popups stand on the screen.
class PanelsDebugEntry final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "Panels Tools"; }
    float SortingWeight() const override { return 1.13f; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    Need<PanelHelper> _panels{this};
};

} // namespace Corvanne::Core

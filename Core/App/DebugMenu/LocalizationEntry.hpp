#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class LocalizationPanel;
class StringTableLocalizer;

// The page that switches the game's language and looks texts up.
class LocalizationEntry final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "Localization"; }
    float SortingWeight() const override { return 0.4f; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    Task<> OpenChecker();

    Need<StringTableLocalizer> _localizer{this};
    Need<IPanel<LocalizationPanel>> _localizationPanel{this};
};

} // namespace Corvanne::Core

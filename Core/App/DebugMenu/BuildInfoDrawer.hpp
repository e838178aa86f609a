#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Object.hpp"

namespace Corvanne::Core {

// The page that tells what exactly is being tested.
class BuildInfoDrawer final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "Build Info"; }
    bool Foldable() const override { return false; }
    float SortingWeight() const override { return 0.9f; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;
};

} // namespace Corvanne::Core

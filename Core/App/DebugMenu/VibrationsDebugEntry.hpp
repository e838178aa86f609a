#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class VibrationService;

// The page on which every vibration can be felt, for as long as one likes.
class VibrationsDebugEntry final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "Vibrations"; }
    float SortingWeight() const override { return 2; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    Need<VibrationService> _vibration{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class CommonProfile;
class PurchasesService;

// The page that shows what the store sells and what the player owns, and can reset their purchases.
class PurchasesDebugEntry final : public Object, public IDebugEntry {
public:
    std::string Name() const override { return "InApps Purchases"; }
    bool Foldable() const override { return false; }
    float SortingWeight() const override { return 0.5f; }
    DebugEntryResult Draw(Utilities::Prefs& prefs) override;

private:
    Need<PurchasesService> _purchases{this};
    Need<CommonProfile> _profile{this};
};

} // namespace Corvanne::Core

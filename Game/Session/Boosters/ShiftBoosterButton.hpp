#pragma once

#include "Game/Session/Boosters/OperationBoosterButton.hpp"

namespace Corvanne::Pimbrel {

class PimbrelGameplayConfig;
class PimbrelProgressService;

// Takes one tile from under others and puts it into an empty cell.
class ShiftBoosterButton final : public OperationBoosterButton {
protected:
    BaseCurrencyType BoosterType() const override { return BaseCurrencyType::Transfer; }
    bool IsAvailable() const override;
    int RequestCount() const override { return 2; }

private:
    Need<PimbrelProgressService> _progress{this};
    Need<PimbrelGameplayConfig> _config{this};
};

} // namespace Corvanne::Pimbrel

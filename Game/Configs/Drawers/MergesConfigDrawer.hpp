#pragma once

#include "Core/App/DebugMenu/ConfigSectionDrawer.hpp"
#include "Game/Configs/MergesConfig.hpp"

namespace Corvanne::Pimbrel {

// Paints the board that is shown without a level: each click gives a cell its next kind, durability or obstacle.
class MergesConfigDrawer final : public Core::ConfigSectionDrawer<MergesConfig> {
public:
    bool Draw(Utilities::Prefs& prefs, MergesConfig& config) override;

private:
    enum class Brush { CellType, Durability, FeatType };

    bool DrawGrid(MergesConfig& config);
    void Paint(Gameplay::CellData& cell, int maxDurability) const;

    Brush _brush = Brush::CellType;
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "SceneUtilities/AssetReference.hpp"
#include "Utilities/Coord.hpp"

#include <optional>
#include <utility>
#include <vector>

namespace Corvanne::Pimbrel {

// What the player may see and touch while a tutorial holds the board.
struct TutorialCellFlags {
    bool Visible = false;
    bool Toucheble = false;
    bool operator==(const TutorialCellFlags&) const = default;
    static void Describe(Utilities::MemberTable& table);
};

// The pace of the tutorials, their popup, and the cells that each of them leaves open.
class TutorialConfig final : public Core::ConfigSection {
public:
    using Cells = std::vector<std::optional<std::pair<Utilities::Coord, TutorialCellFlags>>>;

    float TutorialMessageAutoChangeTime = 10; // seconds until the next message comes without a tap
    Utilities::AssetReference TutorialPanel;
    Cells SecondMovingCells;
    Cells AdditionalBoxCells;
    Cells ShiftBoosterCells;

    std::string Name() const override { return "Tutorial Config"; }
    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);
};

} // namespace Corvanne::Pimbrel

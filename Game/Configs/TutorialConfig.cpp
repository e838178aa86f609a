/*
 * Ties the tutorial settings to their keys, for the section and for the flags of a single cell.
 */
#include "Game/Configs/TutorialConfig.hpp"

namespace Corvanne::Pimbrel {

void TutorialCellFlags::Describe(Utilities::MemberTable& table)
{
    table.Member("Visible", &TutorialCellFlags::Visible);
    // The key repeats the field's spelling, and config data has to use exactly the same letters.
    table.Member("Toucheble", &TutorialCellFlags::Toucheble);
}

const Utilities::MemberTable& TutorialConfig::Members() const { return Utilities::TableOf<TutorialConfig>(); }
void TutorialConfig::Describe(Utilities::MemberTable& table)
{
    table.Member("TutorialMessageAutoChangeTime", &TutorialConfig::TutorialMessageAutoChangeTime);
    table.Member("TutorialPanel", &TutorialConfig::TutorialPanel);
    // An element of these three lists is optional, so a reader must check it before using its
    // pair.
    table.Member("SecondMovingCells", &TutorialConfig::SecondMovingCells);
    table.Member("AdditionalBoxCells", &TutorialConfig::AdditionalBoxCells);
    table.Member("ShiftBoosterCells", &TutorialConfig::ShiftBoosterCells);
}

} // namespace Corvanne::Pimbrel

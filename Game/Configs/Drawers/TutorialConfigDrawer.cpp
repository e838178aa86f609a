/*
 * Draws the tutorial's plain fields and then its three lists of cells, which are kept out of the
 * first step so as not to appear twice. Results are joined with |=, which, unlike ||, still draws
 * what follows an edit.
 */
#include "Game/Configs/Drawers/TutorialConfigDrawer.hpp"

#include "SceneUtilities/Inspector.hpp"

namespace Corvanne::Pimbrel {

CONFIG_SECTION_DRAWER(TutorialConfigDrawer);

using Utilities::GUITools;

namespace {

constexpr float LabelSize = 45;

bool DrawCell(TutorialConfig::Cells::value_type& cell)
{
    // An entry may hold no value; it then shows a bare label and returns before the unpacking
    // below.
    if (!cell) {
        GUITools::DrawLabel("Col:", LabelSize);
        return false;
    }
    auto& [place, flags] = *cell;
    auto drawNumber = [](const char* label, int& number) {
        return GUITools::DrawNumberField(label, number, std::numeric_limits<int>::min(),
                                         std::numeric_limits<int>::max(), LabelSize);
    };
    bool isEdited = false;
    {
        // The block ends the life of this object before the row's field is drawn.
        GUITools::Narrow half(GUITools::RowWidth() / 2);
        isEdited |= drawNumber("Col:", place.X);
    }
    GUITools::Beside();
    isEdited |= drawNumber("Row:", place.Y);
    isEdited |= GUITools::DrawToggle("Visible", flags.Visible);
    GUITools::Beside();
    isEdited |= GUITools::DrawToggle("Touch", flags.Toucheble);
    return isEdited;
}

bool DrawCellsList(const char* title, TutorialConfig::Cells& cells)
{
    // A new entry is created with a value, a default coordinate and both flags on, so its fields
    // can be edited at once.
    return GUITools::DrawListField(
        title, Utilities::ListAccess::Of<TutorialConfig::Cells>(), &cells,
        [&](std::size_t i) { return DrawCell(cells[i]); },
        [&] { cells.emplace_back(std::in_place, Utilities::Coord(), TutorialCellFlags{true, true}); });
}

} // namespace

bool TutorialConfigDrawer::Draw(Utilities::Prefs&, TutorialConfig& config)
{
    bool isEdited = Utilities::Inspector::DrawSimpleFields(
        config, {"SecondMovingCells", "AdditionalBoxCells", "ShiftBoosterCells"});
    isEdited |= DrawCellsList("Second Moving Cells", config.SecondMovingCells);
    isEdited |= DrawCellsList("Additional Box Cells", config.AdditionalBoxCells);
    isEdited |= DrawCellsList("Shift Booster Cells", config.ShiftBoosterCells);
    return isEdited;
}

} // namespace Corvanne::Pimbrel

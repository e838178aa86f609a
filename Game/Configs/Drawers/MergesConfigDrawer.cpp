/*
 * Draws the plain merge settings and below them a clickable grid of the initial board. The grid is
 * built from the config on each draw; a click passes a copy of the cell to Paint, which advances
 * the property chosen by the brush, and the copy is then written back. The brush is kept in the
 * drawer, so it lasts from one draw to the next. Edits are reported through the returned flag.
 */
#include "Game/Configs/Drawers/MergesConfigDrawer.hpp"

#include "Engine/Render/GuiPass.hpp"
#include "Rules/Cells/CellUtilities.hpp"
#include "SceneUtilities/Inspector.hpp"
#include "Utilities/ListExtensions.hpp"

#include <imgui.h>

namespace Corvanne::Pimbrel {

CONFIG_SECTION_DRAWER(MergesConfigDrawer);

using Gameplay::CellData;
using Gameplay::CellType;
using Gameplay::FeatType;
using Utilities::GUITools;

namespace {

constexpr float CellSize = 100; // if so many fit into the row

// Goes through the enum's table in order and wraps, so the last member, like a value the table
// lacks, leads to the first. The increment happens only after the value was found.
template <class E>
E Next(E value)
{
    auto members = Utilities::EnumMembers<E>();
    auto place = std::ranges::find(members, value, &Utilities::EnumEntry<E>::value);
    return place == members.end() || ++place == members.end() ? members.front().value : place->value;
}

std::string ShortText(FeatType feat)
{
    switch (feat) {
    case FeatType::None:
        return "";
    case FeatType::SecretItem:
        return "Secret";
    case FeatType::Ice:
        return "Ice";
    }
    return "?";
}

// None and Void show their kind alone, Empty adds its obstacle, and other kinds add durability
// too, as in "(2;Ice)".
std::string TextOf(const CellData& cell)
{
    auto type = Gameplay::CellUtilities::ToShortString(cell.CellType);
    if (cell.CellType == CellType::None || cell.CellType == CellType::Void)
        return type;
    if (cell.CellType == CellType::Empty)
        return fmt::format("{}({})", type, ShortText(cell.FeatType));
    return fmt::format("{}({};{})", type, cell.CellDurability, ShortText(cell.FeatType));
}

// A button whose letters shrink until they fit.
bool DrawCell(const std::string& text, float width)
{
    auto height = ImGui::GetFrameHeight();
    auto room = width - 2 * ImGui::GetStyle().FramePadding.x;
    // Room for 30 with a text 60 wide gives a scale of 0.5. Below 0.3 the text may overflow. The
    // scale belongs to the window, so it is put back to 1 after the button.
    ImGui::SetWindowFontScale(std::clamp(room / ImGui::CalcTextSize(text.c_str()).x, 0.3f, 1.f));
    bool pressed = ImGui::Button(text.c_str(), {width, height});
    ImGui::SetWindowFontScale(1);
    GuiPass::Mark(text);
    return pressed;
}

} // namespace

bool MergesConfigDrawer::Draw(Utilities::Prefs&, MergesConfig& config)
{
    bool isEdited = Utilities::Inspector::DrawSimpleFields(config, {"InitialValues"});
    // DrawGrid comes first: in the other order an edited field would skip the grid for that draw.
    return DrawGrid(config) || isEdited;
}

bool MergesConfigDrawer::DrawGrid(MergesConfig& config)
{
    GUITools::Section box("Initial values");
    ImGui::TextUnformatted("Select brush");
    for (auto [brush, name] :
         {std::pair(Brush::CellType, "CellType"), {Brush::Durability, "Durability"}, {Brush::FeatType, "FeatType"}}) {
        if (ImGui::RadioButton(name, _brush == brush))
            _brush = brush;
        GuiPass::Mark(name);
        GUITools::Beside();
    }
    ImGui::NewLine();
    auto& cells = config.InitialValues.Cells;
    bool isEdited = false;
    // Counts a gap of 4 between columns: a row of 596 with 6 columns gives 600 / 6 - 4 = 96. The
    // lower bound of 1 avoids a division by zero.
    auto share = (GUITools::RowWidth() + 4) / static_cast<float>(std::max<int>(config.Columns, 1)) - 4;
    auto width = std::clamp(share, 10.f, CellSize);
    // Goes from the highest row down, so that row 0 is at the bottom.
    for (int row = config.Rows - 1; row >= 0; --row) {
        for (int column = 0; column < config.Columns; ++column) {
            // Many cells share a label, so each gets its own number: row 2, column 3 of 6 gives
            // 15.
            GUITools::Scope scope(row * config.Columns + column);
            if (column > 0)
                GUITools::Beside();
            auto x = static_cast<std::size_t>(column), y = static_cast<std::size_t>(row);
            // Cells are stored by column, then by row. This is a copy, which is why the painted
            // cell and its column are both set again below.
            auto cell = Utilities::Get(Utilities::Get(cells, x), y);
            if (!DrawCell(TextOf(cell), width))
                continue;
            Paint(cell, config.MaxCellsDurability);
            auto painted = Utilities::Get(cells, x);
            Utilities::Set(painted, y, cell);
            Utilities::Set(cells, x, painted);
            isEdited = true;
        }
    }
    if (GUITools::DrawButton("Clean grid", GUITools::RowWidth())) {
        cells.clear();
        isEdited = true;
    }
    GUITools::Section names("Short Names");
    for (auto& type : Utilities::EnumMembers<CellType>())
        ImGui::TextUnformatted(
            fmt::format("{} - {}", Gameplay::CellUtilities::ToShortString(type.value), type.name).c_str());
    return isEdited;
}

void MergesConfigDrawer::Paint(CellData& cell, int maxDurability) const
{
    switch (_brush) {
    case Brush::CellType:
        cell.CellType = Next(cell.CellType);
        break;
    case Brush::Durability:
        // With a maximum of 3 it runs 0, 1, 2, 3 and back to 0, as 4 % 4 = 0. A maximum of 0 or
        // less gives 0 each time.
        cell.CellDurability = static_cast<std::uint16_t>((cell.CellDurability + 1) % (std::max(maxDurability, 0) + 1));
        break;
    case Brush::FeatType:
        cell.FeatType = Next(cell.FeatType);
        break;
    }
}

} // namespace Corvanne::Pimbrel

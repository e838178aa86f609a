#include "LevelEditor/Grid/BoxController.hpp"

#include "LevelEditor/Grid/GridCellObjectsContainer.hpp"
#include "LevelEditor/Grid/GridCellObjectsInputController.hpp"
#include "LevelEditor/Grid/GridFieldController.hpp"

namespace Corvanne::LevelEditor {

void BoxController::Initialize()
{
    _clicks = _input->OnButtonClick().Subscribe([this](auto, auto&) { GenerateBoxes(); });
}

GridCellObject* BoxController::BoxCellAt(Coord at) const
{
    auto item = _cells->TryGetValue(at);
    return item && item->EditorCellData.CellType > CellType::Void ? item : nullptr;
}

bool BoxController::StandsAlone(Coord at) const
{
    return BoxCellAt(at) && !BoxCellAt(at + Coord{0, 1}) && !BoxCellAt(at + Coord{0, -1});
}

void BoxController::GenerateBoxes()
{
    std::vector<Coord> places; // column by column, from the top down
    for (auto& [at, item] : _cells->All()) {
        item->SetBoxColor(ColorType::None);
        item->EditorCellData.BoxCell = {};
        auto column = std::ranges::find(places, at.X, &Coord::X);
        places.insert(column, at);
    }
    int boxes = 0;
    for (auto at : places)
        if (auto item = BoxCellAt(at); item && item->ColorType == ColorType::None)
            MarkBox(at, static_cast<ColorType>(boxes++ % BoxColorCount + 1));
    _grid->SaveGridData();
}

void BoxController::MarkBox(Coord root, ColorType color)
{
    auto step = StandsAlone(root) ? Coord{1, 0} : Coord{0, -1};
    for (auto at = root; auto item = BoxCellAt(at); at = at + step) {
        if (step.X != 0 && !StandsAlone(at))
            break;
        item->SetBoxColor(color);
        item->EditorCellData.BoxCell = {static_cast<std::int16_t>(root.X - at.X),
                                        static_cast<std::int16_t>(root.Y - at.Y)};
    }
}

} // namespace Corvanne::LevelEditor

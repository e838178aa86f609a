#pragma once

#include "LevelEditor/Rules.hpp"

#include <vector>

namespace Corvanne::LevelEditor {

struct ISelectablePanel;

// Fresh cells for the tools.
class EditorCellDataUtils {
public:
    static CellData GetEmptyEditorCellData() { return {.CellType = CellType::Empty}; }
    static CellData GetVoidEditorCellData() { return {.CellType = CellType::Void}; }
    static CellData GetAdditionalCellEditorCellData() { return {.CellType = CellType::AdditionalBox}; }
};

class EditorCellDataExtension {
public:
    // What a stroke makes of a cell: every palette changes it in turn, and an obstacle takes its place.
    static CellData GetCombineEditorCellDataFromPanels(CellData cell, const LevelData& level,
                                                       const std::vector<ISelectablePanel*>& selectablePanels);
};

} // namespace Corvanne::LevelEditor

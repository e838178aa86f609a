#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"
#include "Engine/Scene/Node.hpp"
#include "Scripts/Session/Input/ICellInput.hpp"
#include "Utilities/Coord.hpp"

#include <functional>
#include <optional>
#include <vector>

namespace Corvanne::Core {
class VibrationService;
}

namespace Corvanne::Pimbrel {

using namespace Engine;
using Utilities::Coord;

class CameraController;
class CellsContainer;
class ShiftManager;

// While a booster asks the player to pick cells, touches go here. The shift booster asks for two: the tile to take and
// the place to put it.
class CellInputOperationController final : public Object, public ICellInput {
public:
    using Callback = std::function<void(Coord)>;

    Property<bool> IsOperation;  // cells are being picked
    Property<int> SelectedCount; // how many have been picked

    void Construct(CameraController& cameraController, Core::VibrationService& vibrationService,
                   CellsContainer& cellsContainer, ShiftManager& shiftManager);

    // Ends with the picked cells; cancelled when the booster is put away. Added and removed are told before a cell is.
    Task<std::vector<Coord>> RequestCells(int count, Callback added, Callback removed);
    void TryCancelCurrentOperation();
    // Takes back the latest pick; the operation goes on.
    void TryRevertCurrentOperation();
    std::optional<Coord> TryGetLastSelectedCell() const;

    void OnStartPressing(CellObject& cell) override;
    void OnEndPressing(CellObject& cell, bool canAdditionalBox) override;
    void OnCellEnter(CellObject& cell) override;
    void OnCellExit(CellObject& cell) override;
    void OnDrag(CellObject& cell, PointerEvent& pointer) override;

private:
    struct Operation {
        int ExpectedCount;
        Callback Added, Removed;
        std::vector<Coord> SelectedCells = {};
        CompletionSource<std::vector<Coord>> Result = {};
    };

    Task<> EndPressing(Handle<CellObject> cell, bool canAdditionalBox);
    void AddCell(Coord coord);
    void RemoveCell(Coord coord);
    // The first cell of the tile that a view belongs to.
    Coord RootOf(const CellObject& cell) const;

    CameraController* _cameraController = nullptr;
    Core::VibrationService* _vibrationService = nullptr;
    CellsContainer* _cellsContainer = nullptr;
    ShiftManager* _shiftManager = nullptr;

    std::shared_ptr<Operation> _operation;
    Handle<CellObject> _currentItem, _targetItem; // pressed, under the finger
    bool _isReleasing = false;                    // a drop is being decided
};

} // namespace Corvanne::Pimbrel

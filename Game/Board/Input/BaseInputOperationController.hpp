#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Property.hpp"
#include "Utilities/Coord.hpp"

#include <functional>
#include <optional>
#include <vector>

namespace Corvanne::Pimbrel {
using Utilities::Coord;

// The cells that a booster asks the player to pick. What a touch picks is up to the kind of view that is touched.
class BaseInputOperationController : public Object {
public:
    using Callback = std::function<void(Coord)>;

    Property<bool> IsOperation;  // cells are being picked
    Property<int> SelectedCount; // how many have been picked

    // Ends with the picked cells; cancelled when the booster is put away. Added and removed are told before a cell is.
    Task<std::vector<Coord>> RequestCells(int count, Callback added, Callback removed);
    void TryCancelCurrentOperation();
    // Takes back the latest pick; the operation goes on.
    virtual void TryRevertCurrentOperation() {}
    std::optional<Coord> TryGetLastSelectedCell() const;

protected:
    struct InputData {
        int ExpectedCount;
        Callback Added, Removed;
        std::vector<Coord> SelectedCells = {};
        CompletionSource<std::vector<Coord>> Result = {};

        bool Contains(Coord coord) const { return std::ranges::count(SelectedCells, coord) > 0; }
        // With one pick left to make, only the latest can be dragged.
        bool CanDrag(Coord coord) const
        {
            return ExpectedCount - std::ssize(SelectedCells) > 1 ||
                   (!SelectedCells.empty() && SelectedCells.back() == coord);
        }
    };

    void AddCell(Coord coord);
    void RemoveCell(Coord coord);
    // Ends the operation if everything has been picked.
    void TryFinish();

    std::shared_ptr<InputData> Data; // none while nothing is to be picked
};

} // namespace Corvanne::Pimbrel

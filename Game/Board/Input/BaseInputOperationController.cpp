/*
 * Holds the picks of one operation and the task that waits for them. RequestCells opens it,
 * derived classes change the picks through AddCell and RemoveCell, and TryFinish or
 * TryCancelCurrentOperation closes it. Data is set only while an operation is open; AddCell,
 * RemoveCell and TryFinish use it unchecked, so callers test it first.
 */
#include "Game/Board/Input/BaseInputOperationController.hpp"

namespace Corvanne::Pimbrel {

Task<std::vector<Coord>> BaseInputOperationController::RequestCells(int count, Callback added, Callback removed)
{
    TryCancelCurrentOperation();
    Data = std::make_shared<InputData>(count, std::move(added), std::move(removed));
    auto result = Data->Result.GetTask();
    IsOperation = true;
    return result;
}

void BaseInputOperationController::TryCancelCurrentOperation()
{
    TryRevertCurrentOperation();
    // Detached before the task is cancelled, so code that this wakes finds no open operation.
    if (auto data = std::exchange(Data, nullptr)) {
        SelectedCount = 0;
        IsOperation = false;
        data->Result.TryCancel();
    }
}

std::optional<Coord> BaseInputOperationController::TryGetLastSelectedCell() const
{
    return Data && !Data->SelectedCells.empty() ? std::optional(Data->SelectedCells.back()) : std::nullopt;
}

void BaseInputOperationController::AddCell(Coord coord)
{
    if (Data->Contains(coord))
        return;
    if (Data->Added)
        Data->Added(coord);
    Data->SelectedCells.push_back(coord);
    SelectedCount = static_cast<int>(Data->SelectedCells.size());
}

void BaseInputOperationController::RemoveCell(Coord coord)
{
    if (!Data->Contains(coord))
        return;
    if (Data->Removed)
        Data->Removed(coord);
    std::erase(Data->SelectedCells, coord);
    SelectedCount = static_cast<int>(Data->SelectedCells.size());
}

void BaseInputOperationController::TryFinish()
{
    // With two expected and one picked, 1 < 2 leaves the operation open.
    if (std::ssize(Data->SelectedCells) < Data->ExpectedCount)
        return;
    auto data = std::exchange(Data, nullptr);
    SelectedCount = 0;
    IsOperation = false;
    data->Result.TrySet(data->SelectedCells);
}

} // namespace Corvanne::Pimbrel

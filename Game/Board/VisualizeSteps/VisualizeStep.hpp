#pragma once

#include "Engine/Flows/Waits.hpp"
#include "Game/Board/MergesBoard.hpp"

#include <memory>

namespace Corvanne::Pimbrel {

// Shows one step of the game on the board. Each class shows one kind of step, and an object of it one step. The task of
// Apply says how long the following steps have to wait; what it only starts goes on beside them.
template <std::derived_from<Gameplay::MergesStep> T>
class VisualizeStep : public Object {
public:
    using StepType = T;

    VisualizeStep(MergesBoard& board, std::shared_ptr<const T> step)
        : Board(board), Step(std::move(step)), CancellationToken(board.CancellationToken())
    {
        SetScope(board.Scope());
    }
    virtual Task<> Apply() = 0;

protected:
    MergesBoard& Board;
    const std::shared_ptr<const T> Step;
    const std::stop_token CancellationToken; // the level has ended: nothing may be changed any more
};

} // namespace Corvanne::Pimbrel

/*
 * Makes random tiles stir while the game waits. Each round plays up to _count idle effects with a
 * short delay before each, then makes a longer pause. _currentGroup remembers the cells already
 * chosen, so that the effects go around the board.
 */
#include "Game/Board/IdleController.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Game/Board/CellsContainer.hpp"
#include "Rules/MergesGame.hpp"
#include "Utilities/ListExtensions.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(IdleController);

void IdleController::Initialize()
{
    // Stops the loop of an earlier Initialize; otherwise two would run side by side.
    _running.Clear();
    Detach(Run(_running.Token()));
}

Task<> IdleController::Run(std::stop_token token)
{
    while (!_game->IsCompleted()) {
        for (int i = 0; i < _count; ++i) {
            if (!co_await TryDelay(_localDelay, token))
                co_return;
            // With no cell to choose, the turn passes without an effect but the delays go on.
            if (auto cell = GetRandomCell())
                cell->ShowIdleEffect();
        }
        // A pause of zero must not keep the frame from ending.
        if (!co_await TryDelay(_globalDelay, token) || !co_await TryNextFrame(token))
            co_return;
    }
}

CellObject* IdleController::GetRandomCell()
{
    auto cells = _cellsContainer->Items();
    std::erase_if(cells, [](CellObject* cell) {
        auto& info = cell->Info();
        return !info.IsRegular() || !info.IsActive || info.HasFeat();
    });
    if (cells.empty())
        return nullptr;
    auto fresh = cells;
    std::erase_if(fresh, [this](CellObject* cell) {
        return std::ranges::any_of(_currentGroup, [cell](auto& one) { return one == cell; });
    });
    // With three cells, the first three picks are all different; the fourth finds none fresh,
    // empties the group and chooses among all three again.
    if (fresh.empty()) {
        _currentGroup.clear();
        fresh = cells;
    }
    auto chosen = *Utilities::GetRandom(fresh, _sequence);
    _currentGroup.push_back(chosen);
    return chosen;
}

void IdleController::Describe(MemberTable& table)
{
    table.Member("Count", &IdleController::_count);
    table.Member("LocalDelay", &IdleController::_localDelay);
    table.Member("GlobalDelay", &IdleController::_globalDelay);
}

} // namespace Corvanne::Pimbrel

#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Scene/Node.hpp"
#include "Utilities/Random.hpp"

#include <vector>

namespace Corvanne::Gameplay {
class MergesGame;
}

namespace Corvanne::Pimbrel {

class CellObject;
class CellsContainer;

// Keeps a resting board alive: now and then a few tiles stir. None stirs twice before all others have had their turn.
class IdleController final : public Component {
public:
    // For each board.
    void Initialize();
    void Dispose() { _running.Clear(); }

    void Destroyed() override { Dispose(); }
    static void Describe(MemberTable& table);

private:
    Task<> Run(std::stop_token token);
    CellObject* GetRandomCell();

    int _count = 3;            // tiles in a row
    float _localDelay = 0.25f; // seconds before each of them
    float _globalDelay = 1.5f; // seconds after the last one

    Need<Gameplay::MergesGame> _game{this};
    Need<CellsContainer> _cellsContainer{this};
    Utilities::Random _sequence = Utilities::Random::Fresh();
    std::vector<Handle<CellObject>> _currentGroup; // those that have had their turn
    Disposables _running;
};

} // namespace Corvanne::Pimbrel

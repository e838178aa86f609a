#pragma once

#include "Game/Board/CellEffect.hpp"
#include "Game/Board/ViewPool.hpp"
#include "Rules/Levels/LevelData.hpp"

#include <map>
#include <memory>
#include <span>

namespace Corvanne::Pimbrel {

class BoardSettings;

// Keeps the pools of all views on the board. Kinds that share a template share a pool.
class PoolManager final : public Object {
public:
    // Fills the pools for the fullest boards of the order that is about to be played.
    void Initialize(std::span<const Gameplay::LevelData> levels);
    // The pool of a kind; throws for one that has no view.
    ViewPool& PoolOf(Gameplay::CellType type);
    ViewPool& PoolOf(Gameplay::FeatType type);
    ViewPool& PoolOf(CellEffectType type);

private:
    ViewPool& PoolAt(std::string_view name, std::size_t maxIdle = 20);

    std::map<std::string, ViewPool, std::less<>> _pools; // by the template's name
    Need<Container> _container{this};
    Need<BoardSettings> _boardSettings{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Scripts/Gameplay/Levels/LevelData.hpp"
#include "Scripts/Session/View/ViewPool.hpp"

#include <map>
#include <memory>
#include <span>

namespace Corvanne::Pimbrel {

class BoardSettings;

// Keeps the pools of all views on the board, one for each template, each large enough for the fullest board of an
// order.
class PoolManager final : public Object {
public:
    void Construct(Container& container, BoardSettings& boardSettings);

    // Fills the pools for all boards of the order that is about to be played.
    void Initialize(std::span<const Gameplay::LevelData> levels);
    // The pool of a kind. Throws for a kind that has no view.
    ViewPool& PoolOf(Gameplay::CellType type);
    ViewPool& PoolOf(Gameplay::FeatType type);

private:
    ViewPool& PoolAt(std::string_view name, int size);

    std::map<std::string, std::unique_ptr<ViewPool>, std::less<>> _pools; // by the template's name
    Container* _container = nullptr;
    BoardSettings* _boardSettings = nullptr;
};

} // namespace Corvanne::Pimbrel

/*
 * Keeps one pool of views for each template name and fills the pools from the levels about to be
 * played. The PoolOf overloads turn a kind into a template name, and PoolAt finds that name's pool
 * or makes it on first use. Initialize goes through the same overloads, so counting a kind already
 * creates its pool.
 */
#include "Game/Board/PoolManager.hpp"

#include "Game/Board/BoardSettings.hpp"

#include <fmt/format.h>

namespace Corvanne::Pimbrel {

using Gameplay::CellType;
using Gameplay::FeatType;

void PoolManager::Initialize(std::span<const Gameplay::LevelData> levels)
{
    // Pointers into _pools can serve as keys, because a std::map doesn't move its elements when
    // PoolOf adds more.
    std::map<ViewPool*, std::size_t> sizes;
    for (auto& level : levels) {
        if (!level.InitialValues)
            continue;
        std::map<ViewPool*, std::size_t> counts;
        for (auto& [coord, cell] : level.InitialValues->ToDictionary()) {
            if (cell.IsVoid() || cell.CellType == CellType::None)
                continue;
            ++counts[&PoolOf(cell.CellType)];
            if (cell.HasFeat())
                ++counts[&PoolOf(cell.FeatType)];
        }
        // Takes the largest need of a single board, not the sum, and at least 10: boards with 12
        // and 30 tiles reserve 30, one with 4 ovens still 10.
        for (auto& [pool, count] : counts)
            sizes[pool] = std::max({sizes[pool], count, std::size_t{10}});
    }
    for (auto& [pool, size] : sizes)
        pool->Reserve(size);
    for (auto& effect : Utilities::EnumMembers<CellEffectType>())
        PoolOf(effect.value).Reserve(5);
}

ViewPool& PoolManager::PoolOf(CellType type)
{
    using enum Gameplay::CellRole;
    switch (RoleOf(type)) {
    case Nothing:
        break;
    case Slot:
        return PoolAt("Slot");
    case Tile:
        return PoolAt("Tile");
    case Oven:
        return PoolAt("Oven");
    }
    throw std::out_of_range("There is no view for a cell of the kind " + Utilities::EnumName(type));
}

ViewPool& PoolManager::PoolOf(FeatType type)
{
    if (type == FeatType::None)
        throw std::out_of_range("There is no view for no obstacle");
    return PoolAt(Utilities::EnumName(type));
}

ViewPool& PoolManager::PoolOf(CellEffectType type)
{
    if (type != CellEffectType::None)
        throw std::out_of_range("There is no effect of the type " + Utilities::EnumName(type));
    return PoolAt("CellEffect", 10);
}

ViewPool& PoolManager::PoolAt(std::string_view name, std::size_t maxIdle)
{
    // A known pool keeps its limit; maxIdle counts only for the call that makes the pool.
    if (auto known = _pools.find(name); known != _pools.end())
        return known->second;
    auto& group = _boardSettings->GetNode().AddChild(fmt::format("{}-Pool", name));
    group.SetActive(false);
    return _pools
        .try_emplace(std::string(name), fmt::format("Templates/Board/{}.json", name), group, *_container, maxIdle)
        .first->second;
}

} // namespace Corvanne::Pimbrel

#pragma once

#include "Rules/Cells/CellType.hpp"
#include "Utilities/Coord.hpp"

#include <algorithm>
#include <utility>
#include <vector>

namespace Corvanne::Gameplay {

// The tiles that each oven still has to bake, by the oven's place, in the order in which the ovens were listed.
class TileQueues {
public:
    using Queue = std::vector<CellType>;

    Queue* Find(Utilities::Coord oven)
    {
        auto found = std::ranges::find(_queues, oven, &std::pair<Utilities::Coord, Queue>::first);
        return found == _queues.end() ? nullptr : &found->second;
    }
    const Queue* Find(Utilities::Coord oven) const { return const_cast<TileQueues*>(this)->Find(oven); }
    // The oven's queue, made if there was none.
    Queue& operator[](Utilities::Coord oven)
    {
        auto found = Find(oven);
        return found ? *found : _queues.emplace_back(oven, Queue()).second;
    }
    auto begin() const { return _queues.begin(); }
    auto end() const { return _queues.end(); }
    std::size_t Count() const { return _queues.size(); }
    bool operator==(const TileQueues&) const = default;

private:
    std::vector<std::pair<Utilities::Coord, Queue>> _queues;
};

} // namespace Corvanne::Gameplay

#pragma once

#include "Game/Board/Feats/FeatObject.hpp"
#include "Game/Board/ItemContainer.hpp"

namespace Corvanne::Pimbrel {

class PoolManager;

// The views of all obstacles on the board. Most cells have none: there Spawn gives nothing and Remove does nothing.
class FeatsContainer final : public ItemContainer<FeatObject> {
public:
    FeatObject* Spawn(const MergesCell& cell, SkinType skin, Coord coord) override;
    using ItemContainer::Remove;
    void Remove(Coord coord) override;

protected:
    FeatObject& CreateItem(const MergesCell& cell, Coord coord) override;

private:
    Need<PoolManager> _pools{this};
    Need<BoardSettings> _boardSettings{this};
};

} // namespace Corvanne::Pimbrel

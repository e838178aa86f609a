#pragma once

#include "Scripts/Session/View/Feats/FeatObject.hpp"
#include "Scripts/Session/View/ItemContainer.hpp"

namespace Corvanne::Pimbrel {

class PoolManager;

// The views of all obstacles on the board. Most cells have none: there Spawn gives nothing and Remove does nothing.
class FeatsContainer final : public ItemContainer<FeatObject> {
public:
    void Construct(PoolManager& pools, BoardSettings& boardSettings);

    FeatObject* Spawn(const MergesCell& cell, SkinType skin, Coord coord) override;
    using ItemContainer::Remove;
    void Remove(Coord coord) override;

protected:
    FeatObject& CreateItem(const MergesCell& cell, Coord coord) override;

private:
    PoolManager* _pools = nullptr;
    BoardSettings* _boardSettings = nullptr;
};

} // namespace Corvanne::Pimbrel

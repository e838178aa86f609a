#pragma once

#include "Game/Board/CellEffect.hpp"

namespace Corvanne::Pimbrel {

class BoardSettings;
class PoolManager;

// Shows effects on the board, with copies from their pools.
class FXController final : public Object {
public:
    // Places are the world's. The root is a part of the board that the effect moves with.
    CellEffect& Spawn(CellEffectType type, Vector3 place);
    CellEffect& Spawn(CellEffectType type, Node& root, Vector3 place);
    void Return(const Handle<CellEffect>& effect); // nothing if it is gone

    // Shows an effect and takes it away when it is over.
    Task<> SpawnAndWaitForDestroyAsync(CellEffectType type, Vector3 place);
    void SpawnAndWaitForDestroy(CellEffectType type, Vector3 place);

private:
    Need<PoolManager> _pools{this};
    Need<BoardSettings> _boardSettings{this};
};

} // namespace Corvanne::Pimbrel

/*
 * Lends effects from the pools and gives them back. Initialize stores the type in the effect, and
 * Return finds the right pool by it, so the two must agree.
 */
#include "Game/Board/FXController.hpp"

#include "Game/Board/BoardSettings.hpp"
#include "Game/Board/PoolManager.hpp"

namespace Corvanne::Pimbrel {

CellEffect& FXController::Spawn(CellEffectType type, Vector3 place)
{
    return Spawn(type, _boardSettings->GetNode(), place);
}

CellEffect& FXController::Spawn(CellEffectType type, Node& root, Vector3 place)
{
    auto& effect = _pools->PoolOf(type).Take(root, place).Require<CellEffect>();
    effect.Initialize(type);
    return effect;
}

void FXController::Return(const Handle<CellEffect>& effect)
{
    if (effect)
        _pools->PoolOf(effect->Type()).Return(effect->GetNode());
}

Task<> FXController::SpawnAndWaitForDestroyAsync(CellEffectType type, Vector3 place)
{
    // A handle and not a reference, because the effect may go away during the wait; Return then
    // does nothing.
    Handle<CellEffect> effect = Spawn(type, place);
    co_await effect->Destroy();
    Return(effect);
}

void FXController::SpawnAndWaitForDestroy(CellEffectType type, Vector3 place)
{
    Detach(SpawnAndWaitForDestroyAsync(type, place));
}

} // namespace Corvanne::Pimbrel

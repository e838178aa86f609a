/*
 * Toggles an obstacle's coordinate in the pick list on release, then finishes the operation once
 * enough are picked.
 */
#include "Game/Board/Input/FeatInputOperationController.hpp"

#include "Game/Board/FeatsContainer.hpp"

namespace Corvanne::Pimbrel {

void FeatInputOperationController::OnEndPressing(const FeatObject& feat)
{
    if (!Data)
        return;
    auto coord = (*_feats)[feat];
    if (Data->Contains(coord))
        RemoveCell(coord);
    else
        AddCell(coord);
    TryFinish();
}

} // namespace Corvanne::Pimbrel

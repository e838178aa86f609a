/*
 * Makes sure its node has a canvas and sorts that apart from its parents, on creation and whenever
 * the layer is set.
 */
#include "Game/Components/CanvasOverlayHelper.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(CanvasOverlayHelper);

void CanvasOverlayHelper::SetSortingLayerName(SortingLayer layer)
{
    _sortingLayer = layer;
    auto& canvas = GetNode().GetOrAdd<Canvas>();
    canvas.OverrideSorting = true;
    canvas.SortingLayer = layer;
}

} // namespace Corvanne::Pimbrel

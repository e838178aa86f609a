#pragma once

#include "Engine/Render/Canvas.hpp"

namespace Corvanne::Pimbrel {

// Lifts its part of a screen onto a sorting layer of its own.
class CanvasOverlayHelper final : public Component {
public:
    void SetSortingLayerName(SortingLayer layer);

    void Created() override { SetSortingLayerName(_sortingLayer); }
    static void Describe(MemberTable& table) { table.Member("SortingLayer", &CanvasOverlayHelper::_sortingLayer); }

private:
    SortingLayer _sortingLayer = SortingLayer::Popup;
};

} // namespace Corvanne::Pimbrel

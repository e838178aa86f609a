/*
 * Gives a node and what is below it a sorting group of its own.
 */
#include "Engine/Render/SortingGroup.hpp"

#include "Engine/Render/SceneDrawer.hpp"

namespace Corvanne {

SCENE_COMPONENT(SortingGroup);

void SortingGroup::Describe(MemberTable& table)
{
    table.Member("SortingLayer", &SortingGroup::SortingLayer);
    table.Member("SortingOrder", &SortingGroup::SortingOrder);
}

void SortingGroup::Apply(DrawScope& scope, SceneDrawer& drawer)
{
    // OpenGroup reads the old scope.Group as the parent, so it is replaced only afterwards.
    scope.Group = drawer.OpenGroup(scope, {SortingLayer, SortingOrder});
}

} // namespace Corvanne

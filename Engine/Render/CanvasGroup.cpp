/*
 * Combines the groups above a node, from the node itself up to the root, skipping disabled ones
 * and stopping after one that ignores its parents. A flag holds if no group on the way denies it,
 * while alphas multiply. Drawing gets its fade from the top down instead, through the scope's
 * tint.
 */
#include "Engine/Render/CanvasGroup.hpp"

namespace Corvanne {

SCENE_COMPONENT(CanvasGroup);

void CanvasGroup::Describe(MemberTable& table)
{
    table.Member("Alpha", &CanvasGroup::Alpha).Range(0, 1);
    table.Member("Interactable", &CanvasGroup::Interactable);
    table.Member("BlocksRaycasts", &CanvasGroup::BlocksRaycasts);
    table.Member("IgnoreParentGroups", &CanvasGroup::IgnoreParentGroups);
}

bool CanvasGroup::Ask(const Node& node, bool CanvasGroup::* flag)
{
    for (auto at = &node; at; at = at->Parent()) {
        auto group = at->Get<CanvasGroup>();
        if (!group || !group->IsEnabled())
            continue;
        // Asked before the stop below, as a group that ignores its parents still has its own say.
        if (!(group->*flag))
            return false;
        if (group->IgnoreParentGroups)
            break;
    }
    return true;
}

bool CanvasGroup::AllowsInteraction(const Node& node) { return Ask(node, &CanvasGroup::Interactable); }
bool CanvasGroup::AllowsRaycasts(const Node& node) { return Ask(node, &CanvasGroup::BlocksRaycasts); }

float CanvasGroup::AlphaOf(const Node& node)
{
    float alpha = 1;
    for (auto at = &node; at; at = at->Parent()) {
        auto group = at->Get<CanvasGroup>();
        if (!group || !group->IsEnabled())
            continue;
        alpha *= group->Alpha;
        if (group->IgnoreParentGroups)
            break;
    }
    return alpha;
}

void CanvasGroup::Apply(DrawScope& scope, SceneDrawer&)
{
    // At a tint alpha of 0.5 an Alpha of 0.4 gives 0.2, or 0.4 if the parents are ignored.
    scope.Tint.a = (IgnoreParentGroups ? 1 : scope.Tint.a) * Alpha;
}

} // namespace Corvanne

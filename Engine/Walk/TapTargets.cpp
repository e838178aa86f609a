/*
 * Walks the active nodes under every root to gather those that take a click or a press, and asks
 * the event system whether a touch on a node's middle would reach that node.
 */
#include "Engine/Walk/TapTargets.hpp"

#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Walk/Walkthrough.hpp"
#include "Engine/Widgets/Selectable.hpp"

namespace Corvanne {

namespace {

bool IsUseful(const Node& node)
{
    auto control = node.Get<Selectable>();
    return !control || control->IsInteractable();
}

void Collect(Node& node, std::vector<Node*>& all)
{
    // An inactive node ends the search of its whole branch.
    if (!node.IsActiveInHierarchy())
        return;
    if ((node.Get<IPointerClick>() || node.Get<IPointerDown>()) && IsUseful(node))
        all.push_back(&node);
    for (auto& child : node.Children())
        Collect(*child, all);
}

} // namespace

std::vector<Node*> TapTargets::Possible()
{
    std::vector<Node*> all;
    for (auto& root : World::Roots())
        Collect(*root, all);
    return all;
}

bool TapTargets::IsFree(const Node& node)
{
    // Has to come first, since MiddleOf throws for a node without a camera.
    if (!Camera::For(node))
        return false;
    auto hits = EventSystem::HitAll(Walkthrough::MiddleOf(node));
    return !hits.empty() && FindTaker<IPointerClick, IPointerDown>(hits.front()) == &node;
}

} // namespace Corvanne

#include "Engine/Widgets/Layout.hpp"

#include "Engine/Render/Image.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Widgets/ContentFitter.hpp"
#include "Engine/Widgets/LayoutElement.hpp"
#include "Engine/Widgets/LayoutGroup.hpp"

namespace Corvanne::Engine {

namespace {

// Layout components in tree order.
using Arrangers = std::vector<Handle<LayoutComponent>>;

void Collect(const Node& node, Arrangers& found)
{
    if (!node.IsActiveInHierarchy())
        return;
    for (auto& component : node.Components())
        if (auto arranger = dynamic_cast<LayoutComponent*>(component.get()))
            found.emplace_back(arranger);
    for (auto& child : node.Children())
        Collect(*child, found);
}

void ArrangeAll(const Arrangers& arrangers)
{
    for (auto axis : {Axis::Horizontal, Axis::Vertical})
        for (auto& arranger : arrangers)
            if (arranger && arranger->IsActiveAndEnabled())
                arranger->Arrange(axis);
}

RoomWish SaidByElement(const Node& node, Axis axis)
{
    auto element = node.Get<LayoutElement>();
    return element && element->IsEnabled() ? element->WishedRoom(axis) : RoomWish{};
}

bool IsFitted(const Node& node, Axis axis)
{
    auto fitter = node.Get<ContentFitter>();
    return fitter && fitter->IsEnabled() && fitter->Fits(axis);
}

} // namespace

void Layout::Rebuild(Node& node)
{
    Arrangers arrangers;
    Collect(node, arrangers);
    ArrangeAll(arrangers);
}

void Layout::RebuildAll()
{
    static Arrangers arrangers;
    static std::uint64_t version = 0;
    if (std::exchange(version, Node::StructureVersion()) != version) {
        arrangers.clear();
        for (auto& root : World::Roots())
            Collect(*root, arrangers);
    }
    ArrangeAll(arrangers);
}

RoomWish Layout::WishOf(Node& node, Axis axis, bool expand)
{
    auto wish = SaidByElement(node, axis);
    wish.Flexible = std::max(wish.Flexible, expand ? 1.f : 0.f);
    if (wish.Preferred < 0) {
        if (IsFitted(node, axis))
            wish.Preferred = ContentSize(node, axis);
        else
            wish.Preferred = wish.Flexible > 0 ? 0 : Along(node.LocalRect().Size(), axis);
        // Sizes that nobody stated are not shrunk: the next pass would take the shrunk one for the wish.
        if (wish.Min < 0)
            wish.Min = wish.Preferred;
    }
    wish.Min = std::max(wish.Min, 0.f);
    wish.Preferred = std::max(wish.Preferred, wish.Min);
    return wish;
}

float Layout::ContentSize(Node& node, Axis axis)
{
    auto said = SaidByElement(node, axis);
    auto size = said.Preferred;
    if (size < 0)
        for (auto& component : node.Components()) {
            if (!component->IsEnabled())
                continue;
            if (auto wisher = dynamic_cast<IRoomWisher*>(component.get()))
                size = std::max(size, wisher->WishedRoom(axis).Preferred);
            else if (auto group = dynamic_cast<LayoutGroup*>(component.get()))
                size = std::max(size, group->Measure(axis).Preferred);
        }
    // A picture counts only by itself: behind a text or a list it is the background.
    if (auto image = size < 0 ? node.Get<Image>() : nullptr)
        size = Along(image->Sprite.NaturalSize(), axis);
    return std::max({size, said.Min, 0.f});
}

void Layout::SetSize(Node& node, Axis axis, float size)
{
    auto& rect = node.Rect();
    auto parent = node.Parent() ? Along(node.Parent()->LocalRect().Size(), axis) : 0;
    Along(rect.Size, axis) = size - parent * (Along(rect.AnchorMax, axis) - Along(rect.AnchorMin, axis));
}

} // namespace Corvanne::Engine

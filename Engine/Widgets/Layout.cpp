/*
 * Works out how large nodes want to be and runs the components that arrange them. A rebuild
 * collects the active arrangers from the top of the tree down, then calls them once for each axis.
 * While they run they come back here: WishOf takes what a LayoutElement states or falls back on
 * ContentSize, which may measure a LayoutGroup and so descend to its children. Findings about
 * nodes stay in one shared state until the tree's version changes; measured sizes hold for one
 * pass.
 */
#include "Engine/Widgets/Layout.hpp"

#include "Engine/Render/Image.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Widgets/ContentFitter.hpp"
#include "Engine/Widgets/LayoutElement.hpp"
#include "Engine/Widgets/LayoutGroup.hpp"

#include <unordered_map>

namespace Corvanne {

namespace {

// What a node brings to layouts. Sizes of content are measured once in every pass over an axis.
struct Parts {
    LayoutElement* element = nullptr;
    ContentFitter* fitter = nullptr;
    std::vector<IRoomWisher*> wishers;
    LayoutGroup* group = nullptr;
    Image* picture = nullptr;
    std::uint64_t measuredIn = 0;
    float measured = 0;
};

using Arrangers = std::vector<Handle<LayoutComponent>>; // in tree order

struct LayoutState {
    std::uint64_t version = 0; // of the tree that the rest was found in
    std::unordered_map<const Node*, Parts> parts;
    std::shared_ptr<Arrangers> arrangers; // of the whole world
    std::uint64_t lastPass = 0;
    std::uint64_t pass = 0; // 0 outside a pass, when nothing may be taken for measured
};

LayoutState& TheLayout()
{
    static LayoutState state;
    // Clearing ends the life of all Parts, so a reference from PartsOf must not be held over a
    // change of the tree.
    if (std::exchange(state.version, Node::StructureVersion()) != Node::StructureVersion()) {
        state.parts.clear();
        state.arrangers.reset();
    }
    return state;
}

Parts& PartsOf(const Node& node)
{
    // References into the map survive later insertions. ContentSize needs that: it holds one while
    // measuring children adds others.
    auto [place, isNew] = TheLayout().parts.try_emplace(&node);
    auto& parts = place->second;
    if (!isNew)
        return parts;
    for (auto& component : node.Components()) {
        // A LayoutElement is an IRoomWisher as well, so it has to be caught first; among the
        // wishers it could no longer overrule them.
        if (auto element = dynamic_cast<LayoutElement*>(component.get()))
            parts.element = element;
        else if (auto fitter = dynamic_cast<ContentFitter*>(component.get()))
            parts.fitter = fitter;
        else if (auto group = dynamic_cast<LayoutGroup*>(component.get()))
            parts.group = group;
        else if (auto wisher = dynamic_cast<IRoomWisher*>(component.get()))
            parts.wishers.push_back(wisher);
        else if (auto picture = dynamic_cast<Image*>(component.get()))
            parts.picture = picture;
    }
    return parts;
}

RoomWish SaidByElement(const Parts& parts, Axis axis)
{
    return parts.element && parts.element->IsEnabled() ? parts.element->WishedRoom(axis) : RoomWish{};
}

float Measure(const Parts& parts, Axis axis)
{
    // With wishers at 120 and 80 and a group at 100 the size is 120; a stated preferred size of 50
    // overrules all three. A stated minimum of 150 lifts either result to 150.
    auto said = SaidByElement(parts, axis);
    auto size = said.Preferred;
    if (size < 0) {
        for (auto wisher : parts.wishers)
            size = std::max(size, wisher->WishedRoom(axis).Preferred);
        if (parts.group && parts.group->IsEnabled())
            size = std::max(size, parts.group->Measure(axis).Preferred);
    }
    // A picture counts only by itself: behind a text or a list it is the background.
    if (size < 0 && parts.picture)
        size = Along(parts.picture->Sprite.NaturalSize(), axis);
    return std::max({size, said.Min, 0.f});
}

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
    auto& state = TheLayout();
    // An arranger may itself ask for a rebuild. If that happens in pass 7, the inner one takes 8
    // and 9, then 7 is restored, and sizes measured under 8 or 9 are measured anew.
    auto outer = state.pass;
    for (auto axis : {Axis::Horizontal, Axis::Vertical}) {
        // A node keeps one measured value, not one per axis, so the second axis needs a new
        // number.
        state.pass = ++state.lastPass;
        for (auto& arranger : arrangers)
            if (arranger && arranger->IsActiveAndEnabled())
                arranger->Arrange(axis);
    }
    state.pass = outer;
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
    auto arrangers = TheLayout().arrangers; // a change of the tree on the way drops the list
    if (!arrangers) {
        arrangers = TheLayout().arrangers = std::make_shared<Arrangers>();
        for (auto& root : World::Roots())
            Collect(*root, *arrangers);
    }
    ArrangeAll(*arrangers);
}

bool Layout::StandsAside(const Node& node)
{
    auto element = PartsOf(node).element;
    return !node.IsActive() || !node.HasRect() || (element && element->IsEnabled() && element->IgnoreLayout);
}

// With nothing stated, a rect of 80 wishes for 80 and no less; expanded and without a fitter, it
// starts from 0 with one share. A stated minimum of 100 turns that 80 into 100.
RoomWish Layout::WishOf(const Node& node, Axis axis, bool expand)
{
    auto& parts = PartsOf(node);
    auto wish = SaidByElement(parts, axis);
    wish.Flexible = std::max(wish.Flexible, expand ? 1.f : 0.f);
    if (wish.Preferred < 0) {
        if (parts.fitter && parts.fitter->IsEnabled() && parts.fitter->Fits(axis))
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

float Layout::ContentSize(const Node& node, Axis axis)
{
    auto pass = TheLayout().pass;
    auto& parts = PartsOf(node);
    if (!pass || std::exchange(parts.measuredIn, pass) != pass)
        parts.measured = Measure(parts, axis);
    return parts.measured;
}

void Layout::SetSize(Node& node, Axis axis, float size)
{
    auto& rect = node.Rect();
    auto parent = node.Parent() ? Along(node.Parent()->LocalRect().Size(), axis) : 0;
    // Size is counted on top of the stretch between the anchors: under a parent of 200, anchors at
    // 0 and 1 and a wanted 150 give -50, while anchors that coincide give 150.
    Along(rect.Size, axis) = size - parent * (Along(rect.AnchorMax, axis) - Along(rect.AnchorMin, axis));
}

} // namespace Corvanne

/*
 * Turns the node tree into a flat list of pictures sorted back to front, and works out how a
 * camera sees each of them. Collect renews the node lists when the structure version has changed,
 * then walks them parents first, handing matrix, depth and scope down; modifiers call OpenGroup
 * and OpenClip during that walk. Items, places, groups and clips refer to each other by index, so
 * StateFor and ClipFor need items from the latest Collect.
 */
#include "Engine/Render/SceneDrawer.hpp"

#include "Engine/Scene/World.hpp"

namespace Corvanne {

void SceneDrawer::Rebuild()
{
    _nodes.clear();
    _drawables.clear();
    _modifiers.clear();
    for (auto& root : World::Roots())
        Visit(*root, -1);
}

// Whether there is anything to see here or below.
bool SceneDrawer::Visit(Node& node, int parent)
{
    if (!node.IsActiveInHierarchy())
        return false;
    // Taken before the children are visited: they keep it as their parent, and a branch without
    // pictures is cut off from here.
    int place = static_cast<int>(_nodes.size());
    int firstDrawable = static_cast<int>(_drawables.size()), firstModifier = static_cast<int>(_modifiers.size());
    for (auto& component : node.Components()) {
        if (auto drawable = dynamic_cast<Drawable*>(component.get()))
            _drawables.push_back(drawable);
        else if (auto modifier = dynamic_cast<DrawModifier*>(component.get()))
            _modifiers.push_back(modifier);
    }
    int drawables = static_cast<int>(_drawables.size()) - firstDrawable;
    int modifiers = static_cast<int>(_modifiers.size()) - firstModifier;
    _nodes.push_back({&node, parent, firstDrawable, drawables, firstModifier, modifiers});
    bool isVisible = drawables > 0;
    // No short circuit: with || the children after the first visible one would never get into the
    // lists.
    for (auto& child : node.Children())
        isVisible |= Visit(*child, place);
    // _drawables needs no cutting, since such a branch has added none.
    if (!isVisible) {
        _nodes.resize(place);
        _modifiers.resize(firstModifier);
    }
    return isVisible;
}

void SceneDrawer::Collect(bool again)
{
    bool isNew = std::exchange(_version, Node::StructureVersion()) != Node::StructureVersion();
    if (isNew)
        Rebuild();
    _items.clear();
    _clips.clear();
    _groups.assign(1, {-1, 0, {}});
    _places.resize(_nodes.size());
    for (_current = 0; _current < static_cast<int>(_nodes.size()); ++_current) {
        auto& entry = _nodes[_current];
        auto& place = _places[_current];
        auto before = place.world;
        place.world = entry.node->LocalMatrix();
        place.z = entry.node->LocalPosition().z;
        place.scope = {};
        place.isGuest = false;
        if (entry.parent >= 0) {
            auto& parent = _places[entry.parent];
            place.world = parent.world * place.world;
            place.z += parent.z;
            place.scope = parent.scope;
            place.isGuest = parent.isGuest;
        }
        // A second call for the same frame would find each matrix equal to the one just stored, so
        // the first answer stays. After a rebuild the old matrix may be another node's, and
        // everything counts as standing.
        if (!again || isNew)
            place.stands = isNew || place.world == before;
        // Modifiers go before the node's own drawables, so that these get the changed scope, too.
        for (int i = 0; i < entry.modifierCount; ++i)
            if (auto modifier = _modifiers[entry.firstModifier + i]; modifier->IsEnabled())
                modifier->Apply(place.scope, *this);
        for (int i = 0; i < entry.drawableCount; ++i)
            if (auto drawable = _drawables[entry.firstDrawable + i]; drawable->IsEnabled())
                _items.push_back({drawable, _current, NextSequence(), place.scope.Group, drawable->Order(),
                                  place.scope.Flat ? 0 : place.z});
    }
    auto before = [this](const Item& a, const Item& b) { return IsBefore(a, b); };
    if (!std::ranges::is_sorted(_items, before))
        std::ranges::sort(_items, before);
}

// Compares two pictures, or the groups that hold them, where both stand in the same group.
bool SceneDrawer::IsBefore(const Item& first, const Item& second) const
{
    // The deeper side climbs to the key of its group until both share one. An item in group 2,
    // which lies in group 1, meets an item of the root as the key of group 1.
    auto a = &first, b = &second;
    while (a->group != b->group) {
        auto& up = _groups[a->group].depth >= _groups[b->group].depth ? a : b;
        up = &_groups[up->group].key;
    }
    if (a->order.Layer != b->order.Layer)
        return a->order.Layer < b->order.Layer;
    if (a->order.Order != b->order.Order)
        return a->order.Order < b->order.Order;
    if (a->z != b->z)
        return a->z > b->z;
    // Items and groups share one rising count, so no tie is left to the unstable sort.
    return a->sequence < b->sequence;
}

int SceneDrawer::OpenGroup(const DrawScope& scope, DrawOrder order)
{
    auto& place = _places[_current];
    // A flat group inside another sorts at depth 0; directly in the root it keeps the z of its
    // node.
    _groups.push_back(
        {scope.Group,
         _groups[scope.Group].depth + 1,
         {nullptr, _current, NextSequence(), scope.Group, order, scope.Flat && scope.Group ? 0 : place.z}});
    return static_cast<int>(_groups.size()) - 1;
}

int SceneDrawer::OpenClip(const DrawScope& scope, const Rect& local)
{
    _clips.push_back({scope.Clip, _places[_current].world, local});
    return static_cast<int>(_clips.size()) - 1;
}

Affine SceneDrawer::ViewOf(const Camera& camera)
{
    float scale = camera.PixelsPerUnit();
    auto position = camera.GetNode().WorldPosition(), size = Vector3(Screen::Size());
    // World y points up, pixel y down. With 100 pixels per unit, a screen of 800 by 600 and the
    // camera at (2, 1), the offset is (200, 400), which puts (2, 1) at (400, 300), the middle.
    return {scale, 0, 0, -scale, {size.x / 2 - position.x * scale, size.y / 2 + position.y * scale}};
}

DrawState SceneDrawer::StateFor(const Item& item, const Affine& view) const
{
    auto& place = _places[item.place];
    auto pixels = view * place.world;
    float scale = std::max(std::hypot(pixels.a, pixels.b), std::hypot(pixels.c, pixels.d));
    return {place.world, pixels, scale, place.scope.Tint, place.stands};
}

DrawList::Clip SceneDrawer::ClipFor(const Item& item, const Affine& view, const DrawList::Clip& screen) const
{
    float left = 0, top = 0, right = static_cast<float>(screen.width), bottom = static_cast<float>(screen.height);
    for (int at = _places[item.place].scope.Clip; at >= 0; at = _clips[at].parent) {
        auto& clip = _clips[at];
        auto pixels = view * clip.world;
        auto area = Rect::FromCorners(pixels.Apply(clip.local.Min()), pixels.Apply(clip.local.Max()));
        left = std::max(left, area.x);
        top = std::max(top, area.y);
        right = std::min(right, area.x + area.width);
        bottom = std::min(bottom, area.y + area.height);
    }
    // The edges are rounded, not the size, so that touching areas still touch: 10.4 to 20.6
    // becomes 10 to 21, width 11. Masks without overlap give size 0.
    DrawList::Clip clip{static_cast<int>(std::lround(left)), static_cast<int>(std::lround(top))};
    clip.width = std::max(static_cast<int>(std::lround(right)) - clip.x, 0);
    clip.height = std::max(static_cast<int>(std::lround(bottom)) - clip.y, 0);
    return clip;
}

} // namespace Corvanne

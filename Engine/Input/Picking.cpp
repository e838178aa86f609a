#include "Engine/Input/Picking.hpp"

#include "Engine/Input/BoxCollider.hpp"
#include "Engine/Input/Raycaster.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/Graphic.hpp"
#include "Engine/Render/RectMask.hpp"
#include "Engine/Render/SortingGroup.hpp"
#include "Engine/Scene/World.hpp"

namespace Corvanne {

namespace {

// One level of the drawing order; the greater one is nearer.
struct DrawLevel {
    int layer, order;
    float nearness;
    std::vector<int> tree; // places among the siblings, from the root down
    auto operator<=>(const DrawLevel&) const = default;
};

// Where a node is drawn: the camera, then the groups and canvases around it from the outermost, then the node itself.
struct DrawPlace {
    std::ptrdiff_t camera;
    std::vector<DrawLevel> levels;
    auto operator<=>(const DrawPlace&) const = default;
};

std::vector<int> TreePlace(const Node& node)
{
    std::vector<int> places;
    for (auto above = &node; above; above = above->Parent())
        places.push_back(above->SiblingIndex());
    std::ranges::reverse(places);
    return places;
}

std::vector<DrawLevel> LevelsOf(const Node& node)
{
    std::vector<DrawLevel> levels;
    auto add = [&](const Node& at, DrawOrder order, bool flat) {
        levels.push_back({static_cast<int>(order.Layer), order.Order, flat ? 0 : -at.WorldZ(), TreePlace(at)});
    };
    auto picture = node.GetInChildren<Drawable>();
    add(node, picture ? picture->Order() : DrawOrder{}, Canvas::Root(node));
    for (auto above = &node; above; above = above->Parent()) {
        if (auto group = above->Get<SortingGroup>(); group && group->IsEnabled())
            add(*above, {group->SortingLayer, group->SortingOrder}, false);
        auto canvas = above->Get<Canvas>();
        if (canvas && canvas->IsEnabled() && (canvas->OverrideSorting || !canvas->IsNested())) {
            add(*above, {canvas->SortingLayer, canvas->SortingOrder}, false);
            break; // a canvas stands among everything, whatever lies around it
        }
    }
    std::ranges::reverse(levels);
    return levels;
}

// The touched point as each camera sees it.
class Views {
public:
    explicit Views(Vector2 screen) : _cameras(Camera::InDrawingOrder())
    {
        for (auto camera : _cameras)
            _points.push_back(camera->ScreenToWorld(screen).Flat());
    }
    // The last drawn camera that shows the node; -1 if it isn't seen at all.
    std::ptrdiff_t CameraOf(const Node& node) const
    {
        auto place = std::ssize(_cameras) - 1;
        while (place >= 0 && !_cameras[static_cast<std::size_t>(place)]->ShowsLayer(node.Layer))
            --place;
        return place;
    }
    Vector2 PointFor(std::ptrdiff_t camera) const { return _points[static_cast<std::size_t>(camera)]; }

private:
    std::vector<Camera*> _cameras;
    std::vector<Vector2> _points;
};

// Graphics that may be touched; found anew only when the tree has changed.
const std::vector<Handle<Graphic>>& Graphics()
{
    static std::vector<Handle<Graphic>> graphics;
    static std::uint64_t version = 0;
    if (std::exchange(version, Node::StructureVersion()) == version)
        return graphics;
    graphics.clear();
    for (auto& root : World::Roots())
        for (auto graphic : root->GetAllInChildren<Graphic>())
            graphics.emplace_back(graphic);
    return graphics;
}

// Nothing for what is scaled to nothing, which can't be touched anywhere.
std::optional<Vector2> Into(const Affine& matrix, Vector2 point)
{
    if (std::abs(matrix.a * matrix.d - matrix.b * matrix.c) < 1e-12f)
        return std::nullopt;
    return matrix.Inverse().Apply(point);
}

// Turns a point of the world into the coordinates of one node after another. Neighbours share their parent's part.
class LocalPoint {
public:
    std::optional<Vector2> In(const Node& node, Vector2 world)
    {
        if (!_parent || *_parent != node.Parent() || _world != world) {
            _parent = node.Parent();
            _world = world;
            _inParent = Into(node.Parent() ? node.Parent()->WorldMatrix() : Affine(), world);
        }
        return _inParent ? Into(node.LocalMatrix(), *_inParent) : std::nullopt;
    }

private:
    std::optional<const Node*> _parent;
    Vector2 _world;
    std::optional<Vector2> _inParent;
};

} // namespace

Vector3 Picking::ToWorld(Vector2 screen, const Node* shown)
{
    auto camera = shown ? Camera::For(*shown) : Camera::Main();
    return camera ? camera->ScreenToWorld(screen) : Vector3{};
}

std::vector<Node*> Picking::All(Vector2 screen)
{
    Views views(screen);
    std::vector<std::pair<DrawPlace, Node*>> hits;
    auto test = [&](Node& node, auto isHit) {
        auto camera = views.CameraOf(node);
        if (camera >= 0 && isHit(views.PointFor(camera)) && Raycaster::Reaches(node))
            hits.push_back({{camera, LevelsOf(node)}, &node});
    };
    LocalPoint local;
    for (auto& graphic : Graphics()) {
        if (!graphic || !graphic->IsActiveAndEnabled() || !graphic->RaycastTarget)
            continue;
        auto& node = graphic->GetNode();
        test(node, [&](Vector2 world) {
            auto point = local.In(node, world);
            return point && node.LocalRect().Contains(*point) && CanvasGroup::AllowsRaycasts(node) &&
                   RectMask::Shows(node, world);
        });
    }
    for (auto collider : BoxCollider::All())
        test(collider->GetNode(), [&](Vector2 world) {
            auto point = local.In(collider->GetNode(), world);
            return point && collider->Contains(*point);
        });
    std::ranges::sort(hits, [](auto& a, auto& b) { return a.first > b.first; });
    std::vector<Node*> nodes;
    for (auto& [place, node] : hits)
        if (nodes.empty() || nodes.back() != node) // it may have a text and a picture
            nodes.push_back(node);
    return nodes;
}

Node* Picking::First(Vector2 screen)
{
    auto all = All(screen);
    return all.empty() ? nullptr : all.front();
}

} // namespace Corvanne

/*
 * Sizes outermost canvases to the camera's view and gives canvases their place in the drawing
 * order. Enabled canvases stand in a shared list that FitAll walks; nested ones take their scale
 * from their root. While drawing, the outermost canvas turns the scope flat and opens a sorting
 * group, and a canvas further down does so again only if it overrides sorting.
 */
#include "Engine/Render/Canvas.hpp"

#include "Engine/Render/Camera.hpp"
#include "Engine/Render/SceneDrawer.hpp"

namespace Corvanne {

SCENE_COMPONENT(Canvas);

namespace {

std::vector<Canvas*>& ActiveCanvases()
{
    static std::vector<Canvas*> active;
    return active;
}

} // namespace

void Canvas::Describe(MemberTable& table)
{
    table.Member("SortingLayer", &Canvas::SortingLayer);
    table.Member("SortingOrder", &Canvas::SortingOrder);
    table.Member("OverrideSorting", &Canvas::OverrideSorting);
    table.Member("ReferenceResolution", &Canvas::ReferenceResolution);
    table.Member("Match", &Canvas::Match);
    table.Member("MatchHeight", &Canvas::MatchHeight).Range(0, 1);
    table.Member("FollowsCamera", &Canvas::FollowsCamera);
}

Canvas* Canvas::Root(const Node& node)
{
    Canvas* root = nullptr;
    // No stop at the first hit: the climb goes on to the top, so the outermost canvas stays.
    for (auto at = &node; at; at = at->Parent())
        if (auto canvas = at->Get<Canvas>())
            root = canvas;
    return root;
}

bool Canvas::IsNested() const { return Root(GetNode()) != this; }

float Canvas::ScaleFactor() const
{
    if (auto root = Root(GetNode()); root != this)
        return root->ScaleFactor();
    auto screen = Screen::Size();
    float wide = screen.x / ReferenceResolution.x, high = screen.y / ReferenceResolution.y;
    // On 1080 x 2400 with a reference of 1080 x 1920 the ratios are 1 and 1.25: Expand takes 1 and
    // shows 1080 x 2400 units, Shrink takes 1.25 and shows 864 x 1920.
    switch (Match) {
    case ScreenMatch::Expand:
        return std::min(wide, high);
    case ScreenMatch::Shrink:
        return std::max(wide, high);
    case ScreenMatch::WidthOrHeight:
        break;
    }
    // Mixing logarithms blends the ratios as factors: 1 and 4 at 0.5 give 2, not 2.5.
    return std::exp(Lerp(std::log(wide), std::log(high), MatchHeight));
}

void Canvas::Fit()
{
    if (!FollowsCamera || IsNested())
        return;
    auto& node = GetNode();
    auto camera = Camera::For(node);
    auto& rect = node.Rect();
    rect.AnchorMin = rect.AnchorMax = rect.Pivot = {0.5f, 0.5f};
    rect.Size = Screen::Size() / ScaleFactor();
    // Whatever the node hangs on, it covers the camera's view.
    auto parent = node.Parent() ? node.Parent()->WorldMatrix() : Affine();
    float viewHeight = 2 * (camera ? camera->OrthographicSize : 5.f);
    // The parent's scale is divided out, as the local scale is multiplied by it. The lower bound
    // keeps a parent shrunk to nothing from causing a division by zero.
    float scale = viewHeight / rect.Size.y / std::max(std::hypot(parent.a, parent.b), 0.0001f);
    node.SetLocalScale({scale, scale});
    auto center = camera ? camera->GetNode().WorldPosition().Flat() : Vector2{};
    node.SetWorldPosition({center, node.WorldZ()});
}

void Canvas::FitAll()
{
    for (auto canvas : ActiveCanvases())
        canvas->Fit();
}

void Canvas::Enabled()
{
    ActiveCanvases().push_back(this);
    Fit();
}

void Canvas::Disabled() { std::erase(ActiveCanvases(), this); }

void Canvas::Apply(DrawScope& scope, SceneDrawer& drawer)
{
    if (scope.Flat && !OverrideSorting)
        return;
    if (OverrideSorting)
        scope.Clip = -1;
    scope.Flat = true;
    // It stands among everything on the screen, not only within the group that holds it.
    scope.Group = 0;
    scope.Group = drawer.OpenGroup(scope, {SortingLayer, SortingOrder});
}

} // namespace Corvanne

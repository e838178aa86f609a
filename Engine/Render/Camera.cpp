/*
 * Turns places in the world into pixels and back, and works out which cameras draw and in what
 * order. Cameras enter a shared list when enabled and leave it when disabled; the queries read
 * that list afresh, so a changed depth, kind or overlay list takes effect at the next call. The
 * pick for a single node follows the same order as the full list, without building it.
 */
#include "Engine/Render/Camera.hpp"

namespace Corvanne {

SCENE_COMPONENT(Camera);

namespace {

std::vector<Camera*>& ActiveCameras()
{
    static std::vector<Camera*> active;
    return active;
}

bool IsDrawn(const Handle<Camera>& overlay)
{
    return overlay && overlay->IsActiveAndEnabled() && overlay->Kind == CameraKind::Overlay;
}

} // namespace

void Camera::Describe(MemberTable& table)
{
    table.Member("Kind", &Camera::Kind);
    table.Member("OrthographicSize", &Camera::OrthographicSize);
    table.Member("Depth", &Camera::Depth);
    table.Member("CullingMask", &Camera::CullingMask);
    table.Member("ClearDepth", &Camera::ClearDepth);
    table.Member("Overlays", &Camera::Overlays);
    table.Member("Background", &Camera::Background);
}

void Camera::Enabled() { ActiveCameras().push_back(this); }
void Camera::Disabled() { std::erase(ActiveCameras(), this); }

Vector2 Camera::WorldToScreen(Vector3 world) const
{
    // With 1000 pixels of height and size 5 a unit takes 100 pixels; on a screen 800 wide a point
    // 2 units right of the camera lands at x = 2 * 100 + 400 = 600.
    return (world.Flat() - GetNode().WorldPosition().Flat()) * PixelsPerUnit() + Screen::Size() / 2;
}

Vector3 Camera::ScreenToWorld(Vector2 screen) const
{
    return (screen - Screen::Size() / 2) / PixelsPerUnit() + GetNode().WorldPosition().Flat();
}

Vector2 Camera::WorldToViewport(Vector3 world) const
{
    auto screen = WorldToScreen(world), size = Screen::Size();
    return {screen.x / size.x, screen.y / size.y};
}

std::vector<Camera*> Camera::InDrawingOrder()
{
    std::vector<Camera*> bases, all;
    bases.reserve(ActiveCameras().size());
    all.reserve(ActiveCameras().size());
    // Inserting behind equal depths keeps cameras of one depth in the order in which they were
    // enabled.
    for (auto camera : ActiveCameras())
        if (camera->Kind == CameraKind::Base)
            bases.insert(std::ranges::upper_bound(bases, camera->Depth, {}, &Camera::Depth), camera);
    for (auto base : bases) {
        all.push_back(base);
        for (auto& overlay : base->Overlays)
            if (IsDrawn(overlay))
                all.push_back(overlay);
    }
    return all;
}

Camera* Camera::Main()
{
    Camera* main = nullptr;
    for (auto camera : ActiveCameras())
        if (camera->Kind == CameraKind::Base && (!main || camera->Depth < main->Depth))
            main = camera;
    return main;
}

Camera* Camera::For(const Node& node)
{
    // Every canvas asks in every frame, so this makes no list.
    const Camera* last = nullptr;
    Camera* found = nullptr;
    for (auto base : ActiveCameras()) {
        // Equal depths pass, so the one enabled later wins, as it does in InDrawingOrder.
        if (base->Kind != CameraKind::Base || (last && base->Depth < last->Depth))
            continue;
        Camera* shows = base->ShowsLayer(node.Layer) ? base : nullptr;
        for (auto& overlay : base->Overlays)
            if (IsDrawn(overlay) && overlay->ShowsLayer(node.Layer))
                shows = overlay;
        // A base that shows the node neither itself nor by an overlay must not raise the depth to
        // beat.
        if (shows)
            last = base, found = shows;
    }
    return found ? found : Main();
}

} // namespace Corvanne

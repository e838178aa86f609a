#pragma once

#include "Engine/Scene/Node.hpp"
#include "Engine/Screen.hpp"
#include "Utilities/EnumTable.hpp"

namespace Corvanne {

enum class CameraKind { Base, Overlay };
constexpr auto EnumTable(CameraKind) { return Utilities::OwnNames<CameraKind>(); }

// Looks straight at the world from its node's place; z does not matter to it. Base cameras are drawn by their depth,
// each followed by its overlays; an overlay camera that is on no base camera's list shows nothing.
class Camera final : public Component {
public:
    CameraKind Kind = CameraKind::Base;
    float OrthographicSize = 5; // half the height it shows, in units of the world
    float Depth = 0;            // a higher one is drawn later
    int CullingMask = -1;       // bit i: it shows the nodes of layer i
    bool ClearDepth = true;
    std::vector<Handle<Camera>> Overlays;
    Color Background{0, 0, 0, 0}; // laid over what earlier cameras drew; see-through by default

    bool ShowsLayer(int layer) const { return CullingMask & (1u << (layer & 31)); }
    float PixelsPerUnit() const { return Screen::Size().y / (2 * OrthographicSize); }
    // Screen: pixels from the lower left corner. Viewport: the same in fractions of the screen.
    Vector2 WorldToScreen(Vector3 world) const;
    Vector3 ScreenToWorld(Vector2 screen) const; // at z 0
    Vector2 WorldToViewport(Vector3 world) const;
    Vector3 ViewportToWorld(Vector2 viewport) const { return ScreenToWorld(viewport * Screen::Size()); }

    // The first base camera in drawing order that is at work; null if there is none.
    static Camera* Main();
    // The last drawn camera that shows the node; the main one for a node that none shows.
    static Camera* For(const Node& node);
    // All cameras at work, in drawing order.
    static std::vector<Camera*> InDrawingOrder();

    void Enabled() override;
    void Disabled() override;
    static void Describe(MemberTable& table);
};

} // namespace Corvanne

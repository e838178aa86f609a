#pragma once

#include "Engine/Input/EventSystem.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Scene/World.hpp"
#include "Engine/Time.hpp"

#include <gtest/gtest.h>

namespace Corvanne {

// A world with a camera, touched at places of the world, with a clock that is stepped frame by frame.
struct TouchFixture : testing::Test {
    Camera* camera;

    TouchFixture()
    {
        World::Start();
        camera = &World::Add(Node::Create("Camera")).Add<Camera>();
    }
    ~TouchFixture() override
    {
        EventSystem::Reset();
        World::Clear();
        FrameLoop::Reset();
    }

    Vector2 OnScreen(Vector2 world) const { return camera->WorldToScreen(world); }
    static void Frame()
    {
        EventSystem::Dispatch();
        FrameLoop::RunFrame(1.0 / 60);
    }
    void Touch(TouchKind kind, Vector2 world, int finger = 0) const
    {
        EventSystem::Touch(kind, finger, OnScreen(world));
        Frame();
    }
    void Down(Vector2 world, int finger = 0) const { Touch(TouchKind::Down, world, finger); }
    void Move(Vector2 world, int finger = 0) const { Touch(TouchKind::Move, world, finger); }
    void Up(Vector2 world, int finger = 0) const { Touch(TouchKind::Up, world, finger); }
    void Tap(Vector2 world) const
    {
        Down(world);
        Up(world);
    }
};

// A panel of 800 x 800 units, 100 of which are one unit of the world.
struct PanelFixture : TouchFixture {
    Node& panel = World::Add(Node::Create("Panel"));

    PanelFixture()
    {
        panel.SetLocalScale({0.01f, 0.01f});
        panel.Rect().Size = {800, 800};
    }
    static Node& AddPicture(Node& parent, Vector2 position, Vector2 size)
    {
        auto& node = parent.AddChild("Picture");
        node.Rect().Position = position;
        node.Rect().Size = size;
        node.Add<Image>();
        return node;
    }
    // On the panel, in its units.
    void TapAt(Vector2 place) const { Tap(place / 100); }
    void DragBy(Vector2 from, Vector2 way, int steps) const
    {
        Down(from / 100);
        for (int i = 1; i <= steps; ++i)
            Move((from + way * (static_cast<float>(i) / static_cast<float>(steps))) / 100);
        Up((from + way) / 100);
    }
};

} // namespace Corvanne

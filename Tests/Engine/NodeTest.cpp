/*
 * Checks the scene tree: component hooks, handles, freeing, parents, layers and anchored
 * rectangles. Witness adds a word for each hook to the shared string calls, which the fixture
 * empties before a test, so one comparison shows both the order and what didn't come. Started,
 * Update and the freeing of destroyed nodes wait for FrameLoop::RunFrame; the other hooks can come
 * at once.
 */
#include "Engine/Scene/World.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvanne {

namespace {

std::string calls;

struct Witness : Component {
    // Set to true by the destructor if it points somewhere. The flag must live until the node is
    // freed.
    bool* freed = nullptr;
    void Created() override { calls += "created "; }
    void Awake() override { calls += "awake "; }
    void Enabled() override { calls += "enabled "; }
    void Started() override { calls += "started "; }
    void Update() override { calls += "update "; }
    void Disabled() override { calls += "disabled "; }
    void Destroyed() override { calls += "destroyed "; }
    ~Witness() override
    {
        if (freed)
            *freed = true;
    }
};

struct Sleeper final : Witness {
    void Awake() override { throw std::runtime_error("It is too early"); }
};

struct NodeTest : testing::Test {
    Node* root;
    NodeTest()
    {
        calls.clear();
        World::Start();
        root = &World::Add(Node::Create("Root"));
    }
    ~NodeTest() override
    {
        World::Clear();
        FrameLoop::Reset();
    }
};

} // namespace

TEST_F(NodeTest, HooksComeInOrderAndOnlyWhileActive)
{
    auto& child = root->AddChild("Child");
    child.SetActive(false);
    child.Add<Witness>();
    FrameLoop::RunFrame(0.01);
    EXPECT_EQ(calls, "created ");
    child.SetActive(true);
    FrameLoop::RunFrame(0.01);
    // Switching off the parent disables the child's component too. Awake and Started come once in
    // a life, so the way back gives only enabled and update.
    root->SetActive(false);
    FrameLoop::RunFrame(0.01);
    root->SetActive(true);
    FrameLoop::RunFrame(0.01);
    child.Destroy();
    FrameLoop::RunFrame(0.01);
    EXPECT_EQ(calls, "created awake enabled started update disabled enabled update disabled destroyed ");
}

TEST_F(NodeTest, WhoeverFailsToWakeStaysOff)
{
    auto& sleeper = root->AddChild("Child").Add<Sleeper>();
    root->Add<Witness>();
    // Awake and Enabled of the root's witness already ran inside Add, so its start and update are
    // left for the frame. Sleeper inherits the other hooks, and a second started would betray it.
    calls.clear();
    FrameLoop::RunFrame(0.01);
    EXPECT_EQ(calls, "started update ");
    EXPECT_FALSE(sleeper.IsEnabled());
}

TEST_F(NodeTest, DestroyingIsSeenAtOnceAndFreesChildrenAtTheEndOfTheFrame)
{
    bool freed = false;
    auto& box = root->AddChild("Box");
    auto& tile = box.AddChild("Tile");
    auto& witness = tile.Add<Witness>();
    witness.freed = &freed;
    Handle<Witness> handle = witness;
    Handle<Node> tileHandle = tile;
    box.Destroy();
    EXPECT_FALSE(handle);
    EXPECT_FALSE(tileHandle);
    EXPECT_THAT([&] { handle->freed = nullptr; },
                testing::ThrowsMessage<std::logic_error>(testing::HasSubstr("Witness")));
    EXPECT_EQ(root->Find("Box"), nullptr);
    EXPECT_FALSE(freed);
    EXPECT_EQ(tile.Name, "Tile"); // the memory lives to the end of the frame
    FrameLoop::RunFrame(0.01);
    EXPECT_TRUE(freed);
}

TEST_F(NodeTest, ARecycledNodeEmptiesOldHandlesButGoesOnLiving)
{
    auto& tile = root->AddChild("Tile");
    auto& witness = tile.Add<Witness>();
    Handle<Witness> old = witness;
    tile.Recycle();
    Handle<Witness> fresh = witness;
    EXPECT_FALSE(old);
    EXPECT_TRUE(fresh);
    FrameLoop::RunFrame(0.01);
    EXPECT_EQ(calls, "created awake enabled started update ");
}

TEST_F(NodeTest, ANewParentKeepsTheWorldPlaceOnRequest)
{
    auto& left = root->AddChild("Left");
    left.SetLocalPosition({-3, 1, 2});
    left.SetLocalScale({2, 2});
    left.SetLocalRotation(90);
    auto& tile = root->AddChild("Tile");
    tile.SetLocalPosition({5, 5, 0});
    // The world place stays, so the local values make up for the parent: scale 1 / 2 = 0.5 and
    // rotation 0 - 90 = -90.
    tile.SetParent(&left);
    EXPECT_NEAR(tile.WorldPosition().x, 5, 1e-4);
    EXPECT_NEAR(tile.WorldPosition().y, 5, 1e-4);
    EXPECT_NEAR(tile.WorldPosition().z, 0, 1e-4);
    EXPECT_NEAR(tile.LocalScale().x, 0.5f, 1e-4);
    EXPECT_NEAR(tile.LocalRotation(), -90, 1e-3);
    // With false the local values stay instead, and the scale is still 0.5.
    tile.SetParent(root, false);
    EXPECT_NEAR(tile.LocalScale().x, 0.5f, 1e-4);
}

TEST_F(NodeTest, WhatHasNoLayerTakesItsParentsWhenItIsPutThere)
{
    auto popups = Node::Create("Popups");
    popups->Layer = 9;
    auto popup = Node::Create("Popup");
    auto& text = popup->AddChild("Text");
    auto& board = popup->AddChild("Board");
    board.Layer = 8;
    popups->AddChild(popup);
    EXPECT_EQ(popup->Layer, 9);
    EXPECT_EQ(text.Layer, 9);
    EXPECT_EQ(board.Layer, 8);
}

TEST_F(NodeTest, RectanglesFollowTheirAnchors)
{
    root->Rect().Size = {1000, 2000};
    auto& bar = root->AddChild("Bar");
    // Width 1000 - 40 = 960 and height 100, hung by the middle of the top edge. The root's top is
    // at 1000, and 10 below it is 990.
    bar.Rect() = {{0, 1}, {1, 1}, {0.5f, 1}, {0, -10}, {-40, 100}};
    EXPECT_EQ(bar.LocalRect(), (Rect{-480, -100, 960, 100}));
    EXPECT_EQ(bar.WorldPosition().Flat(), (Vector2{0, 990}));
    bar.SetWorldPosition({0, 900, 0});
    EXPECT_EQ(bar.Rect().Position, (Vector2{0, -100}));
}

} // namespace Corvanne

/*
 * Checks which nodes lie under one point of the screen and in what order, the front one first. Hit
 * joins the names that EventSystem::HitAll gives, so a single string shows both the order and who
 * is missing. The first test changes one thing at a time on a canvas in front of a tile; the
 * second sorts tiles in the world by order, group and depth.
 */
#include "Engine/Input/BoxCollider.hpp"
#include "Engine/Input/Raycaster.hpp"
#include "Engine/Render/Canvas.hpp"
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Render/Image.hpp"
#include "Engine/Render/RectMask.hpp"
#include "Engine/Render/SortingGroup.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Tests/Engine/TouchFixture.hpp"

namespace Corvanne {

namespace {

struct PickingTest : TouchFixture {
    std::string Hit() const
    {
        std::string names;
        for (auto node : EventSystem::HitAll(OnScreen({0, 0})))
            names += node->Name + " ";
        return names;
    }
    // The collider is there to be hit, the renderer's order to rank the node. Without a parent the
    // node goes straight into the world.
    static Node& AddTile(std::string name, Vector3 place = {}, int order = 0, Node* parent = nullptr)
    {
        auto& node = parent ? parent->AddChild(std::move(name)) : World::Add(Node::Create(std::move(name)));
        node.SetWorldPosition(place);
        node.Add<BoxCollider>();
        node.Add<SpriteRenderer>().SortingOrder = order;
        return node;
    }
};

} // namespace

TEST_F(PickingTest, OnACanvasWhatIsSeenAndMeantToBeTouchedIsHit)
{
    struct Case {
        const char* what;
        std::function<void(Node& canvas, Node& back, Node& front)> change;
        const char* hit;
    };
    for (auto& [what, change, hit] : {
             Case{"plain", [](auto&, auto&, auto&) {}, "Front Back Tile "},
             Case{"no target", [](auto&, auto&, auto& front) { front.template Get<Image>()->RaycastTarget = false; },
                  "Back Tile "},
             Case{"graphic switched off",
                  [](auto&, auto&, auto& front) { front.template Get<Image>()->SetEnabled(false); }, "Back Tile "},
             Case{"elsewhere", [](auto&, auto&, auto& front) { front.Rect().Position = {300, 0}; }, "Back Tile "},
             Case{"shrunk to nothing", [](auto&, auto&, auto& front) { front.SetLocalScale({0, 0}); }, "Back Tile "},
             Case{"group lets through",
                  [](auto&, auto& back, auto&) { back.template Add<CanvasGroup>().BlocksRaycasts = false; },
                  "Front Tile "},
             Case{"cut off",
                  [](Node& canvas, Node& back, Node&) {
                      auto& window = canvas.AddChild("Window");
                      // The window stands 200 units aside. Back keeps its world place when it gets
                      // this parent, and so lies outside the mask.
                      window.Rect().Position = {200, 0};
                      window.Add<RectMask>();
                      back.SetParent(&window);
                  },
                  "Front Tile "},
             Case{"lifted out of the window that cuts it off",
                  [](Node& canvas, Node& back, Node&) {
                      auto& window = canvas.AddChild("Window");
                      window.Rect().Position = {200, 0};
                      window.Add<RectMask>();
                      back.SetParent(&window);
                      // Its own sorting takes Back out of the mask, so it is hit again. Under the
                      // window, which was added last, it also stands later in the tree than Front.
                      back.Add<Canvas>().OverrideSorting = true;
                  },
                  "Back Front Tile "},
             Case{"canvas deaf", [](Node& canvas, Node&, Node&) { canvas.Add<Raycaster>().SetEnabled(false); },
                  "Tile "},
             Case{"behind the board",
                  [](Node& canvas, Node&, Node&) { canvas.Get<Canvas>()->SortingLayer = SortingLayer::Background; },
                  "Tile Front Back "},
             Case{"lifted out of the tree's order",
                  [](Node&, Node& back, Node&) {
                      auto& own = back.Add<Canvas>();
                      own.OverrideSorting = true;
                      // Order 1 against the outer canvas's 0 brings Back forward, although it is
                      // the earlier sibling.
                      own.SortingOrder = 1;
                  },
                  "Back Front Tile "},
         }) {
        auto& canvas = World::Add(Node::Create("Canvas"));
        canvas.Add<Canvas>();
        auto& back = canvas.AddChild("Back");
        back.Add<Image>();
        back.Rect();
        auto& front = canvas.AddChild("Front");
        front.Add<Image>();
        front.Rect();
        auto& tile = AddTile("Tile");
        change(canvas, back, front);
        EXPECT_EQ(Hit(), hit) << what;
        // No frame is played between the cases, so destroyed nodes must stop being hit at once, or
        // they would turn up in the next case.
        canvas.Destroy();
        tile.Destroy();
    }
}

TEST_F(PickingTest, OfTheBoardTheNearestIsHitFirst)
{
    auto& box = World::Add(Node::Create("Box"));
    auto& group = box.Add<SortingGroup>();
    AddTile("InBox", {}, 50, &box); // counts only within the box
    AddTile("Low", {0, 0, 5}, 1);
    AddTile("Far", {0, 0, 2});
    AddTile("Near", {0, 0, 1});
    // Order goes before depth, so Low leads with 1 from z 5. The others have 0 and go by z: the
    // box 0, Near 1, Far 2.
    EXPECT_EQ(Hit(), "Low InBox Near Far ");
    group.SortingOrder = 8; // lifted
    EXPECT_EQ(Hit(), "InBox Low Near Far ");
    // Shrunk to nothing, the box takes its child out of reach as well.
    box.SetLocalScale({0, 0});
    EXPECT_EQ(Hit(), "Low Near Far ");
}

} // namespace Corvanne

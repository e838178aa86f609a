/*
 * Drives the views of cells and feats directly and reads the outcome off their nodes: pictures,
 * colliders, sorting orders, animator states and sounds. Most tests lay out a small board from
 * text with ShowBoard, change it through the containers and let time pass with Play. Views return
 * to pools when they are removed and may be handed out again, so the tests hold them by Handle
 * wherever a view can end while something still refers to it. Several tests interrupt an effect
 * half way and check that the newer change wins.
 */
#include "Core/Base/Profile/ProfileService.hpp"
#include "Engine/Assets/Assets.hpp"
#include "Engine/Input/BoxCollider.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Render/SortingGroup.hpp"
#include "Engine/Render/SpriteRenderer.hpp"
#include "Game/Board/Cells/OvenCellObject.hpp"
#include "Game/Board/Cells/TileCellObject.hpp"
#include "Game/Board/Feats/IceFeatObject.hpp"
#include "Game/Board/IdleController.hpp"
#include "Game/Board/PimbrelSound.hpp"
#include "Tests/Game/BoardTest.hpp"

namespace Corvanne::Pimbrel {

using Gameplay::FeatType;
using testing::ElementsAre;

TEST(IconsTest, EveryPictureAndEverySoundHasItsFile)
{
    IconsConfig icons;
    for (auto& entry : Utilities::EnumMembers<SkinType>()) {
        if (entry.value == SkinType::None)
            continue;
        auto settings = icons.GetSkinSettings(entry.value);
        ASSERT_TRUE(settings) << entry.name;
        for (auto& sprite : {settings->Icon, settings->Shadow, settings->Glow})
            EXPECT_TRUE(Assets::Exists(sprite.Path)) << entry.name << ": " << sprite.Path;
    }
    for (auto type : {Gameplay::CellType::Oven, Gameplay::CellType::AdditionalBox})
        EXPECT_TRUE(Assets::Exists(icons.GetCellIcon(type, {}).Path));
    // Leaves out the first member by its position, so the check depends on the order in which
    // FeatType is declared.
    for (auto& feat : Utilities::EnumMembers<FeatType>() | std::views::drop(1)) {
        EXPECT_TRUE(Assets::Exists(icons.GetFeatIcon(feat.value).Path)) << feat.name;
        // The template is looked up by the member's name, so renaming a member means renaming its
        // file.
        EXPECT_TRUE(Assets::Exists(fmt::format("Templates/Board/{}.json", feat.name))) << feat.name;
    }
    for (auto& sound : Utilities::EnumMembers<PimbrelSound>())
        EXPECT_TRUE(Assets::Exists("Sounds/PimbrelSound." + std::string(sound.name) + ".wav")) << sound.name;
}

struct ViewsTest : BoardTest {
    template <class T>
    T& CellAt(int x, int y)
    {
        // A cast to a reference throws std::bad_cast when another kind of view stands there, which
        // ends the test instead of going on with a wrong type.
        return dynamic_cast<T&>((*cells)[Coord{x, y}]);
    }
    template <class T>
    T& FeatAt(int x, int y)
    {
        return dynamic_cast<T&>((*feats)[Coord{x, y}]);
    }
    static MergesCell WithIce(MergesCell cell, int layers)
    {
        // Zero layers means no feat at all, rather than ice without layers.
        return Gameplay::FeatUtilities::ChangeFeat(cell, layers ? FeatType::Ice : FeatType::None, layers);
    }
    static int OrderOf(BoardItem& item) { return item.Require<SortingGroup>().SortingOrder; }
    // The picture of the ice; empty once it has burst.
    static std::string IceOf(IceFeatObject& ice)
    {
        auto& sprite = *ice.GetNode().Find("Root/Ice");
        return sprite.IsActiveInHierarchy() ? sprite.Require<SpriteRenderer>().Sprite.Path : "";
    }
    int PlayingSounds()
    {
        int count = 0;
        // Looks through every root of the world, since a sound need not play below the board's own
        // node.
        for (auto& root : World::Roots())
            for (auto source : root->GetAllInChildren<AudioSource>())
                count += source->IsPlaying();
        return count;
    }
};

TEST_F(ViewsTest, ViewsAreFoundBothWaysThroughEveryChange)
{
    ShowBoard({"ABC", "D.."});
    std::string heard;
    auto listening =
        std::array{cells->OnItemCreated().Subscribe([&](CellObject& cell) { heard += "+" + ToText((*cells)[cell]); }),
                   cells->OnItemRemoved().Subscribe([&](CellObject& cell) { heard += "-" + ToText((*cells)[cell]); })};
    Handle<CellObject> old = (*cells)[{0, 2}];
    auto cell = old->Info();
    auto fresh = cells->Spawn(cell, SkinType::Donut01, {0, 2});
    // Spawning onto an occupied place removes the old view first. Its coordinate can still be
    // looked up while the removal is being told, since the listener writes it.
    EXPECT_EQ(heard, "-(0, 2)+(0, 2)");
    EXPECT_FALSE(old);
    EXPECT_EQ((*cells)[*fresh], (Coord{0, 2}));

    auto& neighbour = (*cells)[{0, 1}];
    // Both moves count as one change, so two views can swap places. A single Move onto an occupied
    // place throws, as checked below, and works only after the target is removed.
    cells->Shuffle(std::array{Gameplay::Move{{0, 2}, {0, 1}}, Gameplay::Move{{0, 1}, {0, 2}}});
    EXPECT_EQ((*cells)[*fresh], (Coord{0, 1}));
    EXPECT_EQ(cells->TryGetValue({0, 2}), &neighbour);
    EXPECT_THROW(cells->Move({0, 2}, {0, 1}), std::invalid_argument);
    cells->Remove(Coord{0, 1});
    cells->Move({0, 2}, {0, 1});
    EXPECT_FALSE(cells->HasValue({0, 2}));
    EXPECT_EQ((*cells)[neighbour], (Coord{0, 1}));
    // The board had six views, the two empty places included. One was replaced and one removed,
    // which leaves five.
    EXPECT_EQ(cells->Items().size(), 5u);

    try {
        cells->Remove(Coord{3, 4});
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "Can't remove cells. Reason: [3:4] doesn't exist");
    }
    // The call itself does not throw: the failure is kept in the task and comes out with Get.
    auto update = cells->Update({3, 4}, cell);
    EXPECT_THROW(update.Get(), std::out_of_range);
    // A box cell outside this board of two rows and three columns is refused.
    cell.BoxCell = {7, 7};
    EXPECT_THROW(cells->Spawn(cell, SkinType::Donut01, {0, 2}), std::out_of_range);
}

TEST_F(ViewsTest, FrozenViewsStayOnTheScreenWhileTheNextBoardIsBuilt)
{
    ShowBoard({"A3B"});
    Handle<CellObject> old = (*cells)[{0, 1}];
    cells->Freeze();
    feats->Freeze();
    // Freezing takes the view out of the lookup but leaves its node on the screen. The place is
    // then free for a new view, and ClearFrozen ends only the old one.
    EXPECT_FALSE(cells->HasValue({0, 1}));
    EXPECT_TRUE(old->GetNode().IsActiveInHierarchy());
    auto fresh = cells->Spawn(old->Info(), SkinType::Cake01, {0, 1});
    cells->ClearFrozen();
    EXPECT_FALSE(old);
    EXPECT_EQ(cells->Items(), std::vector{fresh});
}

TEST_F(ViewsTest, AViewFromThePoolRemembersNothingOfItsFormerLife)
{
    ShowBoard({"AB"});
    auto& tile = CellAt<TileCellObject>(0, 1);
    auto cell = tile.Info();
    int resting = OrderOf(tile), touched = 0;
    // The subscription is tied to the time until the view returns to its pool. Were it to outlive
    // that, the touch after the second spawn would still be counted here.
    tile.UntilReturned() += tile.OnPointerDownEvent().Subscribe([&](CellObject&, PointerEvent&) { ++touched; });
    tile.ShowSelectingEffect();
    tile.ShowMovingEffect();
    EXPECT_EQ(OrderOf(tile), resting + 8);
    tile.ShowDragEffect();
    tile.ApplyMask(15);
    tile.ApplyMask(15);
    EXPECT_EQ(OrderOf(tile), resting + 38);
    tile.ShowShiftedEffect();
    tile.Locked = tile.IsHolding = true;
    Play(0.1);
    // Handles to the view and to a node inside it both have to end with the removal, although the
    // object itself lives on in the pool.
    Handle<CellObject> stale = tile;
    Handle<Node> part = tile.GetNode().FindDeep("Icon");
    cells->Remove(Coord{0, 1});
    EXPECT_FALSE(stale);
    EXPECT_FALSE(part);

    // The pool hands out the same copy again.
    auto again = cells->Spawn(cell, SkinType::Eclair01, {0, 1});
    ASSERT_EQ(again, &tile);
    // The old handle stays empty even though the same object is in use again, so code that kept it
    // cannot act on the view's new life.
    EXPECT_FALSE(stale);
    EXPECT_EQ(OrderOf(tile), resting);
    EXPECT_TRUE(tile.Collider().IsEnabled());
    EXPECT_FALSE(tile.Locked || tile.IsHolding || tile.MaskOrder());
    EXPECT_FALSE(tile.GetNode().FindDeep("Glow")->IsActive());
    EXPECT_FALSE(tile.GetNode().FindDeep("ShiftMark")->IsActive());
    PointerEvent event;
    tile.OnPointerDown(event);
    EXPECT_EQ(touched, 0);
    // Some time passes before the scale is read, so an animation left over from the former life
    // would show.
    Play(0.1);
    EXPECT_EQ(tile.GetNode().FindDeep("Pose")->LocalScale(), (Vector2{1, 1}));
}

TEST_F(ViewsTest, TwoCellTilesCoverBothCellsWhicheverWayTheyLie)
{
    ShowBoard({"A^A"});
    // A cell is 2 units wide. For Bottom the collider is 4 high with its middle at -1, so it
    // reaches from 1 down to -3: its own cell and the one below. Right does the same sideways with
    // the body turned by 90 degrees, and None covers one cell.
    struct Case {
        Gameplay::CellDirection direction;
        Vector2 middle, size;
        float rotation;
    };
    auto cell = (*cells)[{0, 1}].Info();
    for (auto& [direction, middle, size, rotation] : {Case{Gameplay::CellDirection::Bottom, {0, -1}, {2, 4}, 0},
                                                      Case{Gameplay::CellDirection::Right, {1, 0}, {4, 2}, 90},
                                                      Case{Gameplay::CellDirection::None, {}, {2, 2}, 0}}) {
        cell.CellDirection = direction;
        auto tile = cells->Spawn(cell, SkinType::Eclair01, {0, 1});
        EXPECT_EQ(tile->Collider().Offset, middle);
        EXPECT_EQ(tile->Collider().Size, size);
        EXPECT_EQ(tile->GetNode().FindDeep("Body")->LocalRotation(), rotation);
    }
    // The other half has a view of its own that shows nothing and takes no touches. The drag
    // effect switches things on and off and must not enable its collider by the way.
    auto& second = (*cells)[{0, 0}];
    EXPECT_FALSE(second.Root().IsActive());
    second.ShowDragEffect();
    second.HideDragEffect();
    EXPECT_FALSE(second.Collider().IsEnabled());
}

TEST_F(ViewsTest, IceCracksLayerByLayerAndAnUndoAtAnyMomentWins)
{
    ShowBoard({"3A"});
    auto& ice = FeatAt<IceFeatObject>(0, 0);
    auto cell = ice.Info();
    EXPECT_EQ(IceOf(ice), "Art/Board/ice_3.svg");
    // The picture changes in the course of the effect and not at the call: after 0.4 seconds three
    // layers are still shown, after 1.0 there are two.
    auto hit = feats->Update({0, 0}, WithIce(cell, 2));
    Play(0.4);
    EXPECT_EQ(IceOf(ice), "Art/Board/ice_3.svg");
    Play(0.6);
    EXPECT_EQ(IceOf(ice), "Art/Board/ice_2.svg");
    EXPECT_TRUE(hit.IsFinished());

    // Taken back while it still shakes from the next hit.
    auto second = feats->Update({0, 0}, WithIce(cell, 1));
    Play(0.2);
    auto undone = feats->Update({0, 0}, WithIce(cell, 2));
    // The undo may not be finished while the hit that it replaces is still running.
    EXPECT_TRUE(second.IsFinished() || !undone.IsFinished());
    Play(1);
    EXPECT_EQ(IceOf(ice), "Art/Board/ice_2.svg");
    EXPECT_TRUE(second.IsFinished() && undone.IsFinished());
}

TEST_F(ViewsTest, AnUndoDuringTheBurstLeavesTheNewIceAlone)
{
    ShowBoard({"3A"});
    auto cell = (*feats)[{0, 0}].Info();
    for (double moment : {0.0, 0.3, 0.6, 0.9}) {
        // What a step does that breaks the ice: it waits for the burst, then takes the view away.
        auto burst = [](FeatsContainer& feats) -> Task<> {
            // A handle and not a reference: once the spawn below has replaced the ice, it is
            // empty, and the removal must not take the new view away.
            Handle<FeatObject> ice = feats[{0, 0}];
            co_await ice->ShowDestroyEffect();
            feats.Remove(ice);
        }(*feats);
        Play(moment);
        auto fresh = feats->Spawn(WithIce(cell, 1), SkinType::None, {0, 0});
        Play(0.05);
        // Replacing the view also has to end the wait for its burst soon, or the step would hang
        // on a view that is gone.
        EXPECT_TRUE(burst.IsFinished()) << moment;
        Play(2);
        EXPECT_EQ(feats->TryGetValue({0, 0}), fresh) << moment;
        EXPECT_EQ(IceOf(FeatAt<IceFeatObject>(0, 0)), "Art/Board/ice_1.svg") << moment;
    }
    auto burst = (*feats)[{0, 0}].ShowDestroyEffect();
    Play(2);
    EXPECT_TRUE(burst.IsFinished());
    EXPECT_EQ(IceOf(FeatAt<IceFeatObject>(0, 0)), "");

    burst = (*feats)[{0, 0}].ShowDestroyEffect();
    // Destroying the scene in the middle of a burst has to finish the task, too, so that nobody
    // waits for nodes that no longer exist.
    scene->Destroy();
    Play(0.05);
    EXPECT_TRUE(burst.IsFinished());
}

TEST_F(ViewsTest, ACoveredTileComesOutWhenItsCoverIsLifted)
{
    ShowBoard({"?A"});
    auto& tile = CellAt<TileCellObject>(0, 0);
    EXPECT_FALSE(tile.Root().IsActive());
    Play(0.1);
    tile.AnimateActiveState();
    auto lifted = (*feats)[{0, 0}].ShowDestroyEffect();
    // No frame has run since the cover was lifted, so this is the scale from which the tile starts
    // growing to 1.
    EXPECT_FLOAT_EQ(tile.GetNode().FindDeep("Pose")->LocalScale().x, 0.6f);
    Play(1);
    EXPECT_TRUE(lifted.IsFinished());
    EXPECT_EQ(tile.GetNode().FindDeep("Pose")->LocalScale(), (Vector2{1, 1}));
}

TEST_F(ViewsTest, AnOvenBakesThroughAllItsStatesAndRestsWhenItIsSpent)
{
    ShowBoard({"O1A"});
    auto& oven = CellAt<OvenCellObject>(0, 1);
    Play(0.1);
    auto state = [&] { return oven.GetNode().FindDeep("Root")->Require<Animator>().CurrentState(); };
    // While the oven is held, the idle effect is not played and the state stays as it was.
    oven.IsHolding = true;
    oven.ShowIdleEffect();
    EXPECT_EQ(state(), "complete");
    oven.IsHolding = false;
    oven.ShowIdleEffect();
    EXPECT_EQ(state(), "idle_state_1");
    auto spent = oven.Info();
    spent.CellDurability = 0;
    // The lambda takes its values as parameters, because a coroutine keeps those in its own frame.
    // Captures would be gone with the temporary lambda at the first wait.
    auto bake = [](OvenCellObject& oven, MergesCell spent) -> Task<> {
        co_await oven.PlayStartChangeAnim();
        co_await oven.UpdateCell(spent);
        co_await oven.PlayEndChangeAnim();
    }(oven, spent);
    Play(0.3);
    EXPECT_EQ(state(), "start_change_state");
    Play(2);
    EXPECT_TRUE(bake.IsFinished());
    EXPECT_FALSE(oven.GetNode().FindDeep("Heat")->IsActive());
    // With no durability left the oven no longer answers the idle effect.
    oven.ShowIdleEffect();
    EXPECT_EQ(state(), "complete");
}

TEST_F(ViewsTest, TilesThatLandTogetherMakeOneSound)
{
    ShowBoard({"ABC"});
    auto drop = [this] {
        for (int y = 0; y < 3; ++y) {
            CellAt<TileCellObject>(0, y).ShowSelectedEffect();
            CellAt<TileCellObject>(0, y).ReleaseSelectedEffect();
        }
    };
    drop();
    EXPECT_EQ(PlayingSounds(), 1);
    // Silences the first landing, so that the next count shows only what the second drop adds.
    // That one comes 0.05 seconds later and stays silent; after another 0.1 seconds a landing is
    // heard again.
    container->Resolve<Core::AudioService>().StopCategory("PimbrelSound", 0);
    Play(0.05);
    drop();
    EXPECT_EQ(PlayingSounds(), 0);
    Play(0.1);
    drop();
    EXPECT_EQ(PlayingSounds(), 1);
    board->InvokeSound("PimbrelSound.Ice1", 0.1f);
    board->InvokeSound("PimbrelSound.Ice1", 0.1f);
    // The landing still plays, and the two equal calls add one sound together.
    EXPECT_EQ(PlayingSounds(), 2);
}

TEST_F(ViewsTest, PoolsAreReadyForTheFullestBoardOfAnOrder)
{
    auto& pools = container->Resolve<PoolManager>();
    // The question mark belongs to the F behind it and is no cell of its own, so the large level
    // has three rows of six.
    auto small = Gameplay::MakeLevel({"AB", "3A"}), large = Gameplay::MakeLevel({"ABCDEF", "ABCDEF", "ABCDE?F"});
    pools.Initialize(std::array{*small, *large});
    // The pool is sized for the fullest level, 18 cells, and not for the 22 of both levels
    // together, since one board is shown at a time.
    EXPECT_EQ(pools.PoolOf(Gameplay::CellType::Type3).IdleCount(), 18u);
    EXPECT_EQ(pools.PoolOf(FeatType::Ice).IdleCount(), 10u);
    EXPECT_EQ(pools.PoolOf(Gameplay::CellType::Oven).IdleCount(), 0u);
}

TEST_F(ViewsTest, RestingTilesStirOneAfterTheOther)
{
    ShowBoard({"A?A", "3A.", "B"});
    std::map<CellObject*, int> turns;
    auto& idle = Find<IdleController>();
    idle.Initialize();
    // 720 frames of a sixtieth make 12 seconds, enough for each free tile to have its turn.
    for (int frame = 0; frame < 60 * 12; ++frame) {
        FrameLoop::RunFrame(1.0 / 60);
        for (auto cell : cells->Items())
            if (auto animator = cell->GetNode().FindDeep("Root")->Get<Animator>(); animator && animator->IsIn("idle"))
                ++turns[cell];
    }
    EXPECT_EQ(turns.size(), 2u); // neither the covered tile nor the one under ice
    game->CompleteGame();
    Play(7);
    // After the game is complete the idle loop has to end by itself; a flow still running would be
    // listed here.
    EXPECT_THAT(FlowRegistry::Describe(), testing::IsEmpty());
}

} // namespace Corvanne::Pimbrel

/*
 * Checks that effects share pooled nodes: a returned node serves the next spawn, and an effect
 * that was alive while the board was off stays off until it is spawned again.
 */
#include "Game/Board/FXController.hpp"
#include "Tests/Game/BoardTest.hpp"

namespace Corvanne::Pimbrel {

struct EffectsTest : BoardTest {
    FXController& effects = container->Bind<FXController>();
};

TEST_F(EffectsTest, AnEffectGoesBackToItsPoolOrOutWithTheBoard)
{
    Handle<CellEffect> first = effects.Spawn(CellEffectType::None, {1, 2, 0});
    EXPECT_EQ(first->StartPosition().Flat(), (Vector2{1, 2}));
    auto& node = first->GetNode();
    EXPECT_TRUE(node.IsActiveInHierarchy());
    effects.Return(first);
    EXPECT_FALSE(first);
    effects.Return(first); // harmless
    EXPECT_EQ(&effects.Spawn(CellEffectType::None, {}).GetNode(), &node);

    board->GetNode().SetActive(false);
    // Spawned while the board is off, so neither it nor the earlier effect may light up when the
    // board is back on.
    auto& late = effects.Spawn(CellEffectType::None, {});
    board->GetNode().SetActive(true);
    EXPECT_FALSE(node.IsActive());
    EXPECT_FALSE(late.GetNode().IsActive());

    // One that was switched off is as good as new.
    effects.Return(late);
    EXPECT_TRUE(effects.Spawn(CellEffectType::None, {}).GetNode().IsActiveInHierarchy());
    effects.SpawnAndWaitForDestroy(CellEffectType::None, {});
}

} // namespace Corvanne::Pimbrel

/*
 * Checks how loading times are averaged by module, how layers are matched by name and by mask in
 * the set that blur ignores, and how a module token takes its result. The history that averages is
 * bound beside a CommonProfile in a built container, while the one for layers stands alone. The
 * token is finished several times on one object, so each check depends on the calls before it.
 */
#include "Core/Base/Modules/ModuleHistory.hpp"
#include "Core/Base/Modules/ModuleToken.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Tests/CoreTest.hpp"

#include <limits>

namespace Corvanne::Core {

namespace {

struct MenuToken final : ModuleTokenWith<int> {};

} // namespace

TEST(ModuleHistoryTest, ExpectsWhatTheLatestLoadsTook)
{
    auto container = Container::Create();
    container->Bind<CommonProfile>();
    auto& history = container->Bind<ModuleHistory>();
    container->Build();
    EXPECT_EQ(history.GetAverageLoadingTime("Menu"), std::numeric_limits<float>::max());
    EXPECT_EQ(history.GetAverageLoadingTime(""), std::numeric_limits<float>::max());
    for (float seconds : {100.f, 1.f, 2.f, 3.f, 6.f})
        history.ReportLoadingTime("Menu", seconds);
    // The 100 has dropped out: the latest four give (1 + 2 + 3 + 6) / 4 = 3, while all five would
    // give 22.4.
    EXPECT_FLOAT_EQ(history.GetAverageLoadingTime("Menu"), 3);
    for (int i = 0; i < 9; ++i)
        history.ReportLoadingTime("Game", 6);
    // An empty name asks for the average over all modules. Nine loads of 6 have pushed out those
    // of the menu.
    EXPECT_FLOAT_EQ(history.GetAverageLoadingTime(""), 6);
    EXPECT_EQ(history.GetAverageLoadingTime("Shop"), std::numeric_limits<float>::max());
    EXPECT_THAT(
        history.GetAverageLoadingTimes(),
        testing::ElementsAre(testing::Pair("Menu", 3), testing::Pair("Average Time", 6), testing::Pair("Game", 6)));
}

TEST(ModuleHistoryTest, AnUnknownLayerIsNeverIgnored)
{
    ModuleHistory history;
    history.BlurCullingLayerIgnore("UI");
    history.BlurCullingLayerIgnore("no such layer");
    EXPECT_TRUE(history.IsBlurIgnoreLayerCulling("UI"));
    // This overload takes a mask with the layer's bit, not its index.
    EXPECT_TRUE(history.IsBlurIgnoreLayerCulling(1 << Layers::Index("UI")));
    EXPECT_FALSE(history.IsBlurIgnoreLayerCulling("no such layer"));
    history.BlurCullingLayerAllow("UI");
    EXPECT_FALSE(history.IsBlurIgnoreLayerCulling("UI"));
}

TEST(ModuleTokenTest, FinishesOnceAndKeepsTheLatestResult)
{
    auto token = std::make_shared<MenuToken>();
    auto result = token->WaitForResult();
    EXPECT_FALSE(result.IsFinished());
    token->Finish(7);
    EXPECT_TRUE(result.IsFinished());
    EXPECT_EQ(token->NextHint(), std::nullopt);
    token->Finish(8, "board");
    EXPECT_EQ(token->Result(), 8);
    EXPECT_EQ(token->NextHint(), "board");
    EXPECT_FALSE(token->ForceShowLoading());
    // A result that comes without a hint also clears the hint of the one before.
    token->Finish(9, true);
    EXPECT_TRUE(token->ForceShowLoading());
    EXPECT_EQ(token->NextHint(), std::nullopt);
}

} // namespace Corvanne::Core

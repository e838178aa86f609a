/*
 * Runs wallet changes through the refill service frame by frame and compares what a counter's
 * label shows with what the wallet already holds. A gain is in the wallet at once, but an active
 * counter follows as its icons arrive, while a loss is taken off directly. The fixture sets coins
 * and hop to 10 before the service loads; the tests then add counters, change the wallet and play
 * frames. Wallet, service and world are shared within a test, so amounts carry over from step to
 * step.
 */
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Money/Wallet/RefillObject.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Tests/Core/Panels/PanelsTest.hpp"

namespace Corvanne::Core {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct RefillTest : PanelsTest {
    // The initialisers bind in order of declaration and before the constructor body runs, so all
    // three are in the container by the time it is built.
    CommonConfig& config = container->Bind<CommonConfig>();
    Wallet& wallet = container->Bind<Wallet>();
    RefillService& refills = container->Bind<RefillService>();

    RefillTest()
    {
        ConfigHelper::PopulateFromCatalogTo(config);
        container->Build();
        for (auto name : {"coins", "hop"})
            wallet.Set(name, 10, "Start");
        refills.LoadAsync({}).Get();
        World::Add(Node::Create("Camera")).Add<Camera>();
    }
    // A destructor body runs before members and bases are destroyed, so the service is disposed of
    // while the container still exists.
    ~RefillTest() override { refills.Dispose(); }

    RefillTarget& AddCounter(const std::string& currency, const std::string& icon = "Templates/UI/RefillIcon.json")
    {
        auto json = Utilities::Json::parse(R"({"Rect": {}, "Components": {"Label": {}}})");
        json["Components"]["RefillTarget"] = {{"Currency", currency}, {"Counter", ""}, {"IconTemplate", icon}};
        auto node = Templates::Make(json, "counter.json");
        node->InjectAll(*container);
        return World::Add(node).Require<RefillTarget>();
    }
    static std::string TextOf(const RefillTarget& counter) { return counter.Require<Label>().Text; }
    static std::size_t IconsInFlight()
    {
        // Previews at rest are counted too, since they are also RefillObject nodes.
        std::size_t count = 0;
        for (auto& root : World::Roots())
            count += root->GetAllInChildren<RefillObject>().size();
        return count;
    }
    // Frames until nothing is in progress any more.
    int PlayToEnd()
    {
        // The check comes before the frame, so a result of 0 means that nothing was flying at all.
        // The limit turns an endless flight into a failed test instead of a hang.
        for (int frames = 0; frames < 500; ++frames) {
            if (!refills.InProgress())
                return frames;
            PlayFrames(1);
        }
        throw std::runtime_error("It never ends");
    }
};

TEST_F(RefillTest, WhatCameWhileTheGameStartedFliesToTheFirstCounters)
{
    wallet.Add("coins", 5, "Pass");
    wallet.Add("hop", 5, "Pass");
    // Both gains came before there was a counter. The coins counter starts at the old 10 and
    // climbs to 15. The one for hop is added after that flight has ended, and shows 15 without a
    // flight of its own.
    auto& coins = AddCounter("coins");
    EXPECT_EQ(TextOf(coins), "10");
    EXPECT_GT(PlayToEnd(), 0);
    EXPECT_EQ(TextOf(coins), "15");
    EXPECT_EQ(TextOf(AddCounter("hop")), "15") << "its moment is over";
}

TEST_F(RefillTest, AGainFliesAndALossIsTakenOffAtOnce)
{
    auto& coins = AddCounter("coins");
    auto& hops = AddCounter("hop");
    EXPECT_EQ(TextOf(coins), "10");
    std::vector<int> shown;
    // Subscribing reports the current count first, which is why the list below begins with 10.
    auto following = coins.CurrentCount().Subscribe([&](int count) { shown.push_back(count); });
    wallet.Add("coins", 20, "Chest");
    wallet.Add("hop", 1, "Chest");
    EXPECT_TRUE(refills.InProgress());
    PlayFrames(8);
    EXPECT_EQ(IconsInFlight(), 6u) << "one currency after the other";
    EXPECT_TRUE(EventSystem::IsBlocked());
    EXPECT_NE(coins.RefillingObject(), nullptr);
    EXPECT_EQ(TextOf(coins), "10");
    // No coin has arrived yet, so 10 - 15 would be negative and the counter stops at 0. The wallet
    // holds 10 + 20 - 15 = 15, and the icons bring exactly that, in five steps of 3.
    wallet.Remove("coins", 15, "Shop");
    EXPECT_EQ(TextOf(coins), "0") << "more than has arrived";
    PlayFrames(6);
    EXPECT_EQ(IconsInFlight(), 7u) << "the next one doesn't wait until the first has arrived";
    PlayToEnd();
    EXPECT_THAT(shown, ElementsAre(10, 0, 3, 6, 9, 12, 15));
    EXPECT_EQ(TextOf(coins), "15");
    EXPECT_EQ(TextOf(hops), "11");
    EXPECT_EQ(IconsInFlight(), 0u);
    EXPECT_FALSE(EventSystem::IsBlocked());
    wallet.Remove("coins", 5, "Shop");
    EXPECT_EQ(TextOf(coins), "10");
    EXPECT_FALSE(refills.InProgress());
}

TEST_F(RefillTest, ACounterThatBecomesActiveShowsWhatThereIs)
{
    auto& coins = AddCounter("coins");
    coins.GetNode().SetActive(false);
    // An inactive counter starts no flight for the change; it reads the wallet when it becomes
    // active again.
    wallet.Set("coins", 50, "Tutorial");
    EXPECT_FALSE(refills.InProgress());
    coins.GetNode().SetActive(true);
    EXPECT_EQ(TextOf(coins), "50");
    EXPECT_FALSE(refills.InProgress());
}

// Popups, menus and tutorials wait without a limit.
TEST_F(RefillTest, EveryFlightEnds)
{
    auto end = [this](const char* how, const std::function<void(RefillTarget&)>& disturb,
                      const std::string& icon = "Templates/UI/RefillIcon.json") {
        auto& coins = AddCounter("coins", icon);
        // The handle has to be taken before the disturbance. It turns false once the counter is
        // destroyed, and then the reference may no longer be used.
        Handle counter(coins);
        wallet.Add("coins", 3, "Chest");
        PlayFrames(5);
        disturb(coins);
        EXPECT_LT(PlayToEnd(), 100) << how;
        EXPECT_EQ(IconsInFlight(), 0u) << how;
        EXPECT_FALSE(EventSystem::IsBlocked()) << how;
        if (counter) {
            EXPECT_EQ(coins.CurrentCount(), wallet.Currencies.Get("coins")) << how;
            coins.GetNode().Destroy();
        }
    };
    end("the counter goes", [](RefillTarget& coins) { coins.GetNode().Destroy(); });
    end("icons are destroyed", [](RefillTarget& coins) {
        // Each destroyed icon makes room for the next one to be returned; the loop ends when the
        // counter has none left.
        while (auto icon = coins.RefillingObject())
            icon->GetNode().Destroy();
    });
    end("time stands still", [](RefillTarget&) { Time::SetScale(0); });
    // The time scale is global and would otherwise hold for the last case as well.
    Time::SetScale(1);
    EXPECT_THAT(errors, IsEmpty());
    // A missing template costs one error but no coins: the counter must still end at the wallet's
    // amount.
    end("there is no icon", [](RefillTarget&) {}, "Templates/None.json");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("None.json")));
}

TEST_F(RefillTest, WhatIsHeldBackFliesTogetherLater)
{
    auto& coins = AddCounter("coins");
    wallet.Add("coins", 1, "Video");
    {
        // The guard works for as long as it lives. It also holds back the coin added just before
        // it, and an update asked for meanwhile starts nothing.
        auto hold = refills.TemporaryDisableRefill();
        EXPECT_FALSE(refills.InProgress()) << "whoever holds it waits for campaigns, and they for this";
        wallet.Add("coins", 2, "Multiplied");
        refills.UpdateAllRefillTarget();
        EXPECT_FALSE(refills.InProgress());
    }
    EXPECT_EQ(coins.CurrentCount(), 10);
    int value = 0;
    auto following = coins.OnRefilled().Subscribe([&](RefillObject& icon) { value += icon.CountValue; });
    // This update sends off what was held back, and the icons together carry 1 + 2 = 3.
    refills.UpdateAllRefillTarget();
    PlayToEnd();
    EXPECT_EQ(value, 3);
    EXPECT_EQ(coins.CurrentCount(), 13);
}

TEST_F(RefillTest, ARewardIsShownBeforeItIsGivenAndFliesFromThere)
{
    auto& coins = AddCounter("coins");
    RefillPreview preview{.Currency = "coins", .Count = 1, .Delay = 0.1f, .Start = {1, 1, 0}, .Finish = {3, 2, 0}};
    auto showing = refills.ShowPreviewObject(preview);
    PlayFrames(50);
    EXPECT_TRUE(showing.IsFinished());
    EXPECT_FALSE(refills.InProgress()) << "it rests";
    Handle icon = coins.RefillingObject();
    ASSERT_TRUE(icon);
    EXPECT_EQ(icon->GetNode().WorldPosition().Flat(), (Vector2{3, 2}));
    // The delay keeps the preview in place after the gift. It is still there after 20 frames and
    // gone after 27, when another icon sets out from the same point (3, 2).
    refills.SetCurrencyDelay("coins", 0.5f);
    wallet.Add("coins", 1, "Gift");
    PlayFrames(20);
    EXPECT_TRUE(icon) << "until its flight begins";
    PlayFrames(7);
    EXPECT_FALSE(icon);
    ASSERT_TRUE(coins.RefillingObject());
    EXPECT_EQ(coins.RefillingObject()->GetNode().WorldPosition().Flat(), (Vector2{3, 2}));
    PlayToEnd();
    EXPECT_EQ(coins.CurrentCount(), 11);

    std::stop_source panel;
    for (bool isMoving : {true, false}) {
        // A stop source can't be reset once stop was requested, so each round needs a new one. The
        // rounds stop a preview on its way, after 10 frames, and one at rest, after 50.
        panel = {};
        auto second = refills.ShowPreviewObject(preview, panel.get_token());
        PlayFrames(isMoving ? 10 : 50);
        EXPECT_EQ(IconsInFlight(), 1u);
        panel.request_stop();
        PlayFrames(2);
        EXPECT_TRUE(second.IsFinished());
        EXPECT_EQ(IconsInFlight(), 0u) << "the panel has closed";
    }
}

} // namespace Corvanne::Core

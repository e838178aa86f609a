#include "Scripts/Services/ScreenWatch.hpp"
#include "Core/App/Config/CommonConfig.hpp"
#include "Core/App/Profile/ProfileService.hpp"
#include "Core/App/Wallet/Wallet.hpp"
#include "Core/Monetization/Quellon/QuellonCampaigns.hpp"
#include "Tests/Core/UI/PanelsTest.hpp"

#include <fstream>

namespace Corvanne::Pimbrel {

namespace {

struct Question final : Core::Popup {};
struct TextBubble final : Core::Popup {};
SCENE_COMPONENT(Question);
SCENE_COMPONENT(TextBubble);

} // namespace

struct ScreenWatchTest : Core::PanelsTest {
    template <class TPanel>
    Core::IPanel<TPanel>& Bind(const char* name, const char* id)
    {
        auto path = data.path / name;
        std::ofstream(path) << R"({"Name": "Popup", "Rect": {}, "Components": {")" << name << R"(": {}}})";
        Core::BindPanel<TPanel>(*container, Utilities::ResourceRef{path.string()}, id);
        return container->Resolve<Core::IPanel<TPanel>>(id);
    }
};

TEST_F(ScreenWatchTest, OnlyWhatIsNamedHoldsAnybodyUp)
{
    using enum OnScreen;
    auto& question = Bind<Question>("Question", "");
    auto& bubble = Bind<TextBubble>("TextBubble", "TutorialPanel");
    container->Bind<Core::CommonConfig>();
    container->Bind<Core::Wallet>();
    container->Bind<Core::RefillService>();
    container->Bind<PurchaseMadeHandler>();
    container->Bind<Core::QuellonCampaigns>();
    auto& quellon = container->Bind<Core::QuellonService>();
    auto& screen = container->Bind<ScreenWatch>();
    container->Build();
    auto expect = [&](bool popups, bool bubbles, bool campaigns) {
        EXPECT_EQ(screen.IsFree(Popups), popups);
        EXPECT_EQ(screen.IsFree(Bubble), bubbles);
        EXPECT_EQ(screen.IsFree(Campaigns), campaigns);
        EXPECT_EQ(screen.IsFree(Everything), popups && campaigns);
        EXPECT_TRUE(screen.IsFree(Refills | Purchases));
    };
    expect(true, true, true);
    bubble.LoadPanel().Get()->Show();
    expect(true, false, true);
    question.LoadPanel().Get()->Show();
    expect(false, false, true);
    auto free = screen.WaitUntilFree({}, Popups | Campaigns);
    question.GetPanel()->Hide();
    CompletionSource<Core::CampaignResult> answer;
    quellon.AddCampaign({.Placement = "spot"}, [&](auto) { return answer.GetTask(); });
    auto campaign = quellon.RequestCampaign("spot");
    PlayFrames(3);
    expect(true, false, false);
    EXPECT_FALSE(free.IsFinished());
    answer.TrySet(Core::CampaignResult::Applied);
    PlayFrames(3);
    EXPECT_TRUE(free.IsFinished() && free.Get());
}

} // namespace Corvanne::Pimbrel

/*
 * Checks which kinds of things on the screen keep ScreenWatch from being free, one group of flags
 * at a time. Two empty popups are bound as panels, and a campaign brings a third panel that lives
 * in the scene. The test shows, hides and declines them in turn and compares all groups after each
 * change.
 */
#include "Game/Services/ScreenWatch.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Tests/Core/Money/CampaignClient.hpp"

#include <fstream>

namespace Corvanne::Pimbrel {

namespace {

struct Question final : Core::Popup {};
struct TextBubble final : Core::Popup {};
SCENE_COMPONENT(Question);
SCENE_COMPONENT(TextBubble);

} // namespace

struct ScreenWatchTest : Core::PanelsTest {
    // Writes a template whose only component is called name, so name must be the one registered
    // with SCENE_COMPONENT. The stream is a temporary and closes at the end of its statement, so
    // the file is complete before the panel is bound to it.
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
    container->Bind<Core::StringTableLocalizer>();
    Core::CampaignClient campaigns(*this);
    auto& offer = World::Add(Node::Create("Offer")).Add<Core::CreativePanel>();
    Core::BindScenePanel<Core::CreativePanel>(*container, &offer, "offer");
    container->Bind<Core::RefillService>();
    container->Bind<Core::PurchaseMadeHandler>();
    auto& screen = container->Bind<ScreenWatch>();
    container->Build();
    offer.GetNode().InjectAll(*container);
    auto expect = [&](bool popups, bool bubbles, bool campaigns) {
        EXPECT_EQ(screen.IsFree(Popups), popups);
        EXPECT_EQ(screen.IsFree(Bubble), bubbles);
        EXPECT_EQ(screen.IsFree(Campaigns), campaigns);
        // Everything leaves bubbles out: with just the bubble up, Bubble is taken while Everything
        // is still free.
        EXPECT_EQ(screen.IsFree(Everything), popups && campaigns);
        EXPECT_TRUE(screen.IsFree(Refills | Purchases));
    };
    expect(true, true, true);
    bubble.LoadPanel().Get()->Show();
    expect(true, false, true);
    question.LoadPanel().Get()->Show();
    expect(false, false, true);
    // The wait starts while the question is up. Hiding the question does not end it, because the
    // campaign takes the screen before the next frames run.
    auto free = screen.WaitUntilFree({}, Popups | Campaigns);
    question.GetPanel()->Hide();
    campaigns.Start(R"({"name": "gift", "spot": "spot", "type": "bonus_inapp",
        "screen": {"type": "Custom", "screenId": "offer"}, "products": [{"productId": "a", "productType": "Bonus"}]})");
    auto campaign = campaigns.service->RequestCampaign("spot");
    PlayFrames(3);
    expect(false, false, false); // its panel is a popup, too
    EXPECT_FALSE(free.IsFinished());
    offer.Decline();
    PlayFrames(3);
    EXPECT_TRUE(free.IsFinished() && free.Get());
}

} // namespace Corvanne::Pimbrel

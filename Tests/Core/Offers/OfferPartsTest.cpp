/*
 * Builds small screens from JSON text and drives the components on them, a countdown panel and an
 * animator. The fixture opens preferences, starts the world and builds a container, then a screen
 * is parsed, injected and added to the world before a test looks up its parts by node name.
 */
#include "CampaignSdk/Creatives/AssetBundle.hpp"
#include "Core/Offers/Bundle/BundleViews.hpp"
#include "Core/Offers/Bundle/TimerPanel.hpp"
#include "Core/Panels/Localization/StringTableLocalizer.hpp"
#include "Engine/Preferences.hpp"
#include "Engine/Scene/World.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

// Parts of screens that designers make.
struct OfferPartsTest : CoreTest {
    std::shared_ptr<Container> container = Container::Create();

    OfferPartsTest()
    {
        Preferences::Open(data.path / "Preferences.json");
        World::Start();
        container->Bind<StringTableLocalizer>();
        container->Build();
    }
    ~OfferPartsTest() override
    {
        // Nodes go before the container does, since its services were injected into them.
        World::Clear();
        container->Dispose();
    }
    Node& Show(std::string screen)
    {
        // The component goes in right after the first character, so a screen has to open with a
        // brace. The inserted text ends in a comma, so at least one more member has to follow.
        auto node = Orbisk::AssetBundle::FromBytes(screen.insert(1, R"( "Components": { "BundledTemplate": {} }, )"),
                                                   "a screen")
                        .MakeMainObject();
        // Injection comes before the node enters the world, so its components have their services
        // by then.
        node->InjectAll(*container);
        return World::Add(node);
    }
};

TEST_F(OfferPartsTest, ATimerCountsDownInTheFormsOfItsScreen)
{
    // Only the Custom label is displayed. The other three lend it their text: one fixed line and
    // two forms with places for numbers.
    auto& timer = Show(R"({ "Children": [
        { "Name": "Timer", "Components": { "TimerPanel": { "Texts": [
            { "TimerTextType": "Custom", "TextField": "Shown", "TextSceneObject": "Shown" },
            { "TimerTextType": "Label", "TextField": "Soon", "TextSceneObject": "Soon" },
            { "TimerTextType": "HourMin", "TextField": "Hours", "TextSceneObject": "Hours" },
            { "TimerTextType": "DayHour", "TextField": "Days", "TextSceneObject": "Days" } ] } },
          "Children": [ { "Name": "Shown", "Components": { "Label": {} } },
                        { "Name": "Soon", "Components": { "Label": { "Text": "Only today" } } },
                        { "Name": "Hours", "Components": { "Label": { "Text": "{0} h {1} min" } } },
                        { "Name": "Days", "Components": { "Label": { "Text": "{0} d {1} h" } } } ] } ] })")
                      .FindDeep("Timer")
                      ->Require<TimerPanel>();
    auto& shown = timer.GetNode().Find("Shown")->Require<Label>();
    EXPECT_FALSE(shown.IsActiveAndEnabled());
    auto read = [&](double hours, TimeFormatType type) {
        timer.SetText(Utilities::TimeSpan::FromHours(hours), type);
        return shown.Text;
    };
    using enum TimeFormatType;
    // From one day on, the form with days is used: 25 hours give 1 and 1. Below that, 1.5 hours
    // give 1 and 30 in the form with hours. The short type needs no form from the screen.
    EXPECT_EQ(read(25, Long), "1 d 1 h");
    EXPECT_EQ(read(1.5, Long), "1 h 30 min");
    EXPECT_EQ(read(3, Short), "03:00:00");
    EXPECT_THROW(read(0.5, Long), std::logic_error) << "there is no form for minutes";
    timer.SetLabel();
    EXPECT_EQ(shown.Text, "Only today");
    EXPECT_TRUE(shown.IsActiveAndEnabled());
    EXPECT_FALSE(timer.GetNode().Find("Days")->IsActive());
}

TEST_F(OfferPartsTest, AnAnimationWithoutAnEndHoldsNobodyUp)
{
    auto& animator = Show(R"({ "Children": [
        { "Name": "Reward", "Components": { "CanvasGroup": {}, "Animator": { "Controller": "Animators/Panel.json" } } }
        ] })")
                         .FindDeep("Reward")
                         ->Require<Animator>();
    auto playing = AnimatorControllerBase::DoAnimator(animator, "play_show", animator.DestroyToken());
    // The wait outlasts 50 frames but is given up before 300, with a warning that names the node,
    // so a screen waiting for the animation can go on.
    PlayFrames(50);
    EXPECT_FALSE(playing.IsFinished());
    PlayFrames(250);
    EXPECT_TRUE(playing.IsFinished());
    EXPECT_THAT(warnings, testing::ElementsAre(testing::HasSubstr("Reward")));
}

} // namespace Corvanne::Core

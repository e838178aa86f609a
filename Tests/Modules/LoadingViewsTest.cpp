/*
 * Builds a loading view from JSON and checks its two effects in turn: a blurred picture of the
 * screen that comes with Show and goes after Hide, and a volume that slides between two snapshots.
 */
#include "Engine/Render/Image.hpp"
#include "Engine/Sound/AudioMixer.hpp"
#include "Game/Popups/LoadingPanelAudioTransition.hpp"
#include "Game/Popups/LoadingPanelBlur.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

TEST_F(GameTest, ALoadingViewMayBlurTheScreenAndItsSounds)
{
    WaitForBoard();
    auto view = Templates::Make(Utilities::Json::parse(R"({"Rect": {"Anchor": "stretch"},
        "Components": {
            "LoadingPanelBlur": {"BlurImage": "Blur"},
            "LoadingPanelAudioTransition": {"TransitionTime": 0.5, "Disable": [{"Name": "MusicVolume", "Decibels": -40}],
                                            "Enable": [{"Name": "MusicVolume", "Decibels": 0}]}},
        "Children": [{"Name": "Blur", "Rect": {"Anchor": "stretch"}, "Components": {"Image": {}}}]})"),
                                "view");
    view->InjectAll(Module());
    World::FindActive("SystemPopups")->AddChild(view);
    auto& panel = view->Require<LoadingPanelBlur>();
    auto& blur = view->Find("Blur")->Require<Image>();
    // The second round shows that Hide leaves the panel fit for another Show.
    for (int visit = 0; visit < 2; ++visit) {
        panel.Show();
        EXPECT_TRUE(blur.Sprite);
        EXPECT_EQ(view->LocalScale().x, 1);
        Play(0.5);
        panel.Hide();
        Play(0.5);
        EXPECT_FALSE(blur.Sprite);
    }
    auto& sounds = view->Require<LoadingPanelAudioTransition>();
    sounds.SnapshotDisable();
    Play(0.25);
    // Half of the 0.5 seconds has passed on the way from 0 to -40, so the volume must be clearly
    // lower but needn't follow an exact curve.
    EXPECT_LT(AudioMixer::Get("MusicVolume"), -10);
    Play(0.5);
    EXPECT_EQ(AudioMixer::Get("MusicVolume"), -40);
    sounds.SnapshotEnable();
    view->Destroy(); // it may go before all is loud again
    EXPECT_EQ(AudioMixer::Get("MusicVolume"), 0);
}

} // namespace Corvanne::Pimbrel

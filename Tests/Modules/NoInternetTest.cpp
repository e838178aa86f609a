/*
 * Checks that a game with the no_internet_lock setting stops behind a popup while the device is
 * offline and goes on once it is online again. The fixture starts the game a second time with that
 * setting, and the test replaces the global online check to stage two outages in a row.
 */
#include "Engine/Render/CanvasGroup.hpp"
#include "Engine/Web.hpp"
#include "Tests/Modules/GameTest.hpp"

namespace Corvanne::Pimbrel {

// A game whose makers want it to be played with a connection.
struct NoInternetTest : GameTest {
    NoInternetTest()
    {
        // The setting is written between two runs, so the new start finds it.
        Quit();
        data.Write("RemoteConfig.json", R"({ "no_internet_lock": true })");
        Launch();
        WaitForBoard();
    }
    // The check is global and would otherwise outlive this test.
    ~NoInternetTest() override { Web::IsDeviceOnline = Web::HasConnection; }

    static void SetOnline(bool isOnline)
    {
        Web::IsDeviceOnline = [=] { return isOnline; };
    }
    static float PopupsAlpha() { return World::FindActive("GamePopups")->Require<CanvasGroup>().Alpha; }
};

TEST_F(NoInternetTest, PlayGoesOnOnlyWithAConnection)
{
    Tap("Pause");
    for (int outage = 0; outage < 2; ++outage) {
        SetOnline(false);
        auto& popup = WaitFor("NoInternetPopup");
        EXPECT_EQ(PopupsAlpha(), 0);
        EXPECT_FALSE(popup.FindDeep("Close")->IsActive());
        // Back must not close the popup; its button is still used afterwards.
        EventSystem::PressKey(Key::Back);
        Play(1);
        auto& retry = popup.FindDeep("Action")->Require<Button>();
        retry.Click();
        // A failed retry locks the button behind a countdown, which shows 00:02 after 1.5 seconds.
        // The 3 + 6 seconds below outlast it.
        Play(1.5);
        EXPECT_FALSE(retry.IsInteractable());
        EXPECT_EQ(popup.FindDeep("Timer")->Require<Label>().Text, "00:02");
        Play(3);
        SetOnline(true);
        Play(6);
        retry.Click();
        Play(1);
        EXPECT_FALSE(World::FindActive("NoInternetPopup"));
        EXPECT_EQ(PopupsAlpha(), 1);
    }
    Tap("Resume");
}

} // namespace Corvanne::Pimbrel

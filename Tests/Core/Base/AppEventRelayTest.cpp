/*
 * Simulates focus, pause and quit changes through Application and compares what the relay
 * publishes, in order. Pause and focus events are switched off by count: each Disable needs its
 * own Enable before they flow again, and one Enable too many throws.
 */
#include "Core/Base/Device/AppEventRelay.hpp"
#include "Tests/CoreTest.hpp"

namespace Corvanne::Core {

using testing::ElementsAre;

struct AppEventRelayTest : CoreTest {
    AppEventRelay relay;
    std::vector<AppEventType> fired;
    Subscription hearing = relay.OnEventFired().Subscribe([this](AppEventType type) { fired.push_back(type); });

    AppEventRelayTest() { relay.Initialize(); }
    static void Leave()
    {
        Application::SetFocus(false);
        Application::SetPaused(true);
        Application::SetPaused(false);
        Application::SetFocus(true);
    }
};

TEST_F(AppEventRelayTest, SwitchedOffEventsAreLostUntilAllHaveSwitchedThemOnAgain)
{
    using enum AppEventType;
    // Two calls off and one on leave a count of one, so the first Leave is lost and isn't
    // delivered later either. The second Enable brings the count to zero.
    relay.DisablePauseAndFocusEvents();
    relay.DisablePauseAndFocusEvents();
    relay.EnablePauseAndFocusEvents();
#ifdef ENABLE_CORE_LOGGING
    EXPECT_THAT(infos.back(), testing::EndsWith("FocusGain (1); FocusLost (1); Paused (1); Resumed (1); "));
#endif
    Leave();
    EXPECT_THAT(fired, testing::IsEmpty());
    relay.EnablePauseAndFocusEvents();
    Leave();
    relay.DisablePauseAndFocusEvents();
    // Quitting is reported even while pause and focus events are off.
    Application::Quit();
    EXPECT_THAT(fired, ElementsAre(FocusLost, Paused, Resumed, FocusGain, AppQuit));
}

TEST_F(AppEventRelayTest, SwitchingOnWhatIsOnIsAMistake)
{
    try {
        relay.EnablePauseAndFocusEvents();
        FAIL();
    } catch (const std::logic_error& error) {
        EXPECT_STREQ(error.what(), "Can't enable event FocusGain - it is already enabled");
    }
}

} // namespace Corvanne::Core

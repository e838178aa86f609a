/*
 * Draws the attribution page afresh on each call: counters first, then the lists of events already
 * sent. DrawCounters binds each row to a value in the profile or to the session, and its buttons
 * write straight through to them. DrawSent only reads the profile, and takes the prefs to remember
 * which lists are unfolded.
 */
#include "Core/App/DebugMenu/AdjustDebugEntry.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "SceneUtilities/GUITools.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using Utilities::GUITools;

namespace {

// A counter in units of several steps, with buttons that raise it step by step, so that no milestone is jumped over.
void DrawCounter(const char* label, double value, const std::function<void()>& raise, int multiplier = 1)
{
    GUITools::Scope scope(label);
    constexpr float buttonWidth = 32, buttonsWidth = 4 * 37;
    {
        // Leaves 4 * 37 = 148 at the right for four buttons of 32 with 5 to spare for each.
        GUITools::Narrow room(buttonsWidth);
        // Integer division shows whole units: 150 seconds with a multiplier of 60 read as 2.
        GUITools::DrawText(label, std::to_string(std::llround(value) / multiplier));
    }
    // In the row of minutes "+5" calls raise 5 * 60 = 300 times. The text is drawn before the
    // buttons, so the new value shows at the next draw.
    for (int count : {1, 5, 10, 50}) {
        GUITools::Beside();
        if (GUITools::DrawButton(fmt::format("+{}", count), buttonWidth))
            for (int i = 0; i < count * multiplier; ++i)
                raise();
    }
}

} // namespace

DebugEntryResult AdjustDebugEntry::Draw(Utilities::Prefs& prefs)
{
    GUITools::DrawText("Support UC-799 events", _profile->AdjustSupportNewEvents ? "Yes" : "No");
    DrawCounters();
    DrawSent(prefs);
    return DebugEntryResult::Nothing;
}

void AdjustDebugEntry::DrawCounters()
{
    auto& seconds = _profile->TotalPlayTime;
    auto& rewarded = _profile->RewardedVideoCounter;
    auto& inter = _profile->InterVideoCounter;
    auto passSecond = [&] { seconds = seconds + 1; };
    auto session = _userInfo->Session();
    // Before there is a session the row shows 0.
    DrawCounter("Current Session", session ? session->Value() : 0, [this] { _userInfo->PassSession(); });
    DrawCounter("Total Play Time (sec)", seconds, passSecond);
    // The same seconds as in the row above, so raising either row moves both.
    DrawCounter("Total Play Time (min)", seconds, passSecond, 60);
    DrawCounter("Rewarded Video Shown", rewarded, [&] { rewarded = rewarded + 1; });
    DrawCounter("Inter Video Shown", inter, [&] { inter = inter + 1; });
    GUITools::DrawText("Total Ads Impressions", std::to_string(rewarded + inter));
}

void AdjustDebugEntry::DrawSent(Utilities::Prefs& prefs)
{
    auto& unique = _profile->AdjustUniqueEventsSent;
    // The title changes with the count, so the unfolded state is kept under a fixed key instead.
    if (GUITools::DrawFoldout(fmt::format("Unique Events Sent ({})", unique.size()), prefs,
                              "AdjustController.AdjustUniqueEventsSent"))
        for (auto& id : unique) {
            GUITools::Scope scope(id);
            GUITools::DrawText("", id);
        }
    auto& repeatable = _profile->AdjustRepeatableEventsSent;
    if (GUITools::DrawFoldout(fmt::format("Repeatable Events Sent ({})", repeatable.size()), prefs,
                              "AdjustController.AdjustRepeatableEventsSent"))
        for (auto& [id, value] : repeatable) {
            GUITools::Scope scope(id);
            GUITools::DrawText("", fmt::format("{}: {}", id, value));
        }
}

} // namespace Corvanne::Core

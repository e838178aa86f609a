/*
 * Stands in for the ad SDK in tests, with no network or real ads. A test calls Tell to play an ad
 * event; a Loaded event marks the unit as ready, Show uses it up, and the counters and flags
 * record what the code under test asked for.
 */
#pragma once

#include "Core/Outside/Max/IMaxSdk.hpp"
#include "Engine/Object.hpp"

#include <set>

namespace Corvanne::Core {

// Does what the test says, and keeps account of what it is asked for.
struct TestMaxSdk final : Object, IMaxSdk {
    int loads = 0, shows = 0;
    bool hasConsent = false, hasBanner = false;
    std::set<std::string> ready;

    void SetVerboseLogging(bool) override {}
    void SetUserId(const std::string&) override {}
    void SetMuted(bool) override {}
    void SetHasUserConsent(bool has) override { hasConsent = has; }
    void SetExtraParameter(const std::string&, const std::string&) override {}
    void SetLocalExtraParameter(MaxAdFormat, const std::string&, const std::string&, const std::string&) override {}
    // Finished before it returns, so no frame has to pass.
    Task<std::string> Start() override { return FinishedTask(std::string("DE")); }
    bool IsReady(MaxAdFormat, const std::string& unit) const override { return ready.contains(unit); }
    // Only rewarded ads are counted; loads of other formats leave no trace.
    void Load(MaxAdFormat format, const std::string&) override { loads += format == MaxAdFormat::Rewarded; }
    // Counts the call even if the unit isn't ready. One loaded ad is good for one show.
    void Show(MaxAdFormat, const std::string& unit, const std::string&) override
    {
        ++shows;
        ready.erase(unit);
    }
    void ShowBanner(const std::string&) override { hasBanner = true; }
    void HideBanner(const std::string&) override { hasBanner = false; }
    void ShowDebugger() override {}
    bool IsTablet() const override { return false; }
    float ScreenDensity() const override { return 3; }
    const Subject<const MaxAdEvent&>& OnAdEvent() const override { return adEvent; }
    const Subject<const MaxAdInfo&>& OnRevenuePaid() const override { return revenuePaid; }

    // Every format but Rewarded shares the unit "breaks". The unit becomes ready before the event
    // goes out, so a listener that asks IsReady at once gets true. The error fields are filled for
    // every kind, successes included.
    void Tell(MaxAdFormat format, MaxAdEventKind kind)
    {
        std::string unit = format == MaxAdFormat::Rewarded ? "videos" : "breaks";
        if (kind == MaxAdEventKind::Loaded)
            ready.insert(unit);
        adEvent.Publish({format, kind, {.AdUnitIdentifier = unit, .NetworkName = "friends"}, {"1", "no luck"}});
    }
    Subject<const MaxAdEvent&> adEvent;
    Subject<const MaxAdInfo&> revenuePaid;
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Observables/Subject.hpp"
#include "Utilities/EnumTable.hpp"

#include <string>

namespace Corvanne::Core {

enum class MaxAdFormat { Rewarded, Interstitial, Banner };
constexpr auto EnumTable(MaxAdFormat)
{
    using enum MaxAdFormat;
    return std::to_array<Utilities::EnumEntry<MaxAdFormat>>(
        {{Rewarded, "REWARDED"}, {Interstitial, "INTER"}, {Banner, "BANNER"}});
}

// An advertisement as the SDK tells of it. The unit is the place in the game for which it was sold.
struct MaxAdInfo {
    std::string AdUnitIdentifier, AdFormat, NetworkName, Placement;
    double Revenue = 0; // in US dollars
    std::string RevenuePrecision;
};

struct MaxErrorInfo {
    std::string Code, Message;

    std::string ToString() const { return "Code=" + Code + ", Message=" + Message; }
};

enum class MaxAdEventKind { Loaded, LoadFailed, Displayed, DisplayFailed, Clicked, ReceivedReward, Hidden };

struct MaxAdEvent {
    MaxAdFormat Format;
    MaxAdEventKind Kind;
    MaxAdInfo Ad;
    MaxErrorInfo Error; // of the two failures
};

// The outside SDK that picks the best-paying advertisement from many networks and shows it. What it tells comes on the
// main thread, and never within the call that led to it.
struct IMaxSdk {
    virtual void SetVerboseLogging(bool isEnabled) = 0;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetMuted(bool isMuted) = 0;
    virtual void SetHasUserConsent(bool hasConsent) = 0;
    virtual void SetExtraParameter(const std::string& key, const std::string& value) = 0;
    // For the requests of one unit.
    virtual void SetLocalExtraParameter(MaxAdFormat format, const std::string& unitId, const std::string& key,
                                        const std::string& value) = 0;
    // Gives the player's country, or nothing if the SDK doesn't know it.
    virtual Task<std::string> Start() = 0;

    virtual bool IsReady(MaxAdFormat format, const std::string& unitId) const = 0;
    virtual void Load(MaxAdFormat format, const std::string& unitId) = 0;
    virtual void Show(MaxAdFormat format, const std::string& unitId, const std::string& placement) = 0;
    // Always in the same size, in the middle of the lower edge, on a transparent background. It loads by itself.
    virtual void ShowBanner(const std::string& unitId) = 0;
    virtual void HideBanner(const std::string& unitId) = 0;
    virtual void ShowDebugger() = 0;

    virtual bool IsTablet() const = 0;
    virtual float ScreenDensity() const = 0; // pixels to a device-independent one

    virtual const Subject<const MaxAdEvent&>& OnAdEvent() const = 0;
    // An advertisement of any format was seen, and somebody pays for it.
    virtual const Subject<const MaxAdInfo&>& OnRevenuePaid() const = 0;
    virtual ~IMaxSdk() = default;
};

} // namespace Corvanne::Core

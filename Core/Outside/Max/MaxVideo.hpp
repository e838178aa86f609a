#pragma once

#include "Core/Outside/Max/IMaxSdk.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Engine/Container/Need.hpp"
#include "Utilities/ExponentialBackoff.hpp"

#include <optional>

namespace Corvanne::Core {

class CommonProfile;
class MaxMediatorConfig;
struct ICrashHandler;

// The mediator's side of one kind of advertisement that fills the screen: rewarded videos or interstitials. One is
// loaded ahead, and shown when somebody asks.
class MaxVideo final : public Object {
public:
    using OnImpression = IAdsMediator::OnImpression;
    // How long the SDK may take to tell of the end, in game time, which stands still under an advertisement.
    static constexpr double MaxSdkResponseTimeout = 3;

    // Nothing is loaded before that has finished.
    MaxVideo(MaxAdFormat format, Task<> sdkStart);

    bool IsReady() const;
    // Everybody who asks while one is being loaded gets the same answer. After a failure it tries again by itself.
    Task<AdLoadResult> Load();
    Task<AdShowResult> Show(std::string placement, OnImpression displayed, OnImpression clicked);
    void Terminate();

    static AdsImpressionPtr MakeImpression(const MaxAdInfo& ad);

private:
    struct Names;
    struct Showing;

    void Construct() override;
    const std::string& UnitId() const;
    Task<> Request();
    Task<> Retry();
    void OnLoaded(const MaxAdInfo& ad);
    void OnLoadFailed(const MaxErrorInfo& error);
    void OnEvent(const MaxAdEvent& event);
    void OnShowEvent(const MaxAdEvent& event);
    Task<> WaitForEnd(std::shared_ptr<Showing> show, std::string placement);
    Task<> Pretend();
    void SetCrashKey(std::string_view key, std::string_view value) const;
    void SetStatus(std::string_view status) const { SetCrashKey("last_ad_show_status", status); }

    const MaxAdFormat _format;
    const Names& _names;
    const Task<> _sdkStart;
    std::optional<CompletionSource<AdLoadResult>> _loading;
    std::optional<MaxAdInfo> _ad; // is loaded
    std::shared_ptr<Showing> _showing;
    Utilities::ExponentialBackoff _backoff{1000, 64000};
    std::stop_source _retrying, _termination;
    Subscription _events;

    Need<IMaxSdk> _sdk{this};
    Need<MaxMediatorConfig> _config{this};
    Need<CommonProfile> _profile{this};
    Need<ICrashHandler*> _crashHandler{this};
};

} // namespace Corvanne::Core

/*
 * Keeps one full-screen video loaded ahead and turns the SDK's loose events into one answer for
 * whoever asked. Load hands out the pending answer in _loading; Request waits for the SDK's start,
 * and OnLoaded or OnLoadFailed settles it, the latter with a retry to follow. Show uses up _ad and
 * puts a Showing into _showing, which OnShowEvent fills in; after a real show the next video is
 * asked for. Construct has to subscribe before events can be heard, and Terminate ends events,
 * retry and waiting.
 */
#include "Core/Outside/Max/MaxVideo.hpp"

#include "Core/Base/Analytics/ICrashHandler.hpp"
#include "Core/Base/Audio/AudioTemporaryMuter.hpp"
#include "Core/Base/Device/ApplicationHelper.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Outside/Max/MaxMediatorConfig.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

using enum MaxAdEventKind;

// How the log, and those who look into it, know the two kinds.
struct MaxVideo::Names {
    const char *Kind, *Description, *UnitId, *Operation, *Prefix;
};

namespace {

constexpr auto ReadyAdIsMissing = " - SDK said that video is loaded but it still unavailable to show";

} // namespace

// The state of one show. WaitForEnd watches IsOver, which OnShowEvent sets once Result is final.
struct MaxVideo::Showing {
    OnImpression Displayed, Clicked;
    AdShowResult Result;
    bool IsOver = false;
};

MaxVideo::MaxVideo(MaxAdFormat format, Task<> sdkStart)
    : _format(format),
      _names([&]() -> const Names& {
          static constexpr Names rewarded{"RewardVideo", "reward video", "RewardAdUnitId", "LoadRewardVideoAsync",
                                          "RV-"};
          static constexpr Names interstitial{"InterVideo", "interstitial video", "InterAdUnitId",
                                              "ShowInterVideoAsync", "IV-"};
          // The names are static, so the reference in _names stays valid for as long as the
          // program runs. A format other than Rewarded gets the names of an interstitial.
          return format == MaxAdFormat::Rewarded ? rewarded : interstitial;
      }()),
      _sdkStart(std::move(sdkStart))
{
}

void MaxVideo::Construct()
{
    // The SDK tells of all formats through one subject, so those of another format are dropped
    // here.
    _events = _sdk->OnAdEvent().Subscribe([this](const MaxAdEvent& event) {
        if (event.Format == _format)
            OnEvent(event);
    });
}

void MaxVideo::Terminate()
{
    // Events go first, so that no late failure can start another retry. Whoever still waits for a
    // load is then answered with a cancellation.
    _events.Dispose();
    _retrying.request_stop();
    _termination.request_stop();
    if (_loading)
        _loading->TryCancel();
}

const std::string& MaxVideo::UnitId() const { return _config->AdUnitId(_format); }

AdsImpressionPtr MaxVideo::MakeImpression(const MaxAdInfo& ad)
{
    auto impression = std::make_shared<Orbisk::ApplovinAdsImpression>();
    impression->Id = ad.AdUnitIdentifier;
    impression->Network = ad.NetworkName;
    impression->Revenue = ad.Revenue;
    impression->Precision = ad.RevenuePrecision;
    return impression;
}

// ---- Loading

bool MaxVideo::IsReady() const
{
    // The SDK is asked last, and only once it has started and _ad is there. OnLoaded relies on
    // this too: it has to set _ad before it calls here.
    return _sdkStart.IsFinished() && !_termination.stop_requested() && _ad && _sdk->IsReady(_format, UnitId());
}

Task<AdLoadResult> MaxVideo::Load()
{
    if (UnitId().empty())
        return FinishedTask(AdLoadResult::MediatorError(std::string(_names.UnitId) + " is empty"));
    if (IsReady())
        return FinishedTask(AdLoadResult::Ready(MakeImpression(*_ad)));
    // A finished answer can't be set again, so a new request needs a new source. It must be in
    // place before Request runs, which may cancel it at once, as happens after Terminate.
    if (!_loading || _loading->IsFinished()) {
        _loading.emplace();
        Detach(Request());
    }
    return _loading->GetTask();
}

Task<> MaxVideo::Request()
{
    if (!co_await TryWaitFor(_sdkStart, _termination.get_token()) || _termination.stop_requested()) {
        _loading->TryCancel();
        co_return;
    }
    // Load comes here only when nothing is ready, so an _ad that is still set is stale. A retry
    // that still waits is stopped, since this request takes its place.
    _ad.reset();
    _retrying.request_stop();
    _sdk->Load(_format, UnitId());
}

void MaxVideo::OnLoaded(const MaxAdInfo& ad)
{
    _backoff.Reset();
    _ad = ad;
    if (IsReady()) {
        _loading->TrySet(AdLoadResult::Ready(MakeImpression(ad)));
        return;
    }
    // The SDK contradicts itself here, so _ad is taken back and nobody is told that the video is
    // ready.
    _ad.reset();
    Log::Error(std::string(_names.Kind) + ReadyAdIsMissing);
    _loading->TrySet(
        AdLoadResult::Unexpected(std::string(_names.Operation) + " failed - video still not ready to show"));
}

void MaxVideo::OnLoadFailed(const MaxErrorInfo& error)
{
    if (_backoff.Retries() == 0) // all tries until one succeeds are one problem
        Log::Error(
            fmt::format("{} - Can't load {} {}. Error: {}", _names.Kind, _names.Description, UnitId(), error.Message));
    // The answer is settled before the retry begins, because Retry loads only if _loading is
    // finished.
    _loading->TrySet(AdLoadResult::MediatorError(error.ToString()));
    Detach(Retry());
}

// Somebody who asks meanwhile doesn't wait that long.
Task<> MaxVideo::Retry()
{
    // Request has stopped the former source, and a stopped one never recovers; without a fresh one
    // the delay would end at once.
    _retrying = {};
    // The backoff counts in milliseconds and the delay in seconds: 1000 becomes 1.
    if (!co_await TryDelay(static_cast<double>(_backoff.NextDelay()) / 1000, _retrying.get_token()))
        co_return;
    // A load may have begun or succeeded during the delay, and then there is nothing left to do.
    if (!IsReady() && _loading->IsFinished())
        Detach(Load());
}

void MaxVideo::OnEvent(const MaxAdEvent& event)
{
    if (event.Kind != Loaded && event.Kind != LoadFailed) {
        // With the switch on, the events of a show are dropped, so WaitForEnd runs into its
        // timeout. Loading goes on as usual.
        if (!_config->EnableNotResponsiveSdk)
            OnShowEvent(event);
    } else if (_loading && !_loading->IsFinished()) {
        event.Kind == Loaded ? OnLoaded(event.Ad) : OnLoadFailed(event.Error);
    }
}

// ---- Showing

Task<AdShowResult> MaxVideo::Show(std::string placement, OnImpression displayed, OnImpression clicked)
{
    if (UnitId().empty())
        co_return AdShowResult::MediatorError(std::string(_names.UnitId) + " is empty");
    if (!IsReady()) {
        Detach(Load());
        co_return AdShowResult::NotReady();
    }
    if (_showing)
        co_return AdShowResult::AlreadyShowing();
    // The keys are read from _ad, so they have to be set before it is reset. From then on IsReady
    // is false until another video has loaded.
    SetCrashKey("last_ad_format", _ad->AdFormat);
    SetCrashKey("last_ad_network", _ad->NetworkName);
    _ad.reset();
    // The local pointer keeps the result alive after _showing has been cleared.
    auto show = _showing = std::make_shared<Showing>(std::move(displayed), std::move(clicked));
    Subscription end([this] { _showing = nullptr; });
    if (_profile->SkipAds) {
        co_await Pretend();
        co_return show->Result;
    }
    co_await WaitForEnd(show, std::move(placement));
    end.Dispose();
    if (!_termination.stop_requested())
        Detach(Load());
    co_return show->Result;
}

Task<> MaxVideo::WaitForEnd(std::shared_ptr<Showing> show, std::string placement)
{
    _sdk->SetMuted(IsMuted(_profile->Music));
    auto silence = AudioTemporaryMuter::DisableAudio(*_profile);
    SetStatus("showing");
    co_await ApplicationHelper::CallAndWaitForApplicationRestore([&] { _sdk->Show(_format, UnitId(), placement); });
    // The clock starts only when the game is back in front. With a return at 10 the SDK has until
    // 13 to tell of the end.
    auto end = Time::Now() + MaxSdkResponseTimeout;
    // False means that Terminate has stopped the wait. True means that the show is over or the
    // time is up, which the next branch tells apart.
    if (!co_await TryWaitUntil([&] { return show->IsOver || Time::Now() >= end; }, _termination.get_token())) {
        SetStatus("cancelled");
        show->Result = AdShowResult::Canceled();
    } else if (!show->IsOver) {
        constexpr auto noAnswer = "MaxSdk not responding.";
        if (_crashHandler)
            _crashHandler->HandleException(std::make_exception_ptr(std::runtime_error(noAnswer)), "");
        SetStatus("timeout");
        if (show->Result.State != AdShowState::Showed) // what was earned stays so
            show->Result = AdShowResult::Unexpected(noAnswer);
    }
}

void MaxVideo::OnShowEvent(const MaxAdEvent& event)
{
    if (!_showing)
        return;
    auto show = _showing; // what is called back may end it
    auto& result = show->Result;
    auto tell = [&](const OnImpression& listener) {
        if (listener)
            listener(*MakeImpression(event.Ad));
    };
    switch (event.Kind) {
    case Displayed:
        result.Displayed = true;
        return tell(show->Displayed);
    case Clicked:
        return tell(show->Clicked);
    case ReceivedReward:
        result.State = AdShowState::Showed;
        return;
    case Hidden:
        SetStatus("hidden");
        // An interstitial counts as shown once it is closed. A rewarded video needs ReceivedReward
        // for that; closing it alone leaves State as it was.
        if (_format == MaxAdFormat::Interstitial)
            result.State = AdShowState::Showed;
        result.Impression = MakeImpression(event.Ad);
        break;
    case DisplayFailed:
        Log::Error(fmt::format("Failed to show {} with id {}", _names.Kind, event.Ad.AdUnitIdentifier));
        SetStatus("failed");
        // This replaces the whole result, including what earlier events of the same show have
        // noted.
        result = AdShowResult::MediatorError(event.Error.ToString());
        break;
    default:
        return;
    }
    show->IsOver = true;
}

// Testers may want the reward without the video.
Task<> MaxVideo::Pretend()
{
    auto tell = [this](MaxAdEventKind kind, const char* moment) {
        auto name = std::string(_names.Prefix) + moment + "-DebugMenu";
        // The event goes straight to OnShowEvent, past the SDK and the switch for an unresponsive
        // one, so the listeners and the result work as in a real show. For a rewarded video the
        // second name is "RV-Reward-DebugMenu".
        OnShowEvent({_format, kind, {.AdUnitIdentifier = UnitId(), .NetworkName = name, .Placement = name}});
    };
    tell(Displayed, "Displayed");
    co_await NextFrame();
    if (_format == MaxAdFormat::Rewarded) {
        tell(ReceivedReward, "Reward");
        co_await NextFrame();
    }
    tell(Hidden, "Hidden");
    co_await NextFrame();
    // Set last, because the Hidden event has just written "hidden" as the status.
    SetStatus("skipped");
}

void MaxVideo::SetCrashKey(std::string_view key, std::string_view value) const
{
    if (_crashHandler)
        _crashHandler->SetCustomKey(key, value);
}

} // namespace Corvanne::Core

/*
 * Plays the part of the advertisement SDK with local cards and a banner picture. Load leads to
 * Find, which marks a unit as loaded; Show uses that mark up and lets PlayCard run the countdown;
 * both tell the outcome through _adEvent. The banner has its own path and its own disposers, which
 * HideBanner clears. Events are published at least one frame after the call that led to them, as
 * IMaxSdk promises.
 */
#include "Core/Outside/Max/LocalMaxSdk.hpp"

#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Outside/OutsideServices.hpp"
#include "Core/Panels/Advertisement/AdsCountdownPanel.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Screen.hpp"
#include "Engine/SentLog.hpp"
#include "Engine/Time.hpp"
#include "SceneUtilities/DeviceTypeChecker.hpp"

namespace Corvanne::Core {

using enum MaxAdEventKind;

namespace {

constexpr char Applovin[] = "Applovin";
const MaxErrorInfo NotFound{"NoFill", "There is no advertisement"};
constexpr double FailureTime = 1; // seconds until an advertisement counts as not found

// Videos carry RevenueOfVideo, 0.02, and banners 0. TellOfBanner publishes no revenue at all.
MaxAdInfo MakeInfo(MaxAdFormat format, const std::string& unitId, const std::string& placement = {})
{
    return {.AdUnitIdentifier = unitId,
            .AdFormat = Utilities::EnumName(format),
            .NetworkName = "test",
            .Placement = placement,
            .Revenue = format == MaxAdFormat::Banner ? 0 : LocalMaxSdk::RevenueOfVideo,
            .RevenuePrecision = "exact"};
}

Subscription StopTime()
{
    // The earlier scale is kept rather than assumed to be 1: a game at 0.5 goes to 0 and returns
    // to 0.5, and one that already stood still stays so.
    auto scale = Time::Scale();
    Time::SetScale(0);
    return Subscription([=] { Time::SetScale(scale); });
}

} // namespace

void LocalMaxSdk::Dispose()
{
    _bannerDisposers.Dispose();
    _disposers.Dispose();
}

void LocalMaxSdk::Tell(const char* what, const Utilities::Json& value) { SentLog::Write(Applovin, {{what, value}}); }

Task<std::string> LocalMaxSdk::Start()
{
    co_await NextFrame(_disposers.Token());
    co_return _outside->Country;
}

void LocalMaxSdk::ShowDebugger()
{
    Application::OpenAddress("file://" + (Application::DataFolder() / "Logs/Analytics.jsonl").string());
}

bool LocalMaxSdk::IsTablet() const { return Utilities::DeviceTypeChecker::IsTablet(); }
// A screen of 160 dpi has one pixel to a device-independent one, a screen of 320 dpi has two.
float LocalMaxSdk::ScreenDensity() const { return Screen::Dpi() / 160; }

// ---- Videos

// They are on this machine, so they need no network; but whoever switches the network off wants to see what happens
// then.
bool LocalMaxSdk::IsReady(MaxAdFormat format, const std::string& unitId) const
{
    // The id stays in the set while the network is switched off, so the unit is ready again
    // afterwards without another Load.
    return _loaded.contains(unitId) && !_network->ForceDisabled;
}

bool LocalMaxSdk::IsFailing() const { return _outside->Failing.contains(Applovin); }

Task<> LocalMaxSdk::Find(MaxAdFormat format, std::string unitId)
{
    co_await NextFrame(_disposers.Token());
    // While the network is switched off, the request stays open and tells neither Loaded nor
    // LoadFailed. Whether it fails is decided after this wait, by the settings of that moment.
    co_await WaitWhile([this] { return _network->ForceDisabled; }, _disposers.Token());
    if (IsFailing()) {
        // Unscaled, because a card on the screen sets the time scale to 0 and a scaled delay would
        // stand still with it.
        co_await Delay(FailureTime, _disposers.Token(), DelayKind::Unscaled);
        co_return _adEvent.Publish({format, LoadFailed, MakeInfo(format, unitId), NotFound});
    }
    // Comes before the event, so that a listener that asks IsReady at once finds the unit.
    _loaded.insert(unitId);
    _adEvent.Publish({format, Loaded, MakeInfo(format, unitId)});
}

void LocalMaxSdk::Show(MaxAdFormat format, const std::string& unitId, const std::string& placement)
{
    Tell("show", {{"unit", unitId}, {"placement", placement}});
    // One load serves one showing; the unit has to be loaded again for the next.
    _loaded.erase(unitId);
    // Without AdvertisementsAnswer no event follows, not even DisplayFailed, so the caller sees an
    // SDK that stays silent.
    if (_outside->AdvertisementsAnswer)
        Detach(PlayCard(format, MakeInfo(format, unitId, placement)));
}

// Shows the card and turns its result into events. Finished gives Displayed, then ReceivedReward
// for a rewarded video, then the revenue, then Hidden. Failed or an exception gives DisplayFailed
// instead of Hidden, possibly after Displayed. Any other result gives just Displayed and Hidden,
// without reward or revenue.
Task<> LocalMaxSdk::PlayCard(MaxAdFormat format, MaxAdInfo ad)
{
    auto tell = [&](MaxAdEventKind kind, MaxErrorInfo error = {}) { _adEvent.Publish({format, kind, ad, error}); };
    // A second card is refused before it touches _isShowing or the time scale, which belong to the
    // first.
    if (_isShowing) {
        co_await NextFrame();
        co_return tell(DisplayFailed, {"AlreadyShowing", "There is another advertisement on the screen"});
    }
    _isShowing = true;
    Subscription showing([this] { _isShowing = false; });
    auto stillness = StopTime();
    co_await NextFrame();

    auto end = AdsCountdownResult::Failed;
    MaxErrorInfo error{"Unspecified", "The advertisement was made to fail"};
    try {
        auto card = co_await _card->LoadPanel();
        auto watching = card->ShowAndWaitForResult(AdsCountdownArgs());
        tell(Displayed);
        end = co_await watching;
    } catch (const std::exception& failure) {
        error.Message = failure.what();
    }
    // Time and _isShowing are restored before the last events, so a listener that shows the next
    // advertisement at once isn't refused and doesn't save a scale of 0 as the one to return to.
    stillness.Dispose();
    showing.Dispose();
    if (end == AdsCountdownResult::Failed)
        co_return tell(DisplayFailed, error);
    if (end == AdsCountdownResult::Finished) {
        if (format == MaxAdFormat::Rewarded)
            tell(ReceivedReward);
        _revenuePaid.Publish(ad);
    }
    tell(Hidden);
}

// ---- The banner

void LocalMaxSdk::ShowBanner(const std::string& unitId)
{
    Tell("show", {{"unit", unitId}});
    auto ad = MakeInfo(MaxAdFormat::Banner, unitId);
    // No picture is made in this case, which is why HideBanner checks _banner first.
    if (IsFailing()) {
        Detach(TellOfBanner(LoadFailed, ad));
        return;
    }
    _banner = Templates::Spawn("Templates/UI/TestBanner.json", _overlay, _container);
    _banner->SetSiblingIndex(0);
    FitBanner();
    _bannerDisposers += Screen::SizeChanged().SubscribeChanges([this](auto&&) { FitBanner(); });
    _bannerDisposers +=
        _banner->Require<Button>().Clicked().Subscribe([=, this] { Detach(TellOfBanner(Clicked, ad)); });
    Detach(TellOfBanner(Loaded, ad));
}

void LocalMaxSdk::HideBanner(const std::string&)
{
    _bannerDisposers.Clear();
    if (_banner)
        _banner->Destroy();
}

void LocalMaxSdk::FitBanner()
{
    auto screen = Screen::Size();
    auto bottom = Screen::SafeArea().y;
    // Anchors are shares of the screen. With density 2, a screen of 1280 by 2000 and a safe area
    // that begins at 40, a phone's banner is 640 by 100 pixels: it spans 0.25 to 0.75 across and
    // 0.02 to 0.07 upwards.
    auto size = (IsTablet() ? Vector2{728, 90} : Vector2{320, 50}) * ScreenDensity();
    auto& place = _banner->Rect();
    place.AnchorMin = {0.5f - size.x / screen.x / 2, bottom / screen.y};
    place.AnchorMax = {0.5f + size.x / screen.x / 2, (bottom + size.y) / screen.y};
}

Task<> LocalMaxSdk::TellOfBanner(MaxAdEventKind kind, MaxAdInfo ad)
{
    // Waits on the banner's token, not on that of the whole SDK, because the event belongs to this
    // one banner.
    co_await NextFrame(_bannerDisposers.Token());
    _adEvent.Publish({MaxAdFormat::Banner, kind, std::move(ad), kind == LoadFailed ? NotFound : MaxErrorInfo()});
}

} // namespace Corvanne::Core

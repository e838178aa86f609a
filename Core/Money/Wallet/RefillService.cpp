/*
 * Keeps the counters in step with the wallet: gains fly in as icons, losses show at once. The
 * wallet's amount should equal the shown count plus what the flights of that currency still carry;
 * Update finds the gap and Launch opens a flight for it. Tick moves the flights in order, and each
 * arrival adds to the count. Previews are icons shown beforehand, which a later flight takes over
 * as its start. While a hold is on, wallet changes don't reach the counters.
 */
#include "Core/Money/Wallet/RefillService.hpp"

#include "Core/Base/Audio/AudioService.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Money/Wallet/RefillFlight.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/Camera.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Time.hpp"
#include "SceneUtilities/InputUtility.hpp"

namespace Corvanne::Core {

namespace {
constexpr float BetweenFlights = 0.2f; // seconds
}

RefillService::RefillService() = default;
RefillService::~RefillService() = default;

Task<> RefillService::InitializeAsync(std::stop_token)
{
    AddDisposer(_wallet->OnChanged().Subscribe([this](const WalletChange& change) { OnWalletChanged(change); }));
    return FinishedTask();
}

void RefillService::Terminate()
{
    DropFlights([](auto&) { return true; });
    // Otherwise input would stay off if the service ended while the screen was dimmed.
    _block.Dispose();
    if (_root)
        _root->Destroy();
    Service::Terminate();
}

// ---- Counters

void RefillService::Add(RefillTarget& target)
{
    auto& currency = target.Currency();
    // Starts from the wallet's amount; what is still flying is taken off below. With 100 in the
    // wallet and 20 of them gained early, the counter begins at 80 and the icons bring the rest.
    _counts[currency] = _wallet->Currencies.Get(currency);
    _targets[currency].push_back(&target);
    _hasCounters = true;
    if (auto early = _early.extract(currency); early && early.mapped() > 0)
        Launch(currency, early.mapped());
    for (auto& flight : _flights)
        if (flight->Currency == currency)
            _counts[currency] -= flight->Value;
    ChangeCount(currency, 0);
}

void RefillService::Remove(RefillTarget& target)
{
    auto& targets = _targets[target.Currency()];
    std::erase(targets, &target);
    // Fly needs a counter to aim at, so no flight may outlive the last one. The value isn't lost:
    // Add counts from the wallet again.
    if (targets.empty())
        DropFlights([&](auto& flight) { return flight.Currency == target.Currency(); });
}

void RefillService::ChangeCount(const std::string& currency, int difference)
{
    // Only the shown number stops at 0; the stored one may be negative while flights are out.
    // Spending down to 5 with 20 in flight stores -15, and the arrivals bring it to 5.
    int count = std::max(_counts[currency] += difference, 0);
    // A copy, since a counter may be added or removed while they are told.
    for (auto target : std::vector(_targets[currency]))
        target->UpdateCurrentCount(count);
}

void RefillService::OnWalletChanged(const WalletChange& change)
{
    for (auto& [name, difference, amount, reports] : change.Items)
        if (!_targets[name].empty()) {
            if (_holds == 0)
                Update(name);
        } else if (!_hasCounters) {
            // Saved up until the first counter comes, when Add lets its currency fly.
            _early[name] += difference;
        } else if (auto preview = _previews.extract(name); preview && preview.mapped().icon)
            preview.mapped().icon->GetNode().Destroy(); // it has nowhere to fly
}

void RefillService::UpdateAllRefillTarget()
{
    if (_holds == 0)
        for (auto& [currency, targets] : _targets)
            if (!targets.empty())
                Update(currency);
}

void RefillService::Update(const std::string& currency)
{
    // With 130 in the wallet, 100 counted and 20 on the way, 10 are left to launch.
    int difference = _wallet->Currencies.Get(currency) - _counts[currency];
    for (auto& flight : _flights)
        if (flight->Currency == currency)
            difference -= flight->Value;
    if (difference > 0)
        Launch(currency, difference);
    else if (difference < 0)
        ChangeCount(currency, difference);
}

Subscription RefillService::TemporaryDisableRefill()
{
    ++_holds;
    // Flights that haven't begun can be dropped, as their value falls back into the gap that
    // Update finds later. Ending the hold doesn't call Update: the counter catches up at the next
    // change of its currency or through UpdateAllRefillTarget.
    DropFlights([](auto& flight) { return !flight.IsStarted(); });
    return Subscription([self = Share(*this)] { --self->_holds; });
}

// ---- Flights

void RefillService::Launch(const std::string& currency, int value)
{
    auto flight = std::make_shared<RefillFlight>();
    flight->Currency = currency;
    flight->Value = value;
    // Delay and preview are taken out, so they serve one flight only. The preview's icon then
    // belongs to the flight, and stopping its token no longer destroys it in Tick.
    if (auto delay = _delays.extract(currency))
        flight->Delay = delay.mapped();
    if (auto preview = _previews.extract(currency)) {
        flight->Preview = preview.mapped().icon;
        flight->Finish = preview.mapped().finish;
        flight->ShowBackground = preview.mapped().isDimmed;
    }
    _flights.push_back(std::move(flight));
}

void RefillService::DropFlights(const std::function<bool(const RefillFlight&)>& which)
{
    std::erase_if(_flights, [&](auto& flight) {
        bool isDropped = which(*flight);
        if (isDropped)
            flight->DestroyIcons();
        return isDropped;
    });
}

// A kind follows the one before closely: the player doesn't wait until that has arrived. Whatever an arrival sets off
// may drop flights.
void RefillService::Tick()
{
    if (_hasCounters)
        _early.clear(); // the first screen doesn't show the rest
    // A copy of the list, as arrivals can change it; the shared pointers keep a dropped flight
    // alive until its turn is over.
    for (auto& flight : std::vector(_flights)) {
        if (std::ranges::find(_flights, flight) == _flights.end())
            continue;
        bool isFlying = false;
        try {
            isFlying = Fly(*flight);
        } catch (...) {
            LogException(std::current_exception());
            flight->DestroyIcons();
        }
        // Icons that went before they arrived leave a value, which is added at once. A flight
        // dropped meanwhile is no longer in the list, so erase gives 0 and nothing is added.
        if (!isFlying && std::erase(_flights, flight) && flight->Value != 0)
            ChangeCount(flight->Currency, flight->Value);
        // The flights behind are not touched in this frame, so their delays don't run down either.
        // Age stays 0 while a flight waits for its own delay.
        if (isFlying && flight->Age() < BetweenFlights)
            break;
    }
    std::erase_if(_previews, [](auto& preview) {
        auto& [icon, token, finish, isDimmed] = preview.second;
        if (icon && token.stop_requested())
            icon->GetNode().Destroy();
        return !icon;
    });
    Dim();
}

bool RefillService::Fly(RefillFlight& flight)
{
    flight.Delay -= Time::UnscaledDelta();
    if (flight.Delay > 0)
        return true;
    if (!flight.IsStarted())
        flight.Start([&]() -> RefillObject& { return MakeIcon(flight.Currency); });
    auto finish = flight.Finish ? InRoot(*flight.Finish) : InRoot(_targets[flight.Currency].back()->Place());
    return flight.Move(Time::UnscaledDelta(), finish, [&](RefillObject& icon) {
        if (auto sound = icon.ArrivalSound(); !sound.empty())
            _audio->TryPlay(sound);
        ChangeCount(flight.Currency, icon.CountValue);
        for (auto target : std::vector(_targets[flight.Currency]))
            target->Refill(icon);
    });
}

void RefillService::Dim()
{
    bool isWanted =
        _dimmers > 0 || (!_flights.empty() && _flights.front()->IsStarted() && _flights.front()->ShowBackground);
    if (!isWanted && _dimming == 0)
        return;
    // A negative time turns the same sum into a fade-out: with 0.1 seconds passed, a fade-out time
    // of 0.5 takes off 0.2. A time of zero jumps to the end.
    float time = isWanted ? _config->RefillBackgroundFadeInTime : -_config->RefillBackgroundFadeOutTime;
    _dimming = time == 0 ? isWanted : std::clamp(_dimming + Time::UnscaledDelta() / time, 0.f, 1.f);
    if (!_block)
        _block = Utilities::InputUtility::DisableEventSystem();
    if (!_background && !_config->RefillBackground.IsEmpty()) {
        auto& background = Templates::Spawn(_config->RefillBackground.RuntimeKey(), &Root());
        background.SetSiblingIndex(0);
        _background = background.GetOrAdd<CanvasGroup>();
    }
    if (_background)
        _background->Alpha = _dimming;
    if (_dimming > 0)
        return;
    _block.Dispose();
    if (_background)
        _background->GetNode().Destroy();
}

// ---- Previews

Task<> RefillService::ShowPreviewObject(RefillPreview preview, std::stop_token token)
{
    if (!co_await TryDelay(preview.Delay, token, DelayKind::Unscaled))
        co_return;
    Handle icon = MakeIcon(preview.Currency);
    icon->CountValue = preview.Count;
    icon->ShowCounter(preview.ShowCounter);
    auto& shown = _previews[preview.Currency];
    if (shown.icon)
        shown.icon->GetNode().Destroy();
    shown = {icon, token, preview.FinishOverride, preview.ShowBackgroundDuringVisualisation};
    _dimmers += preview.ShowBackground;
    // Gives the dimming back however the coroutine ends.
    Subscription dimmer([&] { _dimmers -= preview.ShowBackground; });
    auto start = InRoot(preview.Start), way = InRoot(preview.Finish) - start;
    co_await Tweens::Value(0, 1, preview.Duration,
                           [&](float time) {
                               float passed = preview.SpeedCurve.Evaluate(time);
                               Vector2 done{preview.XCurve.Evaluate(passed), preview.YCurve.Evaluate(passed)};
                               // Each axis has its own curve, so the path can bend: 0.5 and 0.25
                               // on a way of (200, 100) give (100, 25) from the start.
                               icon->GetNode().SetLocalPosition(start + Vector2{way.x * done.x, way.y * done.y});
                           })
        .Ease(Ease::Linear)
        .Owner(*icon)
        .Until(token)
        .Unscaled();
    // With Visualise the icon stays in _previews, for Launch to take as the start of the next
    // flight.
    if (icon && !preview.Visualise)
        icon->GetNode().Destroy();
}

RefillObject* RefillService::FindObject(const std::string& currency) const
{
    if (auto preview = _previews.find(currency); preview != _previews.end() && preview->second.icon)
        return preview->second.icon;
    for (auto& flight : _flights)
        if (auto icon = flight->Currency == currency ? flight->Icon() : nullptr)
            return icon;
    return nullptr;
}

// ---- Where icons stand

Node& RefillService::Root()
{
    if (!_root) {
        _root = _popups->AddChild("Refills");
        _root->Rect() = RectTransform::Stretch();
    }
    // Set again on each call, so that the icons stay above what was added to _popups since.
    _root->SetSiblingIndex(std::numeric_limits<int>::max());
    return *_root;
}

RefillObject& RefillService::MakeIcon(const std::string& currency)
{
    auto& targets = _targets[currency];
    // The newest counter decides what an icon looks like; a preview can come before there is one.
    auto path = targets.empty() ? std::string(RefillTarget::DefaultIcon) : targets.back()->IconTemplate();
    auto container = targets.empty() ? Container::Of(*this) : Container::Of(*targets.back());
    auto& icon = Templates::Spawn(path, &Root(), container.get()).Require<RefillObject>();
    if (auto settings = _config->GetCurrencySettings(currency))
        icon.ShowIcon(settings->DefaultIcon.RuntimeKey());
    return icon;
}

Vector2 RefillService::InRoot(Vector3 popupsPlace) { return Root().WorldMatrix().Inverse().Apply(popupsPlace.Flat()); }

Vector2 RefillService::InRoot(const Node& node)
{
    Vector3 middle(node.WorldMatrix().Apply(node.LocalRect().Center()), 0);
    // Two cameras may show the same world place at different points, so the way then goes through
    // the screen, where the player sees the node.
    auto from = Camera::For(node), to = Camera::For(Root());
    return InRoot(from == to ? middle : to->ScreenToWorld(from->WorldToScreen(middle)));
}

} // namespace Corvanne::Core

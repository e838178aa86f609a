/*
 * Connects the player's profile and the game's services to the campaign SDK, starts the SDK when
 * it isn't running yet, and takes over its session number. Environment, tracking status and
 * withdrawn offers reach it through subscriptions that live in the service's disposers. The game's
 * answers to the SDK's checks are set before the start, the canvas and the session after it. From
 * then on the session number follows the SDK, while the user id is looked up anew at each call.
 */
#include "Core/Money/Campaigns/QuellonInitializer.hpp"

#include "CampaignSdk/LocalServer/CampaignCheck.hpp"
#include "CampaignSdk/Lto.hpp"
#include "CampaignSdk/OrbiskPresenter.hpp"
#include "CampaignSdk/Types/Vocabulary.hpp"
#include "Core/Base/Analytics/Event.hpp"
#include "Core/Base/Profile/DataConsent.hpp"
#include "Core/Base/Services/BuildInfo.hpp"
#include "Core/Money/Campaigns/CreativePanel.hpp"
#include "Core/Money/Campaigns/OfferKey.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/Layout/CanvasRefResolutionApplier.hpp"
#include "Engine/Application.hpp"
#include "Engine/Flows/FrameLoop.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

Task<> QuellonInitializer::InitializeAsync(std::stop_token)
{
    AddDisposer(_profile->Env.SubscribeChanges([](auto& environment) { OrbiskManager::SetEnvironment(environment); }));
    AddDisposer(_profile->Att.SubscribeChanges(
        [](auto& status) { OrbiskManager::SetAttStatus(status == AttState::Authorized); }));
    AddDisposer(OrbiskManager::Lto::OnRemoved().Subscribe([this](auto& offer) { OnOfferRemoved(offer); }));
    IntroduceGame();
    // After a restart inside the running program the SDK is still up, so neither the setup nor the
    // launch report is repeated. The subscriptions and the checks are made again in either case.
    if (!OrbiskManager::Initialized())
        StartSdk();
    SetUpPresenter();
    // It comes on the SDK's thread.
    AddDisposer(OrbiskManager::OnSessionChanged().Subscribe(
        [this](int session) { MainThread::Post([self = Share(*this), session] { self->_session = session; }); }));
    // Read after subscribing, so that a session begun earlier is not missed. Later numbers are
    // posted to the main thread, and the shared self keeps the service alive until they are
    // written.
    _session = OrbiskManager::SessionNumber();
    LogIf(_config->EnableServiceLogging, fmt::format("Campaigns are asked for in session {}", _session.Value()));
    return FinishedTask();
}

void QuellonInitializer::IntroduceGame()
{
    if (!_wallet || !_store)
        return;
    using Orbisk::CampaignCheck, Orbisk::Vocabulary;
    using Sale = CampaignCheck::Sale;
    // Asks the store for one product. An empty answer is split into refused and unknown by a
    // second question.
    auto sells = [this](const std::string& productId, Orbisk::ProductType type) {
        auto found = _store->DescribeProducts({productId});
        if (!found.IsFinished()) // a store far away is asked when something is bought
            return Sale::Sold;
        if (found.Get().empty())
            return _store->IsRefused(productId) ? Sale::Refused : Sale::Unknown;
        // The kinds are compared by the names of their enumerators, so a name changed on one side
        // alone turns a matching product into OtherKind.
        return Utilities::EnumName(found.Get().front().Type) == Utilities::EnumName(type) ? Sale::Sold
                                                                                          : Sale::OtherKind;
    };
    // Where the localizer, the pass config or the remote config is absent, its check answers true:
    // there is nothing to compare with, and that must not count against a campaign.
    CampaignCheck::Game = {
        .Gives = [this](auto& payout) { return _wallet->CanGive(payout); },
        .Sells = sells,
        .Plays = [this](auto& screenId) { return _container->TryResolve<IPanel<CreativePanel>>(screenId) != nullptr; },
        .AsksAt =
            [](auto& spot) { return Vocabulary::Has(Vocabulary::Use::Spot, spot) || KnownEvents().contains(spot); },
        .HasText = [this](auto& key) { return !_localizer || _localizer->HasTranslate(key); },
        .HasPassHeader = [this](auto& id) { return !_passConfig || _passConfig->HasHeader(id); },
        .Sets = [this](auto& name, auto& value,
                       auto& reader) { return !_remoteConfig || _remoteConfig->Takes(name, value, reader); },
    };
    // The answers hold a bare this in a place that outlives the service, so they have to go when
    // the service does.
    AddDisposer(Subscription([] { CampaignCheck::Game = {}; }));
}

void QuellonInitializer::StartSdk()
{
    OrbiskManager::Initialize({.AppNameIOS = _config->NameIOS,
                               .ConfigPathIOS = _config->ConfigIOS,
                               .AppNameGP = _config->NameGPS,
                               .ConfigPathGP = _config->ConfigGPS,
                               .Environment = _profile->Env,
                               .SubscriptionStatus = _profile->SubscriptionStatus,
                               .IsGdprApplied = DataConsent::IsGiven(*_profile),
                               .IsLoggingEnabled = BuildInfo::Type() == BuildType::Development,
                               .RevenuePerCountryPath = _config->RevenueCountryPath,
                               .RevenueLevelsPath = _config->RevenueLevelsPath,
                               .DefaultCurrencyRatesPath = _config->CurrencyRatePath,
                               .SubscriptionMultipliersPath = _config->TrialConversionPath});
    OrbiskManager::TrackAppLaunch();
}

void QuellonInitializer::SetUpPresenter()
{
    auto& canvas = OrbiskManager::Presenter().Canvas();
    canvas.SortingOrder = _config->CanvasSortingOrder;
    canvas.Match = ScreenMatch::Expand;
    // The canvas belongs to the SDK and may still carry the applier after a restart; a second one
    // must not be added.
    if (!canvas.Get<CanvasRefResolutionApplier>())
        _container->Inject(canvas.GetNode().Add<CanvasRefResolutionApplier>());
}

void QuellonInitializer::OnOfferRemoved(const Orbisk::LtoInfo& offer)
{
    // erase gives the number of removed keys, so an offer that was never viewed costs no save.
    if (_profile->ViewedLimitedTimeOffer.erase(GetOfferKey(offer)) > 0)
        _profile->Save();
}

std::string QuellonInitializer::UserId() const
{
    // A started SDK may still have an empty id, so both cases end at the device's id. Callers can
    // therefore see the id change during a run.
    auto id = OrbiskManager::Initialized() ? OrbiskManager::ClientId() : "";
    return id.empty() ? Application::DeviceId() : id;
}

} // namespace Corvanne::Core

/*
 * Brings the platform's reports of limited offers to the game's four events, and makes the views
 * of their badges. Reports are put in the scheduler's queue by Post and raised from there.
 * Platforms that report single changes are passed on as they are; those that report whole lists
 * are compared with _localOffers, and the differences become added, updated and removed.
 * Initialize must come before Setup, because Post needs the scheduler.
 */
#include "CampaignSdk/Lto.hpp"

#include "CampaignSdk/Internal/TaskScheduler.hpp"
#include "CampaignSdk/Storage.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"
#include "Engine/Log.hpp"
#include "Engine/Scene/Templates.hpp"

#include <fmt/format.h>

namespace Corvanne::Orbisk {

namespace {

// Null if the content or the parent is empty. GetLto awaits its load before this runs, so the
// parent is tested as it stands after the load. The name "LtoTextureView" gives the path
// Templates/Orbisk/LtoTextureView.json.
template <class View, class T>
Handle<LtoView> MakeView(std::string_view name, ContentHandle<T> content, const Handle<Node>& parent)
{
    if (!content.Value || !parent)
        return nullptr;
    auto path = fmt::format("Templates/{}/{}.json", PackageInfo::ResourcesFolder, name);
    auto& view = Templates::Spawn(path, parent).template Require<View>();
    // The content has to be in place first: PrepareAsset reads it.
    view.Content = std::move(content);
    view.PrepareAsset();
    return view;
}

} // namespace

void OrbiskManager::Lto::Initialize(std::shared_ptr<TaskScheduler> scheduler)
{
    _scheduler = std::move(scheduler);
    auto& api = Api("Lto");
    // The offer is copied into the task, which may run after the source's event has returned. The
    // target is one of the static events, so a reference to it is enough.
    auto follow = [](const Event& source, std::string_view name, Event& target) {
        _subscriptions += source.Subscribe([name, &target](const LtoInfo& offer) {
            Post(name, [offer, &target](unsigned) { Raise(target, offer); });
        });
    };
    if (auto lists = dynamic_cast<ILegacyBridgePlatformAPI*>(&api)) {
        // A list says nothing of what changed, so TakeList works that out.
        _subscriptions += lists->OnLtoDidUpdate.Subscribe([](const std::vector<LtoInfo>& offers) {
            Post("OnLtoDidUpdate", [offers](unsigned operation) { TakeList(offers, operation); });
        });
        follow(lists->OnLtoDidFinish, "OnLtoDidFinish", _onFinished);
    } else if (auto single = dynamic_cast<IModernBridgePlatformAPI*>(&api)) {
        follow(single->OnOfferAdded, "OnLtoDidAdd", _onAdded);
        follow(single->OnOfferUpdated, "OnLtoDidUpdate", _onUpdated);
        follow(single->OnOfferRemoved, "OnLtoDidRemove", _onRemoved);
        follow(single->OnOfferFinished, "OnLtoDidFinish", _onFinished);
    }
}

// Offers that already stood when the SDK started are told as if a list had just come in. With none
// there is nothing to post.
void OrbiskManager::Lto::Setup()
{
    auto offers = Api("Lto").ActiveLtoOffers();
    if (!offers.empty())
        Post("OnLtoDidUpdate", [offers](unsigned operation) { TakeList(offers, operation); });
}

void OrbiskManager::Lto::Reset()
{
    // Handlers, sources and waiting tasks all go, so that no report from before the reset reaches
    // a later handler. The scheduler is null if the SDK was never started.
    for (auto event : {&_onAdded, &_onUpdated, &_onRemoved, &_onFinished})
        event->Clear();
    _subscriptions.Clear();
    _localOffers.clear();
    if (_scheduler)
        _scheduler->ClearQueue();
    _operation = 0;
}

std::vector<LtoInfo> OrbiskManager::Lto::GetActiveLtoOffers()
{
    auto& api = Api("Lto.GetActiveLtoOffers");
    // _localOffers is kept up to date by lists, so a platform that reports single changes is asked
    // directly.
    return dynamic_cast<IModernBridgePlatformAPI*>(&api) ? api.ActiveLtoOffers() : _localOffers;
}

std::optional<LtoInfo> OrbiskManager::Lto::GetOfferAt(const std::string& spot)
{
    auto offers = GetActiveLtoOffers();
    std::erase_if(offers, [&](auto& offer) { return offer.Spot != spot; });
    // Of two offers that end at 12:00 and 15:00 the first is taken; on a tie, the one earlier in
    // the list.
    auto first = std::ranges::min_element(offers, {}, &LtoInfo::EndTime);
    return first == offers.end() ? std::nullopt : std::optional(*first);
}

void OrbiskManager::Lto::CompleteActiveLto(const std::string& offerName)
{
    // _localOffers stays as it is here; it changes through TakeList and Reset.
    Api("Lto.CompleteActiveLto").CompleteOffer(offerName);
}

// The offer and the parent are taken by value because the coroutine may go on after the caller's
// own are gone.
Task<Handle<LtoView>> OrbiskManager::Lto::GetLto(LtoInfo offer, Handle<Node> parent, std::stop_token token)
{
    auto resource = offer.BadgeCreative ? offer.BadgeCreative->Resource : std::nullopt;
    if (!resource || resource->Url.empty())
        co_return nullptr;
    switch (resource->Type) {
    case ArtifactType::Image:
        co_return MakeView<LtoTextureView>("LtoTextureView", co_await Storage::LoadImage(resource->Url, 0, token),
                                           parent);
    case ArtifactType::Bundle:
        co_return MakeView<LtoBundleView>("LtoBundleView", co_await Storage::LoadBundle(resource->Url, 0, token),
                                          parent);
    }
    throw std::out_of_range(fmt::format("Don't have LtoRenderer for {}", static_cast<int>(resource->Type)));
}

Handle<LtoView> OrbiskManager::Lto::GetDefaultLto(const LtoInfo& offer, const Handle<Node>& parent)
{
    // The spot "shop" gives default_spot_shop.png.
    auto name = fmt::format("default_spot_{}.png", offer.Spot);
    return MakeView<LtoTextureView>("LtoTextureView", Storage::LoadImageFromStreamingAssets(name), parent);
}

void OrbiskManager::Lto::Post(std::string_view name, std::function<void(unsigned)> action)
{
    // The counter is atomic, since reports may come from several threads. The third report could
    // be labelled "[OnLtoDidUpdate(3)]" in the queue.
    unsigned operation = ++_operation;
    _scheduler->Enqueue([action = std::move(action), operation] { action(operation); },
                        fmt::format("[{}({})]", name, operation));
}

// One handler's failure must not keep the next offer from the game.
void OrbiskManager::Lto::Raise(Event& event, const LtoInfo& offer)
{
    try {
        event(offer);
    } catch (...) {
        auto failure = std::current_exception();
        // The event is known by its address alone.
        auto name = &event == &_onAdded     ? "OnAdded"
                    : &event == &_onUpdated ? "OnUpdated"
                    : &event == &_onRemoved ? "OnRemoved"
                                            : "OnFinished";
        auto& logger = OrbiskLogger::Get(LoggingScope::Lto);
        logger.LogError(fmt::format("During {} callback was thrown an exception: {}", name, Describe(failure)));
        logger.LogException(failure);
    }
}

// With A and B known, a list of B and C removes A, compares B and adds C, in that order, so the
// game hears of removals first.
void OrbiskManager::Lto::TakeList(const std::vector<LtoInfo>& offers, unsigned operation)
{
    RemoveMissing(offers);
    for (auto& offer : offers)
        AddOrMerge(offer, operation);
}

void OrbiskManager::Lto::RemoveMissing(const std::vector<LtoInfo>& offers)
{
    auto isMissing = [&](const LtoInfo& known) {
        return std::ranges::find(offers, known.CampaignName, &LtoInfo::CampaignName) == offers.end();
    };
    // The missing offers are copied out before any handler runs, and each leaves _localOffers
    // before its event, so a handler that asks for the active offers no longer finds it.
    std::vector<LtoInfo> removed;
    std::ranges::copy_if(_localOffers, std::back_inserter(removed), isMissing);
    for (auto& offer : removed) {
        std::erase_if(_localOffers, [&](auto& known) { return known.CampaignName == offer.CampaignName; });
        Raise(_onRemoved, offer);
    }
}

void OrbiskManager::Lto::AddOrMerge(const LtoInfo& offer, unsigned operation)
{
    // The campaign's name is the identity of an offer; a different spot is logged but doesn't make
    // it a new one.
    auto known = std::ranges::find(_localOffers, offer.CampaignName, &LtoInfo::CampaignName);
    if (known == _localOffers.end()) {
        _localOffers.push_back(offer);
        return Raise(_onAdded, offer);
    }
    if (known->Spot != offer.Spot)
        OrbiskLogger::Get(LoggingScope::Lto)
            .LogError(fmt::format("[ID:{}] Updated offer for {} has been changed relatively to existing lto. Ignore "
                                  "spot change",
                                  operation, offer.CampaignName));
    // Lists repeat offers that haven't changed; those raise nothing.
    if (*known == offer)
        return;
    known->TakeUpdatesFrom(offer);
    Raise(_onUpdated, LtoInfo(*known)); // a copy: the handler may change the list
}

} // namespace Corvanne::Orbisk

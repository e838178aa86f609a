#pragma once

#include "CampaignSdk/LtoView.hpp"
#include "CampaignSdk/OrbiskManager.hpp"
#include "Engine/Flows/Task.hpp"

namespace Corvanne::Orbisk {

// The offers that stand for a limited time. Whatever the platform tells of them reaches the game on the main thread, in
// the order in which it was told.
class OrbiskManager::Lto {
public:
    // May be heard before the SDK starts, which then tells of every offer that stands.
    static const CrossThreadEvent<const LtoInfo&>& OnAdded() { return _onAdded; }
    static const CrossThreadEvent<const LtoInfo&>& OnUpdated() { return _onUpdated; }
    static const CrossThreadEvent<const LtoInfo&>& OnRemoved() { return _onRemoved; }
    static const CrossThreadEvent<const LtoInfo&>& OnFinished() { return _onFinished; }

    static std::vector<LtoInfo> GetActiveLtoOffers();
    // Whose badge and campaign the spot has: of several offers there, the one that ends first.
    static std::optional<LtoInfo> GetOfferAt(const std::string& spot);
    // The player has taken the offer.
    static void CompleteActiveLto(const std::string& offerName);

    // The offer's badge, prepared under the parent but not yet shown. Null if its picture can't be had; then the spot's
    // own badge, which came with the game, may take its place.
    static Task<Handle<LtoView>> GetLto(LtoInfo offer, Handle<Node> parent, std::stop_token token);
    static Handle<LtoView> GetDefaultLto(const LtoInfo& offer, const Handle<Node>& parent);

private:
    friend class OrbiskManager;
    using Event = CrossThreadEvent<const LtoInfo&>;

    static void Initialize(std::shared_ptr<TaskScheduler> scheduler);
    static void Setup();
    static void Reset();

    // Puts a report of the platform in line for the main thread, under a number of its own.
    static void Post(std::string_view name, std::function<void(unsigned operation)> action);
    static void Raise(Event& event, const LtoInfo& offer);
    // For platforms that only tell which offers stand now.
    static void TakeList(const std::vector<LtoInfo>& offers, unsigned operation);
    static void RemoveMissing(const std::vector<LtoInfo>& offers);
    static void AddOrMerge(const LtoInfo& offer, unsigned operation);

    static inline Event _onAdded, _onUpdated, _onRemoved, _onFinished;
    static inline Disposables _subscriptions;
    static inline std::vector<LtoInfo> _localOffers;
    static inline std::shared_ptr<TaskScheduler> _scheduler;
    static inline std::atomic<unsigned> _operation = 0;
};

} // namespace Corvanne::Orbisk

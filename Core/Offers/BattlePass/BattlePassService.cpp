/*
 * Keeps the passes a player has met, from the offers that bring them to the rewards paid once they
 * are over. Offers add or update entries in the pass profile, and changes of a watched currency
 * are measured against the stage costs and recorded as opened stages. Passes that share a currency
 * take turns with it: one has its amount in the wallet, the others keep theirs in AmountAside. A
 * purchase finds its pass by product and may open stages after the pass has ended. InitializeAsync
 * has to run first, as it subscribes to the offers.
 */
#include "Core/Offers/BattlePass/BattlePassService.hpp"

#include "CampaignSdk/LocalServer/CampaignCheck.hpp"
#include "CampaignSdk/LocalServer/OfferRound.hpp"
#include "CampaignSdk/Lto.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/BattlePassEvents.hpp"
#include "Core/Base/Config/BattlePassConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchasesProfile.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/PanelIds.hpp"
#include "Utilities/DictionaryExtensions.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

using Orbisk::OrbiskManager, Orbisk::ProductDef, Orbisk::ProductList;
using Utilities::BoxedMap, Utilities::DictionaryExtensions;

namespace {

// Checks a campaign with the same ReadNewStages that AddBattlePass uses, so both agree on which
// one can be read. An unknown currency throws, while an unknown header is just told.
const Orbisk::KnownScreen Screen(PanelIds::BattlePass, [](auto& attributes, auto& products, auto& tell) {
    BattlePassService::ReadNewStages(attributes, products, tell);
    auto currency = DictionaryExtensions::GetString(attributes, BattlePassService::CurrencyKey);
    if (!Orbisk::CampaignCheck::Game.Gives({currency, 1, {}}))
        throw std::invalid_argument("the game has no currency \"" + currency + '"');
    auto header = DictionaryExtensions::GetString(attributes, BattlePassService::HeaderIdKey);
    if (!header.empty() && !Orbisk::CampaignCheck::Game.HasPassHeader(header))
        tell("BattlePassConfig.json has no header \"" + header + '"');
});

} // namespace

// ---- Passes come

Task<> BattlePassService::InitializeAsync(std::stop_token)
{
    // The listeners are in place before the running offers are gone through. If the manager isn't
    // initialized yet, that step is left out and passes come through these events.
    AddDisposer(OrbiskManager::Lto::OnAdded().Subscribe([this](auto& offer) { ProcessLimitedTimeOffer(offer); }));
    // Another pass may have waited for the place.
    AddDisposer(OrbiskManager::Lto::OnFinished().Subscribe([this](auto&) { ProcessActiveOffers(); }));
    // One that the clock took away comes again: what was reached in it is not paid yet.
    AddDisposer(OrbiskManager::Lto::OnRemoved().Subscribe([this](auto&) {
        TurnToLatestPass();
        ProcessActiveOffers();
    }));
    if (OrbiskManager::Initialized()) {
        ProcessActiveOffers();
        RemoveOldRounds();
    }
    return FinishedTask();
}

// At the start, when nobody looks at them. A payment that is not decided yet may still open rewards. The SDK hears of
// it first: one that came back would pay once more.
void BattlePassService::RemoveOldRounds()
{
    auto& passes = _battlePassProfile->PassEntries;
    for (auto& id : Orbisk::OfferRound::LongOver(passes, [](auto& pass) { return pass.EndDate; })) {
        auto& pass = passes.at(id);
        // An entry stays while it has rewards to collect or its product is still among the offered
        // purchases. It also stays without an offer name, as there is nothing to complete by then.
        if (pass.OfferName.empty() || !pass.GetNotCollectedItems().empty() ||
            _purchases->Offered.contains(pass.NonConsumableProductId))
            continue;
        OrbiskManager::Lto::CompleteActiveLto(pass.OfferName);
        passes.erase(id);
        _battlePassProfile->Save();
    }
}

std::shared_ptr<const Orbisk::MixedCampaign> BattlePassService::CampaignAt(const std::string& spot) const
{
    // A campaign of another kind, or one for another screen, counts as none, so callers need to
    // test for null alone.
    auto handle = _quellonService->CampaignFor(spot, {}, true);
    auto campaign = handle ? std::dynamic_pointer_cast<const Orbisk::MixedCampaign>(handle->Campaign) : nullptr;
    return campaign && CampaignExtensions::GetScreenId(*campaign) == PanelIds::BattlePass ? campaign : nullptr;
}

void BattlePassService::ProcessActiveOffers()
{
    for (auto& offer : OrbiskManager::Lto::GetActiveLtoOffers())
        ProcessLimitedTimeOffer(offer);
}

// A pass waits until no other offer has its spot.
void BattlePassService::ProcessLimitedTimeOffer(const Orbisk::LtoInfo& offer)
{
    auto campaign = CampaignAt(offer.Spot);
    if (!campaign || campaign->Name != offer.CampaignName)
        return;
    // Attributes or products that can't be read throw. Caught here, they cost one pass, and the
    // loop over the other offers goes on.
    try {
        InitializeBattlePass(offer, campaign->Creative->Attributes, campaign->Products);
    } catch (...) {
        LogException(std::current_exception());
    }
}

void BattlePassService::InitializeBattlePass(const Orbisk::LtoInfo& offer, const BoxedMap& attributes,
                                             const ProductList& products)
{
    auto id = GetRequired(attributes, IdKey);
    // Called for its exception alone, before anything is changed. A known pass keeps the currency
    // it has.
    GetRequired(attributes, CurrencyKey);
    auto known = GetBattlePassInfo(id);
    auto& pass = known ? *known : AddBattlePass(id, attributes, products);
    // Taken over for a known pass too, and before TurnToLatestPass, which orders the passes by
    // these very values.
    pass.OfferName = offer.CampaignName;
    pass.StartDate = offer.StartTime;
    pass.EndDate = offer.EndTime;
    bool hasTurned = TurnToLatestPass();
    _battlePassProfile->Save();
    if (pass.IsActive())
        WatchCurrency(pass.Currency);
    // For a new pass, AddBattlePass has just read the stages and paid for the old ones, so there
    // is nothing to update.
    if (!known)
        return _battlePassUpdated.Publish();
    UpdateBattlePassStages(attributes, products, true, pass);
    // Needed for a known pass that has taken over from another one, which may now have rewards
    // waiting.
    if (hasTurned)
        PayForOldBattlePasses(*products[BonusProductIndex]);
    ActiveBattlePassProcessing(); // what was gathered may reach into new stages
}

// One that can't be read leaves the running pass alone.
BattlePassInfo& BattlePassService::AddBattlePass(const std::string& id, const BoxedMap& attributes,
                                                 const ProductList& products)
{
    auto stages = ReadNewStages(attributes, products, Teller());
    auto currency = GetRequired(attributes, CurrencyKey);
    _wallet->Currencies.Get(currency); // throws for an unknown one
    // What was gathered for a pass whose file was damaged is all that is left of it.
    bool isLost = _battlePassProfile->PassEntries.empty() && _profileService->WasDamaged(*_battlePassProfile);
    auto& pass = _battlePassProfile->PassEntries[id];
    pass.Id = id;
    pass.Currency = currency;
    pass.NonConsumableProductId = DictionaryExtensions::GetString(attributes, ProductIdKey);
    pass.Stages = std::move(stages);
    // TurnTo needs a value here, as it puts this amount into the wallet. The 0 keeps a new pass
    // from starting with what was gathered for an earlier one in the same currency.
    pass.AmountAside = isLost ? _wallet->Currencies.Get(currency).Value() : 0;
    // The turn comes before the payment, as it marks running passes as interrupted, and the
    // payment goes to those that are no longer active.
    TurnTo(pass);
    PayForOldBattlePasses(*products[BonusProductIndex]);
    return pass;
}

// Others give way to it, and each finds again what was gathered for it.
void BattlePassService::TurnTo(BattlePassInfo& pass)
{
    auto& currencies = _wallet->Currencies;
    for (auto& [id, other] : _battlePassProfile->PassEntries) {
        pass.IsTutorialFinished |= other.IsTutorialFinished; // whoever knows one knows the next
        bool isInterrupted = other.IsActive() && !_battlePassConfig->BattlePassAllowMultiple;
        // Where several passes may run, one with a different currency is left alone. One with the
        // same currency still has to set its amount aside, even if it goes on running.
        if (id == pass.Id || (!isInterrupted && other.Currency != pass.Currency))
            continue;
        other.IsInterrupted |= isInterrupted;
        // An amount that is set aside already must stay: the wallet holds another pass's by now.
        // If A has gathered 70 and B takes over with 0, A keeps 70 aside; when A returns, B's
        // amount goes aside and the wallet shows 70 again.
        if (!other.AmountAside)
            other.AmountAside = currencies.Get(other.Currency);
    }
    pass.IsInterrupted = false;
    // The pass must have an amount aside, which both callers see to. The exchange empties it
    // before Set runs, so a listener that hears of the change finds the pass already in possession
    // of its currency. An empty AmountAside is what marks that.
    currencies.Set(pass.Currency, *std::exchange(pass.AmountAside, std::nullopt));
}

// The clock may have been ahead when a newer pass came, or that one was shorter: then the one before it is back.
bool BattlePassService::TurnToLatestPass()
{
    BattlePassInfo* latest = nullptr;
    auto offers = OrbiskManager::Lto::GetActiveLtoOffers();
    // Compared from left to right: a pass whose offer is running wins, then the later start. On a
    // tie the one that has its currency in the wallet wins, so that two equal passes don't keep
    // changing places.
    auto order = [&](const BattlePassInfo& pass) {
        bool isOffered = !pass.IsEnded() &&
                         std::ranges::find(offers, pass.OfferName, &Orbisk::LtoInfo::CampaignName) != offers.end();
        return std::tuple(isOffered, pass.StartDate, !pass.AmountAside);
    };
    // A pass that hasn't started yet is passed over. If one began on day 1 and another on day 5, a
    // clock set back to day 3 leaves the first as the latest.
    for (auto& [id, pass] : _battlePassProfile->PassEntries)
        if (pass.StartDate <= Time::UtcNow() && (!latest || order(pass) > order(*latest)))
            latest = &pass;
    // Without an amount aside the latest pass has its currency already, and there is nothing to
    // turn.
    if (!latest || !latest->AmountAside)
        return false;
    TurnTo(*latest);
    _battlePassProfile->Save(); // together with the currency
    return true;
}

// No way leads to them any more, so the player gets at once what waits there.
void BattlePassService::PayForOldBattlePasses(const ProductDef& bonus)
{
    ProductDef::Payouts payouts;
    for (auto& [id, pass] : _battlePassProfile->PassEntries)
        if (!pass.IsActive() && pass.StartDate <= Time::UtcNow()) // else it comes again
            for (auto& reward : pass.CollectAll())
                for (auto& item : reward.Payouts)
                    payouts.push_back({item.Type, item.Quantity, item.Context});
    if (payouts.empty())
        return;
    _battlePassProfile->Save(); // written together with what is paid
    // What waits in several old passes is paid as a single purchase, with the bonus product as its
    // base.
    _wallet->ApplyPurchase({.Product = ProductDefExtensions::CreateProduct(bonus, std::move(payouts))});
}

// It may be paid or approved after the pass has ended. Then it opens what the player had reached, and if another pass
// has come since, they get that at once. If that is nothing, a later pass has premium. A subscription is for passes
// that go on.
void BattlePassService::ApplyPurchase(const PurchaseInfo& purchase)
{
    // A product that isn't for sale brings no premium, so the passes stay as they are.
    if (!ProductDefExtensions::Purchasable(*purchase.Product))
        return;
    bool isDue = TurnToLatestPass(); // the clock may have jumped in this very moment
    if (auto pass = FindPassOfPremium(purchase)) {
        auto& user = pass->UserInfo;
        bool isOver = !pass->IsActive() && pass->StartDate <= Time::UtcNow(); // else it comes again
        // Counts a premium for a later pass in two cases. If this pass lived on a late premium,
        // that one is free again now that its own is paid: the flag is cleared and the count goes
        // from 0 back to 1. If the pass is over and no stage was opened, the purchase itself moves
        // on. The exchange stands first, so the flag is cleared in either case, and one purchase
        // adds 1 at most.
        if (std::exchange(pass->HasLatePremium, false) || (isOver && user.LastOpenedStage == 0))
            ++_battlePassProfile->LatePremiums;
        if (!pass->IsActive()) {
            // If the pass ended with 4 stages opened, the paid rewards of stages 0 to 3 count as
            // opened with premium.
            user.LastOpenedStageWithActivePremium = user.LastOpenedStage.Value();
            auto isNewer = [&](auto& entry) { return entry.second.StartDate > pass->StartDate; };
            // The player can't return to a pass that has given its currency away or has a newer
            // one after it, so its rewards are due at once.
            isDue |= pass->AmountAside || std::ranges::any_of(_battlePassProfile->PassEntries, isNewer);
        }
        _battlePassProfile->Save();
    }
    if (isDue)
        PayForOldBattlePasses(Orbisk::BonusProduct(purchase.ProductId()));
    // Serves the passes that still run, as the block above sets the premium stage for inactive
    // ones alone.
    RecordActiveBattlePassProgress();
    _battlePassUpdated.Publish();
}

// Several passes may have had the same product.
BattlePassInfo* BattlePassService::FindPassOfPremium(const PurchaseInfo& purchase)
{
    auto& offer = purchase.Campaign ? purchase.Campaign->Name : purchase.ResultId;
    // The pass of the very offer that was bought goes before any newer one; otherwise the latest
    // start decides. Without a campaign, ResultId stands in for the offer's name.
    auto order = [&](const BattlePassInfo& pass) { return std::pair(pass.OfferName == offer, pass.StartDate); };
    BattlePassInfo* found = nullptr;
    for (auto& [id, pass] : _battlePassProfile->PassEntries)
        if (pass.NonConsumableProductId == purchase.ProductId() && (!found || order(pass) > order(*found)))
            found = &pass;
    return found;
}

void BattlePassService::WatchCurrency(const std::string& currency)
{
    // The insertion tells whether the currency is new to the set. Passes that share one thus share
    // a listener, and a change is processed once.
    if (_watchingCurrencies.insert(currency).second)
        AddDisposer(_wallet->Currencies.Get(currency).Subscribe([this](const int&) { ActiveBattlePassProcessing(); }));
}

// ---- Their stages

auto BattlePassService::Teller() const -> Tell
{
    return [this](const std::string& fault) { LogError(fault); };
}

std::vector<BattlePassStage> BattlePassService::ReadNewStages(const BoxedMap& attributes, const ProductList& products,
                                                              const Tell& tell)
{
    // This call, the next one and GetPurchaseProduct below serve for their exceptions: a new pass
    // needs an id, a currency and exactly one product for sale.
    GetRequired(attributes, IdKey);
    GetRequired(attributes, CurrencyKey);
    auto stages = ReadStages(attributes, products, 0, 0, tell);
    if (!stages || stages->empty())
        throw std::invalid_argument(fmt::format("[{}] Required correct argument {}", Tag, StagesKey));
    GetPurchaseProduct(products);
    return std::move(*stages);
}

std::string BattlePassService::GetRequired(const BoxedMap& attributes, std::string_view key)
{
    if (!attributes.contains(key))
        throw std::invalid_argument(fmt::format("Attribute {} do not exists", key));
    auto text = DictionaryExtensions::GetString(attributes, key);
    if (text.empty())
        throw std::invalid_argument(fmt::format("[{}] Required correct argument {}", Tag, key));
    return text;
}

void BattlePassService::UpdateBattlePassStages(const BoxedMap& attributes, const ProductList& products,
                                               bool isExistedBefore, BattlePassInfo& pass)
{
    // Those that were completed stay, and the one in progress.
    int count = static_cast<int>(pass.Stages.size()), kept = 0, amount = 0;
    if (isExistedBefore && count > 0) {
        // With 3 of 10 stages completed, 4 are kept, indices 0 to 3, so the costs and rewards in
        // view don't change under the player. With all 10 completed, the min holds this at 10.
        kept = std::min(GetPassProgress(pass.Id).Stage + 1, count);
        // The old cost of the first stage to be read anew, or of the last one if all are kept. It
        // stands in if the new list lacks that cost.
        amount = pass.Stages[std::min(kept, count - 1)].AmountToUnlock;
    }
    auto next = ReadStages(attributes, products, kept, amount, Teller());
    if (!next)
        return;
    // Cut only after the new stages have been read, so an exception above leaves the pass whole.
    // If the new list is shorter than what is kept, nothing is appended and the kept stages
    // remain.
    pass.Stages.resize(kept);
    std::ranges::move(*next, std::back_inserter(pass.Stages));
    _battlePassProfile->Save();
    _battlePassUpdated.Publish();
}

// The stages from this one on. Where a cost is missing, the one before it counts. None if they aren't listed by name.
std::optional<std::vector<BattlePassStage>> BattlePassService::ReadStages(const BoxedMap& attributes,
                                                                          const ProductList& products, int from,
                                                                          int amount, const Tell& tell)
{
    auto costs = attributes.find(StagesKey);
    if (costs == attributes.end())
        throw std::invalid_argument(fmt::format("[{}] Required correct argument {}", Tag, StagesKey));
    // Null for an index past the end as well as for a product that isn't a bonus, so both end in
    // the same exception below.
    auto bonusAt = [&](std::size_t index) {
        return index < products.size() ? dynamic_cast<const Orbisk::BonusProduct*>(products[index].get()) : nullptr;
    };
    auto free = bonusAt(BonusProductIndex), paid = bonusAt(PaidProductIndex);
    if (!free || !paid)
        throw std::invalid_argument(
            fmt::format("[{}] There should be two bonus products - bonus on index {} and paid on index {}", Tag,
                        BonusProductIndex, PaidProductIndex));
    auto list = costs->second.As<std::shared_ptr<const BoxedMap>>();
    if (!list)
        return {};
    std::vector<BattlePassStage> stages;
    // Indices count from 0 but the keys from 1, so stage 0 is looked up with a 1 at its end.
    for (int i = from; i < std::ssize(**list); ++i) {
        auto key = fmt::format("{}{}", StageIndexKey, i + 1);
        // Zero is a valid cost, while a negative one counts as missing. Costs of 100, none and 300
        // become 100, 100 and 300. If the first is missing, the amount handed in by the caller is
        // used.
        if (int cost = 0; DictionaryExtensions::TryGetValue(**list, key, cost) && cost >= 0)
            amount = cost;
        else
            tell(fmt::format("{} is not available. Using latest value = {}", key, amount));
        stages.push_back({amount, GetRewardForStage(free->Payout, i, tell), GetRewardForStage(paid->Payout, i, tell)});
    }
    return stages;
}

// A stage without a clear reward has that of the stage before it.
BattlePassStageReward BattlePassService::GetRewardForStage(const ProductDef::Payouts& payouts, int stage,
                                                           const Tell& tell)
{
    const Orbisk::PayoutDef* found = nullptr;
    int count = 0;
    for (auto& payout : payouts)
        if (int number = 0;
            DictionaryExtensions::TryGetValue(payout.Context, PayoutStageKey, number) && number == stage + 1) {
            found = &payout;
            ++count;
        }
    // Several payouts for one stage are as unclear as none, and both fall back to the stage
    // before.
    if (count == 1) {
        auto items = GetItemsFromPayout(*found);
        // The type stays empty if the payout unpacks to a single item, whose own type says enough.
        return {items.size() == 1 ? "" : found->Type, std::move(items)};
    }
    auto problem =
        fmt::format("[BattlePassService] There should be only one item for stage={} but get {}", stage + 1, count);
    // Stage 0 has none before it, so the fallback ends here with an exception.
    if (stage == 0)
        throw std::invalid_argument(problem);
    // Index 4 is reported as stage 5 and replaced by stage 4, which is index 3. That one may be
    // unclear too, and then the search goes on downwards.
    tell(fmt::format("{}. Using stage = {}", problem, stage));
    return GetRewardForStage(payouts, stage - 1, tell);
}

std::vector<BattlePassStageRewardItem> BattlePassService::GetItemsFromPayout(const Orbisk::PayoutDef& payout)
{
    std::vector<BattlePassStageRewardItem> items;
    for (auto& item : ProductDefExtensions::Unpack(payout))
        items.push_back({item.Type, item.Quantity, item.Context});
    return items;
}

Orbisk::ProductPtr BattlePassService::GetPurchaseProduct(const ProductList& products)
{
    auto isSold = [](auto& product) { return ProductDefExtensions::Purchasable(*product); };
    // With none there is no premium to buy, and with several it would be unclear which one opens
    // the pass.
    if (std::ranges::count_if(products, isSold) != 1)
        throw std::invalid_argument("Not active BattlePass requires one purchasable product");
    return *std::ranges::find_if(products, isSold);
}

// ---- What the player has

BattlePassInfo* BattlePassService::GetBattlePassAt(const std::string& spot)
{
    auto campaign = CampaignAt(spot);
    return campaign ? GetBattlePassInfo(DictionaryExtensions::GetString(campaign->Creative->Attributes, IdKey))
                    : nullptr;
}

BattlePassInfo* BattlePassService::GetBattlePassInfo(const std::string& battlePassId)
{
    auto found = _battlePassProfile->PassEntries.find(battlePassId);
    return found == _battlePassProfile->PassEntries.end() ? nullptr : &found->second;
}

auto BattlePassService::GetPassProgress(const std::string& battlePassId) -> PassProgress
{
    auto pass = GetBattlePassInfo(battlePassId);
    if (!pass)
        return {};
    // The wallet keeps the whole sum, and the loop below shares it out over the stages without
    // spending it. With costs of 100, 150 and 200, an amount of 300 gives 2 completed stages and
    // 50 towards the third. The sum belongs to this pass just as long as its AmountAside is empty.
    int amount = _wallet->Currencies.Get(pass->Currency), completed = 0;
    bool isInTime = pass->StartDate <= Time::UtcNow() && !pass->IsEnded(); // the clock may stand before it again
    for (auto& stage : pass->Stages) {
        if (amount < stage.AmountToUnlock)
            return {amount, completed};
        // Outside its time a pass can't get beyond the stages recorded while it ran: with 2
        // recorded, an amount that would reach further still returns 2.
        if (completed == pass->UserInfo.LastOpenedStage && !isInTime)
            return {0, completed}; // what is gathered after its end comes too late
        amount -= stage.AmountToUnlock;
        ++completed;
    }
    return {0, completed}; // there is nothing left to gather for
}

bool BattlePassService::IsPremiumActive(const std::string& nonConsumableProductId) const
{
    // A late premium that no pass has taken yet counts for whichever product is asked about.
    // RecordActiveBattlePassProgress later ties it to one pass.
    return Orbisk::IsActive(_commonProfile->SubscriptionStatus) || IsNonConsumableBought(nonConsumableProductId) ||
           _battlePassProfile->LatePremiums > 0;
}

bool BattlePassService::IsNonConsumableBought(const std::string& productId) const
{
    // A late premium that a pass has taken makes that pass's product count as bought, though no
    // purchase of it is stored.
    return _commonProfile->BoughtNonConsumables.contains(productId) ||
           std::ranges::any_of(_battlePassProfile->PassEntries, [&](auto& entry) {
               return entry.second.HasLatePremium && entry.second.NonConsumableProductId == productId;
           });
}

std::vector<BattlePassStageReward> BattlePassService::GetAvailableItems(const std::string& battlePassId)
{
    auto pass = GetBattlePassInfo(battlePassId);
    return pass ? pass->GetNotCollectedItems() : std::vector<BattlePassStageReward>();
}

int BattlePassService::GetNumberOfAvailableItems(const std::string& battlePassId)
{
    return static_cast<int>(GetAvailableItems(battlePassId).size());
}

void BattlePassService::UpdateLastKnownItemsToOpenCount(const std::string& battlePassId)
{
    if (auto pass = GetBattlePassInfo(battlePassId))
        pass->UserInfo.LastKnownItemsToOpenCount = GetNumberOfAvailableItems(battlePassId);
}

std::map<std::string, float> BattlePassService::GetAvailableItemsMerged(const std::string& battlePassId)
{
    return GetAvailableItemsMerged(std::vector{battlePassId});
}

std::map<std::string, float> BattlePassService::GetAvailableItemsMerged(const std::vector<std::string>& battlePassIds)
{
    // Quantities of one type add up across stages and passes: 50 from one and 20 from another give
    // 70. An id that is listed twice counts twice.
    std::map<std::string, float> sums;
    for (auto& id : battlePassIds)
        for (auto& reward : GetAvailableItems(id))
            for (auto& item : reward.Payouts)
                sums[item.Type] += item.Quantity;
    return sums;
}

// ---- Progress

void BattlePassService::ActiveBattlePassProcessing()
{
    // The events have to go first. They cover the gap between the recorded stage and the present
    // one, and the second call closes that gap; the other way round there would be nothing to
    // report.
    TrySubmitActiveBattlePassNewEarnedItems();
    RecordActiveBattlePassProgress();
}

void BattlePassService::TrySubmitActiveBattlePassNewEarnedItems()
{
    for (auto& [id, pass] : GetActiveBattlePasses()) {
        auto status = IsPremiumActive(pass->NonConsumableProductId) ? BattlePassStatus::Activated
                                                                    : BattlePassStatus::NonActivated;
        // With 2 stages recorded and 4 completed, events go out for the indices 2 and 3.
        for (int stage = pass->UserInfo.LastOpenedStage; stage < GetPassProgress(id).Stage; ++stage)
            _analyticsService->LogEvent(BattlePassRewardEarnedEvent(stage, status));
    }
}

void BattlePassService::RecordActiveBattlePassProgress()
{
    for (auto& [id, pass] : GetActiveBattlePasses()) {
        int completed = GetPassProgress(id).Stage;
        auto& premium = pass->NonConsumableProductId;
        // A late premium is held back until the pass has a completed stage to open, and isn't
        // spent on one whose product is bought. The count goes down as the flag goes up, so
        // premium stays active throughout.
        if (completed > 0 && _battlePassProfile->LatePremiums > 0 && !IsNonConsumableBought(premium)) {
            --_battlePassProfile->LatePremiums;
            pass->HasLatePremium = true;
        }
        // Without premium the old value stays: stages opened until then remain open, and those
        // completed since are not added.
        if (IsPremiumActive(premium))
            pass->UserInfo.LastOpenedStageWithActivePremium = completed;
        pass->UserInfo.LastOpenedStage = completed;
        _battlePassProfile->Save(); // together with the currency
    }
}

std::vector<std::pair<std::string, BattlePassInfo*>> BattlePassService::GetActiveBattlePasses()
{
    // The pointers lead into the profile's own entries, so changes reach what is saved, but
    // erasing an entry leaves its pointer dangling.
    std::vector<std::pair<std::string, BattlePassInfo*>> active;
    for (auto& [id, pass] : _battlePassProfile->PassEntries)
        if (pass.IsActive())
            active.emplace_back(id, &pass);
    return active;
}

std::vector<std::string> BattlePassService::GetNotActiveBattlePasses() const
{
    std::vector<std::string> ids;
    for (auto& [id, pass] : _battlePassProfile->PassEntries)
        if (!pass.IsActive())
            ids.push_back(id);
    return ids;
}

void BattlePassService::RemoveNotActiveBattlePasses()
{
    // The ids are collected first, as erasing during a walk through the entries would break the
    // walk. Nothing is paid here: rewards that were not collected go with their entry.
    for (auto& id : GetNotActiveBattlePasses())
        _battlePassProfile->PassEntries.erase(id);
    _battlePassProfile->Save();
}

} // namespace Corvanne::Core

/*
 * Turns the store's transactions into goods in the player's profile. A purchase saves a note of
 * the offer, opens the store's window, grants the goods, and closes the transaction only once the
 * grant is saved. What that path leaves open is picked up by a take-over, which asks the store
 * what it holds after connecting, after new products and after an approval. Both end in the same
 * grant, where the set of granted ids keeps goods from being given twice.
 */
#include "Core/Money/Purchases/PurchasesService.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/ShopEvents.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Device/AppEventRelay.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Money/Purchases/PurchaseReports.hpp"
#include "Core/Money/Purchases/PurchasesProfile.hpp"
#include "Core/Money/Purchases/SubscriptionWatch.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Flows/Waits.hpp"
#include "SceneUtilities/InputUtility.hpp"

#include <ranges>

namespace Corvanne::Core {

using enum CampaignResult;

namespace {

// Whether the work ends in time, well or not. It goes on in any case.
template <class T>
Task<bool> EndsWithin(Task<T> work, double seconds)
{
    // The callback holds its own copy of the source, so work that ends after the timeout still has
    // something to set. Work that throws counts as ended too; the caller learns of the error by
    // awaiting the task itself.
    CompletionSource<> finished;
    work.OnFinished([finished] { finished.TrySet(); });
    std::stop_source ended;
    auto first =
        co_await WhenAny({finished.GetTask(), Ignore(TryDelay(seconds, ended.get_token(), DelayKind::Unscaled))});
    ended.request_stop();
    co_return first == 0;
}

OfferedProduct NoteOf(const PurchaseInfo& purchase)
{
    OfferedProduct offered{.Placement = purchase.Placement,
                           .Items = ProductDefExtensions::QuantitiesOf(*purchase.Product)};
    if (auto campaign = dynamic_cast<const Orbisk::ICampaignWithCreative*>(purchase.Campaign.get()))
        CampaignExtensions::TryGetResultIdAttribute(*campaign, offered.ResultId);
    return offered;
}

// A wheel's product lists all that it may win, the same item several times. What an old payment won, nobody knows.
std::shared_ptr<const Orbisk::ProductDef> WithoutOtherPrizes(std::shared_ptr<const Orbisk::ProductDef> product)
{
    auto& payouts = product->Payout;
    // Equal items share one quantity, so fewer quantities than payouts means that an item repeats.
    // Payouts of coins, gems and coins give two quantities for three payouts, and only the first
    // is kept; coins and gems give two for two, and the product stays whole.
    bool isWheel = ProductDefExtensions::QuantitiesOf(*product).size() < payouts.size();
    return isWheel ? ProductDefExtensions::CreateProduct(*product, {payouts.front()}) : product;
}

// What was paid for, as it was offered then.
std::shared_ptr<const Orbisk::ProductDef> MakeProduct(const StoreTransaction& transaction,
                                                      const OfferedProduct& offered)
{
    auto payouts = ProductDefExtensions::PayoutsOf(offered.Items);
    if (transaction.Type == StoreProductType::Subscription)
        return std::make_shared<Orbisk::SubscriptionProduct>(transaction.ProductId, nullptr, Utilities::BoxedMap(),
                                                             std::move(payouts));
    return std::make_shared<Orbisk::InAppProduct>(transaction.ProductId,
                                                  transaction.Type == StoreProductType::Consumable, nullptr,
                                                  Utilities::BoxedMap(), std::move(payouts));
}

} // namespace

Property<PriceInfo>& ProductPrices::Get(const std::string& productId)
{
    // Elements of a map don't move when others are added, so a reference handed out earlier stays
    // good.
    auto [price, isNew] = _prices.try_emplace(productId);
    if (isNew)
        price->second = PriceInfo{.DefaultLabel = _localizer->Translate("button.buy")};
    return price->second;
}

void PurchasesService::Construct() { Prices._localizer = _localizer; }

// The start never waits for the store.
Task<> PurchasesService::InitializeAsync(std::stop_token)
{
    // Listening starts before connecting, so that an approval during the connection isn't missed.
    AddDisposer(_store->OnApproved().Subscribe([this](const StoreTransaction&) { Detach(TakeOver()); }));
    Detach(KeepConnecting(Disposers().Token()));
    return FinishedTask();
}

// ---- The store's products

Task<> PurchasesService::KeepConnecting(std::stop_token token)
{
    while (!co_await TryToConnect())
        if (!co_await TryDelay(_config->PurchaseStoreInitRetryTimeoutSecs, token, DelayKind::Unscaled))
            co_return;
}

Task<bool> PurchasesService::TryToConnect()
{
    if (!_store->IsReachable())
        co_return false;
    try {
        co_await WaitFor(_store->Connect(), Disposers().Token());
    } catch (const OperationCancelled&) {
        co_return false; // the game ends
    } catch (...) {
        LogException(std::current_exception());
        co_return false;
    }
    // From here on FetchProducts asks the store by itself. What it collected before is described
    // in one go, with the ids copied because _offers may change meanwhile.
    _isReady = true;
    auto offered = std::views::keys(_offers);
    Detach(TakeNewProducts({offered.begin(), offered.end()}));
    co_return true;
}

void PurchasesService::FetchProducts(const Orbisk::ProductList& products)
{
    std::vector<std::string> unknown;
    for (auto& product : products) {
        // The newest offer replaces the old one even if the store has described the product
        // already, since late grants read the contents from here. Before the store is ready
        // nothing is asked; TryToConnect then asks for all of _offers.
        _offers[product->Id] = product;
        if (!_products.contains(product->Id))
            unknown.push_back(product->Id);
    }
    if (_isReady && !unknown.empty())
        Detach(TakeNewProducts(std::move(unknown)));
}

// GrantLate leaves a transaction open when it has neither note nor offer. The offer is in _offers
// by now, so another pass can pay for it.
Task<> PurchasesService::TakeNewProducts(std::vector<std::string> productIds)
{
    co_await DescribeProducts(std::move(productIds));
    co_await TakeOver(); // now it is known what these products give
}

Task<> PurchasesService::DescribeProducts(std::vector<std::string> productIds)
{
    for (auto& product : co_await _store->DescribeProducts(std::move(productIds))) {
        auto& price = Prices.Get(product.Id);
        // The assignment replaces the whole value, so the translated label is carried over. Ids
        // missing from the answer get no entry in _products, and GetProductAsync then answers with
        // nothing.
        price = PriceInfo{product.Price, product.Currency, price->DefaultLabel};
        _products[product.Id] = product;
    }
}

Task<std::optional<StoreProduct>> PurchasesService::GetProductAsync(std::string productId, std::stop_token token)
{
    LinkedCancellation cancellation({std::move(token), Disposers().Token()});
    co_await WaitForValue<bool>(_isReady, std::identity(), cancellation.Token());
    if (!_products.contains(productId))
        co_await DescribeProducts({productId});
    auto found = _products.find(productId);
    co_return found == _products.end() ? std::nullopt : std::optional(found->second);
}

std::string PurchasesService::GetSubscriptionMetadata(const std::string& productId) const
{
    auto found = _products.find(productId);
    return found == _products.end() ? std::string() : found->second.Details;
}

PurchaseInfo PurchasesService::WithPrice(PurchaseInfo purchase) const
{
    if (auto found = _products.find(purchase.ProductId()); found != _products.end()) {
        purchase.RealPrice = found->second.Price;
        purchase.Currency = found->second.Currency;
        purchase.FullPriceString = PriceInfo{purchase.RealPrice, purchase.Currency}.ToString();
    }
    return purchase;
}

// ---- Buying

Task<CampaignResult> PurchasesService::Purchase(PurchaseInfo purchase)
{
    // Nothing suspends between the check and the flag, so two calls can't both pass.
    if (_isBusy)
        co_return None;
    _isBusy = true;
    Subscription busy([this] { _isBusy = false; });
    _analytics->LogEvent(BuyEvent(purchase.Placement, purchase.ProductId()));
    PurchaseOutcome outcome;
    try {
        outcome = co_await TryToBuy(purchase);
    } catch (...) {
        LogException(std::current_exception());
        outcome.Reason = Describe(std::current_exception());
    }
    outcome.ProductId = purchase.ProductId();
    // Freed before the listeners are told, so that one who starts the next purchase from
    // OnPurchaseFinished isn't turned away with None.
    busy.Dispose();
    Conclude(purchase, outcome);
    co_return outcome.Result;
}

Task<PurchaseOutcome> PurchasesService::TryToBuy(PurchaseInfo purchase)
{
    if (!_store->IsReachable())
        co_return {.Result = NoInternet};
    auto& id = purchase.ProductId();
    {
        auto block = Utilities::InputUtility::DisableEventSystem();
        auto product = GetProductAsync(id, Disposers().Token());
        // On a timeout the request goes on, and what it brings lands in _products for the next
        // try. Awaiting the same task again below gives its result or throws its error, which
        // Purchase catches.
        if (!co_await EndsWithin(product, _config->PurchaseStoreInitRetryTimeoutSecs))
            co_return {.Reason = "The store is not ready"};
        if (!co_await product)
            co_return {.Reason = "The store doesn't know the product"};
        if (co_await IsPending(id))
            co_return {.Result = Delayed};
    }
    purchase = WithPrice(std::move(purchase));
    auto offered = NoteOf(purchase);
    // Has to come before the window opens: if the game is killed while the player pays, GrantLate
    // finds the placement and the contents here at the next start.
    if (!WriteDown(id, offered))
        co_return {.Reason = "Nothing can be saved"};
    auto bought = co_await BuyInStore(id, std::move(offered));
    // A pending purchase keeps its note, as GrantLate needs it on approval. If the store throws,
    // this step is skipped, and the note stays until TakeOver finds that the store holds nothing
    // for it.
    if (bought.Answer != StoreAnswer::Pending) {
        _purchases->Offered.erase(id);
        _purchases->Save();
    }
    switch (bought.Answer) {
    case StoreAnswer::Bought:
        Grant(bought.Transaction, purchase);
        co_return {.Result = Applied};
    case StoreAnswer::Pending:
        co_return {.Result = Delayed};
    case StoreAnswer::Cancelled:
        co_return {.Result = Declined, .Reason = "Cancelled"};
    case StoreAnswer::Failed:
        co_return {.Reason = bought.Reason};
    }
}

Task<bool> PurchasesService::IsPending(std::string productId)
{
    auto owned = co_await _store->Owned();
    co_return std::ranges::any_of(
        owned, [&](auto& transaction) { return transaction.ProductId == productId && transaction.IsPending; });
}

// The store's window takes the focus, which is not the player's leaving.
Task<StorePurchase> PurchasesService::BuyInStore(std::string productId, OfferedProduct offered)
{
    auto events = _events->HoldPauseAndFocusEvents();
    co_return co_await _store->Buy(std::move(productId), std::move(offered));
}

// What can't be written down isn't sold: neither what was paid for nor what it gives would be there at the next start.
bool PurchasesService::WriteDown(const std::string& productId, const OfferedProduct& offered)
{
    bool isSaved = _profileService->Commit([&] {
        _purchases->Offered[productId] = offered;
        _purchases->Save();
        _profile->Save();
    });
    // A commit that went through isn't enough while saving is failing. The note is then taken out
    // of memory again, so that no later save carries one for a sale that never began.
    if (isSaved && !_profileService->IsSavingFailing())
        return true;
    _purchases->Offered.erase(productId);
    return false;
}

// The store's transaction stays open until the player's things are on the disk, and a second call finds them there.
void PurchasesService::Grant(const StoreTransaction& transaction, const PurchaseInfo& purchase)
{
    bool isNew = false;
    bool isSaved = _profileService->Commit([&] {
        // Inserting the id decides whether the goods are still due, and the mark shares one commit
        // with them. For a known id nothing is applied, but the saving and the closing are
        // repeated.
        isNew = _purchases->Granted.insert(transaction.Id).second;
        if (isNew) {
            if (transaction.Type == StoreProductType::NonConsumable)
                _profile->BoughtNonConsumables.insert(transaction.ProductId);
            if (transaction.Type == StoreProductType::Subscription)
                _subscription->Take(transaction);
            _profile->PurchasesCounter = _profile->PurchasesCounter + 1;
            _purchaseHandler->ApplyPurchase(purchase);
        }
        _purchases->Save();
        _profile->Save();
    });
    if (isSaved)
        try {
            // If this throws after the save, the transaction comes back unfinished, GrantLate
            // finds its id in Granted, and the second call only saves and closes. Without a save
            // it isn't closed at all, so the store still holds it.
            _store->Finish(transaction);
        } catch (...) {
            LogException(std::current_exception()); // the next start tries it again
        }
    if (isNew)
        PurchaseReports::TrackPurchase(purchase, transaction);
}

void PurchasesService::Conclude(const PurchaseInfo& purchase, const PurchaseOutcome& outcome)
{
    // Delayed and NoInternet log neither event but are published like the others. Late grants come
    // through here too, so a success may be logged in a later run than its BuyEvent.
    if (outcome.Result == Applied)
        _analytics->LogEvent(BuySuccessEvent(purchase.Placement, outcome.ProductId));
    if (outcome.Result == Declined || outcome.Result == Failed)
        _analytics->LogEvent(BuyFailedEvent(purchase.Placement, outcome.ProductId, outcome.Reason));
    _purchaseFinished.Publish(outcome);
}

// ---- What the store holds for the player

Task<> PurchasesService::TakeOver()
{
    co_await WaitForListeners();
    std::vector<StoreTransaction> owned;
    // A purchase may begin during these waits. The list is then too old, and the new purchase's
    // note would be dropped as unknown, so everything is asked again. Nothing suspends between the
    // last check of the flag and the use of the list.
    do {
        co_await WaitWhile([this] { return _isBusy; }, Disposers().Token());
        co_await DescribeUnfinished();
        owned = co_await _store->Owned();
    } while (_isBusy);
    TakeOver(owned);
}

// Analytics and attribution hear of a purchase when it is given, and the rates say what it is worth: all of them have
// to have started.
Task<> PurchasesService::WaitForListeners()
{
    std::vector<Task<>> loads;
    for (auto service : *_services)
        loads.push_back(service->LoadAwaiter());
    co_await WaitFor(WhenAll(std::move(loads)), Disposers().Token());
}

// So that whoever hears of them hears their price.
Task<> PurchasesService::DescribeUnfinished()
{
    std::vector<std::string> unknown;
    // Finished transactions are left out, as giving them back needs no price. A product that stays
    // undescribed doesn't hold up its grant, which then goes without a price.
    for (auto& transaction : co_await _store->Owned())
        if (!transaction.IsFinished && !_products.contains(transaction.ProductId))
            unknown.push_back(transaction.ProductId);
    co_await DescribeProducts(std::move(unknown));
}

// Answers whether the player got back something that they had lost.
bool PurchasesService::TakeOver(const std::vector<StoreTransaction>& owned)
{
    // With |= the right side runs whatever the flag already is; a short-circuiting || would skip
    // the items after the first success. Late grants don't count in the answer, as Conclude
    // announces them.
    bool isAnythingNew = false;
    for (auto& transaction : owned)
        if (transaction.IsPending)
            continue;
        else if (!transaction.IsFinished)
            GrantLate(transaction);
        else if (transaction.Type == StoreProductType::NonConsumable)
            isAnythingNew |= GiveBack(transaction);
        else if (transaction.Type == StoreProductType::Subscription)
            isAnythingNew |= _subscription->Take(transaction);
    // The game may have been killed while the store's window was open.
    auto isUnknown = [&](auto& note) {
        // Both keys count, since an old note may lie under the transaction's id. Pending
        // transactions are in the list too, so their notes survive.
        return std::ranges::none_of(owned, [&](auto& transaction) {
            return transaction.ProductId == note.first || transaction.Id == note.first;
        });
    };
    if (std::erase_if(_purchases->Offered, isUnknown))
        _purchases->Save();
    // What the store has closed will never come again.
    auto isClosed = [&](const std::string& id) {
        // An id stays only while the store lists it as unfinished. With A, B and C granted, A
        // listed open, B listed finished and C not listed, only A remains. Ids granted in this
        // very pass stay as well, because the list is older than their closing.
        auto transaction = std::ranges::find(owned, id, &StoreTransaction::Id);
        return transaction == owned.end() || transaction->IsFinished;
    };
    if (std::erase_if(_purchases->Granted, isClosed))
        _purchases->Save();
    return isAnythingNew;
}

// Pays for what an earlier run left behind, or what was approved only now. What isn't known yet stays open.
void PurchasesService::GrantLate(const StoreTransaction& transaction)
{
    // The goods were given before, so an empty purchase will do: for a known id Grant doesn't look
    // at it.
    if (_purchases->Granted.contains(transaction.Id))
        return Grant(transaction, {});
    PurchaseInfo purchase;
    // What was offered at the time comes first, then the latest offer of the same product. With
    // neither, the transaction stays open and is met again in the next pass.
    if (auto offered = TakeNote(transaction))
        purchase = {.Product = MakeProduct(transaction, *offered),
                    .Placement = offered->Placement,
                    .ResultId = offered->ResultId};
    else if (auto product = _offers.find(transaction.ProductId); product != _offers.end())
        purchase.Product = WithoutOtherPrizes(product->second);
    else
        return;
    purchase = WithPrice(std::move(purchase));
    Grant(transaction, purchase);
    Conclude(purchase, {transaction.ProductId, Applied});
}

std::optional<OfferedProduct> PurchasesService::TakeNote(const StoreTransaction& transaction)
{
    auto& notes = _purchases->Offered;
    // Extracting a missing key gives an empty handle, not an error. The note leaves the map even
    // when the offer carried by the transaction wins below; Grant saves the change.
    auto note = notes.extract(notes.contains(transaction.Id) ? transaction.Id : transaction.ProductId);
    if (transaction.Offered)
        return transaction.Offered;
    return note ? std::optional(std::move(note.mapped())) : std::nullopt;
}

// Only what is owned for ever: a pack's amounts were spent long ago.
bool PurchasesService::GiveBack(const StoreTransaction& transaction)
{
    auto& id = transaction.ProductId;
    auto product = _offers.find(id);
    // A product without an offer isn't marked as bought, so a later pass can still give it back.
    if (_profile->BoughtNonConsumables.contains(id) || product == _offers.end())
        return false;
    auto payouts = product->second->Payout;
    // From a pack of 500 spendable coins and one item without currency settings, only the item is
    // left. A currency of the NonConsumable type stays too.
    std::erase_if(payouts, [this](auto& payout) {
        auto currency = _config->GetCurrencySettings(payout.Type);
        return currency && currency->ValueType != CurrencyValueType::NonConsumable;
    });
    _profileService->Commit([&] {
        _profile->BoughtNonConsumables.insert(id);
        _purchaseHandler->ApplyPurchase(
            {.Product = ProductDefExtensions::CreateProduct(*product->second, std::move(payouts)),
             .Source = "Restore"});
        _profile->Save();
    });
    PurchaseReports::TrackRestored(id);
    return true;
}

Task<RestorePurchasesResult> PurchasesService::RestorePurchases()
{
    using enum RestorePurchasesResult;
    if (_isBusy)
        co_return PurchasingIsBusy;
    if (!_store->IsReachable())
        co_return RestorePurchasesResult::NoInternet;
    // Also makes the background TakeOver wait, so that the two don't work on the same
    // transactions.
    _isBusy = true;
    Subscription busy([this] { _isBusy = false; });
    auto timeout = _config->PurchasesRestoreTimeout;
    // The timeout starts anew for each step: with 10 seconds, a store that isn't connected yet may
    // take up to 30 before the player gets an answer.
    if (!_isReady && !co_await EndsWithin(WaitForValue<bool>(_isReady, std::identity(), Disposers().Token()), timeout))
        co_return StoreNotReady;
    try {
        // The answer is ignored on purpose: this brings only prices, and the restore goes on
        // without them.
        co_await EndsWithin(DescribeUnfinished(), timeout);
        auto owned = _store->Owned();
        // A list that comes too late gives RestoreFail. One that failed counts as ended, and
        // awaiting it below throws the error that becomes StoreError.
        if (!co_await EndsWithin(owned, timeout))
            co_return RestoreFail;
        co_return TakeOver(co_await owned) ? RestoreSuccessful : NothingRestore;
    } catch (...) {
        LogException(std::current_exception());
        co_return StoreError;
    }
}

// ---- Resetting

// The store first: what it still held would come back at once. If it fails, that is all: a later start would take what
// is bought from now on.
Task<> PurchasesService::ResetPurchasesLocker::InitializeAsync(std::stop_token)
{
    // Reads and clears the request in one step; the commit below saves the clearing together with
    // the reset.
    if (!std::exchange(_profile->ResetPurchasesInProgress, false))
        return FinishedTask();
    _store->Forget();
    _profileService->Commit([this] {
        _profile->BoughtNonConsumables.clear();
        for (auto& [name, isOwned] : _profile->NonConsumables)
            _profile->NonConsumables.GetOrAdd(name) = false;
        _subscription->Forget();
        _profile->Save();
    });
    return FinishedTask();
}

} // namespace Corvanne::Core

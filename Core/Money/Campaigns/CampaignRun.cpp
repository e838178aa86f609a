/*
 * Carries one campaign from its request to its end. ShowCampaign sorts out the products that can
 * still be had, then either buys the first at once or prepares a panel and shows it. While the
 * panel stands, Buy, TakeApproval and TakeUpdate run detached beside Show. They share _isBuying,
 * which makes updates and approvals wait for a purchase, and _isClosing, which keeps latecomers
 * away from a panel that is leaving. _result and _bought gather what happened, and Show turns them
 * into the final result once the panel has closed.
 */
#include "Core/Money/Campaigns/CampaignRun.hpp"

#include "CampaignSdk/CampaignExtensions.hpp"
#include "CampaignSdk/LocalServer/CampaignCheck.hpp"
#include "CampaignSdk/Lto.hpp"
#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/CampaignEvents.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/IBonusProcessor.hpp"
#include "Core/Money/Campaigns/ProductRunner.hpp"
#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Money/Campaigns/SuccessPopup.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchaseHandler.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Core/Panels/SystemPanels/FullscreenSpinner.hpp"
#include "SceneUtilities/InputUtility.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;
using enum CampaignResult;

namespace {

// Through a reference typeid gives the class of the object itself, not that of the interface.
std::type_index ClassOf(const Orbisk::ICampaign& campaign) { return typeid(campaign); }

} // namespace

CampaignRun::CampaignRun(CampaignHandle campaign)
    : _placement(std::move(campaign.Placement)),
      _campaign(std::dynamic_pointer_cast<const Orbisk::ICampaignWithCreative>(campaign.Campaign)),
      _parameters(std::move(campaign.Parameters))
{
}

Task<CampaignResult> CampaignRun::ShowCampaign(std::stop_token token)
{
    bool sells = dynamic_cast<const Orbisk::ICampaignWithProducts*>(_campaign.get()) != nullptr;
    _products = ProductsOf(*_campaign);
    // A campaign that was never meant to sell may go on without products; one that sells may not.
    if (sells && _products.empty()) {
        Log::Info("No products in campaign: " + _campaign->Name +
                  ". ProductType: " + Utilities::EnumName(_campaign->Type));
        Fail("No products in campaign");
        // The badge of an offer that the player owns for ever would lead nowhere.
        auto& offered = CampaignExtensions::GetProducts(*_campaign);
        // all_of is true for an empty list, so a campaign that offers nothing must be ruled out
        // first. Products that are merely invalid don't complete the offer.
        if (!offered.empty() && std::ranges::all_of(offered, [&](auto& product) { return _wallet->Owns(*product); }))
            TellSdk([&] { OrbiskManager::Lto::CompleteActiveLto(_campaign->Name); });
        co_return None;
    }
    if (!CampaignExtensions::CreativeOf<Orbisk::NoUiCreative>(*_campaign))
        co_return co_await ProcessCampaignWithCreative(std::move(token));
    if (!sells)
        co_return None;
    TrackShowImpression();
    // The list can't be empty here, since a selling campaign without products has left above.
    co_return co_await _runner->PurchaseProduct(PurchaseOf(_products.front()), std::move(token));
}

// ---- What it sells

Orbisk::ProductList CampaignRun::ProductsOf(const Orbisk::ICampaignWithCreative& campaign) const
{
    // A copy, so that erasing from it leaves the campaign's own list whole.
    auto products = CampaignExtensions::GetProducts(campaign);
    std::erase_if(products, [&](auto& product) { return !CanBeHad(*product); });
    return products;
}

bool CampaignRun::CanBeHad(const Orbisk::ProductDef& product) const
{
    return ProductDefExtensions::IsValid(product) && !_wallet->Owns(product);
}

// Whoever hears of purchases tells campaigns apart by their object.
PurchaseInfo CampaignRun::PurchaseOf(Orbisk::ProductPtr product) const
{
    return {.Product = std::move(product), .Placement = _placement, .Campaign = _campaign};
}

// ---- Its panel

Task<CampaignResult> CampaignRun::ProcessCampaignWithCreative(std::stop_token token)
{
    auto id = CampaignExtensions::GetScreenId(*_campaign);
    if (id.empty())
        co_return None;
    auto result = None;
    try {
        // A processor is optional. It is asked before the panel is loaded, so a refused offer
        // costs no download.
        _processor = _scope->TryResolve<IBonusProcessor>(id);
        if (_processor && IsRefused(result))
            co_return result;
        result = co_await PrepareCreativeForShow(id, token);
    } catch (const OperationCancelled&) {
        result = Aborted;
    } catch (const std::exception& failure) {
        auto reason = "Failed to to show screen " + id + " with exception: " + TypeName(typeid(failure));
        Log::Exception(std::current_exception(),
                       Orbisk::CampaignCheck::Places[_campaign->Name] + " can't be shown. " + reason);
        Fail(reason);
        result = Failed;
    }
    // None stands for two outcomes of the preparation: with a panel it is ready, without one its
    // screen wasn't found. In the cases that end here, a panel that was already loaded is
    // released.
    if (!_panel || result != None) {
        if (_loader && _loader->State() == PanelLoaderState::Loaded)
            _loader->UnloadPanel();
        co_return result;
    }
    try {
        co_return co_await Show(token);
    } catch (...) {
        Log::Exception(std::current_exception(), "The campaign " + _campaign->Name);
        // Detached purchases and updates may still be waiting; with this set they find the run
        // closed and leave the panel alone.
        _isClosing = true;
    }
    // It was loaded, and seen by nobody.
    if (_panel && _panel->State() == PanelState::Hide)
        _loader->UnloadPanel();
    co_return None;
}

// True ends the run with the result that was set. On false the processor has been initialized and
// may have changed _products, so whatever reads the list later sees its version.
bool CampaignRun::IsRefused(CampaignResult& result)
{
    if (!_processor->IsAvailable()) {
        result = Aborted;
        return true;
    }
    if (!_processor->IsValidProducts(_products)) {
        Log::Error("Campaign aborted by " + TypeName(typeid(*_processor)) + " - invalid products setup");
        Fail("Invalid products setup");
        result = Failed;
        return true;
    }
    _processor->Initialize(_campaign->Name, *_campaign, _products);
    _processor->ModifyProducts(_products);
    return false;
}

// None when the panel is ready.
Task<CampaignResult> CampaignRun::PrepareCreativeForShow(std::string id, std::stop_token token)
{
    _loader = _scope->TryResolve<IPanel<CreativePanel>>(id);
    if (!_loader) {
        Fail("Can't find screen " + id + " to show");
        Log::Error("Can't find screen " + id + " with type " + TypeName(typeid(CreativePanel)) + " for " +
                   Orbisk::CampaignCheck::Places[_campaign->Name]);
        co_return None;
    }
    bool isOwnScreen = CampaignExtensions::CreativeOf<Orbisk::CustomCreative>(*_campaign);
    // Either the panel itself has something to fetch or, for a screen that isn't the campaign's
    // own, its remote creative isn't here yet.
    bool isDownloadNeeded = co_await _loader->GetDownloadSize() != 0 ||
                            (!isOwnScreen && !OrbiskManager::IsRemoteCreativeDownloaded(*_campaign));
    bool isOnline = _network->IsNetworkReachable();
    // Offline, a shared screen can still go on if the campaign has a default creative. A screen of
    // its own that needs a download has no such substitute and ends as NoInternet.
    if (isDownloadNeeded && !isOnline && (isOwnScreen || !OrbiskManager::HasDefaultCreative(*_campaign))) {
        Fail("Can't show screen " + id + " without internet");
        co_return NoInternet;
    }
    // Both live until this coroutine ends, so the spinner and the input block also cover
    // PrepareCreative and go away on each way out.
    std::shared_ptr<Subscription> spinner;
    Subscription block;
    // Input is also blocked for a panel that loads asynchronously, even if nothing has to be
    // downloaded. The spinner is kept for real downloads.
    if ((isDownloadNeeded && isOnline) ||
        HasFlagFast(dynamic_cast<IPanel<>&>(*_loader).Options(), PanelOptions::AsyncLoad))
        block = Utilities::InputUtility::DisableEventSystem();
    if (isDownloadNeeded && isOnline && _spinner)
        spinner = co_await _spinner->ShowAsDisposable();

    _panel = co_await _loader->LoadPanel();
    auto preparing = _panel->PrepareCreative(_campaign, _config->QuellonCreativesLoadingTimeout, token);
    if (!co_await TryWaitFor(Ignore(preparing), token))
        co_return Aborted;
    auto problem = preparing.Get();
    // The preparation answers with a text: empty means ready, anything else is the reason why it
    // can't be shown.
    if (problem.empty())
        co_return None;
    Log::Warning(Orbisk::CampaignCheck::Places[_campaign->Name] + " can't be shown. " + problem);
    Fail(problem);
    co_return Failed;
}

Task<CampaignResult> CampaignRun::Show(std::stop_token token)
{
    // Updates matter to a panel that stays open after a purchase. One that closes with it isn't
    // subscribed here.
    if (!_panel->CloseAfterPurchase)
        FollowUpdates();
    _purchases->FetchProducts(_products);
    // Both subscriptions are locals, so they last as long as this coroutine and end with it. The
    // purchase runs detached, because the callback can't wait for it.
    auto buying = _panel->OnBuyProductClicked().Subscribe(
        [this](Orbisk::ProductPtr product) { Detach(Buy(std::move(product))); });
    auto approvals = _purchaseHandler->AppliedPurchase().Subscribe(
        [this](const PurchaseInfo& purchase) { HearOfApproval(purchase); });
    TrackShowImpression();
    if (_processor)
        _processor->PreprocessShow();

    auto showing = _panel->ShowAndWaitForResult(Arguments());
    if (!co_await TryWaitFor(Ignore(showing), token)) {
        // Set before the hiding is awaited, so that a purchase which ends in the meantime doesn't
        // speak to the panel. The task of the show is still awaited below, after the panel has
        // been hidden.
        _isClosing = true;
        _result = Aborted;
        if (_panel)
            co_await _panel->HideAsync();
    }
    auto closed = co_await showing;
    // The last result alone isn't enough. If the player buys one product and declines the next,
    // _result is Declined while _bought still holds the first, so both are handed over.
    auto result = Offer().FinalResult(closed == CreativeResult::ClosedByUser, _result, _bought);
    _isClosing = true;
    if (_processor)
        _processor->PostprocessHide(result);
    _analytics->LogEvent(CampaignClosedEvent(_placement, _campaign->Name));
    _quellon->AskAfterwards(_config->CampaignClosedEvent, {_placement, _campaign});
    if (result == Applied)
        Detach(Congratulate());
    co_return result;
}

const IBonusProcessor& CampaignRun::Offer() const
{
    // A campaign without a processor gets the default answers of the base class, so callers
    // needn't ask whether there is one.
    static const IBonusProcessor plain{};
    return _processor ? *_processor : plain;
}

CreativePanelArgs CampaignRun::Arguments() const
{
    return {_placement, _campaign, _products, _campaign->Creative, _parameters};
}

void CampaignRun::TrackShowImpression() const
{
    TellSdk([&] {
        OrbiskManager::TrackImpression(_campaign->Type);
        // Without a panel the products are reported too. With one, they are reported here just if
        // the panel wants them tracked all together.
        if (_panel && !_panel->TrackAllProductsImpression)
            return;
        std::vector<std::string> ids;
        for (auto& product : _products)
            ids.push_back(product->Id);
        OrbiskManager::TrackProductsImpression(_campaign->Type, std::move(ids));
    });
    if (_panel)
        _analytics->LogEvent(CampaignShownEvent(_placement, _campaign->Name));
}

void CampaignRun::Fail(const std::string& reason) const
{
    TellSdk([&] { OrbiskManager::TrackImpressionFailFor(_campaign->Type, reason); });
}

// Follows the offer, in the frame after it, so that whoever asked for the campaign comes first. What was won flies to
// its counters before.
Task<> CampaignRun::Congratulate()
{
    auto id = Offer().SuccessPopupId();
    auto loader = id.empty() ? nullptr : _scope->TryResolve<IPanel<SuccessPopup>>(id);
    if (!loader)
        co_return;
    Handle<SuccessPopup> popup = co_await loader->LoadPanel();
    co_await NextFrame();
    co_await WaitWhile([this] { return _refills && _refills->InProgress(); });
    // The handle is asked again, because the popup may have gone during the waits above.
    if (popup)
        co_await popup->ShowAndWaitForResult();
}

// ---- While it stands

bool CampaignRun::IsClosed() const { return _isClosing || !_panel || IsHiddenOrHiding(_panel->State()); }

Task<> CampaignRun::Buy(Orbisk::ProductPtr product)
{
    if (IsClosed() || _isBuying)
        co_return; // a last tap while the panel vanishes, or a hasty second one
    // The attempt ends without a purchase and without an error, and _result stays as it was.
    if (IsTaken(*product))
        co_return _panel->AttemptEnded();
    // Shared ownership keeps the panel alive across the waits below, even if it closes meanwhile.
    auto panel = Share(*_panel); // the processor may still speak to it
    _isBuying = true;
    // The guard lasts until Conclude is done, not just until the purchase is. Whoever waits for
    // _isBuying thus finds _result, _products and the panel already up to date.
    Subscription attempt([this] { _isBuying = false; });
    panel->SetNormalState();
    auto result = co_await TryToGet(product);
    co_await Conclude(panel, product, result);
}

// A present that is had once. The panel may not have heard yet that the campaign no longer has it.
bool CampaignRun::IsTaken(const Orbisk::ProductDef& product) const
{
    if (!dynamic_cast<const Orbisk::BonusProduct*>(&product))
        return false;
    // The campaign is looked up afresh and compared by name. If it is still there but no longer
    // lists this present, the present is taken. If no campaign or another one is found, this says
    // nothing about the product and it isn't held back.
    auto campaign = _campaigns->CampaignFor(_placement, _parameters, true);
    return campaign && campaign->Name == _campaign->Name &&
           std::ranges::none_of(CampaignExtensions::GetProducts(*campaign), [&](auto& left) {
               return left->Id == product.Id && dynamic_cast<const Orbisk::BonusProduct*>(left.get());
           });
}

// What the player has put off is paid while the offer stands.
void CampaignRun::HearOfApproval(const PurchaseInfo& purchase)
{
    std::string id;
    // A purchase approved later carries no campaign, so it is matched by the id under which the
    // offer keeps its progress. One with a campaign is left to others.
    if (!purchase.Campaign && CampaignExtensions::TryGetResultIdAttribute(*_campaign, id) && purchase.ResultId == id)
        Detach(TakeApproval(purchase.Product));
}

Task<> CampaignRun::TakeApproval(Orbisk::ProductPtr product)
{
    co_await NextFrame(); // it is saved first
    co_await WaitWhile([this] { return _isBuying; });
    // Asked after both waits, since the panel may have closed during either. An approval then goes
    // the same way as a purchase that was just made.
    if (!IsClosed())
        co_await Conclude(Share(*_panel), product, Applied);
}

Task<> CampaignRun::Conclude(std::shared_ptr<CreativePanel> panel, Orbisk::ProductPtr product, CampaignResult result)
{
    // A processor that throws must not keep the panel from hearing of the purchase, so the failure
    // is logged and the steps below go on.
    try {
        if (_processor)
            co_await _processor->ProcessPurchase(*panel, product, _campaign, result);
    } catch (...) {
        Log::Exception(std::current_exception(), "The offer " + _campaign->Name + " after a purchase");
    }
    // None means that nothing came of the attempt, so an earlier result stays: Applied followed by
    // None is still Applied.
    if (result != None)
        _result = result;
    if (IsClosed())
        co_return;
    // The attempt is ended before the panel is told its result, because TellPanel may wait for a
    // popup or for the panel to hide.
    panel->AttemptEnded();
    co_await TellPanel(result, std::move(product));
}

Task<CampaignResult> CampaignRun::TryToGet(Orbisk::ProductPtr product)
{
    try {
        // An exception from the runner becomes Failed, so that Conclude still runs and the panel
        // can show its error state.
        co_return co_await _runner->PurchaseProduct(PurchaseOf(product));
    } catch (...) {
        Log::Exception(std::current_exception(), "The product " + product->Id);
    }
    co_return Failed;
}

Task<> CampaignRun::TellPanel(CampaignResult result, Orbisk::ProductPtr product)
{
    switch (result) {
    case Applied:
        // Recorded before the choice between staying and closing, so the product counts for the
        // final result either way.
        _bought.push_back(product);
        if (StaysOpen())
            co_return _panel->UpdateArguments(Arguments());
        // Set before the wait, so that a tap or an update during the hiding finds the run closed.
        _isClosing = true;
        co_return co_await _panel->HideWithResultAsync(CreativeResult::Closed);
    case Declined:
        if (_errorPanel && _panel->ShowErrorOnCancel(*_campaign, *product)) {
            auto popup = co_await _errorPanel->LoadPanel();
            co_await popup->ShowAndWaitForResult(ErrorModel{.Type = ErrorType::Failed,
                                                            .TitleKey = "purchase.error",
                                                            .DescriptionKey = "purchase.cancelled",
                                                            .ActionButtonEnabled = true,
                                                            .ActionButtonKey = "continue.button",
                                                            .CloseButtonEnabled = false});
        }
        // The popup may have been open for long, and the panel may have closed behind it.
        if (!IsClosed())
            _panel->SetDeclinedState();
        co_return;
    case Aborted:
        co_return _panel->SetAbortedState();
    case NoInternet:
        co_return _panel->SetNoInternetState();
    case Failed:
        co_return _panel->SetErrorState();
    case Delayed:
        co_return _panel->SetDelayedState();
    case None:
    case Showed:
    case Canceled:
        co_return;
    }
}

// After a purchase.
bool CampaignRun::StaysOpen()
{
    if (_panel->CloseAfterPurchase)
        return false;
    // As long as the same campaign is available, it just loses what can't be had any more. If one
    // of two products was bought for good, the panel stays for the other; if none is left, it
    // closes.
    if (_campaigns->IsCampaignAvailable(_campaign->Name, _placement, _parameters)) {
        std::erase_if(_products, [&](auto& product) { return !CanBeHad(*product); });
        return !_products.empty();
    }
    // A processor that isn't ready for another campaign keeps the panel open with the present one,
    // and no successor is looked for.
    if (_processor && !_processor->IsAvailableToSwapCampaign())
        return true;
    auto next = _campaigns->CampaignFor(_placement, _parameters);
    if (!next)
        return _panel->DoNotCloseOnCampaignEnd();
    // A successor that needs another screen can't use this panel, so it closes.
    if (!TrySwap(next))
        return false;
    // The campaign that took over is seen for the first time, so it needs an impression of its
    // own.
    TrackShowImpression();
    return true;
}

// Another campaign may take the place of the one that is shown if it has the same screen.
bool CampaignRun::TrySwap(const Orbisk::CampaignPtr& campaign)
{
    auto next = std::dynamic_pointer_cast<const Orbisk::ICampaignWithCreative>(campaign);
    // The classes must match exactly; a shared interface isn't enough.
    if (!next || ClassOf(*next) != ClassOf(*_campaign))
        return false;
    auto screen = CampaignExtensions::CreativeOf<Orbisk::CustomCreative>(*next),
         present = CampaignExtensions::CreativeOf<Orbisk::CustomCreative>(*_campaign);
    auto products = ProductsOf(*next);
    // Both need a custom screen with the same id, and the newcomer must have something that can be
    // had. Nothing has been changed up to here, so a refusal leaves the present campaign in place.
    if (!screen || !present || screen->ScreenId != present->ScreenId || products.empty())
        return false;
    // Compared before _campaign is replaced. A newer state of the same campaign keeps its
    // subscription; another campaign needs a new one.
    bool isSame = next->Name == _campaign->Name;
    _campaign = next;
    _products = std::move(products);
    if (_processor)
        _processor->ModifyProducts(_products);
    if (!isSame)
        FollowUpdates();
    return true;
}

void CampaignRun::FollowUpdates()
{
    // The weak pointer keeps a subscription from holding the run alive. It is locked on the main
    // thread, just before use, and an update for a run that has ended is dropped.
    auto take = [weak = std::weak_ptr(Share(*this))](Orbisk::CampaignPtr update) {
        MainThread::Post([=] {
            if (auto run = weak.lock())
                Detach(run->TakeUpdate(update));
        });
    };
    // The old subscription goes first, so that updates of the campaign before no longer reach this
    // run, even if the new one can't be made.
    _updates.Dispose();
    TellSdk([&] { _updates = Orbisk::CampaignExtensions::SubscribeOnUpdates(*_campaign, take); });
}

// The makers have changed the campaign, or ended it. A purchase that is under way comes first, and if it is made, it
// decides itself whether the panel stays.
Task<> CampaignRun::TakeUpdate(Orbisk::CampaignPtr update)
{
    if (IsClosed())
        co_return;
    if (update)
        _quellon->TellUpdate(update);
    // Remembered before the wait, because a purchase may swap the campaign. The update then speaks
    // of one that is no longer shown and is ignored.
    auto name = _campaign->Name;
    // Taken now, since _isBuying is false once the wait is over.
    bool wasBuying = _isBuying;
    co_await WaitWhile([this] { return _isBuying; });
    if (IsClosed() || _campaign->Name != name)
        co_return;
    // No update means that the campaign has ended. One that can't be swapped in is treated alike,
    // and the panel closes below.
    if (update && TrySwap(update))
        co_return _panel->UpdateArguments(Arguments());
    // The purchase has already chosen in StaysOpen whether the panel remains, so the update must
    // not close it after all.
    if (wasBuying && _result == Applied)
        co_return;
    // Both are set before the panel hides, so that Show finds Aborted as the last result and
    // latecomers find the run closed.
    _isClosing = true;
    _result = Aborted;
    _panel->Hide();
}

} // namespace Corvanne::Core

/*
 * Shows one battle pass, where the player claims rewards, buys premium and is led through a
 * tutorial. Open finds the pass by the id in the campaign's attributes, checks the products, fills
 * the views, subscribes to the events and starts the sequence that plays what has changed since
 * the last visit. Later changes come through those subscriptions and through UpdateTimerLabel,
 * which closes the sale when the time is up. A null _purchasableProduct means that nothing can be
 * bought, and the ways to a purchase test it.
 */
#include "Core/Offers/BattlePass/BattlePassPanel.hpp"

#include "Core/Base/Analytics/AnalyticsService.hpp"
#include "Core/Base/Analytics/Events/BattlePassEvents.hpp"
#include "Core/Base/Analytics/ICrashHandler.hpp"
#include "Core/Base/Config/BattlePassConfig.hpp"
#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Social/SocialService.hpp"
#include "Core/Offers/BattlePass/BattlePassPromoPanelProvider.hpp"
#include "Core/Offers/BattlePass/BattlePassService.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Core/Panels/SystemPanels/ErrorPanel.hpp"
#include "Engine/Scene/Templates.hpp"
#include "Engine/Time.hpp"
#include "SceneUtilities/InputUtility.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(BattlePassPanel);

using Provider = BattlePassPromoPanelProvider;
using Utilities::DateTime, Utilities::DictionaryExtensions, Utilities::InputUtility;

namespace {

// How reports call the ways to the premium offer and to the rules.
constexpr char PaidPopupSourceActivate[] = "activate";
constexpr char PaidPopupSourceButton[] = "battle_pass_button";
constexpr char PaidPopupSourceReward[] = "paid_track";
constexpr char PaidPopupSourceRewardClaimed[] = "reward_claimed";
constexpr char InfoPopupSourceTutor[] = "first_open";
constexpr char InfoPopupSourceProgressBar[] = "progress_bar";
constexpr char InfoPopupSourceButton[] = "i_button";

BattlePassTrack TrackOf(bool isPaid) { return isPaid ? BattlePassTrack::Paid : BattlePassTrack::Free; }

// The handler does nothing by itself. Callers keep the subscription in a local variable, so it
// lasts as long as that variable's scope.
Subscription HoldBackKey(IPlatformNavigationStack& navigation)
{
    return navigation.Subscribe([](int) {});
}

} // namespace

// Claims take the buying path too, and TryUpdateView refreshes this same panel after a purchase,
// so a purchase mustn't close it.
BattlePassPanel::BattlePassPanel() { CloseAfterPurchase = false; }

void BattlePassPanel::Describe(MemberTable& table)
{
    using P = BattlePassPanel;
    CreativePanel::Describe(table);
    table.Member("TooltipActivateKey", &P::_tooltipActivateKey);
    table.Member("TooltipUnlockKey", &P::_tooltipUnlockKey);
    table.Member("TooltipCollectKey", &P::_tooltipCollectKey);
    table.Member("TooltipCollectedKey", &P::_tooltipCollectedKey);
    table.Member("TooltipFinishedKey", &P::_tooltipFinishedKey);
    table.Member("TimerFinishedKey", &P::_timerFinishedKey);
    table.Member("CollectFirstRewardKey", &P::_collectFirstRewardKey);
    table.Member("ScrollDeltaToHideTooltip", &P::_scrollDeltaToHideTooltip);
    table.Member("ScrollTutorialSpeed", &P::_scrollTutorialSpeed);
    table.Member("PurchasePanelButtons", &P::_purchasePanelButtons);
    table.Member("InfoButton", &P::_infoButton).Required();
    table.Member("ProgressBarButton", &P::_progressBarButton).Required();
    table.Member("PrivacyPolicyButton", &P::_privacyPolicyButton).Required();
    table.Member("TermsOfUseButton", &P::_termsOfUseButton).Required();
    table.Member("TimeLabel", &P::_timeLabel).Required();
    table.Member("HeaderRoot", &P::_headerRoot);
    table.Member("PurchaseControlView", &P::_purchaseControlView).Required();
    table.Member("ScrollView", &P::_scrollView).Required();
    table.Member("TutorialView", &P::_tutorialView).Required();
    table.Member("Tooltip", &P::_tooltip).Required();
    table.Member("ProgressProcessor", &P::_progressProcessor).Required();
    table.Member("PurchasePostprocessor", &P::_purchasePostprocessor).Required();
    table.Member("ClaimerView", &P::_claimerView).Required();
}

// ---- Opening

void BattlePassPanel::Initialize()
{
    CreativePanel::Initialize();
    // A missing id, an unknown pass or a wrong product throws in Open. The failure is reported and
    // the panel hides, instead of standing there half filled.
    try {
        Open();
    } catch (...) {
        HandleError(std::current_exception());
    }
}

void BattlePassPanel::Open()
{
    auto id = DictionaryExtensions::GetString(Attributes(), BattlePassService::IdKey);
    if (id.empty())
        throw std::runtime_error("ID for battle pass should be provided with key=id");
    _battlePassInfo = _battlePassService->GetBattlePassInfo(id);
    if (!_battlePassInfo)
        throw std::runtime_error("No BattlePass with ID=" + id + " is initialized");
    // The stages are updated first, because the scroll view and the progress processor are filled
    // from them below.
    _battlePassService->UpdateBattlePassStages(Attributes(), Products(), true, *_battlePassInfo);
    // Taken at the start, so it stays false for the whole visit in which the tutorial is
    // completed. In that visit neither the campaign after closing nor the promo after a claim
    // comes up.
    _isTutorialCompleteAtOpen = _battlePassInfo->IsTutorialFinished;
    // Both products are checked here, so ClaimRewards can use them without testing for null.
    _freeBonusProduct = GetBonusProductByIndex(BattlePassService::BonusProductIndex);
    _paidBonusProduct = GetBonusProductByIndex(BattlePassService::PaidProductIndex);
    // The status has to be known before the next line, which leaves nothing for sale if premium is
    // active already.
    TryUpdatePremiumStatus();
    _purchasableProduct = _isPremiumActive ? nullptr : BattlePassService::GetPurchaseProduct(Products());
    _purchasePanel = _promoPanelProvider->GetPromoPanel();

    AddHeaderView();
    _purchaseControlView->Initialize(_purchasableProduct, [this] {
        HideAndClearLastOpenedTooltip();
        if (!_purchasableProduct)
            return;
        int stage = _battlePassInfo->UserInfo.LastViewedInternalPassLevel;
        _analyticsService->LogEvent(BattlePassActivateButtonTappedEvent(Rewards(), stage));
        PurchasePremium(Provider::PromoPlacementActivate, PaidPopupSourceActivate);
    });
    _scrollView->Initialize(_isPremiumActive, *_battlePassInfo);
    UpdateView();
    int stage = _battlePassInfo->UserInfo.LastViewedInternalPassLevel;
    _analyticsService->LogEvent(BattlePassOpenedEvent(Status(), Rewards(), stage));
    // Set before the first UpdateTimerLabel, which does nothing without it. If Open has thrown
    // earlier, it stays false, and DeInitialize logs no exit for a pass that may not even be
    // there.
    _isInitialized = true;
    UpdateTimerLabel();
    AddListeners();
    // The processor gets the values seen last before the sequence starts, since the sequence
    // animates through it.
    _progressProcessor->Initialize(_battlePassInfo->UserInfo, _battlePassInfo->StageCosts());
    Detach(StartInitialDisplaySequence());
}

void BattlePassPanel::HandleError(std::exception_ptr failure)
{
    if (_crashHandler)
        _crashHandler->HandleException(failure, "The battle pass can't be shown");
    else
        Log::Exception(failure, "The battle pass can't be shown");
    Hide();
}

Orbisk::ProductPtr BattlePassPanel::GetBonusProductByIndex(std::size_t index) const
{
    // An index equal to the size is already out of range, so index 1 needs two products.
    if (Products().size() <= index)
        throw std::runtime_error("BattlePass requires two bonus products");
    auto& product = *Products()[index];
    if (!dynamic_cast<const Orbisk::BonusProduct*>(&product))
        throw std::runtime_error(fmt::format("BattlePass requires bonus product on index {}. Current product is {}\n{}",
                                             index, TypeName(typeid(product)), product.ToJson(true)));
    return Products()[index];
}

void BattlePassPanel::AddHeaderView()
{
    auto id = DictionaryExtensions::GetString(Attributes(), BattlePassService::HeaderIdKey);
    // The root is optional; a panel without one shows no header.
    if (_headerRoot)
        Templates::Spawn(_battlePassConfig->GetHeaderById(id).RuntimeKey(), _headerRoot, _container);
}

void BattlePassPanel::AddListeners()
{
    auto connect = [this](Button& button, auto action) { _disposers += button.Clicked().Subscribe(action); };
    connect(*_infoButton, [this] { Detach(ShowInfoPanel(InfoPopupSourceButton)); });
    connect(*_progressBarButton, [this] { Detach(ShowInfoPanel(InfoPopupSourceProgressBar)); });
    connect(*_privacyPolicyButton, [this] { _socialService->OpenPrivacyPolicy(); });
    connect(*_termsOfUseButton, [this] { _socialService->OpenTermsOfUse(); });
    for (auto& button : _purchasePanelButtons)
        connect(*button, [this] { PurchasePremium(Provider::PromoPlacementAdditional, PaidPopupSourceButton); });

    // TryUpdatePremiumStatus sets this property again after a finished purchase, and a change to
    // true is what leads to OnPremiumActivated.
    _disposers += _isPremiumActive.Subscribe([this](bool isActive) {
        if (isActive)
            Detach(OnPremiumActivated());
    });
    // The outcome isn't looked at: TryUpdateView works out the premium status anew, so it fits
    // whatever was bought, even a claimed reward.
    _disposers += _purchasesService->OnPurchaseFinished().Subscribe([this](const PurchaseOutcome&) {
        TryClosePromo();
        Detach(TryUpdateView());
    });
    _disposers +=
        _scrollView->ItemClicked().Subscribe([this](auto& click) { ElementClicked(click.IsPaid, click.Level); });
    _disposers +=
        _scrollView->InfoClicked().Subscribe([this](auto& click) { ElementInfoClicked(click.IsPaid, click.Level); });
    // The squared length is compared, so the setting is a squared speed as well. With a setting of
    // 25, a speed of (3, 4) still keeps the bubble, and anything faster hides it.
    _disposers += _scrollView->ScrollChanged().Subscribe([this](Vector2 speed) {
        if (speed.x * speed.x + speed.y * speed.y > _scrollDeltaToHideTooltip)
            HideAndClearLastOpenedTooltip();
    });
}

void BattlePassPanel::HideByCloseButton()
{
    CreativePanel::HideByCloseButton();
    if (_isTutorialCompleteAtOpen)
        _quellonService->AskAfterwards(_battlePassConfig->BattlePassClosedSpot, {Placement(), Campaign()});
}

void BattlePassPanel::DeInitialize()
{
    // The flag is cleared along with the test, so a second call doesn't log the exit again.
    if (std::exchange(_isInitialized, false)) {
        int stage = _battlePassInfo->UserInfo.LastViewedInternalPassLevel;
        _analyticsService->LogEvent(BattlePassExitEvent(Status(), Rewards(), stage));
        TryClosePromo();
    }
    CreativePanel::DeInitialize();
}

// ---- What is shown first

Task<> BattlePassPanel::StartInitialDisplaySequence()
{
    // The order is the info panel at the first opening, the progress, the premium state, then the
    // tutorial. A cancelled animation ends normally, so the token is tested between the steps;
    // otherwise the next one would start on a panel that is being left.
    auto token = _disposers.Token();
    auto back = HoldBackKey(*_platformNavigation);
    if (!_battlePassInfo->IsTutorialFinished)
        co_await WaitFor(ShowInfoPanel(InfoPopupSourceTutor), token);
    co_await UpdateProgressValues();
    if (!token.stop_requested())
        co_await UpdateProgressState();
    if (!_battlePassInfo->IsTutorialFinished && !token.stop_requested())
        co_await TryDisplayTutorial();
    _isInitialSequenceDisplayed = !token.stop_requested();
}

// What an animation was to show counts as seen, even if the player has left meanwhile.
Task<> BattlePassPanel::UpdateProgressValues()
{
    auto [progress, stage] = _battlePassService->GetPassProgress(_battlePassInfo->Id);
    auto& seen = _battlePassInfo->UserInfo;
    if (seen.LastViewedInternalPassLevel == stage && seen.LastViewedInternalProgressCount == progress)
        co_return;
    {
        // Input and the back key are held only within this block, so both are free again before
        // the result is recorded.
        auto block = InputUtility::DisableEventSystem();
        auto back = HoldBackKey(*_platformNavigation);
        co_await _progressProcessor->UpdateProgressValues(progress, stage, _disposers.Token());
    }
    seen.LastViewedInternalProgressCount = progress;
    // The badge follows this value and compares it with the completed stages, so writing it also
    // updates the badge's glow.
    seen.LastViewedInternalPassLevel = stage;
    _battlePassProfile->Save();
    // The view may be gone after the wait.
    if (_scrollView)
        _scrollView->Refresh();
}

Task<> BattlePassPanel::UpdateProgressState()
{
    // Copied, so that the state recorded below is the one that was animated, even if premium
    // arrives during the wait.
    bool isActive = _isPremiumActive;
    auto& seen = _battlePassInfo->UserInfo;
    if (seen.LastViewedInternalPremiumState == isActive)
        co_return;
    {
        auto block = InputUtility::DisableEventSystem();
        auto back = HoldBackKey(*_platformNavigation);
        co_await _progressProcessor->UpdateProgressState(isActive, _disposers.Token());
    }
    seen.LastViewedInternalPremiumState = isActive;
    // Only active premium moves this mark; losing premium leaves it where it was.
    if (isActive)
        seen.LastViewedInternalStageWithActivePremium = _battlePassService->GetPassProgress(_battlePassInfo->Id).Stage;
    _battlePassProfile->Save();
}

// Asks for two taps: one on the free reward of the first stage, which is then claimed or
// explained, and one on the purchase button, if there is something to buy. The tutorial is saved
// as finished between the two. Leaving before the first tap brings it back at the next visit,
// leaving before the second doesn't.
Task<> BattlePassPanel::TryDisplayTutorial()
{
    auto token = _disposers.Token();
    {
        auto block = InputUtility::DisableEventSystem();
        if (_battlePassInfo->UserInfo.LastViewedInternalPassLevel != 1)
            co_await _scrollView->ScrollTo(0, _scrollTutorialSpeed, token);
        co_await NextFrame(token);
    }
    if (auto first = _scrollView->GetItem(0)) {
        auto& reward = first->Product(false).GetRectTransform();
        bool isOpened = _battlePassService->GetPassProgress(_battlePassInfo->Id).Stage > 0;
        bool isClaimed = _battlePassInfo->UserInfo.IsCollected(false, 0);
        // A first reward that is ready to be taken has a text of its own; otherwise the bubble
        // says the same as after an ordinary tap.
        auto& key = isOpened && !isClaimed ? _collectFirstRewardKey : TooltipKey(false, isOpened, isClaimed);
        _tooltip->Show(_localizer->Translate(key), reward, TooltipPivotType::LeftBottom, false);
        co_await WaitForTapOn(reward);
        // The tutorial carries out the tap itself, here as with the Click on the purchase button
        // below.
        ElementClicked(false, 0);
    }
    _battlePassInfo->IsTutorialFinished = true;
    _battlePassProfile->Save();
    // Tested only now, because premium or the end of the pass may have taken the product away
    // during the first wait.
    if (!_purchasableProduct)
        co_return;
    auto& button = _purchaseControlView->GetPurchaseButtonRect();
    co_await WaitForTapOn(button);
    button.Require<Button>().Click();
}

// Returns only after a real tap. A wait that ends without one throws, which ends the whole
// tutorial, so the callers needn't test anything.
Task<> BattlePassPanel::WaitForTapOn(Node& element)
{
    _tutorialView->Show(element);
    bool isTapped = co_await _tutorialView->WaitForClick(_disposers.Token());
    if (!isTapped)
        throw OperationCancelled();
    _tutorialView->Hide();
}

Task<> BattlePassPanel::ShowInfoPanel(std::string source)
{
    HideAndClearLastOpenedTooltip();
    _analyticsService->LogEvent(BattlePassTutorShowedEvent(source));
    // The panel's token covers only the loading. The wait for hiding has none of its own, which is
    // why the display sequence wraps the whole call in WaitFor.
    auto panel = co_await WaitFor(_infoPanel->LoadPanel(), _disposers.Token());
    co_await panel->ShowAndWaitForHideAsync();
}

// ---- Rewards

void BattlePassPanel::ElementClicked(bool isPaid, int level)
{
    if (!IsShownOrShowing(State()) || _isBuying)
        return; // a tap while the panel vanishes, or in the moment of another one: nobody would pay it
    _tooltip->Hide();
    auto& user = _battlePassInfo->UserInfo;
    // Stage is the number of completed stages: with 3, the levels 0, 1 and 2 are open.
    bool isOpened = level < _battlePassService->GetPassProgress(_battlePassInfo->Id).Stage;
    bool isClaimed = user.IsCollected(isPaid, level);
    // What premium has opened once can be taken without it. With LastOpenedStageWithActivePremium
    // 2 and three completed stages, the paid levels 0 and 1 can be claimed and level 2 is locked.
    bool isLocked =
        isPaid && !isClaimed && !IsPremiumActive() && (!isOpened || level >= user.LastOpenedStageWithActivePremium);
    // After the end a locked reward gets only a bubble, since premium is no longer for sale.
    if (isLocked && !_isBattlePassFinished)
        PurchasePremium(Provider::PromoPlacementPaidTrack, PaidPopupSourceReward);
    else if (isOpened && !isClaimed && !isLocked)
        ClaimRewards(isPaid, level);
    else
        ShowTooltip(isPaid, level, isOpened, isClaimed);
}

void BattlePassPanel::ElementInfoClicked(bool isPaid, int level)
{
    _tooltip->Hide();
    auto item = _scrollView->GetItem(level);
    // The last argument marks a bubble that lists the contents, so it isn't mistaken for the text
    // bubble of the same reward.
    if (item && !IsSameAsLastTooltip(isPaid, level, true))
        _tooltip->Show(_battlePassInfo->Stages[level].Product(isPaid).Payouts,
                       item->Product(isPaid).GetRectTransform());
}

// Pays by way of a bonus product: the one of the track is the model, it gets the payouts of the
// stage, and it goes to the same callback as a purchase. Whether the reward is open and not yet
// taken isn't tested here; ElementClicked has to do it before.
void BattlePassPanel::ClaimRewards(bool isPaid, int level)
{
    auto& items = _battlePassInfo->Stages[level].Product(isPaid).Payouts;
    Orbisk::ProductDef::Payouts payouts;
    for (auto& item : items)
        payouts.push_back({item.Type, item.Quantity, item.Context});
    // Without an item in the scroll view only the display is left out; the reward is still marked
    // and paid.
    auto view = _scrollView->GetItem(level);
    if (view)
        _claimerView->Claim(view->Product(isPaid), items);
    // Written together with what the product pays.
    _battlePassInfo->UserInfo.Collected(isPaid).push_back(level);
    _battlePassProfile->Save();
    _onBuyProductClicked(
        ProductDefExtensions::CreateProduct(isPaid ? *_paidBonusProduct : *_freeBonusProduct, std::move(payouts)));
    if (view)
        view->Product(isPaid).SetState(BattlePassProductItemState::Claimed, true);
    // Done after the marking, since the badge follows this count and updates itself when it
    // changes.
    _battlePassService->UpdateLastKnownItemsToOpenCount(_battlePassInfo->Id);
    _analyticsService->LogEvent(BattlePassRewardClaimedEvent(TrackOf(isPaid), level, Status()));
    TryOpenPromoAfterClaim(isPaid, level);
}

void BattlePassPanel::TryOpenPromoAfterClaim(bool isPaid, int level)
{
    auto& [stages, dailyLimit] = _battlePassConfig->PromoOnFreeRewardClaimedSettings;
    // The settings count stages from 1 and levels begin at 0, so a 3 in the settings means level
    // 2. Paid rewards never lead to the promo.
    if (isPaid || !_isTutorialCompleteAtOpen || std::ranges::find(stages, level + 1) == stages.end())
        return;
    auto& profile = *_battlePassProfile;
    Utilities::CalendarDay today = DateTime(Time::UtcNow()).ToLocal();
    // The counter belongs to one day of the player's local calendar, so another date sets it back
    // before the limit is tested.
    if (profile.FreeClaimedPromoLastDate != today) {
        profile.FreeClaimedPromoLastDate = today;
        profile.FreeClaimedPromoCounter = 0;
    }
    // A limit of 0 means no limit. With 2, the first two claims of the day pass and bring the
    // counter to 2, and the third stops here.
    if (dailyLimit != 0 && profile.FreeClaimedPromoCounter >= dailyLimit)
        return;
    ++profile.FreeClaimedPromoCounter;
    profile.Save();
    Detach(ShowPurchasePanel(PaidPopupSourceRewardClaimed));
}

// ---- Bubbles

// A second tap on the same reward only closes its bubble.
void BattlePassPanel::ShowTooltip(bool isPaid, int level, bool isOpened, bool isClaimed)
{
    auto item = _scrollView->GetItem(level);
    // The item is tested first, because IsSameAsLastTooltip also remembers the bubble, and one
    // that can't be shown mustn't be remembered.
    if (!item || IsSameAsLastTooltip(isPaid, level, false))
        return;
    using enum BattlePassRewardState;
    // The first match counts. A free reward of a stage ahead is reported as Locked, a paid one of
    // a completed stage without premium as LockedAndAvailable.
    auto state = isClaimed                      ? Claimed
                 : !isPaid || IsPremiumActive() ? Locked
                 : isOpened                     ? LockedAndAvailable
                                                : LockedAndUnavailable;
    _analyticsService->LogEvent(BattlePassRewardTapped(TrackOf(isPaid), level, state));
    _tooltip->Show(_localizer->Translate(TooltipKey(isPaid, isOpened, isClaimed)),
                   item->Product(isPaid).GetRectTransform());
}

// The order of the tests matters: a taken reward says so even after the end, and the end of the
// pass goes before all the advice on how to get a reward.
const std::string& BattlePassPanel::TooltipKey(bool isPaid, bool isOpened, bool isClaimed) const
{
    bool wantsPremium = isPaid && !IsPremiumActive();
    if (isClaimed)
        return _tooltipCollectedKey;
    // After the end neither premium nor a further stage can be reached, so a reward that still
    // wants one of them is lost.
    if (_isBattlePassFinished && (wantsPremium || !isOpened))
        return _tooltipFinishedKey;
    if (!isPaid)
        return _tooltipCollectKey;
    if (isOpened)
        return _tooltipActivateKey;
    return wantsPremium ? _tooltipUnlockKey : _tooltipCollectKey;
}

// Asks and remembers in one step. While the bubble is up, three taps on the same reward give
// false, true, false: it opens, closes and opens again. Any other bubble takes the place of the
// remembered one.
bool BattlePassPanel::IsSameAsLastTooltip(bool isPaid, int level, bool isRewards)
{
    std::tuple tooltip(isPaid, level, isRewards);
    if (_lastTooltip == tooltip && !_tooltip->IsHiddenInternally()) {
        _lastTooltip.reset();
        return true;
    }
    _lastTooltip = tooltip;
    return false;
}

void BattlePassPanel::HideAndClearLastOpenedTooltip()
{
    _tooltip->Hide();
    // Forgotten too, so that the next tap on the same reward opens its bubble instead of counting
    // as the second one.
    _lastTooltip.reset();
}

// ---- Premium

// A subscription that begins after the end opens nothing any more.
bool BattlePassPanel::IsPremiumActive() const
{
    auto& product = _battlePassInfo->NonConsumableProductId;
    return _battlePassInfo->IsEnded() ? _battlePassService->IsNonConsumableBought(product)
                                      : _battlePassService->IsPremiumActive(product);
}

// By way of the offer, where the makers want that.
void BattlePassPanel::PurchasePremium(const char* placement, const char* source)
{
    // Without a promo panel, or where none is wanted for this placement, the purchase starts at
    // once. Choose ignores a null product, so it needs no test here.
    if (_purchasePanel && _promoPanelProvider->IsPromoPanelShouldBeDisplayed(placement))
        Detach(ShowPurchasePanel(source));
    else
        Choose(_purchasableProduct);
}

Task<> BattlePassPanel::ShowPurchasePanel(std::string source)
{
    HideAndClearLastOpenedTooltip();
    // A promo that is already there keeps a second one from opening.
    if (!_purchasableProduct || !_purchasePanel || _purchasePanel->GetPanel())
        co_return;
    int stage = _battlePassInfo->UserInfo.LastViewedInternalPassLevel;
    _analyticsService->LogEvent(BattlePassPaidPopupShowedEvent(source, Rewards(), stage));
    auto panel = co_await WaitFor(_purchasePanel->LoadPanel(), _disposers.Token());
    // What is chosen in the promo is bought by this panel. The subscription lives in the
    // coroutine, so it holds until the promo has given its result.
    auto buying = panel->OnBuyProductClicked().Subscribe([this](auto product) { Choose(product); });
    // The promo gets a copy with premium as its only product; this panel's own products stay as
    // they are.
    auto arguments = Arguments;
    arguments.Products = {_purchasableProduct};
    co_await panel->ShowAndWaitForResult(std::move(arguments));
}

// Meanwhile the pass may have ended, or premium may have come by another way.
void BattlePassPanel::Choose(Orbisk::ProductPtr product)
{
    if (!product || !_purchasableProduct)
        return;
    // Kept for the error states, which offer to try the same product again.
    _chosen = product;
    CreativePanel::Choose(std::move(product));
}

void BattlePassPanel::TryClosePromo()
{
    auto promo = _purchasePanel ? _purchasePanel->GetPanel() : nullptr;
    // A promo that isn't meant to close after a purchase stays, and one that is already vanishing
    // isn't hidden twice.
    if (promo && promo->CloseAfterPurchase && IsShownOrShowing(promo->State()))
        promo->HideWithResult(Result::Closed);
}

Task<> BattlePassPanel::TryUpdateView()
{
    co_await WaitFor(_purchasePostprocessor->PurchasePostprocess(), _disposers.Token());
    // Comes before UpdateView, which sets the price, the buttons and the terms by this status.
    TryUpdatePremiumStatus();
    UpdateView();
}

void BattlePassPanel::TryUpdatePremiumStatus() { _isPremiumActive = IsPremiumActive(); }

Task<> BattlePassPanel::OnPremiumActivated()
{
    HideAndClearLastOpenedTooltip();
    // From here on Choose and ShowPurchasePanel refuse, so premium can't be bought again from a
    // promo that is still open.
    _purchasableProduct = nullptr;
    _purchaseControlView->SetPurchasedState();
    _scrollView->SetPurchasedState();
    _battlePassService->RecordActiveBattlePassProgress();
    _battlePassService->UpdateLastKnownItemsToOpenCount(_battlePassInfo->Id);
    // During the first sequence no animation starts from here, so it can't run into those of the
    // sequence.
    if (_isInitialSequenceDisplayed)
        co_await UpdateProgressState();
}

void BattlePassPanel::SetNoInternetState()
{
    CreativePanel::SetNoInternetState();
    Detach(OfferRetry(ErrorType::NoInternet, _chosen));
}

void BattlePassPanel::SetErrorState()
{
    CreativePanel::SetErrorState();
    Detach(OfferRetry(ErrorType::Failed, _chosen));
}

// ---- What changes while it stands

void BattlePassPanel::UpdateView()
{
    // The price is hidden while the activate button leads to the promo first, and shown where a
    // tap buys directly or premium is active.
    bool isOffered = _promoPanelProvider->IsPromoPanelShouldBeDisplayed(Provider::PromoPlacementActivate);
    _purchaseControlView->SetPriceVisible(!isOffered || _isPremiumActive);
    for (auto& button : _purchasePanelButtons)
        button->Interactable = !_isPremiumActive && !_isBattlePassFinished;
    // Terms belong to a subscription, which is the only way to premium where the pass has no product of its own.
    bool hasTerms = !isOffered && !_isPremiumActive && _battlePassInfo->NonConsumableProductId.empty();
    for (auto& button : {_privacyPolicyButton, _termsOfUseButton})
        button->GetNode().SetActive(hasTerms);
    _battlePassService->UpdateLastKnownItemsToOpenCount(_battlePassInfo->Id);
}

void BattlePassPanel::UpdateTimerLabel()
{
    // Before Open is through there may be no pass to ask, and after the end the label is final, so
    // the part below the timer runs once.
    if (!_isInitialized || _isBattlePassFinished)
        return;
    if (auto left = _battlePassInfo->EndDate - DateTime(Time::UtcNow()); left >= Utilities::TimeSpan()) {
        _timeLabel->Text = _localizer->Translate(left, TimerUtils::FormatOfTimeLeft(left));
        return;
    }
    // Set before UpdateView, which turns the purchase buttons off by it. Clearing the product
    // stops the other ways to a purchase, including a promo that stays open.
    _isBattlePassFinished = true;
    _purchasableProduct = nullptr;
    _timeLabel->UpperCase = true;
    _timeLabel->Text = _localizer->Translate(_timerFinishedKey);
    _purchaseControlView->DisablePurchaseButton();
    UpdateView();
    TryClosePromo();
}

BattlePassRewards BattlePassPanel::Rewards() const
{
    return _battlePassService->GetNumberOfAvailableItems(_battlePassInfo->Id) > 0 ? BattlePassRewards::Available
                                                                                  : BattlePassRewards::Unavailable;
}

BattlePassStatus BattlePassPanel::Status() const
{
    // Asked anew for each report, since _isPremiumActive changes only in TryUpdatePremiumStatus
    // and may be behind.
    return IsPremiumActive() ? BattlePassStatus::Activated : BattlePassStatus::NonActivated;
}

} // namespace Corvanne::Core

/*
 * Sells an offer's spins one at a time and lets the screen trail behind the profile's record.
 * TakeCampaign loads the steps and the record and refuses entries that can't be shown. A click
 * sells the shown step; when the record's CurrentStep has passed _shownStep a spin is owed, and
 * FollowProgress plays it and sets up the step the record has reached. Refills are held from
 * Initialize to DeInitialize, but for the short gap in which ShowPrize lets a prize fly.
 */
#include "Core/Offers/SpinOffers/SpinOfferPanel.hpp"

#include "CampaignSdk/LocalServer/CampaignCheck.hpp"
#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Purchases/ProductDefExtensions.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Offers/SpinOffers/SpinOfferProcessors.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

namespace {

// Taken rewards are bits of an int, so 30 is the highest index that leaves the sign bit alone.
constexpr int MostRewards = 31; // have a bit of their own in the record
constexpr float PrizeFlight = 0.35f, PrizeRest = 0.6f;

template <class Kind>
const Kind* As(const Orbisk::ProductPtr& product)
{
    return dynamic_cast<const Kind*>(product.get());
}

} // namespace

// The attribute and the keys are kept as bare pointers, so their strings must outlive the panel.
SpinOfferPanel::SpinOfferPanel(const char* stepsAttribute, ButtonKeys buttonKeys)
    : _stepsAttribute(stepsAttribute), _buttonKeys(buttonKeys)
{
}

// ---- What the campaign says

// Whatever is wrong has to be found before the player pays.
std::string SpinOfferPanel::TakeCampaign(const Orbisk::ICampaignWithCreative& campaign)
{
    _steps = SpinStep::ListOf(campaign, _stepsAttribute);
    _record = StepOfferProcessor::FindRecord(*_profile, campaign);
    if (_steps.empty())
        return fmt::format("There is no attribute with id = {} in the bundle creative", _stepsAttribute);
    if (!_record)
        return fmt::format("The offer {} is over", campaign.Name);
    for (int i = 0; i < std::ssize(_steps); ++i) {
        auto& step = _steps[i];
        auto product = step.ProductOf(campaign);
        std::string problem;
        // The order matters: later tests dereference the product, and FindProblem may count on a
        // known kind of product and a Reward in range. With 8 rewards, a bonus_reward_index of 9
        // becomes Reward 8 and is refused.
        if (!product)
            problem = "there is no such product_index";
        else if (!As<Orbisk::BonusProduct>(product) && !As<Orbisk::RewardProduct>(product) &&
                 !As<Orbisk::InAppProduct>(product))
            problem = product->Id + " can't pay for a spin";
        else if (step.Reward < 0 || step.Reward >= std::min(CountRewards(*product), MostRewards))
            problem = "there is no such bonus_reward_index";
        else
            problem = FindProblem(step, *product);
        if (!problem.empty())
            return fmt::format("Entry {} of {}: {}", i + 1, _stepsAttribute, problem);
    }
    return {};
}

// An override that allows more rewards than the payout has must also replace MakeSoldProduct and
// keep such steps away from ShowPrize, since both index Payout by Reward.
int SpinOfferPanel::CountRewards(const Orbisk::ProductDef& product) const
{
    return static_cast<int>(product.Payout.size());
}

// ---- What is seen

void SpinOfferPanel::Initialize()
{
    BundleCreativePanel::Initialize();
    _refillHold = _refills->TemporaryDisableRefill();
}

void SpinOfferPanel::DeInitialize()
{
    BundleCreativePanel::DeInitialize();
    _refillHold.Dispose();
    _refills->UpdateAllRefillTarget();
    _untilNextStep.Clear();
}

Task<> SpinOfferPanel::HideWithResultAsync(CreativeResult result)
{
    co_await FollowProgress();
    co_await BundleCreativePanel::HideWithResultAsync(result);
}

// Whoever calls while a run is under way gets that same run, so two spins can't overlap.
// ShowProgress reads the record again after the spin: if step 2 is shown and the record goes to 3
// and, during the spin, to 4, the spin of step 2 plays and step 4 is set up next.
Task<> SpinOfferPanel::FollowProgress()
{
    if (!_following || _following.IsFinished())
        _following = ShowProgress();
    return _following;
}

Task<> SpinOfferPanel::ShowProgress()
{
    // The first run has nothing on screen yet. If FirstStep gives a step before the record's, that
    // one is set up and the panel must be fully shown before the spin starts, or the player would
    // miss it.
    if (_shownStep < 0) {
        SetUpStep(FirstStep());
        if (_shownStep == _record->CurrentStep)
            co_return;
        co_await WaitFor(WaitForState(PanelState::Show), DestroyToken());
    }
    // False from the spin ends the run here, with neither an end nor a next step shown.
    if (_record->CurrentStep > _shownStep && !co_await PlaySpin())
        co_return;
    if (_record->CurrentStep >= std::ssize(_steps))
        co_return ShowEnd();
    SetUpStep(_record->CurrentStep);
}

void SpinOfferPanel::SetUpStep(int index)
{
    // The index and the product come first, because ShowStep and SetupButton read them.
    // TakeCampaign has already refused steps without a product.
    _shownStep = index;
    _product = Step().ProductOf(*Campaign());
    ShowStep();
    SetupButton();
    SetUsable(true);
}

Task<bool> SpinOfferPanel::PlaySpin()
{
    // Otherwise a price or a count of watched videos that arrives during the spin would write over
    // the button's text.
    _untilNextStep.Clear();
    if (auto extras = SpinButtonExtras())
        extras->HideAllPanels();
    ShowButtonText("spin_process_text", _localizer->Translate(_buttonKeys.Free));
    SetUsable(false);
    try {
        co_return co_await Spin();
    } catch (const OperationCancelled&) {
        throw; // the panel is gone
    } catch (...) {
        Log::Exception(std::current_exception(), "A spin of " + Campaign()->Name); // what it won is paid
    }
    // A spin that failed counts as played, so the run goes on to the next step, where SetUpStep
    // makes the buttons usable again.
    co_return true;
}

void SpinOfferPanel::ShowRewards(const std::vector<Handle<RewardViewComponent>>& views) const
{
    auto& payouts = _product->Payout;
    if (payouts.size() < views.size())
        TellOfEmptyPlaces(payouts.size(), views.size());
    int taken = SpinOfferProcessor::TakenRewards(*_record, _steps);
    for (int i = 0; i < std::ssize(views); ++i) {
        // Places beyond the payout and currencies without settings both end up cleared. The taken
        // bits go by place: 0b101 marks places 0 and 2.
        auto settings = i < std::ssize(payouts) ? _config->GetCurrencySettings(payouts[i].Type) : nullptr;
        if (settings)
            views[i]->SetData(settings->DefaultIcon.RuntimeKey(), fmt::format("{}", payouts[i].Quantity));
        else
            views[i]->Clear();
        views[i]->SetTaken(taken >> i & 1);
    }
}

void SpinOfferPanel::TellOfEmptyPlaces(std::size_t prizes, std::size_t places) const
{
    // Steps often share a product, so each product is reported once for the life of the panel.
    if (_toldOf.insert(_product->Id).second)
        Log::Warning(fmt::format("{}: {} fills {} of {} places", Orbisk::CampaignCheck::Places[Campaign()->Name],
                                 _product->Id, prizes, places));
}

Task<> SpinOfferPanel::WaitBeforeSpin(float seconds) const
{
    // Bonus products are the free ones; a watched video counts as paid and waits too.
    return As<Orbisk::BonusProduct>(_product) ? FinishedTask() : Delay(seconds, DestroyToken());
}

Task<> SpinOfferPanel::ShowPrize(Vector3 place, Vector3 middle)
{
    auto& [type, quantity, context] = StepProduct().Payout[Step().Reward];
    int count = static_cast<int>(quantity);
    if (!_config->GetCurrencySettings(type))
        co_return;
    if (std::string name; _localizer->TryTranslate("offer.won." + type, name, {count}))
        ShowButtonText("won_text", name, true);
    std::stop_source resting;
    // Ends the preview on every way out of this coroutine, an exception included. The lambda's
    // copy of the source shares its state with the token passed below.
    Subscription end([resting]() mutable { resting.request_stop(); }); // it may have no counter to fly to
    co_await _refills->ShowPreviewObject({.Currency = type,
                                          .Count = count,
                                          .Start = place,
                                          .Finish = middle,
                                          .Duration = PrizeFlight,
                                          .SpeedCurve = Ease::QuadOut},
                                         resting.get_token());
    co_await Delay(PrizeRest, DestroyToken());
    // The hold is dropped just long enough for this prize to start for its counter, then taken
    // again so that the next reward can't show before its spin.
    _refillHold.Dispose();
    _refills->UpdateAllRefillTarget();
    co_await NextFrame(DestroyToken()); // it sets out
    co_await NextFrame(DestroyToken());
    _refillHold = _refills->TemporaryDisableRefill();
}

void SpinOfferPanel::SetUsable(bool isUsable) const
{
    SpinButton().Button->Interactable = isUsable;
    if (auto close = CloseButton())
        close->Interactable = isUsable;
}

// ---- Selling

void SpinOfferPanel::OnSpinClick()
{
    // _isBuying keeps a second click from buying twice; AttemptEnded clears it. A record that has
    // moved on means a spin is owed, so that is played instead of selling the shown step again.
    if (_isBuying || !_following.IsFinished())
        return;
    if (_record->CurrentStep != _shownStep)
        return Detach(CatchUp());
    _isBuying = true;
    OnProductClicked(MakeSoldProduct());
}

// A spin was approved while the panel stood.
Task<> SpinOfferPanel::CatchUp()
{
    co_await FollowProgress();
    if (_record->CurrentStep >= std::ssize(_steps))
        Hide();
}

Orbisk::ProductPtr SpinOfferPanel::MakeSoldProduct() const
{
    // Of 8 rewards with Reward 3, only the fourth is sold. SpinOfferProcessor later looks for that
    // same type and quantity in what was paid.
    return ProductDefExtensions::CreateProduct(*_product, {_product->Payout[Step().Reward]});
}

void SpinOfferPanel::SetupButton()
{
    _untilNextStep.Clear();
    if (auto extras = SpinButtonExtras())
        extras->HideAllPanels();
    SpinButton().Button->SetAnswer(ProductDefExtensions::AnswerFor(_product));
    if (As<Orbisk::InAppProduct>(_product))
        _untilNextStep += _purchases->Prices[_product->Id].Subscribe([this](const PriceInfo& price) {
            ShowButtonText("in_app_text", _localizer->Translate(_buttonKeys.Sold));
            // A price of 0 isn't shown; the button then has its text alone.
            if (price.Price != 0)
                ShowPrice(price.ToString());
        });
    else if (auto video = As<Orbisk::RewardProduct>(_product)) {
        // The goal is copied into the lambda, so the callback doesn't depend on the product
        // object.
        _untilNextStep +=
            _profile->RewardedProducts[_product->Id].Subscribe([this, wanted = video->Count](int watched) {
                ShowButtonText("reward_text", _localizer->LocalizeRewardGoal(watched, wanted, _buttonKeys.Free), true);
            });
        if (auto extras = SpinButtonExtras())
            extras->TryShowPanel(ExtraPanelType::Ad);
    } else
        ShowButtonText("bonus_text", _localizer->Translate(_buttonKeys.Free));
}

// A button with a text for each way to pay keeps them as they are, unless they count something.
void SpinOfferPanel::ShowButtonText(std::string_view slot, const std::string& text, bool isCounter)
{
    auto& button = SpinButton();
    // ShowText is called for its slot even if the label it returns then keeps its own words.
    auto label = button.Texts.empty() ? button.Text.Get() : button.ShowText(slot);
    if (label && (isCounter || button.Texts.empty()))
        label->Text = text;
}

void SpinOfferPanel::ShowPrice(const std::string& price)
{
    auto extras = SpinButtonExtras();
    auto panel = extras ? extras->TryShowPanel(ExtraPanelType::InApp) : nullptr;
    auto label = panel ? panel->GetInChildren<Label>(true) : nullptr;
    if (!label)
        return;
    // With a single button text the whole phrase comes from the localizer; otherwise the panel's
    // own label is the format for the price.
    if (SpinButton().Texts.empty())
        label->Text = _localizer->Translate("under.button.text.for", {price});
    else
        FillFormat(*label, {price});
}

void SpinOfferPanel::FillFormat(Label& label, const std::vector<Utilities::BoxedValue>& arguments)
{
    // try_emplace stores the text on the first call and ignores it afterwards. Without this the
    // second call would take the already filled text for the format.
    auto& format = _formats.try_emplace(&label, label.Text).first->second;
    label.Text = _localizer->PluralFormat(format, arguments);
}

} // namespace Corvanne::Core

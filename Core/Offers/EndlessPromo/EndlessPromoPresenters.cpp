/*
 * Gives the endless promo three ways of selling its products. In the chain, _movePlaces is a row
 * of panels that moves up with each purchase: the front one sells, the others are locked, and the
 * bought one comes back at the rear if a further product is left. The static offers leave it to
 * EndlessPromoPowerOfTwoProcessor to tell from the step what is purchased. The third opens its
 * places one after another. Each FindProblem checks or prepares what the later calls rely on.
 */
#include "Core/Offers/EndlessPromo/EndlessPromoPresenters.hpp"

#include "Core/Money/Campaigns/CampaignExtensions.hpp"
#include "Core/Money/Campaigns/SdkReport.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoProcessors.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Motion/Tween.hpp"
#include "SceneUtilities/InputUtility.hpp"
#include "Utilities/ListExtensions.hpp"

#include <fmt/format.h>
#include <set>

namespace Corvanne::Core {

using enum EndlessPromoAnimation;
using Constants = EndlessPromoConstants;

SCENE_COMPONENT(EndlessPromoStaticOffersPresenter);
SCENE_COMPONENT(EndlessPromoOrderOpenPresenter);

namespace {

constexpr int LongestCloseDelay = 30; // seconds

} // namespace

// ---- The chain

std::string EndlessPromoMoveOffersPresenter::FindProblem(const Orbisk::ICampaignWithCreative&)
{
    // Positions are kept before anything moves: _homes[i] stays fixed while the panels in
    // _movePlaces rotate. A chain may have fewer places than products, so the base's check isn't
    // called.
    for (auto& place : Places()) {
        auto movePlace = dynamic_cast<EndlessPromoMoveProductPanel*>(place.Get());
        if (!movePlace)
            return place->Place() + " can't move";
        _movePlaces.push_back(movePlace);
        _homes.push_back(place->GetNode().Rect().Position);
    }
    // OnVisualUpdatedAsync reaches for _movePlaces[1], hence at least two.
    return _homes.size() < 2 ? "A chain needs two places" : "";
}

const EndlessPromoProductPanel* EndlessPromoMoveOffersPresenter::PlaceOf(int product) const
{
    // The front panel stands for the product at ShownStep: with step 3, product 4 is at index 1,
    // and products 0 to 2 have no place.
    int place = product - ShownStep();
    return place >= 0 && place < std::ssize(_movePlaces) ? _movePlaces[place].Get() : nullptr;
}

void EndlessPromoMoveOffersPresenter::OnVisualInitialize()
{
    std::vector<int> shown;
    for (int i = 0; i < std::ssize(_movePlaces); ++i) {
        auto& place = *_movePlaces[i];
        int product = CurrentStep() + i;
        if (product >= std::ssize(AllProducts())) {
            Detach(place.Play(EndlessPromoAnimation::Hide, true));
            continue;
        }
        ShowProduct(place, product);
        Detach(place.Play(i == 0 ? Unlock : Lock, true));
        shown.push_back(product);
    }
    if (!shown.empty())
        Detach(_movePlaces.front()->Play(Pulse));
    TrackImpression(shown);
}

void EndlessPromoMoveOffersPresenter::OnPlaceClicked(int place)
{
    bool isAllTaken = CurrentStep() >= std::ssize(AllProducts()); // a last tap while the panel vanishes
    if (IsActiveProcessUpdate() || isAllTaken)
        return;
    // The index is one of Places(), whose order stays as it is while _movePlaces rotates, so the
    // panels themselves are compared.
    if (Places()[place].Get() == &FirstPlace())
        Buy(CurrentStep());
    else
        PressLock(*Places()[place]);
}

Task<> EndlessPromoMoveOffersPresenter::OnVisualUpdatedAsync(int product)
{
    int last = static_cast<int>(_movePlaces.size()) - 1;
    int remaining = static_cast<int>(AllProducts().size()) - product - 1;
    if (remaining > 0) {
        // Index 1 still holds the next product here; the rotation below brings it to the front.
        Detach(UnlockAndPulsePanel(*_movePlaces[1]));
        _audioService->TryPlay(SoundId(CommonSounds::UnlockEffect).ToString());
    }
    auto& bought = *_movePlaces.front();
    Utilities::Move(_movePlaces, 0, last);
    bought.ShowTaken();
    co_await bought.Play(EndlessPromoAnimation::Hide);
    // With 3 places and 5 products: after product 0, remaining is 4 and last is 2, so two panels
    // move up and the freed one shows product 3. After product 2, remaining is 2, so two move up
    // and the freed one stays hidden. After product 4 nothing moves up.
    co_await MoveChainAsync(std::min(remaining, last));
    if (remaining <= last)
        co_return;
    ShowProduct(bought, product + 1 + last);
    TrackImpression({product + 1 + last});
    co_await bought.Play(EndlessPromoAnimation::Show);
}

// The handle is taken by value because the caller detaches this task: a coroutine keeps copies of
// its parameters, but not what references point to.
Task<> EndlessPromoMoveOffersPresenter::UnlockAndPulsePanel(Handle<EndlessPromoProductPanel> place)
{
    {
        auto block = Utilities::InputUtility::DisableEventSystem();
        co_await place->Play(Unlock);
    }
    co_await place->Play(Pulse);
}

// One after another they go where they belong now. The bought place, unseen, goes to the end at once.
Task<> EndlessPromoMoveOffersPresenter::MoveChainAsync(int count)
{
    for (int i = 0; i < count; ++i) {
        auto& place = *_movePlaces[i];
        if (place.HasAnimationSound)
            _audioService->TryPlay(SoundId(CommonSounds::TubeWhoosh).ToString());
        // The tween below hands over plain time, so the curve alone shapes the movement; clamping
        // its value keeps the panel between start and home.
        float duration = place.AnimationCurve.LastTime();
        auto start = place.GetNode().Rect().Position, home = _homes[i];
        Tweens::Value(0.f, duration, duration,
                      [=, &place](float time) {
                          float done = std::clamp(place.AnimationCurve.Evaluate(time), 0.f, 1.f);
                          place.GetNode().Rect().Position = Lerp(start, home, done);
                      })
            .Ease(Ease::Linear)
            .Owner(place);
        co_await Delay(duration + place.DelayToStartAnimation, DestroyToken());
    }
    _movePlaces.back()->GetNode().Rect().Position = _homes.back();
}

void EndlessPromoMoveOffersPresenter::TrackImpression(const std::vector<int>& products) const
{
    std::vector<std::string> ids;
    for (int product : products)
        ids.push_back(AllProducts()[product]->Id);
    TellSdk([&] { Orbisk::OrbiskManager::TrackProductsImpression(Campaign()->Type, std::move(ids)); });
}

// ---- In any order

std::string EndlessPromoStaticOffersPresenter::FindProblem(const Orbisk::ICampaignWithCreative& campaign)
{
    std::set<std::string> ids;
    for (auto& product : AllProducts())
        if (!ids.insert(product->Id).second)
            return product->Id + " is there twice";
    if (std::ssize(ids) > EndlessPromoPowerOfTwoProcessor::MostProducts)
        return fmt::format("{} has more than {} products", campaign.Name,
                           EndlessPromoPowerOfTwoProcessor::MostProducts);
    return EndlessPromoBundleBase::FindProblem(campaign);
}

bool EndlessPromoStaticOffersPresenter::IsPurchased(int product, int step) const
{
    return EndlessPromoPowerOfTwoProcessor::IsPurchased(product, step);
}

void EndlessPromoStaticOffersPresenter::OnPlaceClicked(int place)
{
    // Unlike in the other two, a tap isn't dropped because a purchase is being played;
    // ShowProgress plays the new one after it.
    if (CanBuy(place))
        Buy(place);
}

Task<> EndlessPromoStaticOffersPresenter::OnVisualUpdatedAsync(int product)
{
    Places()[product]->ShowTaken();
    return Places()[product]->Play(Purchased);
}

// ---- One after another

std::string EndlessPromoOrderOpenPresenter::FindProblem(const Orbisk::ICampaignWithCreative& campaign)
{
    Utilities::BoxedValue setting;
    if (CampaignExtensions::TryGetAttribute(campaign, Constants::DelayCloseAfterGettingProduct, setting)) {
        auto delay = setting.As<std::shared_ptr<const Utilities::BoxedMap>>();
        int step = 0, seconds = 0;
        if (!delay || !Utilities::DictionaryExtensions::TryGetValue(**delay, Constants::ProductId, step) ||
            !Utilities::DictionaryExtensions::TryGetValue(**delay, Constants::TimeSec, seconds))
            return fmt::format("{} has to hold {} and {}", Constants::DelayCloseAfterGettingProduct,
                               Constants::ProductId, Constants::TimeSec);
        if (seconds > LongestCloseDelay)
            return fmt::format("{}: nobody waits longer than {} seconds", Constants::DelayCloseAfterGettingProduct,
                               LongestCloseDelay);
        // The step counts products from 1, as it is compared with product + 1: product_id 2 and
        // time_sec 5 mean five seconds from showing the purchase of the second product.
        _delayAfterPurchase = {step, seconds};
    }
    return EndlessPromoBundleBase::FindProblem(campaign);
}

void EndlessPromoOrderOpenPresenter::OnPlaceClicked(int place)
{
    // The record can be ahead of what is shown, so a place that still looks locked might already
    // pass CanBuy; taps are dropped until the places have caught up.
    if (IsActiveProcessUpdate())
        return;
    if (CanBuy(place))
        Buy(place);
    else
        PressLock(*Places()[place]);
}

Task<> EndlessPromoOrderOpenPresenter::OnVisualUpdatedAsync(int product)
{
    int next = product + 1;
    // Detached, so that the countdown starts with the animations and doesn't hold them up.
    if (_delayAfterPurchase && _delayAfterPurchase->Step == next)
        Detach(ShowCloseButtonsAfter(static_cast<float>(_delayAfterPurchase->Seconds)));
    Places()[product]->ShowTaken();
    std::vector<Task<>> animations{Places()[product]->Play(Purchased)};
    if (next < std::ssize(AllProducts())) {
        _audioService->TryPlay(SoundId(CommonSounds::UnlockEffect).ToString());
        animations.push_back(Places()[next]->Play(Unlock));
    }
    co_await WhenAll(std::move(animations));
}

} // namespace Corvanne::Core

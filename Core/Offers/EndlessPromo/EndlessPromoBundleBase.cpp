/*
 * Keeps the places of an endless promo in step with the profile's record. TakeCampaign has to
 * succeed first, as it sets the record and the offer that the other steps read. From then on two
 * numbers matter: CurrentStep, what the player has, and _shownStep, what the panel has played.
 * ArgumentsUpdated, Update and hiding go through FollowProgress, which plays the difference until
 * the two agree. Derived classes can decide what a step means, which place shows a product and how
 * a purchase looks.
 */
#include "Core/Offers/EndlessPromo/EndlessPromoBundleBase.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Money/Purchases/PurchasesService.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoProgressPanel.hpp"
#include "Core/Offers/StepOffers/StepOfferProcessor.hpp"

#include <fmt/format.h>

namespace Corvanne::Core {

EndlessPromoBundleBase::EndlessPromoBundleBase() { TrackAllProductsImpression = false; }

// ---- What the campaign says

// Whatever is wrong has to be found before the player pays.
std::string EndlessPromoBundleBase::TakeCampaign(const Orbisk::ICampaignWithCreative& campaign)
{
    // An empty result means success. The order counts: the controls are checked before Places()
    // casts to them by reference, and the offer exists before AllProducts() and FindProblem read
    // it.
    if (!dynamic_cast<EndlessPromoCreativeControls*>(&Controls()))
        return "The bundle has no EndlessPromoCreativeControls";
    _record = StepOfferProcessor::FindRecord(*_profile, campaign);
    if (!_record)
        return fmt::format("The offer {} is over", campaign.Name);
    try {
        _offer.emplace(campaign);
    } catch (const std::invalid_argument& problem) {
        return problem.what();
    }
    for (auto& product : AllProducts())
        if (!dynamic_cast<const Orbisk::BonusProduct*>(product.get()) &&
            !dynamic_cast<const Orbisk::RewardProduct*>(product.get()) &&
            !dynamic_cast<const Orbisk::InAppProduct*>(product.get()))
            return fmt::format("{} can't be sold here", product->Id);
    if (auto elements = Controls().Get<Orbisk::UniversalElementsContainer>())
        _progressPanel =
            elements->TryGetElement<EndlessPromoProgressPanel>(EndlessPromoConstants::ProgressBarComponent);
    return FindProblem(campaign);
}

std::string EndlessPromoBundleBase::FindProblem(const Orbisk::ICampaignWithCreative& campaign)
{
    if (AllProducts().size() <= Places().size())
        return {};
    return fmt::format("The bundle has too few places for the {} products of {}", AllProducts().size(), campaign.Name);
}

EndlessPromoCreativeControls& EndlessPromoBundleBase::EndlessPromoControls() const
{
    return dynamic_cast<EndlessPromoCreativeControls&>(Controls());
}

// ---- What is seen

void EndlessPromoBundleBase::ArgumentsUpdated()
{
    CreativePanel::ArgumentsUpdated();
    Detach(FollowProgress());
}

void EndlessPromoBundleBase::Initialize()
{
    BundleCreativePanel::Initialize();
    // What is won flies to its counter when the panel no longer stands before it.
    _disposers += _refills->TemporaryDisableRefill();
}

void EndlessPromoBundleBase::DeInitialize()
{
    BundleCreativePanel::DeInitialize();
    _refills->UpdateAllRefillTarget();
}

Task<> EndlessPromoBundleBase::HideWithResultAsync(CreativeResult result)
{
    // The wait below may last for several animations, so the close buttons stop answering first.
    for (auto& button : _closeButtons)
        button->Interactable = false;
    co_await FollowProgress();
    co_await DoActionBeforeHideWithResult();
    co_await BundleCreativePanel::HideWithResultAsync(result);
}

void EndlessPromoBundleBase::Update()
{
    BundleCreativePanel::Update();
    // An open attempt or a purchase being played holds this back; a step that comes in meanwhile
    // is caught up with later.
    if (State() == PanelState::Show && !_isBuying && !IsActiveProcessUpdate() && _shownStep != CurrentStep())
        Detach(CatchUp());
}

// A purchase was approved while the panel stood.
Task<> EndlessPromoBundleBase::CatchUp()
{
    co_await FollowProgress();
    for (int product = 0; product < std::ssize(AllProducts()); ++product)
        if (!IsPurchased(product, _shownStep))
            co_return;
    Hide();
}

Task<> EndlessPromoBundleBase::FollowProgress()
{
    // Callers share the running task, so two runs don't overlap; a step that arrives meanwhile is
    // picked up by the loop in ShowProgress.
    if (!IsActiveProcessUpdate())
        _following = ShowProgress();
    return _following;
}

Task<> EndlessPromoBundleBase::ShowProgress()
{
    if (_shownStep < 0) {
        _shownStep = CurrentStep();
        if (_progressPanel && _offer->StageHolder)
            _progressPanel->Initialize(*_offer, _record->Progress);
        else if (_progressPanel)
            _progressPanel->GetNode().SetActive(false);
        OnVisualInitialize();
    }
    while (_shownStep != CurrentStep()) {
        // _shownStep moves on before the animations start, so one that throws is logged and passed
        // over instead of being tried again without end. With 2 shown and 4 in the record,
        // ShowPurchases gets (2, 4) and plays products 2 and 3 under the default IsPurchased.
        int before = std::exchange(_shownStep, CurrentStep());
        try {
            co_await ShowPurchases(before, _shownStep);
        } catch (const OperationCancelled&) {
            throw; // the panel is gone
        } catch (...) {
            Log::Exception(std::current_exception(), "A purchase of " + Campaign()->Name); // it is the player's already
        }
    }
}

Task<> EndlessPromoBundleBase::ShowPurchases(int before, int now)
{
    // The bar starts to fill first and runs alongside the products; it is awaited last, so that
    // the step ends when both are done.
    auto filling =
        _progressPanel && _offer->StageHolder ? _progressPanel->SetProgress(_record->Progress) : FinishedTask();
    for (int product = 0; product < std::ssize(AllProducts()); ++product)
        if (IsPurchased(product, now) && !IsPurchased(product, before))
            co_await OnVisualUpdatedAsync(product);
    co_await filling;
}

void EndlessPromoBundleBase::OnVisualInitialize()
{
    for (int i = 0; i < std::ssize(Places()); ++i) {
        auto& place = *Places()[i];
        // Places beyond the last product are switched off; the default FindProblem has ruled out
        // the opposite case.
        place.GetNode().SetActive(i < std::ssize(AllProducts()));
        if (!place.GetNode().IsActive())
            continue;
        ShowProduct(place, i);
        bool isTaken = IsPurchased(i, CurrentStep());
        if (isTaken)
            place.ShowTaken();
        using enum EndlessPromoAnimation;
        Detach(place.Play(isTaken ? Purchased : CanBuy(i) ? Unlock : Lock, true));
    }
}

void EndlessPromoBundleBase::ShowProduct(EndlessPromoProductPanel& place, int product)
{
    place.SetupPlace(AllProducts()[product], *_record);
    place.FillRewards(EndlessPromoControls().RewardTemplates);
    if (_progressPanel)
        _progressPanel->UpdateProductPlace(place.GetNode(), *AllProducts()[product]);
}

// ---- Selling

const EndlessPromoProductPanel* EndlessPromoBundleBase::PlaceSelling(const std::string& productId) const
{
    // Goes by what is shown, not by what is already bought, and finds nothing before the first
    // showing. In a chain A, B, A with one step shown, the first A counts as purchased, so asking
    // for A leads to product 2.
    for (int product = 0; _shownStep >= 0 && product < std::ssize(AllProducts()); ++product)
        if (AllProducts()[product]->Id == productId && !IsPurchased(product, _shownStep))
            return PlaceOf(product);
    return nullptr;
}

void EndlessPromoBundleBase::SetupProducts()
{
    for (int place = 0; place < std::ssize(Places()); ++place)
        _disposers += Places()[place]->ButtonViewComponent->Button->Clicked().Subscribe([=, this] {
            if (!_isBuying)
                OnPlaceClicked(place);
        });
}

void EndlessPromoBundleBase::Buy(int product)
{
    // Set before the click is passed on, so that further taps are dropped until AttemptEnded
    // clears it.
    _isBuying = true;
    OnProductClicked(AllProducts()[product]);
}

void EndlessPromoBundleBase::PressLock(EndlessPromoProductPanel& place)
{
    // It begins anew with each tap: nobody can wait for its end.
    place.AnimatorViewComponent->SetTrigger(Utilities::EnumName(EndlessPromoAnimation::PressLock));
    for (auto sound : {CommonSounds::DefaultClick, CommonSounds::LockedClick})
        _audioService->TryPlay(SoundId(sound).ToString());
}

} // namespace Corvanne::Core

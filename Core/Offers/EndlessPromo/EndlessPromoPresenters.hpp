#pragma once

#include "Core/Offers/EndlessPromo/EndlessPromoBundleBase.hpp"

namespace Corvanne::Core {

// A chain: the places show the next products, of which the first can be had. Then its place leaves, the others move up,
// and it comes back at the end with a further product.
class EndlessPromoMoveOffersPresenter : public EndlessPromoBundleBase {
protected:
    std::string FindProblem(const Orbisk::ICampaignWithCreative& campaign) override;
    const EndlessPromoProductPanel* PlaceOf(int product) const override;
    void OnVisualInitialize() override;
    Task<> OnVisualUpdatedAsync(int product) override;
    void OnPlaceClicked(int place) override;

    // The one whose product can be had.
    const EndlessPromoProductPanel& FirstPlace() const { return *_movePlaces.front(); }

private:
    Task<> UnlockAndPulsePanel(Handle<EndlessPromoProductPanel> place);
    Task<> MoveChainAsync(int count);
    void TrackImpression(const std::vector<int>& products) const;

    std::vector<Handle<EndlessPromoMoveProductPanel>> _movePlaces; // as they stand now
    std::vector<Vector2> _homes;
};

// Products that can be had in any order.
class EndlessPromoStaticOffersPresenter final : public EndlessPromoBundleBase {
protected:
    std::string FindProblem(const Orbisk::ICampaignWithCreative& campaign) override;
    bool IsPurchased(int product, int step) const override;
    bool CanBuy(int product) const override { return !IsPurchased(product, CurrentStep()); }
    Task<> OnVisualUpdatedAsync(int product) override;
    void OnPlaceClicked(int place) override;
};

// Products that open one after another, each on a place of its own.
class EndlessPromoOrderOpenPresenter final : public EndlessPromoBundleBase {
protected:
    std::string FindProblem(const Orbisk::ICampaignWithCreative& campaign) override;
    Task<> OnVisualUpdatedAsync(int product) override;
    void OnPlaceClicked(int place) override;

private:
    // After so many purchases the player can't leave for a while.
    struct CloseDelay {
        int Step, Seconds;
    };
    std::optional<CloseDelay> _delayAfterPurchase;
};

} // namespace Corvanne::Core

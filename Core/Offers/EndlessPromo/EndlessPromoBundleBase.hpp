#pragma once

#include "Core/Offers/Bundle/BundleCreativePanel.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoOffer.hpp"
#include "Core/Offers/EndlessPromo/EndlessPromoProductPanel.hpp"

namespace Corvanne::Core {

class EndlessPromoProgressPanel;
class RefillService;

// The base of offers that sell one product after another, each from a place of its own. The places show how far the
// player has come, and once the profile has moved on they play what was bought: what is seen always follows what is
// already the player's.
class EndlessPromoBundleBase : public BundleCreativePanel {
public:
    bool DoNotCloseOnCampaignEnd() const override { return true; }
    void SetNormalState() override { _isBuying = true; } // a retry, too
    void AttemptEnded() override { _isBuying = false; }
    // The last purchase is shown before the end.
    Task<> HideWithResultAsync(CreativeResult result) override;
    void Update() override;
    // The place from which the product is had now; null if there is none. A chain may sell one product several times.
    const EndlessPromoProductPanel* PlaceSelling(const std::string& productId) const;

protected:
    EndlessPromoBundleBase();
    void ArgumentsUpdated() override;
    void Initialize() override;
    void DeInitialize() override;
    std::string TakeCampaign(const Orbisk::ICampaignWithCreative& campaign) override;
    void SetupProducts() override;

    // ---- What a kind of offer decides
    // Why the campaign can't be shown; empty if it can.
    virtual std::string FindProblem(const Orbisk::ICampaignWithCreative& campaign);
    virtual bool IsPurchased(int product, int step) const { return product < step; }
    virtual bool CanBuy(int product) const { return product == CurrentStep(); }
    // Where a product is seen; null if it isn't.
    virtual const EndlessPromoProductPanel* PlaceOf(int product) const { return Places()[product]; }
    // Shows all places as they are now, on the panel that is still hidden. If nothing else is said, each product has
    // its own.
    virtual void OnVisualInitialize();
    // Plays the purchase of a product.
    virtual Task<> OnVisualUpdatedAsync(int product) = 0;
    virtual void OnPlaceClicked(int place) = 0;
    virtual Task<> DoActionBeforeHideWithResult() { return FinishedTask(); }

    void ShowProduct(EndlessPromoProductPanel& place, int product);
    void Buy(int product);
    // Says no to a tap.
    void PressLock(EndlessPromoProductPanel& place);

    EndlessPromoCreativeControls& EndlessPromoControls() const;
    const std::vector<Handle<EndlessPromoProductPanel>>& Places() const
    {
        return EndlessPromoControls().EndlessPromoProductPanels;
    }
    const Orbisk::ProductList& AllProducts() const { return _offer->Products; }
    int CurrentStep() const { return _record->CurrentStep; }
    int ShownStep() const { return _shownStep; } // what is seen may still have to catch up
    // Whether a purchase is being shown.
    bool IsActiveProcessUpdate() const { return !_following.IsFinished(); }

private:
    Task<> FollowProgress();
    Task<> ShowProgress();
    Task<> ShowPurchases(int before, int now);
    Task<> CatchUp();

    std::optional<EndlessPromoOffer> _offer;
    BundleDataModel* _record = nullptr;
    Handle<EndlessPromoProgressPanel> _progressPanel;
    int _shownStep = -1;
    Task<> _following = FinishedTask(); // one at a time
    bool _isBuying = false;
    Need<RefillService> _refills{this};
};

} // namespace Corvanne::Core

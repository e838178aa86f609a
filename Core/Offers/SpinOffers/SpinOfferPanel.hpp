#pragma once

#include "Core/Base/Profile/BundleDataModel.hpp"
#include "Core/Offers/Bundle/BundleCreativePanel.hpp"
#include "Core/Offers/Bundle/BundleViews.hpp"
#include "Core/Offers/SpinOffers/SpinStep.hpp"

#include <set>

namespace Corvanne::Core {

class CommonConfig;
class RefillService;

// The base of offers in which each purchase is one spin. It shows the step in hand and sells it, and once the profile
// has moved on it plays the spin that led there: what is seen always follows what is already the player's.
class SpinOfferPanel : public BundleCreativePanel {
public:
    SpinOfferPanel();

    bool DoNotCloseOnCampaignEnd() const override { return true; }
    void SetNormalState() override { _isBuying = true; } // a retry, too
    void AttemptEnded() override { _isBuying = false; }
    // The last spin comes before the end.
    Task<> HideWithResultAsync(CreativeResult result) override;

protected:
    // What the button says where it has one text for everything.
    struct ButtonKeys {
        const char* Free;
        const char* Sold;
    };
    SpinOfferPanel(const char* stepsAttribute, ButtonKeys buttonKeys);

    void ArgumentsUpdated() override { Detach(FollowProgress()); }
    void Initialize() override;
    void DeInitialize() override;
    std::string TakeCampaign(const Orbisk::ICampaignWithCreative& campaign) override;

    // ---- What an offer decides
    // Why the step can't be shown; empty if it can.
    virtual std::string FindProblem(const SpinStep& step, const Orbisk::ProductDef& product) const = 0;
    // The first that is shown.
    virtual int FirstStep() const { return _record->CurrentStep; }
    virtual int CountRewards(const Orbisk::ProductDef& product) const;
    virtual void ShowStep() = 0;
    // Plays the spin of the step in hand. False if the offer is over with it.
    virtual Task<bool> Spin() = 0;
    virtual void ShowEnd() {}
    virtual ButtonViewComponent& SpinButton() const = 0;
    virtual ExtraPanelsViewComponent* SpinButtonExtras() const = 0;
    virtual Button* CloseButton() const = 0; // null in a screen that the Back key alone closes
    // What is sold: the product with the reward alone that the spin will win.
    virtual Orbisk::ProductPtr MakeSoldProduct() const;

    void OnSpinClick();
    // A spin that was paid for waits a moment first.
    Task<> WaitBeforeSpin(float seconds) const;
    // Names what the spin has won and brings it to the middle, from where it flies to its counter.
    Task<> ShowPrize(Vector3 place, Vector3 middle);
    // The label's first text is the form of all that follow.
    void FillFormat(Label& label, const std::vector<Utilities::BoxedValue>& arguments);
    // Gives the rewards their pictures and numbers, and marks those that are taken.
    void ShowRewards(const std::vector<Handle<RewardViewComponent>>& views) const;

    const SpinStep& Step() const { return _steps[_shownStep]; }
    const Orbisk::ProductDef& StepProduct() const { return *_product; }
    const BundleDataModel& Record() const { return *_record; }

private:
    Task<> FollowProgress();
    Task<> ShowProgress();
    void SetUpStep(int index);
    Task<bool> PlaySpin();
    Task<> CatchUp();

    void SetUsable(bool isUsable) const;
    void TellOfEmptyPlaces(std::size_t prizes, std::size_t places) const;

    // ---- The button
    void SetupButton();
    void ShowButtonText(std::string_view slot, const std::string& text, bool isCounter = false);
    void ShowPrice(const std::string& price);

    const char* const _stepsAttribute;
    const ButtonKeys _buttonKeys;
    std::vector<SpinStep> _steps;
    BundleDataModel* _record = nullptr;
    int _shownStep = -1;
    Orbisk::ProductPtr _product; // of that step
    Task<> _following;           // one at a time
    bool _isBuying = false;
    Disposables _untilNextStep;
    mutable std::set<std::string> _toldOf;  // products with too few prizes
    Subscription _refillHold;               // a reward that flew to its counter before the spin would tell what is won
    std::map<Label*, std::string> _formats; // the first texts of labels whose text is a format
    Need<CommonConfig> _config{this};
    Need<RefillService> _refills{this};
};

} // namespace Corvanne::Core

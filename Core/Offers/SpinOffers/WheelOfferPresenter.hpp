#pragma once

#include "Core/Offers/SpinOffers/SpinOfferPanel.hpp"
#include "Core/Offers/SpinOffers/WheelOfferViews.hpp"

namespace Corvanne::Core {

class AnalyticsService;

// A wheel of fortune, wooden at first and then perhaps golden: whoever turns it gets what it stops at.
class WheelOfferPresenter final : public SpinOfferPanel {
public:
    WheelOfferPresenter();

protected:
    void CollectCloseButtons() override;
    void TimerUpdate() override;
    void SetupProducts() override;

    std::string FindProblem(const SpinStep& step, const Orbisk::ProductDef& product) const override;
    void ShowStep() override;
    Task<bool> Spin() override;
    void ShowEnd() override;
    ButtonViewComponent& SpinButton() const override { return *_design->WheelButton; }
    Button* CloseButton() const override { return _design->CloseButton; }
    ExtraPanelsViewComponent* SpinButtonExtras() const override { return _design->WheelButtonExtraPanelsView; }

private:
    WheelOfferCreativeControls& Wheels() const;
    WheelOfferPanel* FindDesign(const std::string& name) const;
    void ChangeDesign(WheelOfferPanel& next);
    Task<> PlayChange(Handle<WheelOfferPanel> previous, Handle<WheelOfferPanel> next) const;

    Handle<WheelOfferPanel> _design; // that is seen
    Need<AnalyticsService> _analytics{this};
};

} // namespace Corvanne::Core

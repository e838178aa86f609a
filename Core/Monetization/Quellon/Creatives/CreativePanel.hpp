#pragma once

#include "Core/App/Haptics/VibrationService.hpp"
#include "Core/Monetization/Quellon/QuellonService.hpp"
#include "Core/UI/Panels/Popup.hpp"

namespace Corvanne::Core {

enum class CreativeResult { Closed, ClosedByUser };

// The base of every popup that shows a campaign. It sells nothing itself: it tells which product the player chose, and
// the campaign client does the rest.
class CreativePanel : public PopupWithArguments<CampaignHandle, CreativeResult> {
public:
    using Result = CreativeResult;
    const Subject<const Orbisk::ProductDef&>& OnBuyProductClicked() const { return _onBuyProductClicked; }

    const Orbisk::ProductList& Products() const { return Arguments.Products; }
    const std::map<std::string, std::string>& Parameters() const { return Arguments.Parameters; }

    // The chosen product could not be had for want of a connection.
    virtual void SetNoInternetState() { _vibration->PerformHaptic(HapticType::Warning); }

protected:
    void HideByCloseButton() override { HideWithResult(Result::ClosedByUser); }

    Subject<const Orbisk::ProductDef&> _onBuyProductClicked;

private:
    Need<VibrationService> _vibration{this};
};

} // namespace Corvanne::Core

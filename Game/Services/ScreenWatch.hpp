#pragma once

#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Money/Wallet/RefillService.hpp"
#include "Core/Offers/PurchaseMade/PurchaseMadeHandler.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelHelper.hpp"

namespace Corvanne::Pimbrel {

// What can lie over a screen. The tutorial's bubble isn't a popup here, and counts only where it is named.
enum class OnScreen {
    Popups = 1,
    Bubble = 2,
    Refills = 4, // rewards on their way to their counters
    Purchases = 8,
    Campaigns = 16,
    Everything = Popups | Refills | Purchases | Campaigns
};
constexpr OnScreen operator|(OnScreen a, OnScreen b)
{
    return static_cast<OnScreen>(static_cast<int>(a) | static_cast<int>(b));
}

// Knows whether the screen is free. Whoever asks names what counts for them.
class ScreenWatch final : public Object {
public:
    bool IsFree(OnScreen what) const;
    // False if the token is cancelled before.
    Task<bool> WaitUntilFree(std::stop_token token, OnScreen what) const;

private:
    Need<Core::PanelHelper> _panels{this};
    Need<Core::IPanel<>*, "TutorialPanel"> _bubble{this};
    Need<Core::RefillService> _refill{this};
    Need<Core::PurchaseMadeHandler> _purchases{this};
    Need<Core::QuellonService> _quellon{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Base/Modules/NavigationService.hpp"
#include "Core/Money/Campaigns/CampaignResult.hpp"
#include "Core/Money/Purchases/PurchaseInfo.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Flows/Task.hpp"

#include <stop_token>

namespace Corvanne::Core {

class AnalyticsService;
class CampaignAds;
class CommonProfile;
class DeepLinkCampaignsService;
class ErrorPanel;
class ProfileService;
class PurchaseHandler;
class PurchasesService;
class QuellonCampaigns;
class QuellonConfig;
class VibrationService;
struct ErrorModel;
template <class TPanel>
class IPanel;

// Gets the player one product of a campaign, as its kind says: sells it, plays a video for it, gives it away, or goes
// where it leads. When the answer is there, the player has what was promised.
class ProductRunner final : public Object {
public:
    // The token cancels a wait for an advertisement, never a purchase that has begun. Whatever became of a payment, the
    // player has read it: whoever sells tells them nothing more.
    Task<CampaignResult> PurchaseProduct(PurchaseInfo purchase, std::stop_token token = {});

private:
    Task<CampaignResult> Sell(PurchaseInfo purchase);
    // Whether the player wants to try again.
    Task<bool> Tell(ErrorModel notice);
    Task<CampaignResult> GiveBonus(PurchaseInfo purchase);
    Task<CampaignResult> ShareGame(PurchaseInfo purchase);
    void Grant(const PurchaseInfo& purchase);
    CampaignResult GoTo(const PurchaseInfo& purchase, const std::string& place); // in the game
    CampaignResult FollowLink(const PurchaseInfo& purchase, const std::string& address);

    Need<AnalyticsService> _analytics{this};
    Need<CampaignAds> _ads{this};
    Need<CommonProfile> _profile{this};
    Need<DeepLinkCampaignsService*> _links{this};
    Need<IPanel<ErrorPanel>*> _errorPanel{this};
    Need<QuellonCampaigns> _campaigns{this};
    Need<QuellonConfig> _config{this};
    Need<ProfileService> _profileService{this};
    Need<PurchaseHandler> _purchaseHandler{this};
    Need<PurchasesService> _purchases{this};
    Need<VibrationService> _vibration{this};
    Need<NavigationService::Request> _navigation{this};
};

} // namespace Corvanne::Core

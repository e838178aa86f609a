#pragma once

#include "Core/Money/Campaigns/CampaignHandle.hpp"
#include "Core/Money/Campaigns/CampaignResult.hpp"
#include "Core/Money/Purchases/PurchaseInfo.hpp"
#include "Core/Panels/Advertisement/IAdsMediator.hpp"
#include "Engine/Container/Need.hpp"

#include <stop_token>

namespace Corvanne::Core {

class AdsCountdownPanel;
class AnalyticsService;
class CommonProfile;
class NetworkService;
class Panel;
class ProfileService;
class PurchaseHandler;
class QuellonConfig;
class QuellonService;
class RewardLoadErrorPopup;
class Wallet;
struct IAppEventRelay;
template <class TPanel>
class IPanel;

// Shows the advertisements that campaigns ask for, and pays for the videos that pay.
class CampaignAds final : public Object {
public:
    // Applied when the reward was paid; Showed when it takes more videos; Declined when the player left. None: another
    // one is under way.
    Task<CampaignResult> PlayRewardedVideo(PurchaseInfo reward, std::stop_token token);
    // Whoever has paid to have none sees none.
    Task<CampaignResult> PlayInterstitial(CampaignHandle campaign, std::stop_token token);

    // Whether the player has paid to have none.
    bool IsFreeOfAds() const;

private:
    void Construct() override;
    using ShowOperation = decltype(&IAdsMediator::ShowRewardedVideoAsync);
    Task<AdLoadResult> LoadRewardedVideo(std::stop_token token);
    Task<AdLoadResult> LoadInterstitial(std::shared_ptr<const Orbisk::ISplashScreen> splash, std::stop_token token);
    Task<bool> Announce(std::shared_ptr<const Orbisk::ISplashScreen> splash); // false: the player said no
    Task<AdShowResult> Show(ShowOperation show, std::string placement, Orbisk::CampaignPtr campaign);
    CampaignResult Pay(const PurchaseInfo& reward);

    bool _isPlaying = false; // a rewarded video, until the player has read what became of it
    Disposables _disposers;

    Need<IAdsMediator> _mediator{this};
    Need<IAppEventRelay> _events{this};
    Need<NetworkService> _network{this};
    Need<AnalyticsService> _analytics{this};
    Need<QuellonConfig> _config{this};
    Need<QuellonService> _quellon{this};
    Need<CommonProfile> _profile{this};
    Need<ProfileService> _profileService{this};
    Need<PurchaseHandler> _purchases{this};
    Need<Wallet> _wallet{this};
    Need<IPanel<RewardLoadErrorPopup>*> _rewardError{this};
    Need<IPanel<Panel>*, "RewardLoaderPanel"> _rewardLoader{this};
    Need<IPanel<Panel>*, "InterLoaderPanel"> _interLoader{this};
    Need<IPanel<Panel>*, "InterInformPanel"> _interInform{this};
    Need<IPanel<AdsCountdownPanel>*, "InterCountdownPanel"> _interCountdown{this};
};

} // namespace Corvanne::Core

#pragma once

#include "CampaignSdk/LimitedTimeOfferBase.hpp"
#include "Core/Money/Campaigns/CampaignResult.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class CommonProfile;
struct ILocalizer;
class NetworkService;
class QuellonCampaigns;
class QuellonConfig;
class QuellonService;

// The badge of an offer: it counts down in the player's language, is marked until the offer has been opened, and a tap
// opens it.
class LimitedTimeOffer : public Orbisk::LimitedTimeOfferBase {
public:
    bool IsViewed(const Orbisk::LtoInfo& offer) const;
    void SetAsViewed(const Orbisk::LtoInfo& offer);

    static void Describe(MemberTable& table);

protected:
    void OnButtonClick() override { Detach(RequestCampaign()); }
    std::string GetFormattedTimer() override;
    bool CanUpdateDefaultView() override;
    void OfferAdded(const Orbisk::LtoInfo& offer) override;

    Task<> RequestCampaign();
    virtual void ProcessCampaignResult(CampaignResult result);

private:
    bool WasOpenedBefore(const Orbisk::LtoInfo& offer) const;
    bool IsAlertEnabled(const Orbisk::LtoInfo& offer) const;
    void SetAlert(bool visible);

    Handle<Node> _alertObject;
    Need<CommonProfile> _profile{this};
    Need<ILocalizer> _localizer{this};
    Need<NetworkService> _network{this};
    Need<QuellonCampaigns> _campaigns{this};
    Need<QuellonConfig> _config{this};
    Need<QuellonService> _service{this};
};

} // namespace Corvanne::Core

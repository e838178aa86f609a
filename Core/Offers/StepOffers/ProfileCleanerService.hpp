#pragma once

#include "CampaignSdk/Types/LtoInfo.hpp"
#include "Core/Base/Profile/CommonProfile.hpp"
#include "Core/Base/Services/Service.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne::Core {

class ConfigService;
class ProfileService;
class QuellonCampaigns;
class StepOfferProcessor;

// Keeps the progress of offers of several steps. It goes when the offer is finished, once nobody looks at it any more;
// what the end of the program interrupts is made up for at the next start. That of an offer which is only over stays,
// because nobody knows whether the clock is right, until it has come again some times.
class ProfileCleanerService final : public Service {
public:
    void ClearCacheForAsync(const std::string& infoId);
    // Offers may share a name. One that began before the end of the last one goes on with its progress; any other
    // begins anew, and each finds its own when it comes back.
    BundleDataModel& TurnTo(const Orbisk::LtoInfo& offer, const std::string& infoId);

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void ClearOldRounds();
    void CatchUp();
    Task<> ClearWhenHidden(std::string infoId, std::string screenId);
    void ClearCacheFor(const std::string& infoId);

    // A screen that is going may still look at its record.
    std::vector<std::map<std::string, BundleDataModel>::node_type> _removed;
    Need<Container> _container{this};
    Need<CommonProfile> _profile{this};
    Need<All<StepOfferProcessor>> _processors{this};
    Ready<ProfileService> _profileService{this};
    After<ConfigService, QuellonCampaigns> _after{this};
};

} // namespace Corvanne::Core

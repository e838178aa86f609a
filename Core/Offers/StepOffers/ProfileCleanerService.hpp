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
class QuellonService;
class StepOfferProcessor;

// Removes the progress of offers of several steps that are finished or over, once nobody looks at them any more. What
// the end of the program interrupts is made up for at the next start.
class ProfileCleanerService final : public Service {
public:
    void ClearCacheForAsync(const std::string& infoId);

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Task<> ClearEndedMeanwhile();
    Task<> ClearWhenHidden(std::string infoId, std::string screenId);
    void ClearCacheFor(const std::string& infoId);
    void OnWillLtoFinished(const Orbisk::LtoInfo& offer);

    // A screen that is going may still look at its record.
    std::vector<std::map<std::string, BundleDataModel>::node_type> _removed;
    Need<Container> _container{this};
    Need<CommonProfile> _profile{this};
    Need<QuellonService> _quellon{this};
    Need<All<StepOfferProcessor>> _processors{this};
    Ready<ProfileService> _profileService{this};
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core

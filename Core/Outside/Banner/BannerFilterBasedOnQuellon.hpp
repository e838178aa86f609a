#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Outside/Banner/IBannerAdFilter.hpp"

namespace Corvanne::Core {

class QuellonCampaigns;
class QuellonConfig;
class QuellonInitializer;

// There is a banner only while a campaign says so.
class BannerFilterBasedOnQuellon final : public Service, public IBannerAdFilter {
public:
    bool IsBannerAllowed() override;
    std::string LogTag() const override { return "Orbisk"; }

private:
    Need<QuellonConfig> _config{this};
    Need<QuellonCampaigns> _campaigns{this};
    After<QuellonInitializer> _after{this};
};

} // namespace Corvanne::Core

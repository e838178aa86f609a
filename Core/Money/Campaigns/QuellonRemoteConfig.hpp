#pragma once

#include "Core/Base/Config/CommonConfig.hpp"
#include "Core/Base/Config/IRemoteConfig.hpp"
#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Money/Campaigns/QuellonInitializer.hpp"

namespace Corvanne::Core {

// Remote values are the campaign SDK's features. The start waits for the first ones, but not for long.
class QuellonRemoteConfig final : public Service, public IRemoteConfig {
public:
    const Subject<>& OnFeaturesUpdated() const override { return _featuresUpdated; }
    bool TryGetValue(std::string_view key, bool& value) const override;
    bool TryGetValue(std::string_view key, double& value) const override;
    // Lists and records are given as JSON.
    bool TryGetValue(std::string_view key, std::string& value) const override;

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Subject<> _featuresUpdated;
    Need<CommonConfig> _config{this};
    Ready<NetworkService> _network{this};
    After<QuellonInitializer, ConfigService> _after{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Core/App/Config/IRemoteConfig.hpp"
#include "Core/App/Services/Service.hpp"
#include "Utilities/Json.hpp"

namespace Corvanne::Core {

// Stands in for the makers' server: the remote values are those of the file RemoteConfig.json in the data folder, if
// there is one. It is read again whenever the player comes back to the game.
class LocalRemoteConfig final : public Service, public IRemoteConfig {
public:
    const Subject<>& OnFeaturesUpdated() const override { return _featuresUpdated; }
    bool TryGetValue(std::string_view key, bool& value) const override;
    bool TryGetValue(std::string_view key, double& value) const override;
    // Lists and records are given as JSON.
    bool TryGetValue(std::string_view key, std::string& value) const override;

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void Fetch();
    const Utilities::Json* Find(std::string_view key) const;

    Utilities::Json _features = Utilities::Json::object();
    Subject<> _featuresUpdated;
};

} // namespace Corvanne::Core

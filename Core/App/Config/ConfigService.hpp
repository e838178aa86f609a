#pragma once

#include "Core/App/Config/ConfigSection.hpp"
#include "Core/App/Services/Service.hpp"

#include <filesystem>

namespace Corvanne::Core {

// Fills every configuration section at the start. In development builds a section that was changed on the device wins
// over the game's own file.
class ConfigService final : public Service {
public:
    // The game's own section files among its assets.
    static constexpr auto PathInStreamingAssets = "Configs";
    // Where development builds keep changed sections; each version of the application has a folder of its own.
    static std::filesystem::path PathInPersistentData();

    void Construct(Engine::All<ConfigSection> configs) { _configs = std::move(configs); }

    const std::vector<ConfigSection*>& Sections() const { return _configs; }
    // For debug windows: keeps all present values for later starts of this version, or forgets them again.
    void SaveCurrentConfigOnDevice() const;
    void DeleteConfigsFromPersistentData() const;

    std::string LogTag() const override { return "Config"; }

protected:
    std::vector<RequireService> Requirements() const override;
    Engine::Task<> InitializeAsync(std::stop_token token) override;

private:
    std::vector<ConfigSection*> _configs;
};

} // namespace Corvanne::Core

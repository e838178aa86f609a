#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Core/Base/Services/Service.hpp"

#include <filesystem>

namespace Corvanne::Core {

struct ILoadingView;

// Fills every configuration section at the start. In development builds a section that was changed on the device wins
// over the game's own file.
class ConfigService final : public Service {
public:
    // The game's own section files among its assets.
    static constexpr auto PathInStreamingAssets = "Configs";
    // Where development builds keep changed sections; each version of the application has a folder of its own.
    static std::filesystem::path PathInPersistentData();

    const std::vector<ConfigSection*>& Sections() const { return *_configs; }
    // For debug windows: keeps all present values for later starts of this version, or forgets them again.
    void SaveCurrentConfigOnDevice() const;
    void DeleteConfigsFromPersistentData() const;

    bool Fills(const std::type_info& type) const override;
    std::string LogTag() const override { return "Config"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Need<All<ConfigSection>> _configs{this};
    After<ILoadingView> _after{this};
};

} // namespace Corvanne::Core

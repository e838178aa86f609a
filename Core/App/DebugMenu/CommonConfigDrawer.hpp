#pragma once

#include "Core/App/DebugMenu/ConfigSectionDrawer.hpp"
#include "Core/Base/Config/CommonConfig.hpp"

namespace Corvanne::Core {

// The shared settings, with everything that a wallet can hold, even what nobody has configured yet.
class CommonConfigDrawer final : public ConfigSectionDrawer<CommonConfig> {
public:
    bool Draw(Utilities::Prefs& prefs, CommonConfig& config) override;
};

} // namespace Corvanne::Core

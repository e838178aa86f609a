#include "CampaignSdk/Logging.hpp"

namespace Corvanne::Orbisk {

bool OrbiskManager::Logging::IsLoggingEnabled()
{
    Api("IsLoggingEnabled");
    return OrbiskLogger::IsLoggingEnabled();
}

// The plug-in's own lines never come while the SDK is silent.
void OrbiskManager::Logging::SetLoggingEnabled(bool enabled)
{
    auto& api = Api("IsLoggingEnabled");
    if (enabled == OrbiskLogger::IsLoggingEnabled())
        return;
    if (enabled)
        OrbiskLogger::SetLoggingEnabled(true);
    api.SetLoggingEnabled(enabled);
    OrbiskLogger::SetLoggingEnabled(enabled);
}

} // namespace Corvanne::Orbisk

/*
 * Passes the log switches on to OrbiskLogger, which holds them; the on/off switch needs a started
 * SDK, since it goes through Api, while the scopes can be set before the start.
 */
#pragma once

#include "CampaignSdk/OrbiskManager.hpp"
#include "CampaignSdk/Utils/OrbiskLogger.hpp"

namespace Corvanne::Orbisk {

// Switches what the SDK writes into the log. Errors are always written.
class OrbiskManager::Logging {
public:
    static bool IsLoggingEnabled();
    static void SetLoggingEnabled(bool enabled);

    static void EnableScope(std::string_view scope) { OrbiskLogger::EnableTag(scope); }
    static void DisableScope(std::string_view scope) { OrbiskLogger::DisableTag(scope); }
    static bool IsScopeActive(std::string_view scope) { return OrbiskLogger::IsTagActive(scope); }
    static const std::set<std::string, std::less<>>& GetActiveScopes() { return OrbiskLogger::GetActiveTags(); }

private:
    friend class OrbiskManager;
    // Run by EndSubscriptions, so on a reset and a shutdown alike.
    static void Reset() { OrbiskLogger::Reset(); }
};

} // namespace Corvanne::Orbisk

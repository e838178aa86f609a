/*
 * Writes each AppMetrica call to SentLog instead of sending it, with all records under one name.
 */
#include "Core/Outside/AppMetrica/LocalAppMetrica.hpp"

#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

namespace {

constexpr char AppMetrica[] = "AppMetrica";

} // namespace

// The key stays out of the file.
void LocalAppMetrica::Activate(const AppMetricaConfig& settings, bool)
{
    // One record named "start" holds the settings; the logging flag has no part in it.
    SentLog::Write(AppMetrica, {{"start",
                                 {{"exceptions", settings.ExceptionsReporting},
                                  {"session_timeout", settings.SessionTimeoutSec},
                                  {"location", settings.LocationTracking},
                                  {"first_activation_as_update", settings.HandleFirstActivationAsUpdate},
                                  {"statistics", settings.StatisticsSending}}}});
}

void LocalAppMetrica::ReportEvent(const std::string& name, const Utilities::NamedValues& params)
{
    SentLog::WriteEvent(AppMetrica, name, params);
}

void LocalAppMetrica::ReportUserProfile(const std::string& userId, const Utilities::NamedValues& attributes)
{
    // The id and the attributes go into one record, the attributes through JsonWriter first. An
    // empty set of attributes still leaves a record with the id.
    SentLog::Write(AppMetrica, {{"user", userId}, {"user_properties", Utilities::JsonWriter().Write(attributes)}});
}

} // namespace Corvanne::Core

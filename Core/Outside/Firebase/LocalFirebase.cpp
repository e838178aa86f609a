/*
 * Answers for the platform on this machine: events and user properties go to SentLog, and both ids
 * are the device id. SetConsent stores a flag in the preferences, which LogEvent and
 * SetUserProperties read at each call, so a refusal takes effect at once and lasts into later
 * runs.
 */
#include "Core/Outside/Firebase/LocalFirebase.hpp"

#include "Engine/Application.hpp"
#include "Engine/Preferences.hpp"
#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

namespace {

constexpr char Firebase[] = "Firebase";
// Holds the opposite of the consent: SetConsent(false) stores true here.
constexpr char DroppingKey[] = "Firebase.Dropping";

bool IsDropping() { return Preferences::GetBool(DroppingKey); }

} // namespace

Task<FirebaseStatus> LocalFirebase::CheckDependencies()
{
    return FinishedTask(_services->Failing.contains(Firebase) ? FirebaseStatus::UnavailableOther
                                                              : FirebaseStatus::Available);
}

void LocalFirebase::LogEvent(const std::string& name, const Utilities::NamedValues& params)
{
    if (!IsDropping())
        SentLog::WriteEvent(Firebase, name, params);
}

void LocalFirebase::SetUserProperties(const Utilities::NamedValues& properties)
{
    if (!IsDropping())
        SentLog::Write(Firebase, {{"user_properties", Utilities::JsonWriter().Write(properties)}});
}

void LocalFirebase::SetConsent(bool isGiven)
{
    auto signal = isGiven ? "granted" : "denied";
    // Written without asking IsDropping, so a refusal is on record too: false gives "denied" for
    // all four signals and a false "collection".
    SentLog::Write(Firebase, {{"consent",
                               {{"analytics_storage", signal},
                                {"ad_storage", signal},
                                {"ad_user_data", signal},
                                {"ad_personalization", signal}}},
                              {"collection", isGiven}});
    Preferences::SetBool(DroppingKey, !isGiven);
}

Task<std::string> LocalFirebase::InstanceId() { return FinishedTask(Application::DeviceId()); }
Task<std::string> LocalFirebase::MessagingToken() { return FinishedTask(Application::DeviceId()); }

} // namespace Corvanne::Core

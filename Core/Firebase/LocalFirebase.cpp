/*
 * Answers in Firebase's place from the device itself: events and user properties go to the sent
 * log, and each question gets a task that is already finished.
 */
#include "Core/Firebase/LocalFirebase.hpp"

#include "Engine/Application.hpp"
#include "Engine/SentLog.hpp"

namespace Corvanne::Core {

namespace {

constexpr char Name[] = "Firebase";

} // namespace

Task<FirebaseStatus> LocalFirebase::CheckDependencies()
{
    // With "Firebase" among the failing services the check itself succeeds but reports
    // UnavailableOther.
    return FinishedTask(_services->Failing.contains(Name) ? FirebaseStatus::UnavailableOther
                                                          : FirebaseStatus::Available);
}

void LocalFirebase::LogEvent(const std::string& name, const Utilities::NamedValues& params)
{
    SentLog::WriteEvent(Name, name, params);
}

void LocalFirebase::SetUserProperties(const Utilities::NamedValues& properties)
{
    SentLog::Write(Name, {{"user_properties", Utilities::JsonWriter().Write(properties)}});
}

// Both ids are the device id, so they equal each other.
Task<std::string> LocalFirebase::InstanceId() { return FinishedTask(Application::DeviceId()); }
Task<std::string> LocalFirebase::MessagingToken() { return FinishedTask(Application::DeviceId()); }

} // namespace Corvanne::Core

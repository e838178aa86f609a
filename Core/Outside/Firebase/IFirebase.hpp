#pragma once

#include "Engine/Flows/Task.hpp"
#include "Utilities/EnumTable.hpp"
#include "Utilities/NamedValues.hpp"

#include <string>

namespace Corvanne::Core {

// Whether the device has what the platform's services need.
enum class FirebaseStatus { Available, UnavailableDisabled, UnavailableOther };
constexpr auto EnumTable(FirebaseStatus) { return Utilities::OwnNames<FirebaseStatus>(); }

// The outside platform for analytics and messages from a server.
struct IFirebase {
    // Also mends what it can.
    virtual Task<FirebaseStatus> CheckDependencies() = 0;

    virtual void LogEvent(const std::string& name, const Utilities::NamedValues& params) = 0;
    virtual void SetUserProperties(const Utilities::NamedValues& properties) = 0;
    // Whether its analytics may keep and use anything. That holds for later runs, too; without it they drop all they
    // hear.
    virtual void SetConsent(bool isGiven) = 0;
    // The id by which its analytics know this installation.
    virtual Task<std::string> InstanceId() = 0;

    // The address for messages to this device. Throws std::runtime_error while there is none.
    virtual Task<std::string> MessagingToken() = 0;
    virtual void ReceiveMessages(bool isWanted) = 0;
    virtual ~IFirebase() = default;
};

} // namespace Corvanne::Core

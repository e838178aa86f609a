#pragma once

#include "Core/Outside/Firebase/IFirebase.hpp"
#include "Core/Outside/OutsideServices.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

// Stands in for the platform: writes down what it is told. No messages ever come.
class LocalFirebase final : public Object, public IFirebase {
public:
    Task<FirebaseStatus> CheckDependencies() override;
    void LogEvent(const std::string& name, const Utilities::NamedValues& params) override;
    void SetUserProperties(const Utilities::NamedValues& properties) override;
    void SetConsent(bool isGiven) override;
    Task<std::string> InstanceId() override;
    Task<std::string> MessagingToken() override;
    void ReceiveMessages(bool) override {}

private:
    Need<OutsideServices> _services{this};
};

} // namespace Corvanne::Core

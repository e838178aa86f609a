#pragma once

#include "Core/Outside/AppMetrica/IAppMetrica.hpp"
#include "Engine/Object.hpp"

namespace Corvanne::Core {

// Stands in for the service: writes down what it is told.
class LocalAppMetrica final : public Object, public IAppMetrica {
public:
    void Activate(const AppMetricaConfig& settings, bool isLogging) override;
    void ReportEvent(const std::string& name, const Utilities::NamedValues& params) override;
    void ReportUserProfile(const std::string& userId, const Utilities::NamedValues& attributes) override;
};

} // namespace Corvanne::Core

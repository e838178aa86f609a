#pragma once

#include "Core/App/Services/Service.hpp"

namespace Corvanne::Core {

class SystemView;

// Takes the first picture away as soon as the services that a start needs are ready.
class StaticLogoHider final : public Service {
public:
    void Construct(SystemView& systemView) { _systemView = &systemView; }

protected:
    std::vector<RequireService> Requirements() const override;
    Engine::Task<> InitializeAsync(std::stop_token token) override;

private:
    SystemView* _systemView = nullptr;
};

} // namespace Corvanne::Core

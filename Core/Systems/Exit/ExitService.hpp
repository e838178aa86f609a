#pragma once

#include "Core/App/Services/Service.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class NativeService;
struct IModuleHistory;
struct IPlatformNavigationStack;

// When nobody else wants the Back key, the player is asked whether to leave the game.
class ExitService final : public Service {
public:
    void Construct(Engine::Container& container, IPlatformNavigationStack& navigationStack,
                   IModuleHistory& moduleHistory, AnalyticsService& analyticsService, NativeService& nativeService);

    std::string LogTag() const override { return "ExitService"; }

protected:
    std::vector<RequireService> Requirements() const override;

private:
    void OnModuleLoaded();
    Engine::Task<> OnExitPopupAsync();

    Engine::Container* _container = nullptr;
    IPlatformNavigationStack* _navigationStack = nullptr;
    AnalyticsService* _analyticsService = nullptr;
    NativeService* _nativeService = nullptr;
    Engine::Subscription _firstModule;
    Engine::Subscription _backKey; // below everyone else's, for the whole run
};

} // namespace Corvanne::Core

#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class AnalyticsService;
class NativeService;
struct IModuleHistory;
struct IPlatformNavigationStack;

// When nobody else wants the Back key, the player is asked whether to leave the game.
class ExitService final : public Service {
public:
    void Construct() override;

    std::string LogTag() const override { return "ExitService"; }

protected:
private:
    void OnModuleLoaded();
    Task<> OnExitPopupAsync();

    Need<Container> _container{this};
    Need<IPlatformNavigationStack> _navigationStack{this};
    Need<AnalyticsService> _analyticsService{this};
    Ready<NativeService> _nativeService{this};
    Subscription _firstModule;
    Subscription _backKey; // below everyone else's, for the whole run
    Need<IModuleHistory> _moduleHistory{this};
};

} // namespace Corvanne::Core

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

private:
    Task<> OnExitPopupAsync();

    Need<Container> _container{this};
    Need<IPlatformNavigationStack> _navigationStack{this};
    Need<AnalyticsService> _analyticsService{this};
    Ready<NativeService> _nativeService{this};
    Subscription _modules;
    bool _isAnyModuleLoaded = false;
    Subscription _backKey; // from the start, so that it is below everyone else's
    Need<IModuleHistory> _moduleHistory{this};
};

} // namespace Corvanne::Core

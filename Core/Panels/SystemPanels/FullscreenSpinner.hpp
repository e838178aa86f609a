#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Panels/SystemView/SystemView.hpp"

namespace Corvanne::Core {

// Covers the screen with a spinner while work runs that the player has to wait for. All who need it share it: it comes
// with the first and goes with the last. Meanwhile the Back key does nothing.
class FullscreenSpinner final : public Service {
public:
    // The spinner stands as long as anybody keeps what this gives. Throws if it cannot be shown.
    Task<std::shared_ptr<Subscription>> ShowAsDisposable();

private:
    Task<> ShowSpin();
    void Release();

    Ready<SystemView> _systemView{this};
    Need<IPlatformNavigationStack> _navigationStack{this};
    Subscription _backButton;
    int _counter = 0;
};

} // namespace Corvanne::Core

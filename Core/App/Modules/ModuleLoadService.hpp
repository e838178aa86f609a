#pragma once

#include "Core/App/Modules/IModuleHistory.hpp"
#include "Core/App/Services/Service.hpp"
#include "Core/Systems/PlatformNavigationStack.hpp"

namespace Corvanne::Core {

// Keeps the Back key from reaching anything while one module gives way to the next.
class ModuleLoadService final : public Service {
public:
    void Construct() override;

protected:
    void Terminate() override;

private:
    Subscription _backKeyHold;
    Need<IPlatformNavigationStack> _navigationStack{this};
    Need<IModuleHistory> _moduleHistory{this};
};

} // namespace Corvanne::Core

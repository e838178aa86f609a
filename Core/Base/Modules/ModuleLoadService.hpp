#pragma once

#include "Core/Base/Device/PlatformNavigationStack.hpp"
#include "Core/Base/Modules/IModuleHistory.hpp"
#include "Core/Base/Services/Service.hpp"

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

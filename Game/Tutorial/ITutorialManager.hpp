#pragma once

namespace Corvanne::Pimbrel {

// Watches over one tutorial of the board. The session starts it with every board and ends it with the module.
struct ITutorialManager {
    virtual void Initialize() = 0;
    virtual void Dispose() = 0;
    virtual ~ITutorialManager() = default;
};

} // namespace Corvanne::Pimbrel

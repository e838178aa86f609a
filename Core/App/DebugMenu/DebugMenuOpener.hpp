#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Math/Vector.hpp"

namespace Corvanne::Core {

class DebugMenu;
class VersionPanel;

// Opens the debug menu: by F8, by three fingers that are held on the screen, by the version label, or by shaking the
// device, if that is switched on.
class DebugMenuOpener final : public Object, public IInitializable, public ITickable, public IDisposable {
public:
    static constexpr double HoldSeconds = 1.5;
    static constexpr float ShakeStrength = 2; // beyond the usual acceleration, in units of gravity

    void Initialize() override;
    void Tick() override;
    void Dispose() override { _disposables.Clear(); }

private:
    bool IsShaken();

    Need<DebugMenu> _debugMenu{this};
    Need<VersionPanel*> _versionPanel{this};
    double _lastTapTime = 0;
    Vector3 _usualAcceleration; // of about the last second
    Disposables _disposables;
};

} // namespace Corvanne::Core

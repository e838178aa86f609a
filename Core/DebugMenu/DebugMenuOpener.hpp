#pragma once

#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"

namespace Corvanne::Core {

class DebugMenu;
class VersionPanel;

// Opens the debug menu: by F8, by three fingers that are held on the screen, or by the version label.
class DebugMenuOpener final : public Object, public IInitializable, public ITickable, public IDisposable {
public:
    static constexpr double HoldSeconds = 1.5;

    void Initialize() override;
    void Tick() override;
    void Dispose() override { _disposables.Clear(); }

private:
    Need<DebugMenu> _debugMenu{this};
    Need<VersionPanel*> _versionPanel{this};
    double _lastTapTime = 0;
    Disposables _disposables;
};

} // namespace Corvanne::Core

#include "Core/DebugMenu/DebugMenuOpener.hpp"

#include "Core/DebugMenu/DebugMenu.hpp"
#include "Core/UI/SystemPanels/VersionPanel.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

void DebugMenuOpener::Initialize()
{
    _disposables += EventSystem::KeyUp().Subscribe([this](Key key) {
        if (key == Key::F8)
            _debugMenu->Open();
    });
    if (_versionPanel)
        _disposables += _versionPanel->OpenDebug().Clicked().Subscribe([this] { _debugMenu->Open(); });
}

void DebugMenuOpener::Tick()
{
    if (EventSystem::PrimaryWentDown())
        _lastTapTime = Time::Now();
    if (EventSystem::TouchCount() == 3 && Time::Now() > _lastTapTime + HoldSeconds)
        _debugMenu->Open();
    if (EventSystem::PrimaryWentUp())
        _lastTapTime = 0;
}

} // namespace Corvanne::Core

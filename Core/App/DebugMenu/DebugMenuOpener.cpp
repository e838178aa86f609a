#include "Core/App/DebugMenu/DebugMenuOpener.hpp"

#include "Core/App/DebugMenu/DebugMenu.hpp"
#include "Core/Panels/SystemPanels/VersionPanel.hpp"
#include "Engine/Input/Accelerometer.hpp"
#include "Engine/Input/EventSystem.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

void DebugMenuOpener::Initialize()
{
    _usualAcceleration = Accelerometer::Acceleration();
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
    if (IsShaken() && DebugMenu::DetectShakeEnabled())
        _debugMenu->Open();
}

bool DebugMenuOpener::IsShaken()
{
    auto acceleration = Accelerometer::Acceleration();
    _usualAcceleration = Lerp(_usualAcceleration, acceleration, 1 / 60.f);
    return (acceleration - _usualAcceleration).Length() >= ShakeStrength;
}

} // namespace Corvanne::Core

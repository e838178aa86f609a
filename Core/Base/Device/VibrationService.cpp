/*
 * Turns the meaning of a vibration into a preset number and a length for the device. The
 * components pass their own type to the service, which drops the call while it is inactive.
 * Callers count in milliseconds, the device in seconds.
 */
#include "Core/Base/Device/VibrationService.hpp"

#include "Core/Base/Profile/CommonProfile.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(HapticInvoker);
SCENE_COMPONENT(ButtonHapticInvoker);
SCENE_COMPONENT(Haptic);

namespace {

constexpr std::size_t RememberedPlays = 64;

} // namespace

int HapticTypeExtensions::ToNativeType(HapticType type)
{
    if (!Utilities::FindEnumEntry(type))
        throw std::out_of_range("type: there is no vibration " + Utilities::EnumName(type));
    // Presets count from 0: Selection, 1, becomes 0 and SoftImpact, 9, becomes 8, while None gives
    // -1.
    return static_cast<int>(type) - 1;
}

float SilentHapticDevice::Duration(int preset) const
{
    constexpr std::array seconds{0.02f, 0.09f, 0.13f, 0.22f, 0.03f, 0.05f, 0.08f, 0.03f, 0.06f};
    // An unknown preset, such as the -1 of None, lasts 0 seconds.
    return preset >= 0 && preset < std::ssize(seconds) ? seconds[static_cast<std::size_t>(preset)] : 0;
}

void SilentHapticDevice::Play(int preset, float seconds)
{
    // Dropping the oldest first keeps the list at 64 plays.
    if (Played.size() == RememberedPlays)
        Played.erase(Played.begin());
    Played.emplace_back(preset, seconds);
}

Task<> VibrationService::InitializeAsync(std::stop_token)
{
    Disposers() += _profile->Vibrations.Subscribe([this](bool on) { SetEnabled(on && Supported()); });
    co_return;
}

void VibrationService::SetEnabled(bool enabled)
{
    _active = enabled;
    _device->SetEnabled(enabled);
}

void VibrationService::Vibrate(HapticType type, std::optional<float> milliseconds)
{
    // None must end here, or the device would be asked to play preset -1.
    if (type == HapticType::None || !_active)
        return;
    // Without a given time, Selection on the silent device takes 20 ms, which goes out as 0.02 s.
    _device->Play(HapticTypeExtensions::ToNativeType(type), milliseconds.value_or(GetDuration(type)) / 1000);
}

float VibrationService::GetDuration(HapticType type) const
{
    return _device->Duration(HapticTypeExtensions::ToNativeType(type)) * 1000;
}

void HapticInvoker::Describe(MemberTable& table)
{
    table.Member("Type", &HapticInvoker::Type);
    table.Method("InvokeHaptic", &HapticInvoker::InvokeHaptic);
}

void ButtonHapticInvoker::Created()
{
    UntilDestroyed() += Require<Button>().Clicked().Subscribe([this] { InvokeHaptic(); });
}

void Haptic::Describe(MemberTable& table) { table.Member("Type", &Haptic::Type); }

void Haptic::Started()
{
    Log::Warning("Компонент Haptic скоро будет удалён. Используйте HapticInvoker: "
                 "привяжите InvokeHaptic к нажатию кнопки на том же объекте.");
    // A None is caught at the start, as it would otherwise pass silently at each click.
    if (Type == HapticType::None)
        throw std::logic_error("You have to set haptic type");
    UntilDestroyed() += Require<Button>().Clicked().Subscribe([this] { _vibration->PerformHaptic(Type); });
}

} // namespace Corvanne::Core

#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Engine/Scene/Node.hpp"

#include <optional>

namespace Corvanne::Core {

class CommonProfile;

// What a vibration says; the device has a pattern for each.
enum class HapticType {
    None,
    Selection,
    Success,
    Warning,
    Failure,
    LightImpact,
    MediumImpact,
    HeavyImpact,
    RigidImpact,
    SoftImpact
};
constexpr auto EnumTable(HapticType) { return Utilities::OwnNames<HapticType>(); }

struct HapticTypeExtensions {
    // The number of the device's pattern, -1 for None. Throws std::out_of_range for a value that isn't a HapticType.
    static int ToNativeType(HapticType type);
};

// The device's vibration: plays a pattern by its number, from 0, for a time in seconds.
struct IHapticDevice {
    virtual ~IHapticDevice() = default;
    virtual bool Supported() const = 0;
    virtual void SetEnabled(bool enabled) = 0;
    virtual float Duration(int preset) const = 0;
    virtual void Play(int preset, float seconds) = 0;
};

// A machine that cannot vibrate: it remembers what it was asked for, so that the game's asking can be looked at.
class SilentHapticDevice final : public Object, public IHapticDevice {
public:
    bool IsSupported = true;
    bool IsEnabled = false;
    std::vector<std::pair<int, float>> Played; // the latest ones

    bool Supported() const override { return IsSupported; }
    void SetEnabled(bool enabled) override { IsEnabled = enabled; }
    float Duration(int preset) const override;
    void Play(int preset, float seconds) override;
};

// Plays short vibrations by meaning, while the player's switch is on and the device can.
class VibrationService final : public Service {
public:
    bool Enabled() const { return _active; }
    void SetEnabled(bool enabled);
    bool Supported() const { return _device->Supported(); }
    void PerformHaptic(HapticType type) { Vibrate(type, {}); }
    void PerformVibrate(HapticType type, std::int64_t milliseconds) { Vibrate(type, static_cast<float>(milliseconds)); }
    void Vibrate(HapticType type, std::optional<float> milliseconds);
    float GetDuration(HapticType type) const; // milliseconds

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    Ready<CommonProfile> _profile{this};
    Need<IHapticDevice> _device{this};
    bool _active = false;
};

// Vibrates for a screen when it is asked to.
class HapticInvoker : public Component {
public:
    HapticType Type = HapticType::LightImpact;
    void InvokeHaptic() { _vibration->PerformHaptic(Type); }
    static void Describe(MemberTable& table);

private:
    Need<VibrationService> _vibration{this};
};

// Vibrates at every click of the button on the same node.
class ButtonHapticInvoker : public HapticInvoker {
public:
    void Created() override;
};

// What old screens have in place of a ButtonHapticInvoker. It still works, and asks in the log to be replaced.
class Haptic final : public Component {
public:
    HapticType Type = HapticType::LightImpact;
    void Started() override;
    static void Describe(MemberTable& table);

private:
    Need<VibrationService> _vibration{this};
};

} // namespace Corvanne::Core

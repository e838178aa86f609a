#pragma once

#include "Core/Base/Device/INativeWrapper.hpp"
#include "Engine/Application.hpp"

namespace Corvanne::Core {

// An operating system with fixed answers and room for everything. Tests change what they care about.
class MoqNativeWrapper : public INativeWrapper {
public:
    static constexpr int DefaultFreeRam = -1;
    static constexpr int DefaultFreeMemorySpace = 10000;

    void ShowGdpr(NativeGdprDialog) override {}
    void OpenMemorySettings() override {}
    std::string GetUserPreferenceString(std::string_view, std::string_view fallback) const override
    {
        return std::string(fallback);
    }
    int GetFreeRam() const override { return DefaultFreeRam; }
    int GetFreeMemorySpace() const override { return DefaultFreeMemorySpace; }
    void Quit() override { Application::Quit(); }
};

} // namespace Corvanne::Core

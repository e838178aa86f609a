#pragma once

#include "Core/Base/Device/INativeWrapper.hpp"

namespace Corvanne::Core {

// Asks the desktop system that the game runs on.
class DesktopNativeWrapper final : public INativeWrapper {
public:
    // Throws: there is no such dialog, and a question that nobody sees would hold up the start for ever.
    void ShowGdpr(NativeGdprDialog dialog) override;
    void OpenMemorySettings() override;
    std::string GetUserPreferenceString(std::string_view key, std::string_view fallback) const override;
    int GetFreeRam() const override;
    int GetFreeMemorySpace() const override;
    void Quit() override;
};

} // namespace Corvanne::Core

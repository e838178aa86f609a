#pragma once

#include "Core/Base/Device/INativeWrapper.hpp"
#include "Core/Base/Services/Service.hpp"

#include <memory>

namespace Corvanne::Core {

// The way to the operating system for all other services. The wrapper behind it can be replaced.
class NativeService final : public Service, public INativeWrapper {
public:
    std::unique_ptr<INativeWrapper> Wrapper; // empty until the service has started

    void ShowGdpr(NativeGdprDialog dialog) override { Wrapper->ShowGdpr(std::move(dialog)); }
    void OpenMemorySettings() override { Wrapper->OpenMemorySettings(); }
    std::string GetUserPreferenceString(std::string_view key, std::string_view fallback) const override
    {
        return Wrapper->GetUserPreferenceString(key, fallback);
    }
    int GetFreeRam() const override { return Wrapper->GetFreeRam(); }
    int GetFreeMemorySpace() const override { return Wrapper->GetFreeMemorySpace(); }
    void Quit() override { Wrapper->Quit(); }

protected:
    Task<> InitializeAsync(std::stop_token token) override;
};

} // namespace Corvanne::Core

#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Corvanne::Core {

// The question about terms and privacy as a dialog of the system's own. Both answers may come on any thread.
struct NativeGdprDialog {
    std::string Title, Message, PlayLabel, MoreLabel;
    std::function<void()> PlayClicked;
    std::function<void(const std::string& link)> LinkClicked;
};

// The few things that the game asks of the operating system itself.
struct INativeWrapper {
    virtual void ShowGdpr(NativeGdprDialog dialog) = 0;
    virtual void OpenMemorySettings() = 0; // where the player can free storage
    virtual std::string GetUserPreferenceString(std::string_view key, std::string_view fallback) const = 0;
    virtual int GetFreeRam() const = 0;         // bytes, at most what an int holds
    virtual int GetFreeMemorySpace() const = 0; // megabytes of storage
    virtual void Quit() = 0;
    virtual ~INativeWrapper() = default;
};

} // namespace Corvanne::Core

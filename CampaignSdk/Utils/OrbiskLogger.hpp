#pragma once

#include <array>
#include <atomic>
#include <exception>
#include <functional>
#include <set>
#include <string>
#include <string_view>

namespace Corvanne::Orbisk {

// The parts of the SDK whose log lines can be switched on by themselves.
struct LoggingScope {
    static constexpr std::string_view Lto = "LTO", Scheduler = "Scheduler", Storage = "Storage", Content = "Content",
                                      Features = "Features", Analytics = "Analytics", Network = "Network";
    static constexpr std::array<std::string_view, 7> IterateScopes()
    {
        return {Lto, Scheduler, Storage, Content, Features, Analytics, Network};
    }
};

// The SDK's voice in the log. Any thread may write; errors and exceptions are always written.
class OrbiskLogger {
public:
    // One logger serves all parts, whatever the tag.
    static OrbiskLogger& Get(std::string_view tag = {});

    static bool IsLoggingEnabled() { return _isLoggingEnabled; }
    static void SetLoggingEnabled(bool enabled) { _isLoggingEnabled = enabled; }
    static void EnableTag(std::string_view tag) { _enabledTags.emplace(tag); }
    static void DisableTag(std::string_view tag);
    static bool IsTagActive(std::string_view tag) { return _enabledTags.contains(tag); }
    static const std::set<std::string, std::less<>>& GetActiveTags() { return _enabledTags; }
    static void Reset() { _enabledTags.clear(); }

    // These exist only in builds with ORBISK_VERBOSE_LOGGING.
    void Log(std::string_view message) const { LogIf(true, message); }
    void LogIf(bool condition, std::string_view message) const;
    void LogWarning(std::string_view message) const;

    void LogError(std::string_view message) const;
    void LogException(std::exception_ptr failure) const;

private:
    static inline std::atomic<bool> _isLoggingEnabled = false;
    static inline std::set<std::string, std::less<>> _enabledTags;
};

} // namespace Corvanne::Orbisk

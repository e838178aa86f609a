#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace Corvanne {

// Small settings by name, kept in one file from one run to the next. Changes are saved at the end of the frame. A value
// of another type than the one asked for counts as missing.
class Preferences {
public:
    // Reads the file; the application does so once at its start. Until then nothing is saved.
    static void Open(std::filesystem::path file);

    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static bool GetBool(std::string_view key, bool fallback = false);
    static std::string GetText(std::string_view key, std::string_view fallback = {});
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetBool(std::string_view key, bool value);
    static void SetText(std::string_view key, std::string_view value);

    static bool Has(std::string_view key);
    static void Delete(std::string_view key);
    static void DeleteAll();
    // At once, if anything has changed.
    static void Save();
    // While it is held, nothing is saved: what belongs together must not be half saved. What has waited is saved at its
    // end.
    static void Hold(bool isHeld);
};

} // namespace Corvanne

/*
 * Stores settings in the engine's preferences under a prefix, a dot and the caller's key. The
 * object holds nothing but the prefix, so two with equal prefixes see the same entries, and each
 * read asks the preferences anew.
 */
#pragma once

#include "Engine/Math/Vector.hpp"
#include "Engine/Preferences.hpp"

#include <string>
#include <string_view>

namespace Corvanne::Utilities {

// Settings of the debug tools, kept from one run to the next under names that begin with the tool's own.
class Prefs {
public:
    explicit Prefs(std::string prefix) : _prefix(std::move(prefix)) {}
    // The parent's whole prefix is copied in, so the parent need not live on. "Audio" under a
    // parent "Debug" gives "Debug.Audio", and the key "Volume" is then kept as
    // "Debug.Audio.Volume".
    Prefs(std::string_view prefix, const Prefs& parent) : _prefix(parent.GetKey(prefix)) {}

    int GetInt(std::string_view key, int otherwise = 0) const { return Preferences::GetInt(GetKey(key), otherwise); }
    float GetFloat(std::string_view key, float otherwise = 0) const
    {
        return Preferences::GetFloat(GetKey(key), otherwise);
    }
    std::string GetString(std::string_view key, std::string_view otherwise = {}) const
    {
        return Preferences::GetText(GetKey(key), otherwise);
    }
    bool GetBool(std::string_view key, bool otherwise = false) const;
    Vector2 GetVector2(std::string_view key, Vector2 otherwise = {}) const;
    Vector3 GetVector3(std::string_view key, Vector3 otherwise = {}) const;

    void SetInt(std::string_view key, int value) { Preferences::SetInt(GetKey(key), value); }
    void SetFloat(std::string_view key, float value) { Preferences::SetFloat(GetKey(key), value); }
    void SetString(std::string_view key, std::string_view value) { Preferences::SetText(GetKey(key), value); }
    void SetBool(std::string_view key, bool value);
    void SetVector2(std::string_view key, Vector2 value);
    void SetVector3(std::string_view key, Vector3 value);

    // Takes the key as given, as DeleteKey does. A boolean or vector is found only by its parts,
    // such as "open.b" or "place.x".
    bool HasKey(std::string_view key) const { return Preferences::Has(GetKey(key)); }
    void DeleteKey(std::string_view key) { Preferences::Delete(GetKey(key)); }

private:
    std::string GetKey(std::string_view key) const { return _prefix + "." + std::string(key); }
    std::string _prefix;
};

} // namespace Corvanne::Utilities

/*
 * Splits booleans and vectors into single numbers, each stored under the key with a suffix for its
 * part. A missing part falls back to the same part of the default, and a Vector3 shares its x and
 * y entries with a Vector2 of the same key.
 */
#include "SceneUtilities/Prefs.hpp"

namespace Corvanne::Utilities {

namespace {

std::string Part(std::string_view key, const char* part) { return std::string(key) + part; }

} // namespace

// Only a stored 1 reads as true; other numbers read as false.
bool Prefs::GetBool(std::string_view key, bool otherwise) const { return GetInt(Part(key, ".b"), otherwise) == 1; }
void Prefs::SetBool(std::string_view key, bool value) { SetInt(Part(key, ".b"), value); }

Vector2 Prefs::GetVector2(std::string_view key, Vector2 otherwise) const
{
    return {GetFloat(Part(key, ".x"), otherwise.x), GetFloat(Part(key, ".y"), otherwise.y)};
}

Vector3 Prefs::GetVector3(std::string_view key, Vector3 otherwise) const
{
    return {GetVector2(key, otherwise.Flat()), GetFloat(Part(key, ".z"), otherwise.z)};
}

void Prefs::SetVector2(std::string_view key, Vector2 value)
{
    SetFloat(Part(key, ".x"), value.x);
    SetFloat(Part(key, ".y"), value.y);
}

void Prefs::SetVector3(std::string_view key, Vector3 value)
{
    SetVector2(key, value.Flat());
    SetFloat(Part(key, ".z"), value.z);
}

} // namespace Corvanne::Utilities

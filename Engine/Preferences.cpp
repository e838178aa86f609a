/*
 * Keeps named settings as one JSON object in memory and writes them to one file. A setter stores
 * its value and, if that changed anything, marks the state and hooks a save into the late phase of
 * the frames; a write that succeeds unhooks it, a failed one leaves it to try again later. Getters
 * answer from memory. Open has to come first: it replaces the whole state, so values set before it
 * don't carry over.
 */
#include "Engine/Preferences.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"
#include "Utilities/BrokenFile.hpp"
#include "Utilities/Json.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne {

using Utilities::Json;

namespace {

constexpr double RetryPause = 10; // seconds after a failed write

struct PreferenceState {
    std::filesystem::path file;
    Json values = Json::object();
    bool changed = false;
    bool isHeld = false;
    double retryAt = 0;
    Subscription saving;
};

PreferenceState& ThePreferences()
{
    static PreferenceState state;
    return state;
}

void Changed()
{
    // The flag says that the hook is already in place, so many changes in one frame cost one
    // write.
    if (std::exchange(ThePreferences().changed, true))
        return;
    ThePreferences().saving = FrameLoop::Every(FramePhase::LateUpdate, [] {
        if (Time::UnscaledNow() >= ThePreferences().retryAt)
            Preferences::Save();
    });
}

// A file that can't be read would be in the way of the next one.
void BeginAnew(std::exception_ptr problem)
{
    try {
        Utilities::BrokenFile::SetAside(ThePreferences().file);
        Log::Exception(problem, "The preferences begin anew");
    } catch (const std::system_error&) {
        Log::Exception(problem, "The preferences can't be read");
    }
}

void Set(std::string_view key, Json value)
{
    auto& place = ThePreferences().values[std::string(key)];
    // JSON numbers compare across types: a stored 1 equals 1.0, yet GetInt takes only the first,
    // so the type is compared too. A new key starts as null and so differs from the value set.
    if (place == value && place.type() == value.type())
        return;
    place = std::move(value);
    Changed();
}

template <class T>
T Get(std::string_view key, T fallback, bool (Json::*isRight)() const noexcept)
{
    auto found = ThePreferences().values.find(std::string(key));
    return found != ThePreferences().values.end() && ((*found).*isRight)() ? found->template get<T>() : fallback;
}

} // namespace

void Preferences::Open(std::filesystem::path file)
{
    Save();
    // Values, flags and retry time start afresh before the read, so a read that yields nothing or
    // throws leaves an empty object.
    ThePreferences() = {std::move(file)};
    try {
        auto text = Utilities::SafeFile::Read(ThePreferences().file);
        if (!text)
            return;
        auto values = Utilities::ParseJson(*text, ThePreferences().file.string());
        if (!values.is_object())
            throw Utilities::JsonError(ThePreferences().file.string() + ": expected an object");
        ThePreferences().values = std::move(values);
    } catch (const std::exception&) {
        BeginAnew(std::current_exception());
    }
}

int Preferences::GetInt(std::string_view key, int fallback) { return Get(key, fallback, &Json::is_number_integer); }
float Preferences::GetFloat(std::string_view key, float fallback) { return Get(key, fallback, &Json::is_number); }
bool Preferences::GetBool(std::string_view key, bool fallback) { return Get(key, fallback, &Json::is_boolean); }
std::string Preferences::GetText(std::string_view key, std::string_view fallback)
{
    return Get(key, std::string(fallback), &Json::is_string);
}

void Preferences::SetInt(std::string_view key, int value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetBool(std::string_view key, bool value) { Set(key, value); }
void Preferences::SetText(std::string_view key, std::string_view value) { Set(key, value); }

bool Preferences::Has(std::string_view key) { return ThePreferences().values.contains(std::string(key)); }

void Preferences::Delete(std::string_view key)
{
    if (ThePreferences().values.erase(std::string(key)))
        Changed();
}

void Preferences::DeleteAll()
{
    if (ThePreferences().values.empty())
        return;
    ThePreferences().values.clear();
    Changed();
}

void Preferences::Save()
{
    auto& state = ThePreferences();
    if (!state.changed || state.isHeld)
        return;
    try {
        // Replacing bad UTF-8 keeps dump from throwing an error that the catch below doesn't take.
        // Without a path the write is skipped and the change still counts as settled.
        if (!state.file.empty())
            Utilities::SafeFile::Write(state.file,
                                       state.values.dump(4, ' ', false, Json::error_handler_t::replace) + "\n");
    } catch (const std::system_error&) {
        // A failure at 100 s sets 110. The hook waits until then, and as the old value is no
        // longer 0, a second failure stays out of the log. A direct Save doesn't wait.
        if (std::exchange(state.retryAt, Time::UnscaledNow() + RetryPause) == 0) // the first of these
            Log::Exception(std::current_exception(), "The preferences can't be saved now");
        return;
    }
    state.changed = false;
    state.retryAt = 0;
    state.saving.Dispose();
}

void Preferences::Hold(bool isHeld)
{
    // Holds aren't counted: a single false ends them, however often true was set.
    if (std::exchange(ThePreferences().isHeld, isHeld) && !isHeld)
        Save();
}

} // namespace Corvanne

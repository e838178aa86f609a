#include "Engine/Preferences.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Log.hpp"
#include "Engine/Time.hpp"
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
    double retryAt = 0;
    Subscription saving;
};

PreferenceState& State()
{
    static PreferenceState state;
    return state;
}

void Changed()
{
    if (std::exchange(State().changed, true))
        return;
    State().saving = FrameLoop::Every(FramePhase::LateUpdate, [] {
        if (Time::UnscaledNow() >= State().retryAt)
            Preferences::Save();
    });
}

// Kept beside the new one, for whoever wants to mend it.
void SetAside(const std::filesystem::path& file)
{
    auto broken = file;
    std::error_code error;
    std::filesystem::rename(file, broken += ".broken", error);
    if (error)
        Log::Warning(file.string() + " can't be set aside: " + error.message());
}

void Set(std::string_view key, Json value)
{
    auto& place = State().values[std::string(key)];
    if (place == value && place.type() == value.type())
        return;
    place = std::move(value);
    Changed();
}

template <class T>
T Get(std::string_view key, T fallback, bool (Json::*isRight)() const noexcept)
{
    auto found = State().values.find(std::string(key));
    return found != State().values.end() && ((*found).*isRight)() ? found->template get<T>() : fallback;
}

} // namespace

void Preferences::Open(std::filesystem::path file)
{
    Save();
    State() = {std::move(file)};
    try {
        auto text = Utilities::SafeFile::Read(State().file);
        if (!text)
            return;
        auto values = Utilities::ParseJson(*text, State().file.string());
        if (!values.is_object())
            throw Utilities::JsonError(State().file.string() + ": expected an object");
        State().values = std::move(values);
    } catch (const Utilities::JsonError&) {
        SetAside(State().file);
        Log::Exception(std::current_exception(), "The preferences begin anew");
    } catch (const std::system_error&) {
        Log::Exception(std::current_exception(), "The preferences can't be read");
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

bool Preferences::Has(std::string_view key) { return State().values.contains(std::string(key)); }

void Preferences::Delete(std::string_view key)
{
    if (State().values.erase(std::string(key)))
        Changed();
}

void Preferences::DeleteAll()
{
    if (State().values.empty())
        return;
    State().values.clear();
    Changed();
}

void Preferences::Save()
{
    auto& state = State();
    if (!state.changed)
        return;
    try {
        if (!state.file.empty())
            Utilities::SafeFile::Write(state.file,
                                       state.values.dump(4, ' ', false, Json::error_handler_t::replace) + "\n");
    } catch (const std::system_error&) {
        state.retryAt = Time::UnscaledNow() + RetryPause;
        return Log::Exception(std::current_exception(), "The preferences can't be saved now");
    }
    state.changed = false;
    state.retryAt = 0;
    state.saving.Dispose();
}

} // namespace Corvanne

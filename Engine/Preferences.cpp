#include "Engine/Preferences.hpp"

#include "Engine/Flows/FrameLoop.hpp"
#include "Engine/Log.hpp"
#include "Utilities/Json.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Engine {

using Utilities::Json;

namespace {

struct PreferenceState {
    std::filesystem::path file;
    Json values = Json::object();
    bool changed = false;
    Subscription saving;
};

PreferenceState& State()
{
    static PreferenceState state;
    return state;
}

void Changed()
{
    if (!std::exchange(State().changed, true))
        State().saving = FrameLoop::Every(FramePhase::LateUpdate, Preferences::Save);
}

void Set(std::string_view key, Json value)
{
    auto& place = State().values[std::string(key)];
    if (place == value && place.type() == value.type())
        return;
    place = std::move(value);
    Changed();
}

template<class T>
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
    auto text = Utilities::SafeFile::Read(State().file);
    if (!text)
        return;
    try {
        auto values = Utilities::ParseJson(*text, State().file.string());
        if (!values.is_object())
            throw Utilities::JsonError(State().file.string() + ": expected an object");
        State().values = std::move(values);
    } catch (const Utilities::JsonError&) {
        // Kept beside the new one, for whoever wants to mend it.
        auto broken = State().file;
        std::filesystem::rename(State().file, broken += ".broken");
        Log::Exception(std::current_exception(), "The preferences begin anew");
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
    if (!std::exchange(state.changed, false))
        return;
    state.saving.Dispose();
    if (!state.file.empty())
        Utilities::SafeFile::Write(state.file, state.values.dump(4, ' ', false, Json::error_handler_t::replace) + "\n");
}

} // namespace Corvanne::Engine

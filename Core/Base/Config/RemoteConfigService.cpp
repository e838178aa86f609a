/*
 * Copies remote values into those members of the sections that name a remote id, at the start and
 * again whenever the source reports an update. Update writes the present value as JSON and lets
 * its kind choose the way: flags, numbers and texts go through ReadRemote, while lists, records
 * and nulls go through UpdateFromJson. A section is told once per round, after its last member.
 * Takes checks a value against the same members without changing them.
 */
#include "Core/Base/Config/RemoteConfigService.hpp"

#include "Core/Base/Config/ConfigHelper.hpp"
#include "Core/Base/Config/ConfigService.hpp"

#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Core {

using namespace Utilities;

Task<> RemoteConfigService::InitializeAsync(std::stop_token)
{
    if (_remote) {
        _updates = _remote->OnFeaturesUpdated().Subscribe([this] { OnFeaturesUpdated(); });
        // Takes what the source holds already, without waiting for its next update.
        OnFeaturesUpdated();
    }
    return FinishedTask();
}

void RemoteConfigService::Terminate()
{
    _updates.Dispose();
    Service::Terminate();
}

void RemoteConfigService::OnFeaturesUpdated()
{
    for (auto section : _configs) {
        // Gathered with |=, which still calls Update for the members after the first change.
        bool changed = false;
        for (auto& member : section->Members().Members())
            if (!member.remoteId.empty() && (_isFirstFetch || member.remoteAlways))
                changed |= Update(*section, member);
        if (changed)
            section->OnConfigUpdated();
    }
    // The first round counts whatever it found: a member without remoteAlways keeps its value from
    // then on.
    _isFirstFetch = false;
}

namespace {

// Lists and records may come as texts, and go into them.
bool IsAlike(const Json& value, const Json& present)
{
    // Numbers pass for each other, so 3.5 is let through where 3 stands, but true is not.
    if (present.is_boolean() || present.is_number())
        return value.is_boolean() == present.is_boolean() && value.is_number() == present.is_number();
    // A list is refused where a record stands, and the other way round; a present null tells
    // nothing and lets everything through.
    return present.is_null() || value.is_string() || value.type() == present.type() ||
           (value.is_structured() && !present.is_structured());
}

} // namespace

bool RemoteConfigService::Takes(const std::string& name, const Json& value, JsonReader& reader) const
{
    for (auto section : _configs)
        for (auto& member : section->Members().Members()) {
            if (member.remoteId != name)
                continue;
            JsonWriter writer({.enumsAsText = true});
            auto present = member.type->write(member.In(section), writer);
            if (!IsAlike(value, present))
                reader.FailExpected("something like " + JsonText(present), value);
            // The loop also walks lists, with keys such as "0", and plain values, so the test for
            // an object must come before the look-up.
            for (auto& [part, content] : value.items())
                if (reader.rules.refuseUnknownKeys && member.type->members && value.is_object() &&
                    !member.type->members().Find(part))
                    reader.Attempt(part, [&] { reader.Fail("there is no member of this name"); });
            return true;
        }
    return false;
}

// True means that a value was read, even one equal to the old. Errors end here, so one bad member
// doesn't keep the others from their values.
bool RemoteConfigService::Update(ConfigSection& section, const MemberInfo& member)
{
    try {
        // The present value tells which kind of value the member takes.
        JsonWriter writer({.enumsAsText = true});
        auto current = member.type->write(member.In(&section), writer);
        // Null counts as primitive, hence the second test: it doesn't tell which kind of value to
        // ask for.
        if (!current.is_primitive() || current.is_null())
            return UpdateFromJson(member.In(&section), member, current);
        auto value = ReadRemote(member, current);
        if (!value)
            return false;
        JsonReader reader(member.remoteId);
        member.type->read(*value, member.In(&section), reader);
        return true;
    } catch (const std::exception& error) {
        LogException(std::make_exception_ptr(std::runtime_error(
            fmt::format("Failed to convert to {} ({})\n{}\n{}", TypeName(member.type->index), member.name,
                        TypeName(typeid(error)), ConfigHelper::WithoutContent(error.what())))));
        return false;
    }
}

// Lists and records come as texts that hold JSON. One that can't be read changes nothing, and is not worth a word.
bool RemoteConfigService::UpdateFromJson(void* value, const MemberInfo& member, const Json& current)
{
    std::string text;
    if (!_remote->TryGetValue(member.remoteId, text))
        return false;
    if (_jsonSerializer->TryDeserialize(text, *member.type, value))
        return true;
    // Update wrote current before the attempt, so reading it back undoes a half-done change.
    JsonReader reader(member.remoteId);
    member.type->read(current, value, reader); // it may have been filled in part
    return false;
}

std::optional<Json> RemoteConfigService::ReadRemote(const MemberInfo& member, const Json& current) const
{
    bool flag = false;
    double number = 0;
    std::string text;
    if (current.is_boolean())
        return _remote->TryGetValue(member.remoteId, flag) ? std::optional<Json>(flag) : std::nullopt;
    if (current.is_number()) {
        if (!_remote->TryGetValue(member.remoteId, number))
            return std::nullopt;
        // The source gives only doubles; for a whole number 2.9 becomes 2 and -2.9 becomes -2.
        return current.is_number_float() ? number : std::trunc(number);
    }
    return _remote->TryGetValue(member.remoteId, text) ? std::optional<Json>(text) : std::nullopt;
}

} // namespace Corvanne::Core

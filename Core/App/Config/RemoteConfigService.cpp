/*
 * Lays remote values over the configuration sections. For each member with a remote id that is
 * due, ReadRemote asks the source for the kind of value the member holds now, and Update writes
 * the answer into it. A section hears of it once, after all its members.
 */
#include "Core/App/Config/RemoteConfigService.hpp"

#include "Core/App/Config/ConfigHelper.hpp"
#include "Core/App/Config/ConfigService.hpp"

#include <cmath>
#include <fmt/format.h>

namespace Corvanne::Core {

using namespace Utilities;

void RemoteConfigService::Construct(Engine::All<ConfigSection> configs, IRemoteConfig* remote)
{
    _configs = std::move(configs);
    _remote = remote;
}

std::vector<RequireService> RemoteConfigService::Requirements() const
{
    // Waiting for ConfigService matters: if it filled the sections later, it would overwrite the
    // remote values.
    return {Requires<ConfigService>(), RequiresIfAny<IRemoteConfig>()};
}

Engine::Task<> RemoteConfigService::InitializeAsync(std::stop_token)
{
    if (_remote) {
        _updates = _remote->OnFeaturesUpdated().Subscribe([this] { OnFeaturesUpdated(); });
        // Called directly, because the source may have published before this subscription; the
        // values it has now would otherwise wait for its next change.
        OnFeaturesUpdated();
    }
    return Engine::FinishedTask();
}

void RemoteConfigService::Terminate()
{
    // The callback captures this, so it has to be gone before the service ends.
    _updates.Dispose();
    Service::Terminate();
}

void RemoteConfigService::OnFeaturesUpdated()
{
    for (auto section : _configs) {
        bool changed = false;
        for (auto& member : section->Members().Members())
            if (!member.remoteId.empty() && (_isFirstFetch || member.remoteAlways))
                changed |= Update(*section, member);
        // True as soon as one member was written, even if the remote value equals the old one.
        if (changed)
            section->OnConfigUpdated();
    }
    _isFirstFetch = false;
}

bool RemoteConfigService::Update(ConfigSection& section, const MemberInfo& member)
{
    try {
        JsonWriter writer({.enumsAsText = true});
        // The member is written out only to show its kind. With enums as text, an enum member asks
        // the source for a string, not a number.
        auto value = ReadRemote(member, member.type->write(member.In(&section), writer));
        if (!value)
            return false;
        JsonReader reader(member.remoteId);
        member.type->read(*value, member.In(&section), reader);
        return true;
    } catch (const std::exception& error) {
        LogException(std::make_exception_ptr(
            std::runtime_error(fmt::format("Failed to convert to {} ({})\n{}\n{}", Engine::TypeName(member.type->index),
                                           member.name, Engine::TypeName(typeid(error)),
                                           ConfigHelper::WithoutContent(error.what())))));
        // A failure stays with this member: it is logged, and the loop goes on with the next.
        return false;
    }
}

// The member's present value tells which kind of value it takes.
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
        // The source gives numbers as double; for a whole-number member the fraction is cut
        // towards zero, so 2.9 becomes 2 and -2.9 becomes -2.
        return current.is_number_float() ? number : std::trunc(number);
    }
    if (!_remote->TryGetValue(member.remoteId, text))
        return std::nullopt;
    if (current.is_string())
        return text;
    // Parses without exceptions: malformed text counts as no remote value and isn't logged here.
    auto parsed = Json::parse(text, nullptr, false);
    return parsed.is_discarded() ? std::nullopt : std::optional(std::move(parsed));
}

} // namespace Corvanne::Core

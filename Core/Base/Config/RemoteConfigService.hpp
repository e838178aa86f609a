#pragma once

#include "Core/Base/Config/ConfigSection.hpp"
#include "Core/Base/Config/IJsonSerializer.hpp"
#include "Core/Base/Config/IRemoteConfig.hpp"
#include "Core/Base/Services/Service.hpp"

#include <optional>

namespace Corvanne::Core {

class ConfigService;

// Overwrites members of configuration sections with remote values: all that have a remote id at the start, and later
// only those that always follow.
class RemoteConfigService final : public Service {
public:
    // For code that reads remote values itself; null without a source.
    IRemoteConfig* Implementation() const { return _remote; }
    // Whether a member follows the remote value of this name. The reader fails at a value that the member can't take.
    bool Takes(const std::string& name, const Utilities::Json& value, Utilities::JsonReader& reader) const;
    std::string LogTag() const override { return "RemoteConfig"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;
    void Terminate() override;

private:
    void OnFeaturesUpdated();
    bool Update(ConfigSection& section, const Utilities::MemberInfo& member);
    bool UpdateFromJson(void* value, const Utilities::MemberInfo& member, const Utilities::Json& current);
    std::optional<Utilities::Json> ReadRemote(const Utilities::MemberInfo& member,
                                              const Utilities::Json& current) const;

    Ready<IRemoteConfig*> _remote{this};
    Need<IJsonSerializer> _jsonSerializer{this};
    Need<All<ConfigSection>> _configs{this};
    Subscription _updates;
    bool _isFirstFetch = true;
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core

#pragma once

#include "Core/App/Config/ConfigSection.hpp"
#include "Core/App/Config/IRemoteConfig.hpp"
#include "Core/App/Serializers/IJsonSerializer.hpp"
#include "Core/App/Services/Service.hpp"

#include <optional>

namespace Corvanne::Core {

// Overwrites members of configuration sections with remote values: all that have a remote id at the start, and later
// only those that always follow.
class RemoteConfigService final : public Service {
public:
    void Construct(Engine::All<ConfigSection> configs, IJsonSerializer& jsonSerializer, IRemoteConfig* remote);

    // For code that reads remote values itself; null without a source.
    IRemoteConfig* Implementation() const { return _remote; }
    std::string LogTag() const override { return "RemoteConfig"; }

protected:
    std::vector<RequireService> Requirements() const override;
    Engine::Task<> InitializeAsync(std::stop_token token) override;
    void Terminate() override;

private:
    void OnFeaturesUpdated();
    bool Update(ConfigSection& section, const Utilities::MemberInfo& member);
    bool UpdateFromJson(void* value, const Utilities::MemberInfo& member, const Utilities::Json& current);
    std::optional<Utilities::Json> ReadRemote(const Utilities::MemberInfo& member,
                                              const Utilities::Json& current) const;

    IRemoteConfig* _remote = nullptr;
    IJsonSerializer* _jsonSerializer = nullptr;
    std::vector<ConfigSection*> _configs;
    Engine::Subscription _updates;
    bool _isFirstFetch = true;
};

} // namespace Corvanne::Core

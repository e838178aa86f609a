#include "CampaignSdk/LocalServer/KnownFeature.hpp"

#include <map>

namespace Corvanne::Orbisk {

namespace {

std::map<std::string, KnownFeature::Check>& Features()
{
    static std::map<std::string, KnownFeature::Check> features;
    return features;
}

} // namespace

KnownFeature::KnownFeature(std::string name, Check check) { Features()[std::move(name)] = check; }

KnownFeature::Check KnownFeature::Find(const std::string& name)
{
    auto found = Features().find(name);
    return found == Features().end() ? nullptr : found->second;
}

} // namespace Corvanne::Orbisk

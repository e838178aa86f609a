/*
 * Keeps one check for each feature name, and turns a missing member into a message about a
 * misspelt one.
 */
#include "CampaignSdk/LocalServer/KnownFeature.hpp"

#include <map>

namespace Corvanne::Orbisk {

namespace {

std::map<std::string, KnownFeature::Check>& Features()
{
    // Made at the first call, so KnownFeature constants in other files can register however early
    // they are set up.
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

void KnownFeature::FailMissing(const Utilities::Json& json, Utilities::JsonReader& reader, const std::string& mistake,
                               bool (*isKnown)(std::string_view name), const char* unknown)
{
    for (auto& [name, value] : json.items())
        if (json.is_object() && !isKnown(name)) {
            // Fail doesn't return, so the first unknown name is told alone, and the mistake itself
            // only when all names are known.
            Utilities::JsonReader::Step step(reader, name);
            reader.Fail(unknown);
        }
    reader.Fail(mistake);
}

} // namespace Corvanne::Orbisk

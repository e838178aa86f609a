/*
 * Answers lookups from a JSON file held in memory. Fetch replaces the whole object and publishes
 * only if it differs, and each TryGetValue succeeds only when the key exists with a fitting type;
 * otherwise the caller's value stays untouched.
 */
#include "Core/App/Config/LocalRemoteConfig.hpp"

#include "Engine/Application.hpp"
#include "Utilities/SafeFile.hpp"

namespace Corvanne::Core {

using namespace Utilities;

Task<> LocalRemoteConfig::InitializeAsync(std::stop_token)
{
    Fetch();
    AddDisposer(Application::Focus().SubscribeChanges([this](bool focus) {
        if (focus)
            Fetch();
    }));
    return FinishedTask();
}

void LocalRemoteConfig::Fetch()
{
    try {
        auto path = Application::DataFolder() / "RemoteConfig.json";
        // If there is nothing to read, an empty object takes its place, so values of an earlier
        // fetch disappear.
        auto features = ParseJson(SafeFile::Read(path).value_or("{}"), path.string());
        if (!features.is_object())
            throw JsonError(path.string() + ": expected an object");
        // The new object is stored before the comparison with the old one, so subscribers already
        // see it. A parse error above leaves the old values in place.
        if (std::exchange(_features, features) != features)
            _featuresUpdated.Publish();
    } catch (const std::exception& problem) {
        LogError(problem.what());
    }
}

// The pointer leads into _features and must not be kept beyond the next Fetch.
const Json* LocalRemoteConfig::Find(std::string_view key) const
{
    auto found = _features.find(std::string(key));
    return found == _features.end() ? nullptr : &*found;
}

bool LocalRemoteConfig::TryGetValue(std::string_view key, bool& value) const
{
    auto feature = Find(key);
    if (!feature || !feature->is_boolean())
        return false;
    value = feature->get<bool>();
    return true;
}

bool LocalRemoteConfig::TryGetValue(std::string_view key, double& value) const
{
    auto feature = Find(key);
    if (!feature || !feature->is_number())
        return false;
    value = feature->get<double>();
    return true;
}

bool LocalRemoteConfig::TryGetValue(std::string_view key, std::string& value) const
{
    auto feature = Find(key);
    if (!feature || !(feature->is_string() || feature->is_structured()))
        return false;
    // A text is given without quotes, a record such as {"a":1} as JSON text; numbers and booleans
    // were refused above.
    value = feature->is_string() ? feature->get<std::string>() : JsonText(*feature);
    return true;
}

} // namespace Corvanne::Core

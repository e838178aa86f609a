#pragma once

#include "CampaignSdk/OrbiskManager.hpp"

namespace Corvanne::Orbisk {

// Settings that the makers change after a release, by name and kind; see IFeatures.
class OrbiskManager::Features {
public:
    // On the main thread. May be heard before the SDK starts.
    static const CrossThreadEvent<>& OnFeaturesUpdated() { return _onFeaturesUpdated; }
    static bool IsCurrentFeaturesParsed() { return Source("IsCurrentFeaturesParsed")->IsCurrentFeaturesParsed(); }

    static bool TryGetBool(std::string_view name, bool& value) { return Source("TryGetBool")->TryGetBool(name, value); }
    static bool TryGetNumber(std::string_view name, double& value)
    {
        return Source("TryGetNumber")->TryGetNumber(name, value);
    }
    static bool TryGetString(std::string_view name, std::string& value)
    {
        return Source("TryGetString")->TryGetString(name, value);
    }
    static bool GetBool(std::string_view name) { return Source("GetBool")->GetBool(name); }
    static double GetNumber(std::string_view name) { return Source("GetNumber")->GetNumber(name); }
    static std::string GetString(std::string_view name) { return Source("GetString")->GetString(name); }

private:
    friend class OrbiskManager;
    static void Initialize();
    static void Reset();
    static void Follow(); // the platform may exchange its source
    static std::shared_ptr<IFeatures> Source(const char* caller) { return Api(caller).Features(); }

    static inline CrossThreadEvent<> _onFeaturesUpdated;
    static inline std::weak_ptr<IFeatures> _followed;
    static inline Subscription _updates, _watch;
};

} // namespace Corvanne::Orbisk

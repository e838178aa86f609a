/*
 * Passes lookups of remote values on to the campaign SDK and republishes its update event. Without
 * a started SDK each lookup answers false.
 */
#include "Core/Money/Campaigns/QuellonRemoteConfig.hpp"

#include "CampaignSdk/Features.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

using Features = Orbisk::OrbiskManager::Features;

namespace {

bool IsStarted() { return Orbisk::OrbiskManager::Initialized(); }

} // namespace

Task<> QuellonRemoteConfig::InitializeAsync(std::stop_token token)
{
    if (!IsStarted())
        co_return; // whoever failed to start the SDK has said why
    AddDisposer(Features::OnFeaturesUpdated().Subscribe([this] { _featuresUpdated.Publish(); }));
    auto end = Time::UnscaledNow() + _config->RemoteConfigTimeout;
    // Whichever comes first ends the wait: parsed values, a lost network or the deadline. With a
    // timeout of 5 begun at 100, it is over at 105 at the latest.
    auto isOver = [&] {
        return Features::IsCurrentFeaturesParsed() || !_network->IsNetworkReachable() || Time::UnscaledNow() >= end;
    };
    co_await WaitUntil(isOver, token);
    // Missing values don't fail the start; lookups ask the SDK each time and find whatever arrives
    // later.
    if (!Features::IsCurrentFeaturesParsed())
        LogError("There are no remote values yet");
}

bool QuellonRemoteConfig::TryGetValue(std::string_view key, bool& value) const
{
    return IsStarted() && Features::TryGetBool(key, value);
}
bool QuellonRemoteConfig::TryGetValue(std::string_view key, double& value) const
{
    return IsStarted() && Features::TryGetNumber(key, value);
}
bool QuellonRemoteConfig::TryGetValue(std::string_view key, std::string& value) const
{
    return IsStarted() && Features::TryGetString(key, value);
}

} // namespace Corvanne::Core

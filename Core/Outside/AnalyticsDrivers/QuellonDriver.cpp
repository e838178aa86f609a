/*
 * Passes events and three player properties on to OrbiskManager. Until that is initialized, both
 * are dropped, not kept.
 */
#include "Core/Outside/AnalyticsDrivers/QuellonDriver.hpp"

#include "CampaignSdk/GameState.hpp"
#include "Core/Money/Campaigns/QuellonInitializer.hpp"

namespace Corvanne::Core {

using Orbisk::OrbiskManager;

void QuellonDriver::SendEvent(const std::string& name, const AnalyticsParams& params)
{
    if (OrbiskManager::Initialized())
        OrbiskManager::TrackCustomEvent(name, params.ToValues());
}

void QuellonDriver::SetUserProperties(const Utilities::NamedValues& properties)
{
    if (!OrbiskManager::Initialized())
        return;
    // Each property is looked up by itself: one that is absent leaves the SDK's value as it was,
    // and names other than the three are ignored.
    if (auto mode = properties.Find(GameModeKey))
        OrbiskManager::GameState::SetGameMode(mode->ToText().value_or(""));
    // A level that can't be read as an int counts as 0.
    if (auto level = properties.Find(LevelKey))
        OrbiskManager::GameState::SetGameLevel(level->To<int>().value_or(0));
    if (auto level = properties.Find(MaxLevelKey))
        OrbiskManager::GameState::SetGameMaxLevel(level->To<int>().value_or(0));
}

} // namespace Corvanne::Core

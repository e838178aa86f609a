#pragma once

#include "Core/Base/Analytics/AnalyticsDriver.hpp"

namespace Corvanne::Core {

class ConfigService;
class QuellonInitializer;

// Tells the campaign SDK what happens, and how far the player is: campaigns may depend on it.
class QuellonDriver final : public AnalyticsDriver {
public:
    // The user properties that it understands.
    static constexpr char GameModeKey[] = "game_mode";
    static constexpr char LevelKey[] = "level";
    static constexpr char MaxLevelKey[] = "max_level";

    const AnalyticsDriverConfig& Config() const override { return _config->QuellonDriverData; }
    void SetUserProperties(const Utilities::NamedValues& properties) override;
    std::string LogTag() const override { return "Orbisk"; }

protected:
    Task<> InternalLoad() override { return FinishedTask(); }
    void SendEvent(const std::string& name, const AnalyticsParams& params) override;

private:
    Need<AnalyticsConfig> _config{this};
    After<ConfigService, QuellonInitializer> _after{this};
};

} // namespace Corvanne::Core

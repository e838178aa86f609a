#pragma once

#include "Core/Base/Services/Service.hpp"

namespace Corvanne::Core {

class AdjustController;
class AttributionConfig;
class CommonProfile;
class ConfigService;
class UserInfo;
struct IAdjustSdk;

// Players whom a certain campaign brought are paid by it for playing: every five minutes of active play are told.
class MistplayController final : public Service {
public:
    static constexpr double InactivityDelay = 30; // seconds without a touch after which play doesn't count
    static constexpr float ActivitySecondsToSendEvent = 300;
    static constexpr char EventVersion[] = "2";

    MistplayController();
    std::string LogTag() const override { return "Mistplay"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void OnDeeplink(const std::string& link);
    void StartMistplayUser();
    void UpdatePlaytimeTimer();
    void SendPlaytimeEvent() const;

    std::string _sessionId; // of this run
    std::string _eventToken;
    double _lastTouch = 0;
    float _activeSeconds = 0;

    Need<IAdjustSdk> _sdk{this};
    Need<AttributionConfig> _config{this};
    Ready<CommonProfile> _profile{this};
    Ready<AdjustController> _adjust{this};
    Ready<UserInfo> _userInfo{this};
    After<ConfigService> _after{this};
};

} // namespace Corvanne::Core

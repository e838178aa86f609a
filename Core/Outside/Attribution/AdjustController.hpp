#pragma once

#include "Core/Base/Services/Service.hpp"
#include "Core/Outside/Attribution/AttributionConfig.hpp"
#include "Core/Outside/Attribution/IAdjustSdk.hpp"

namespace Corvanne::Core {

class AnalyticsProfile;
class AnalyticsService;
class CommonProfile;
class ConfigService;
class FirebaseInitializer;
class NetworkService;
class UserConsent;
class UserInfo;
struct IAdsMediator;
struct IFirebase;

// Tells the attribution service each milestone that the player reaches, and the game where the player came from.
class AdjustController final : public Service, public IAttribution {
public:
    using Event = AdjustEvent;
    using EventType = AdjustEventType;

    const Property<std::string>& AdId() const override { return _adId; }
    const Property<std::shared_ptr<const Core::AttributionInfo>>& AttributionInfo() const override
    {
        return _attributionInfo;
    }
    const Property<std::string>& Deeplink() const override { return _deeplink; }

    // Tells the milestone if its counter has got there. The profile remembers what was told.
    void TrackEvent(Event& event, int value);
    // Forgets that it was told.
    void ResetEvent(Event& event);

    std::string LogTag() const override { return "Adjust"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    void StartSdk();
    void BindMilestones();
    // Tests the counter's milestones at each of the property's changes.
    template <class T>
    void Bind(const Property<T>& property, MilestoneCounter counter, std::function<int(const T&)> value);
    bool IsDue(const Event& event, int value) const;
    void OnAttribution(const Core::AttributionInfo& info);
    Task<> HandOverPushToken();

    Property<std::string> _adId;
    Property<std::shared_ptr<const Core::AttributionInfo>> _attributionInfo;
    Property<std::string> _deeplink;

    Need<IAdjustSdk> _adjust{this};
    Need<IFirebase> _firebaseSdk{this};
    Need<AttributionConfig> _config{this};
    Ready<CommonProfile> _profile{this};
    Ready<AnalyticsProfile> _analyticsProfile{this};
    Ready<FirebaseInitializer> _firebase{this};
    Ready<UserInfo> _userInfo{this};
    Ready<NetworkService> _network{this};
    // A new player's milestones depend on what analytics note in the first session.
    After<IAdsMediator*, UserConsent, ConfigService, AnalyticsService> _after{this};
};

} // namespace Corvanne::Core

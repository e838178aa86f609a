#pragma once

#include "Core/Offers/Bonuses/DailyGiftClock.hpp"
#include "Core/Offers/Bonuses/DailyGiftModel.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Container/Roles.hpp"
#include "Engine/Observables/Property.hpp"

#include <optional>

namespace Corvanne::Core {

class AnalyticsService;
class CommonProfile;
class ErrorPanel;
class IJsonSerializer;
class NetworkService;
class NetworkTimeService;
class QuellonService;
class RemoteConfigService;
enum class ErrorType;
template <class TPanel>
class IPanel;

// A gift that can be taken again and again, with a wait in between.
class DailyGiftProcessorBase : public BonusProcessor, public ITickable {
public:
    static constexpr char ConfigFeatureId[] = "daily_gift_config";

    // Whether a gift waits and the clock can be trusted.
    const Property<bool>& OnDailyGiftAvailable() const { return _onDailyGiftAvailable; }
    bool NextDatePassed() const { return NextDateLeft() <= Utilities::TimeSpan(); }
    Utilities::TimeSpan NextDateLeft() const { return _clock->NextDateLeft(); }
    // The gift that is next; null while there is no configuration.
    const DailyGiftGradeModel* GetCurrentModel();

    // Opens the gift if it is due. Without a connection, or while the clock can't be trusted, the player is told, and
    // may try again.
    Task<> ClaimIfPossible(std::string requestedCampaignSpot);

    bool IsAvailable() override { return _initialized && NextDatePassed(); }
    void ModifyProducts(Orbisk::ProductList& products) override;
    void PreprocessShow() override;

    void Construct() override { Detach(Start()); }
    void Tick() override;

protected:
    explicit DailyGiftProcessorBase(std::string screenId);
    virtual void Pay(Orbisk::ProductList& products, const std::vector<ItemModel>& items) = 0;
    void OnClaimed() override;

private:
    Task<> Start();
    std::optional<DailyGiftModel> LoadModel() const;
    std::optional<ErrorType> Obstacle() const;

    std::optional<DailyGiftModel> _model;
    Property<bool> _onDailyGiftAvailable;
    bool _initialized = false, _isClaiming = false;

    Need<AnalyticsService> _analytics{this};
    Need<CommonProfile> _commonProfile{this};
    Need<DailyGiftClock> _clock{this};
    Need<IJsonSerializer> _jsonSerializer{this};
    Need<IPanel<ErrorPanel>> _errorPanel{this};
    Need<NetworkService> _networkService{this};
    Need<NetworkTimeService> _networkTimeService{this};
    Need<QuellonService> _quellonService{this};
    Need<RemoteConfigService> _remoteConfig{this};
};

} // namespace Corvanne::Core

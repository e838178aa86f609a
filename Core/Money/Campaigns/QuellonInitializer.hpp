#pragma once

#include "CampaignSdk/Types/LtoInfo.hpp"
#include "Core/Base/Config/BattlePassConfig.hpp"
#include "Core/Base/Config/ConfigService.hpp"
#include "Core/Base/Config/RemoteConfigService.hpp"
#include "Core/Base/Profile/ProfileService.hpp"
#include "Core/Base/Services/UserInfo.hpp"
#include "Core/Money/Campaigns/QuellonConfig.hpp"
#include "Core/Money/Purchases/IStore.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"

namespace Corvanne::Core {

// Starts the campaign SDK, which then names the player and counts the sessions for everybody. It doesn't wait for the
// campaigns themselves. A restart inside the running program finds the SDK started.
class QuellonInitializer final : public Service, public UserInfo::IUserIdProvider, public UserInfo::ISessionProvider {
public:
    // The device's own id while the SDK has none.
    std::string UserId() const override;
    // -1 until the SDK has started.
    const Property<int>& Session() const override { return _session; }
    void PassSession() override { _session = _session + 1; }
    std::string LogTag() const override { return "Orbisk"; }

protected:
    Task<> InitializeAsync(std::stop_token token) override;

private:
    // The campaign server offers nothing that the game doesn't have.
    void IntroduceGame();
    void StartSdk();
    void SetUpPresenter();
    // An offer that was withdrawn counts as new when it comes back.
    void OnOfferRemoved(const Orbisk::LtoInfo& offer);

    Property<int> _session{-1};
    Ready<CommonProfile> _profile{this};
    Need<QuellonConfig> _config{this};
    Need<Container> _container{this};
    Need<Wallet*> _wallet{this};
    Need<IStore*> _store{this};
    Need<RemoteConfigService*> _remoteConfig{this};
    Need<BattlePassConfig*> _passConfig{this};
    Ready<ILocalizer*> _localizer{this};
    After<ConfigService, Wallet*> _after{this};
};

} // namespace Corvanne::Core

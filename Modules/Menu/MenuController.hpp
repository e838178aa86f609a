/*
 * Declares the steps of the menu's life and the state they share. InitializeAsync has to make both
 * child controllers before Begin uses them. The waits hang on one lifetime token, and _disposables
 * holds what must go silent when the player moves on. _screen decides when the next offer may
 * appear.
 */
#pragma once

#include "Core/Base/Device/NetworkService.hpp"
#include "Core/Base/Device/NetworkTimeService.hpp"
#include "Core/Base/Modules/ModuleRoles.hpp"
#include "Core/Offers/Bonuses/DailyGiftProcessor.hpp"
#include "Core/Offers/Bonuses/ProgressChestProcessor.hpp"
#include "Game/MenuToken.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Modules/Menu/DailyChallengePanelController.hpp"
#include "Modules/Menu/HomePanelController.hpp"

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class PimbrelSessionConfig;

// Plays the menu: shows its screens behind the loading view, then hands over what the player has earned. It is over
// when the player starts a level.
class MenuController final : public Object, public Core::IInitializableModuleAsync, public Core::IBeginable {
public:
    Task<> InitializeAsync() override;
    void Begin() override;

private:
    void TryResetProgressOnStart();
    Task<> LoadTabBarPanel();
    void LockDailyChallenge(const std::string& instructionKey);
    void OnLevelSelected();
    void OnDailyChallengePanelOpen(bool isOpen);
    void OnDailyChallengeSelected();

    // Each of these ends quietly with the module.
    Task<> MenuLoaded();
    Task<> ShowChests();
    Task<> ClaimDailyGift();
    // False once the menu is over.
    Task<bool> WaitWhileCampaignComplete()
    {
        // The two flags are joined into one mask, so a single wait covers both kinds.
        return _screen->WaitUntilFree(Token(), OnScreen::Campaigns | OnScreen::Refills);
    }

    // InitializeAsync tests this token by hand after loading; the waits take it as an argument.
    std::stop_token Token() const { return _lifetime->Token(); }

    Need<Core::IPanel<Core::TabBarPanel>> _tabBarPanel{this};
    Need<MenuToken> _token{this};
    Need<Core::QuellonService> _quellon{this};
    Need<PimbrelProgressService> _progress{this};
    Need<ScreenWatch> _screen{this};
    Need<Core::ProgressChestProcessor> _chest{this};
    Need<Core::DailyGiftProcessor> _gift{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<PimbrelEventService> _events{this};
    // LockDailyChallenge writes into this bound object, to which MenuInstaller gives its first
    // entry.
    Need<Core::TabBarInstruction> _instruction{this};
    Need<PimbrelSessionConfig> _sessionConfig{this};
    Need<DailyChallengeConfig> _dailyChallengeConfig{this};
    Need<Core::ModuleLifetime> _lifetime{this};
    Need<Core::NetworkService> _network{this};
    Need<Core::NetworkTimeService> _networkTime{this};
    Need<Container> _container{this};
    // Both controllers are null until InitializeAsync has passed its token test, and the callbacks
    // they are given capture this.
    std::shared_ptr<HomePanelController> _homePanelController;
    std::shared_ptr<DailyChallengePanelController> _dailyChallengePanelController;
    // Holds the gift subscription, whose callback captures this.
    Disposables _disposables;
};

} // namespace Corvanne::Pimbrel

/*
 * Declares the controller that takes the menu from loading to the start of a level. Construct
 * receives the services, InitializeAsync is the awaitable stage and Begin the plain one that
 * returns at once to its caller. Chests, the daily gift and the wait for campaigns are separate
 * tasks, tied to the module by the stop token of its lifetime.
 */
#pragma once

#include "Core/App/Modules/ModuleRoles.hpp"
#include "Core/Monetization/Quellon/Bonuses/DailyGiftProcessor.hpp"
#include "Core/Monetization/Quellon/Bonuses/ProgressChestProcessor.hpp"
#include "Core/Monetization/Wallet/RefillService.hpp"
#include "Core/Systems/Network/NetworkService.hpp"
#include "Core/Systems/Network/NetworkTimeService.hpp"
#include "Template/Scripts/Modules/Menu/HomePanelController.hpp"
#include "Template/Scripts/Modules/Menu/MenuToken.hpp"

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class PimbrelSessionConfig;

// Plays the menu: shows its screens behind the loading view, then hands over what the player has earned. It is over when
// the player starts a level.
class MenuController final : public Object, public Core::IInitializableModuleAsync, public Core::IBeginable {
public:
    void Construct(Core::IPanel<Core::TabBarPanel>& tabBarPanel, MenuToken& token, Core::QuellonService& quellon,
                   PimbrelProgressService& progress, Core::RefillService& refill, Core::ProgressChestProcessor& chest,
                   Core::DailyGiftProcessor& gift, SessionInfo& sessionInfo, PimbrelEventService& events,
                   Core::TabBarInstruction& instruction, PimbrelSessionConfig& sessionConfig,
                   DailyChallengeConfig& dailyChallengeConfig, Core::ModuleLifetime& lifetime,
                   Core::NetworkService& network, Core::NetworkTimeService& networkTime, Container& container);

    // Preparation that has to be awaited belongs here, since Begin returns nothing that a caller
    // could wait for.
    Task<> InitializeAsync() override;
    void Begin() override;

private:
    void TryResetProgressOnStart();
    Task<> LoadTabBarPanel();
    void LockDailyChallenge(const std::string& instructionKey);
    void OnLevelSelected();

    // Each of these ends quietly with the module.
    Task<> MenuLoaded();
    // Returns a task, so a caller chooses whether to await it before the next reward or to let it
    // run alongside.
    Task<> ShowChests();
    Task<> ClaimDailyGift();
    // False once the menu is over.
    Task<bool> WaitWhileCampaignComplete();

    // Asks the lifetime on each call, so it must not be used before _lifetime is set.
    std::stop_token Token() const { return _lifetime->Token(); }

    // These plain pointers start as null and own nothing; the services must outlive the controller
    // and its tasks.
    Core::IPanel<Core::TabBarPanel>* _tabBarPanel = nullptr;
    MenuToken* _token = nullptr;
    Core::QuellonService* _quellon = nullptr;
    PimbrelProgressService* _progress = nullptr;
    Core::RefillService* _refill = nullptr;
    Core::ProgressChestProcessor* _chest = nullptr;
    Core::DailyGiftProcessor* _gift = nullptr;
    SessionInfo* _sessionInfo = nullptr;
    PimbrelEventService* _events = nullptr;
    Core::TabBarInstruction* _instruction = nullptr;
    PimbrelSessionConfig* _sessionConfig = nullptr;
    DailyChallengeConfig* _dailyChallengeConfig = nullptr;
    Core::ModuleLifetime* _lifetime = nullptr;
    Core::NetworkService* _network = nullptr;
    Core::NetworkTimeService* _networkTime = nullptr;
    Container* _container = nullptr;
    // Unlike the services above, this one is held by shared ownership, so it stays alive at least
    // as long as the controller keeps it.
    std::shared_ptr<HomePanelController> _homePanelController;
    Disposables _disposables;
};

} // namespace Corvanne::Pimbrel

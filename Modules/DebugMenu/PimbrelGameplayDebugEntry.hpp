#pragma once

#include "Core/App/DebugMenu/IDebugEntry.hpp"
#include "Engine/Container/Container.hpp"
#include "Engine/Container/Need.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"

namespace Corvanne::Core {
class DailyChallengeEventService;
class Wallet;
struct IModuleHistory;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelProgressService;
class ProgressJump;

// The game's cheats: to win, lose and revive, to jump to any level, order or day of the daily challenge, to fill up
// boosters, and to slow down time.
class PimbrelGameplayDebugEntry final : public Object,
                                        public Core::IDebugEntry,
                                        public IInitializable,
                                        public IDisposable {
public:
    std::string Name() const override { return "Pimbrel gameplay"; }
    float SortingWeight() const override { return 2.1f; }
    Core::DebugEntryResult Draw(Utilities::Prefs& prefs) override;

    void Initialize() override;
    void Dispose() override { _subscriptions.Clear(); }

private:
    // These answer whether something was pressed that the menu has to make room for.
    bool DrawProgress();
    bool DrawJumps();
    bool DrawRevive();
    void DrawBonus(const char* label, BaseCurrencyType currency);
    void DrawTimescale();

    void CompleteOrder();
    void WinLevel();
    void LoseLevel();
    void PlayDaily(int number);
    void Jump(const std::function<void(ProgressJump&)>& jump);
    void Set(BaseCurrencyType currency, int amount);

    Need<Core::IModuleHistory> _moduleHistory{this};
    Need<PimbrelProgressService> _progress{this};
    Need<Core::Wallet> _wallet{this};
    Need<Core::DailyChallengeEventService> _dailyEvents{this};
    Need<Container> _container{this};

    std::weak_ptr<Container> _module;       // that is played
    int _levelNumber = 0, _orderNumber = 0; // until somebody types one: the present one
    int _dailyNumber = 1;
    int _nextDaily = 0; // the board of the daily challenge that follows this module
    double _reviveAt = 0;
    Disposables _subscriptions;
};

} // namespace Corvanne::Pimbrel

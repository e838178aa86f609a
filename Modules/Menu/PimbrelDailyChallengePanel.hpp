#pragma once

#include "Core/Offers/DailyChallenge/DailyChallengePanel.hpp"
#include "Core/Panels/IPanel.hpp"
#include "Core/Panels/PanelIds.hpp"

namespace Corvanne::Core {
class DailyChallengeEventService;
class QuellonService;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelEventService;
class SessionInfo;

// The calendar as a screen of the menu: the level of a day leads out of it, and whoever comes back gets the month's
// chest.
class PimbrelDailyChallengePanel final : public Core::DailyChallengePanel {
public:
    void Init(std::function<void()> onLevelStarted) { _onLevelStarted = std::move(onLevelStarted); }
    static void Describe(MemberTable& table) { DailyChallengePanel::Describe(table); }

protected:
    void Initialize() override;
    void ClaimChest() override;

private:
    Task<> ClaimWhenReady();

    std::function<void()> _onLevelStarted;
    bool _isClaiming = false;
    Need<SessionInfo> _sessionInfo{this};
    Need<PimbrelEventService> _events{this};
    Need<Core::DailyChallengeEventService> _dailyEvents{this};
    Need<Core::QuellonService> _quellon{this};
    Need<Core::IPanel<Core::Panel>, Core::PanelIds::Loading> _loading{this};
};

} // namespace Corvanne::Pimbrel

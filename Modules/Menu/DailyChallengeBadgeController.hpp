#pragma once

#include "Engine/Motion/Animator.hpp"
#include "Engine/Widgets/Button.hpp"

namespace Corvanne::Core {
class DailyChallengeService;
class TabBarPanel;
template <class TPanel>
class IPanel;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class PimbrelProgressService;

// A button of the menu that leads to the daily challenge. Its marker tells of days of this month that are still to be
// played. It is not there as long as the challenge is locked.
class DailyChallengeBadgeController final : public Component {
public:
    void Construct() override;
    void Enabled() override { ShowOpenDays(); }
    static void Describe(MemberTable& table);

private:
    void ShowOpenDays();

    Handle<Button> _button;
    Handle<Node> _marker;
    Handle<Animator> _animator;
    Need<Core::IPanel<Core::TabBarPanel>> _tabBar{this};
    Need<Core::DailyChallengeService> _service{this};
    Need<DailyChallengeConfig> _config{this};
    Need<PimbrelProgressService> _progress{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Panels/IPanel.hpp"
#include "Game/Tutorial/TutorialScenario.hpp"
#include "Modules/PanelIds.hpp"

namespace Corvanne::Core {
class TabBarPanel;
}

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class HomePanel;
class PimbrelProfile;
class TutorialHand;
class TutorialProfile;

// Shows players who have come far enough the way to the daily challenge: a hand taps its tab until they look there, or
// touch the home screen's background.
class PlayDailyChallengeTutorial final : public TutorialScenario {
public:
    TutorialType Type() const override { return TutorialType::PlayDailyChallengeTutorial; }

protected:
    Task<> Play() override;
    void Complete() override;
    void TakeDown() override { _shown.Clear(); }

private:
    Task<> WaitPlayDailyChallenge();
    // The tab's own hand; none as long as there is no such tab.
    TutorialHand* FindHand() const;
    bool IsHomeShown() const;

    Need<Core::IPanel<Core::TabBarPanel>> _tabBarPanel{this};
    Need<Core::IPanel<Core::Panel>, PanelIds::Home> _menuPanel{this};
    Need<DailyChallengeConfig> _config{this};
    Need<PimbrelProfile> _pimbrelProfile{this};
    Need<TutorialProfile> _tutorials{this};
    Disposables _shown;
};

} // namespace Corvanne::Pimbrel

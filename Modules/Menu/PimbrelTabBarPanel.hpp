#pragma once

#include "Core/App/TabBar/TabBarPanel.hpp"

namespace Corvanne::Core {
class DailyChallengeProfile;
}

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class LinkNavigatorInstruction;
class PimbrelProgressService;
class SessionInfo;

// The game's tab bar. It opens on the home screen, unless the player comes from a daily challenge or has yet to see it.
class PimbrelTabBarPanel final : public Core::TabBarPanel {
public:
    static void Describe(MemberTable& table) { TabBarPanel::Describe(table); }

protected:
    void Initialize() override;
    void SetupNavigator() override;

private:
    void OpenDailyChallengeIfDue();
    bool IsDailyChallengeNew() const;

    Need<SessionInfo> _sessionInfo{this};
    Need<LinkNavigatorInstruction> _links{this};
    Need<DailyChallengeConfig> _dailyChallengeConfig{this};
    Need<Core::DailyChallengeProfile> _dailyChallengeProfile{this};
    Need<PimbrelProgressService> _progress{this};
};

} // namespace Corvanne::Pimbrel

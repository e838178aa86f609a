#pragma once

#include "Core/UI/Tabbar/TabBarPanel.hpp"

namespace Corvanne::Core {
class DailyChallengeProfile;
}

namespace Corvanne::Pimbrel {

class DailyChallengeConfig;
class PimbrelProgressService;
class SessionInfo;

// The game's tab bar. It opens on the home screen, unless the player comes from a daily challenge or has yet to see it.
class PimbrelTabBarPanel final : public Core::TabBarPanel {
public:
    using Inherits = Core::TabBarPanel;
    void Construct(SessionInfo& sessionInfo, DailyChallengeConfig& config, Core::DailyChallengeProfile& profile,
                   PimbrelProgressService& progress);
    static void Describe(Engine::MemberTable& table) { TabBarPanel::Describe(table); }

protected:
    void Initialize() override;
    void SetupNavigator() override;

private:
    bool IsDailyChallengeNew() const;

    SessionInfo* _sessionInfo = nullptr;
    DailyChallengeConfig* _dailyChallengeConfig = nullptr;
    Core::DailyChallengeProfile* _dailyChallengeProfile = nullptr;
    PimbrelProgressService* _progress = nullptr;
};

} // namespace Corvanne::Pimbrel

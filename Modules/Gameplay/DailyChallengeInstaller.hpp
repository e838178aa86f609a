#pragma once

#include "Modules/Gameplay/GameplayInstaller.hpp"

namespace Corvanne::Pimbrel {

// The same for a day of the daily challenge.
class DailyChallengeInstaller final : public GameplayInstaller {
public:
    static void Describe(MemberTable& table) { GameplayInstaller::Describe(table); }

protected:
    void InstallMode(Container& container, const PanelsConfig& panels, Node* safeArea) override;
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Base/Profile/ProfileSection.hpp"
#include "Engine/Container/Need.hpp"
#include "Rules/GameplayTypes.hpp"

#include <map>

namespace Corvanne::Core {
class CommonProfile;
class DailyChallengeProfile;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// Where the player stands in the game's orders. The common profile knows how far each level pack is passed.
class GeneralProfile final : public Core::ProfileSection {
public:
    Property<Gameplay::ModesType> CurrentModeType{Gameplay::ModesType::Common};
    Property<int> CurrentOrderNumber{1}; // what the player is shown as the level
    Property<int> LevelPassedTotal;      // boards of regular play, never taken back
    // The board of the current order, counted from 1.
    std::map<Gameplay::ModesType, int> CurrentStageNumber{{Gameplay::ModesType::Common, 1},
                                                          {Gameplay::ModesType::Repeat, 1}};
    bool StayOnRepeat = false; // until the current order ends

    const Utilities::MemberTable& Members() const override;
    static void Describe(Utilities::MemberTable& table);

protected:
    std::vector<Core::BumpToVersion> Migrations() override;

private:
    Need<Core::CommonProfile> _common{this};
    Need<Core::DailyChallengeProfile> _dailyChallenge{this};
};

} // namespace Corvanne::Pimbrel

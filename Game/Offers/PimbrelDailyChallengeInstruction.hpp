#pragma once

#include "Core/Offers/DailyChallenge/IDailyChallengeInstruction.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"

namespace Corvanne::Core {
class CommonProfile;
class DailyChallengeProfile;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelProgressService;

// Tells the daily challenge of the game's levels: each day plays an order of a pack of its own.
class PimbrelDailyChallengeInstruction final : public Object, public Core::IDailyChallengeInstruction {
public:
    int DailyChallengeLevelsCount() const override;
    std::optional<int> MaxDailyLevelKey() const override;
    // The day's first board, and for the selected day the one that it has come to.
    int GetLevelNumber(const Utilities::DateTime& realDate) const override;

private:
    Need<Core::CommonProfile> _common{this};
    Need<Core::DailyChallengeProfile> _profile{this};
    Need<PimbrelProgressService> _progress{this};
};

} // namespace Corvanne::Pimbrel

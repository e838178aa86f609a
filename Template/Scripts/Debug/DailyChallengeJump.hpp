#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"

namespace Corvanne::Core {
class CommonProfile;
class DailyChallengeProfile;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class PimbrelGroupsProviderService;

// Brings the player anywhere in the calendar, as if he had paid for the days before or played them.
class DailyChallengeJump final : public Object {
public:
    DailyChallengeJump();
    ~DailyChallengeJump() override;

    void OpenAllDays();          // for today; no earlier one costs a video then
    void PassAllDaysExceptOne(); // the latest open one

private:
    Need<Core::DailyChallengeProfile> _profile{this};
    Need<Core::CommonProfile> _common{this};
    Need<PimbrelGroupsProviderService> _groups{this};
};

} // namespace Corvanne::Pimbrel

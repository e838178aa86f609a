#pragma once

#include "Engine/Container/Need.hpp"
#include "Engine/Object.hpp"

namespace Corvanne::Core {
class CommonProfile;
class DailyChallengeProfile;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

class GeneralProfile;
class PimbrelGroupsProviderService;
class PimbrelProfile;
class PimbrelProgressService;
class SessionInfo;

// Brings the player anywhere in the calendar, as if they had paid for the days before or played them.
class DailyChallengeJump final : public Object {
public:
    void OpenAllDays();          // for today; no earlier one costs a video then
    void PassAllDaysExceptOne(); // the latest open one
    // The next level that is played begins with this board of the challenge's pack, on its day.
    bool HasBoard(int number); // the log tells of one that is missing
    void ToBoard(int number);

private:
    Need<Core::DailyChallengeProfile> _profile{this};
    Need<Core::CommonProfile> _common{this};
    Need<GeneralProfile> _general{this};
    Need<PimbrelGroupsProviderService> _groups{this};
    Need<PimbrelProfile> _pimbrel{this};
    Need<PimbrelProgressService> _progress{this};
    Need<SessionInfo> _sessionInfo{this};
};

} // namespace Corvanne::Pimbrel

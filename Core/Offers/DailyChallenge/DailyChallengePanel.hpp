#pragma once

#include "Core/Offers/DailyChallenge/DailyChallengeCalendarController.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProgressController.hpp"
#include "Core/Panels/Panel.hpp"

namespace Corvanne::Core {

// The screen of the daily challenge: the calendar, and the month's way to its chests.
class DailyChallengePanel : public Panel {
public:
    Button& GetPlayButton() const { return _calendar->GetPlayButton(); }

    void Enabled() override;
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    // Whenever the screen comes into view. It gives the chest that waits.
    virtual void ClaimChest();

    Need<DailyChallengeProcessor> _processor{this};
    Need<DailyChallengeService> _service{this};

private:
    void OnChanged();

    Handle<DailyChallengeCalendarController> _calendar;
    Handle<DailyChallengeProgressController> _chestProgress;
    bool _isInitialized = false;
};

} // namespace Corvanne::Core

#pragma once

#include "Engine/Render/Image.hpp"
#include "Modules/Common/LevelBasedDoubleBonusPanel.hpp"

namespace Corvanne::Core {
class DailyChallengeEventService;
class DailyChallengeProcessor;
class DailyChallengeProfile;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// The chest of a month's passed days. Each of the month's chests has its own look.
class DailyChallengeBonusPanel final : public LevelBasedDoubleBonusPanel {
public:
    static void Describe(MemberTable& table);

protected:
    void Initialize() override;
    void OnClaim(bool isDoubled) override;

private:
    // In the order of the chests: the pictures of the closed chest, and of the open one. Any more look as in the
    // template.
    std::vector<Sprite> _closedSprites, _openSprites;
    Handle<Image> _closed, _open;
    Need<Core::DailyChallengeEventService> _dailyEvents{this};
    Need<Core::DailyChallengeProcessor> _processor{this};
    Need<Core::DailyChallengeProfile> _challengeProfile{this};
};

} // namespace Corvanne::Pimbrel

#pragma once

#include "Core/Panels/Components/ProgressBar.hpp"
#include "Engine/Container/Need.hpp"
#include "Engine/Motion/Animator.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/Image.hpp"

namespace Corvanne::Core {
class DailyChallengeProcessor;
class DailyChallengeProfile;
class DailyChallengeService;
} // namespace Corvanne::Core

namespace Corvanne::Pimbrel {

// In a popup after a won day: how near the month of that day has come to its next chest.
class MonthChestProgress final : public Component {
public:
    // Fills the bar by the won day. Answers how many days are missing; none for a month without chests, which hides
    // all.
    std::optional<int> Play();
    void Stop() { _tweener.Kill(); }

    static void Describe(MemberTable& table);

private:
    float _fillAnimationDuration = 1;
    Handle<Core::ProgressBar> _slider; // its text counts the days
    Handle<Image> _chestImage;
    std::vector<Sprite> _chestsSprites; // by the chests that were received this month; the last one for more
    Handle<Animator> _imageAnimator;    // its triggers are "Activate" for a full bar and "Deactivate"

    Tween _tweener;
    Need<Core::DailyChallengeProcessor> _processor{this};
    Need<Core::DailyChallengeProfile> _challengeProfile{this};
    Need<Core::DailyChallengeService> _challengeService{this};
};

} // namespace Corvanne::Pimbrel

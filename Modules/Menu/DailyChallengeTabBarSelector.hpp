#pragma once

#include "Core/App/TabBar/TabBarSelector.hpp"
#include "Engine/Motion/Tween.hpp"
#include "Engine/Render/Image.hpp"

namespace Corvanne::Core {
class DailyChallengeService;
}

namespace Corvanne::Pimbrel {

class PimbrelProfile;
class SessionInfo;

// The button of the daily challenge. It glows until today's level has been opened; afterwards a badge tells of earlier
// days that are still to be played.
class DailyChallengeTabBarSelector final : public Core::TabBarSelector {
public:
    Task<> Initialize(float activeTabScaleCoefficient, float highlightMoveDuration,
                      std::function<void()> onClick) override;
    static void Describe(MemberTable& table);

private:
    void SetupBadge();
    void TrySetNewEventHighlightActive(bool isActive);

    Handle<Image> _newEventBackground;
    float _newEventAppearTime = 0.3f;
    Handle<Node> _badge;
    Tween _tween;
    Need<PimbrelProfile> _profile{this};
    Need<SessionInfo> _sessionInfo{this};
    Need<Core::DailyChallengeService> _service{this};
};

} // namespace Corvanne::Pimbrel

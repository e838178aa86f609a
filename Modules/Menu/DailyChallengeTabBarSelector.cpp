/*
 * Chooses between two signs on the tab, a highlight and a badge. Initialize ties mode, day and
 * month changes to SetupBadge and calls it once for the first state. Showing the tab clears both
 * signs, and SetupBadge leaves them alone while the mode is DailyChallenge.
 */
#include "Modules/Menu/DailyChallengeTabBarSelector.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeService.hpp"
#include "Game/Profiles/PimbrelProfile.hpp"
#include "Game/Profiles/SessionInfo.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeTabBarSelector);

void DailyChallengeTabBarSelector::Describe(MemberTable& table)
{
    using C = DailyChallengeTabBarSelector;
    TabBarSelector::Describe(table);
    table.Member("NewEventBackground", &C::_newEventBackground).Required();
    table.Member("NewEventAppearTime", &C::_newEventAppearTime);
    table.Member("Badge", &C::_badge).Required();
}

Task<> DailyChallengeTabBarSelector::Initialize(float activeTabScaleCoefficient, float highlightMoveDuration,
                                                std::function<void()> onClick)
{
    UntilDestroyed() += OnShow().Subscribe([this] {
        TrySetNewEventHighlightActive(false);
        _badge->SetActive(false);
    });
    UntilDestroyed() += _sessionInfo->OnModeChanged().Subscribe([this](auto&&...) { SetupBadge(); });
    UntilDestroyed() += _service->OnDayChanged().Subscribe([this] { SetupBadge(); });
    UntilDestroyed() += _service->OnMonthChanged().Subscribe([this](bool) { SetupBadge(); });
    SetupBadge();
    // Not a coroutine: the wiring above runs at the call itself, and the caller awaits the base
    // class's task.
    return TabBarSelector::Initialize(activeTabScaleCoefficient, highlightMoveDuration, std::move(onClick));
}

void DailyChallengeTabBarSelector::SetupBadge()
{
    if (_sessionInfo->GameplayMode == Gameplay::GameplayMode::DailyChallenge)
        return;
    bool isOpened = _profile->IsCurrentDayOpened();
    // Today unopened gives the highlight and no badge; today opened gives the badge if the month
    // is still playable, otherwise neither.
    _badge->SetActive(isOpened && _service->IsMonthPlayable(Core::DailyChallengeService::Month::Current));
    TrySetNewEventHighlightActive(!isOpened);
}

void DailyChallengeTabBarSelector::TrySetNewEventHighlightActive(bool isActive)
{
    _tween.Kill(true);
    auto& background = *_newEventBackground;
    // The node must be active for the fade in to be seen; on the way out it is switched off only
    // when the fade is complete.
    if (isActive)
        background.GetNode().SetActive(true);
    _tween = Tweens::Fade(background, isActive ? 1 : 0, _newEventAppearTime).OnComplete([&background, isActive] {
        background.GetNode().SetActive(isActive);
    });
}

} // namespace Corvanne::Pimbrel

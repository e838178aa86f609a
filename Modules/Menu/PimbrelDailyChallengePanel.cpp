/*
 * Claims the daily challenge chest once the menu has settled, and passes on the news that a level
 * has started. A claim runs detached through a chain of waits, and each of them, as well as a
 * change of screen or mode, can end it without a chest. A flag keeps a second claim from starting
 * while one is under way.
 */
#include "Modules/Menu/PimbrelDailyChallengePanel.hpp"

#include "Core/Money/Campaigns/QuellonService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeEventService.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProcessor.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Game/Profiles/SessionInfo.hpp"
#include "Game/Services/PimbrelEventService.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelDailyChallengePanel);

void PimbrelDailyChallengePanel::Initialize()
{
    DailyChallengePanel::Initialize();
    _disposers += _service->OnLevelStarted().Subscribe([this](auto&&...) {
        // Looked up when the event comes, so Init may be called after Initialize.
        if (_onLevelStarted)
            _onLevelStarted();
    });
}

void PimbrelDailyChallengePanel::ClaimChest()
{
    if (!_isClaiming && IsActiveAndEnabled())
        Detach(ClaimWhenReady());
}

Task<> PimbrelDailyChallengePanel::ClaimWhenReady()
{
    _isClaiming = true;
    Subscription done([this] { _isClaiming = false; });
    // Read before the waits, so that changes during them don't alter which events this claim
    // sends.
    bool isAfterWin = _events->MenuSource == MenuSource::WinScreen && _processor->IsAvailable();
    auto token = DestroyToken();
    auto isMenuReady = [this] {
        return _quellon->SessionStarted() && !_quellon->AnyCampaignInProgress() && // the news may still be closing
               _loading->State() == Core::PanelLoaderState::Unloaded;
    };
    // The frame between lets the tab bar say which screen has come.
    if (!co_await TryNextFrame(token) || !co_await TryWaitUntil(isMenuReady, token))
        co_return;
    // The waits may have taken long enough for the player to leave the screen or the mode.
    if (!IsActiveAndEnabled() || _sessionInfo->GameplayMode != Gameplay::GameplayMode::DailyChallenge)
        co_return;
    if (!co_await _processor->WaitUntilBarIsFull(token))
        co_return;
    if (isAfterWin) {
        co_await _dailyEvents->DailyChallengeMenuFromWinScreen();
        // Uses up the win, so the next claim doesn't report it again.
        _events->MenuSource = MenuSource::Start;
    }
    co_await _dailyEvents->DailyChallengeChest();
}

} // namespace Corvanne::Pimbrel

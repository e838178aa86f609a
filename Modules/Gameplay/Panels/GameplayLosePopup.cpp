/*
 * Shows why the board was lost and offers a revive, a restart or the menu. Prepare stores two
 * flags that Initialize reads, so it has to run before the show. Initialize then either starts a
 * countdown that unlocks restarting or jumps to its end state. The badge follows the number of
 * revives in the wallet and is refreshed when a campaign has been applied. The revive choice hides
 * the popup before answering, while the menu choice answers first.
 */
#include "Modules/Gameplay/Panels/GameplayLosePopup.hpp"

#include "Core/Money/Campaigns/QuellonCampaigns.hpp"
#include "Core/Money/Wallet/Wallet.hpp"
#include "Game/Configs/BaseCurrencyType.hpp"
#include "Game/Configs/PimbrelGameplayConfig.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Session/MovesController.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(GameplayLosePopup);

void GameplayLosePopup::Describe(MemberTable& table)
{
    using P = GameplayLosePopup;
    GameplayResultPopupBase::Describe(table);
    table.Member("AdText", &P::_adText);
    table.Member("TitleText", &P::_titleText).Required();
    table.Member("SubtitleText", &P::_subtitleText).Required();
    table.Member("SubtitleMovesKey", &P::_subtitleMovesKey);
    table.Member("SubtitleMixKey", &P::_subtitleMixKey);
    table.Member("ReviveButton", &P::_reviveButton).Required();
    table.Member("RestartButton", &P::_restartButton).Required();
    table.Member("RestartGroup", &P::_restartGroup).Required();
    table.Member("ReviveProgress", &P::_reviveProgress).Required();
    table.Member("RevivesBadge", &P::_revivesBadge).Required();
    table.Member("RevivesCountText", &P::_revivesCountText).Required();
    table.Member("PlusIcon", &P::_plusIcon).Required();
}

void GameplayLosePopup::Prepare(bool setCompleted, bool isRewardedCampaignWithNoUI)
{
    // Both values stay until the next Prepare, so a show without it would reuse the flags of the
    // one before.
    _isCompleteState = setCompleted;
    _isRewardedCampaignWithNoUI = isRewardedCampaignWithNoUI;
}

void GameplayLosePopup::Initialize()
{
    // Without a revive the main button offers a video already.
    _campaigns->SetParam(NeededSpot(), "revive"_parameter, _wallet->Currencies.Get(BaseCurrencyType::Revive));
    GameplayResultPopupBase::Initialize();
    _titleText->Text =
        _localizer->Translate(_moves->AreUsedUp() ? "lose.screen.title.moves" : "lose.screen.title.core.template");
    // When the moves are used up the text names how many a revive adds; otherwise it needs no
    // number.
    _subtitleText->Text = _moves->AreUsedUp()
                              ? _localizer->Translate(_subtitleMovesKey, {_sessionConfig->ReviveAddMoves})
                              : _localizer->Translate(_subtitleMixKey);
    TryShowReviveBadge();
    // An applied campaign may have changed the wallet. It calls OnResume directly, without the
    // check that guards the buttons, since it is no choice of the player.
    _disposers += _campaignCompleted.Subscribe([this](Core::CampaignResult result) {
        if (result == Core::CampaignResult::Applied)
            Detach(OnResume());
    });
    Connect(_restartButton, [this] { return OnRestart(); });
    Connect(_reviveButton, [this] { return OnRevive(); });
    if (_isCompleteState)
        SetCompleteState();
    else
        AnimateReviveRestart();
}

void GameplayLosePopup::TryShowReviveBadge()
{
    // With 2 revives the badge shows "2" and both hints are hidden. With 0 the badge goes, and one
    // hint takes its place: the advertisement text if the campaign is rewarded without UI, the
    // plus icon otherwise. The optional text may be absent, and then that case shows no hint.
    int count = _wallet->Currencies.Get(BaseCurrencyType::Revive);
    _revivesBadge->SetActive(count > 0);
    _revivesCountText->Text = std::to_string(count);
    _plusIcon->SetActive(count < 1 && !_isRewardedCampaignWithNoUI);
    if (_adText)
        _adText->SetActive(count < 1 && _isRewardedCampaignWithNoUI);
}

// The bar runs down linearly over ReviveTime, then the restart group becomes interactable and
// fades in. It takes presses from the start of the fade, not from its end.
void GameplayLosePopup::AnimateReviveRestart()
{
    auto countdown = Tweens::Sequence();
    countdown
        .Append(Tweens::Member(*_reviveProgress, &Image::FillAmount, 0, static_cast<float>(_config->ReviveTime))
                    .Ease(Ease::Linear))
        .Call([this] { _restartGroup->Interactable = true; })
        .Append(Tweens::Fade(*_restartGroup, 1, 1))
        .Owner(*this)
        .OnEnd([popup = Handle<GameplayLosePopup>(this)] {
            if (!popup)
                return;
            popup->_isCompleteState = true;
            if (Core::IsShownOrShowing(popup->State())) // not while it vanishes after a choice
                popup->SetCompleteState();
        });
    // Choosing the revive stops the countdown, so it does not unlock the restart during the
    // hiding.
    _disposers += _reviveButton->Clicked().Subscribe([countdown] { countdown.Kill(); });
}

// Sets at once what the countdown reaches step by step: an empty bar and a visible, usable restart
// group. Calling it again changes nothing.
void GameplayLosePopup::SetCompleteState()
{
    _isCompleteState = true;
    _reviveProgress->FillAmount = 0;
    _restartGroup->Interactable = true;
    _restartGroup->Alpha = 1;
}

Task<> GameplayLosePopup::OnMenu()
{
    // The answer is given before the event is awaited, so the waiter need not wait for the event.
    co_await GameplayResultPopupBase::OnMenu();
    co_await _events->LoseScreenMenu();
}

Task<> GameplayLosePopup::OnRevive()
{
    // Hiding first means that the board goes on after the popup has gone. It also makes the base
    // class ignore further presses, as the popup no longer counts as shown.
    co_await HideAsync();
    co_await GameplayResultPopupBase::OnRevive();
}

Task<> GameplayLosePopup::OnResume()
{
    // The base version is left out on purpose of the flow: it would answer Resume and end the
    // wait, while here the popup stays open with a fresh badge.
    TryShowReviveBadge();
    if (_refillService->InProgress())
        co_await ShowRefill();
}

} // namespace Corvanne::Pimbrel

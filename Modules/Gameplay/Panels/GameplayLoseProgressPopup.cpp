/*
 * Asks for confirmation before progress in an order is lost, and hands the choice to the caller of
 * ShowAndHideWithDelay. The texts are set by Initialize(Reason) before the show, the controls by
 * Initialize() during it. Two paths lead out: keeping on playing hides the popup and then answers
 * Ok, while closing answers Close at once and hides after the delay. Both share one result, and
 * the first to set it wins.
 */
#include "Modules/Gameplay/Panels/GameplayLoseProgressPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(GameplayLoseProgressPopup);

void GameplayLoseProgressPopup::Describe(MemberTable& table)
{
    using P = GameplayLoseProgressPopup;
    PopupWithPromo::Describe(table);
    table.Member("SubtitleText", &P::_subtitleText).Required();
    table.Member("ExitText", &P::_exitText).Required();
    table.Member("ContinueButton", &P::_continueButton).Required();
    table.Member("SubtitleExitKey", &P::_subtitleExitKey);
    table.Member("SubtitleRestartKey", &P::_subtitleRestartKey);
    table.Member("ExitButtonKey", &P::_exitButtonKey);
    table.Member("RestartButtonKey", &P::_restartButtonKey);
}

void GameplayLoseProgressPopup::Initialize(Reason reason)
{
    bool isExit = reason == Reason::Exit;
    // Without a reason both texts are emptied, so nothing stays from an earlier call.
    if (reason == Reason::None) {
        _exitText->Text.clear();
        _subtitleText->Text.clear();
        return;
    }
    _exitText->Text = _localizer->Translate(isExit ? _exitButtonKey : _restartButtonKey);
    _subtitleText->Text = _localizer->Translate(isExit ? _subtitleExitKey : _subtitleRestartKey,
                                                {_progressService->CurrentOrderNumber()});
}

void GameplayLoseProgressPopup::Initialize()
{
    PopupWithPromo::Initialize();
    // The Back key means the same as the continue button here, not leaving.
    _disposers += _navigationStack->Subscribe([this](int) { Detach(KeepPlaying()); });
    _disposers += _continueButton->Clicked().Subscribe([this] { Detach(KeepPlaying()); });
}

Task<GameplayLoseProgressPopup::Result> GameplayLoseProgressPopup::ShowAndHideWithDelay(float delay)
{
    // The delay is stored before the show, since a close may come as soon as the popup is up.
    _hideDelay = delay;
    Show();
    co_return co_await _result.GetTask();
}

Task<> GameplayLoseProgressPopup::KeepPlaying()
{
    // During the close delay the popup is still visible, so the finished result is what stops a
    // late press here.
    if (_result.IsFinished() || !Core::IsShownOrShowing(State()) || IsAboutToHide())
        co_return; // the player has chosen already
    co_await HideWithResultAsync(Result::Ok);
    _events->GameScreenResume();
    _result.TrySet(Result::Ok);
}

void GameplayLoseProgressPopup::HideByCloseButton()
{
    // A second press on close finds the result set and does not start another delay.
    if (_result.TrySet(Result::Close))
        Detach(HideLater());
}

Task<> GameplayLoseProgressPopup::HideLater()
{
    // The wait is tied to the popup's life: if it is destroyed meanwhile, the base close is
    // skipped.
    if (co_await TryDelay(_hideDelay, DestroyToken()))
        PopupWithPromo::HideByCloseButton();
}

void GameplayLoseProgressPopup::Destroyed()
{
    PopupWithPromo::Destroyed();
    // Releases a caller still waiting; a result given earlier stays as it is.
    _result.TryCancel();
}

} // namespace Corvanne::Pimbrel

/*
 * Turns a popup into a question whose answer a caller can await. Showing it runs Initialize, which
 * creates a fresh result token and connects the common buttons; child classes add theirs with
 * Connect and ConnectBackKey. A press goes through Choose to one of the virtual choices, which
 * ends in Answer and sets the token. That wakes the caller, who clears the token. If the popup is
 * destroyed first, the token is cancelled.
 */
#include "Modules/Gameplay/Panels/GameplayResultPopupBase.hpp"

namespace Corvanne::Pimbrel {

void GameplayResultPopupBase::Describe(MemberTable& table)
{
    PopupWithPromo::Describe(table);
    table.Member("SettingsButton", &GameplayResultPopupBase::_settingsButton);
    table.Member("ExitButton", &GameplayResultPopupBase::_exitButton);
}

Task<ModuleResult> GameplayResultPopupBase::ShowAndWaitForGameplayPopupResult(std::optional<bool> instantShow,
                                                                              std::optional<bool> instantHide)
{
    // An omitted argument leaves the popup's own setting as it is.
    if (instantShow)
        InstantShow = *instantShow;
    if (instantHide)
        InstantHide = *instantHide;
    // A popup that is already open is not shown again: a second caller waits for the same answer.
    // The token is copied, because the first caller resets the member once it has the result.
    if (_resultToken && Core::IsShownOrShowing(State())) {
        auto pending = *_resultToken;
        co_return co_await pending.GetTask();
    }
    Show();
    // Show() must have led to the base Initialize, which makes the token. A child class that
    // overrides it without calling the base ends up here.
    if (!_resultToken)
        throw std::logic_error(fmt::format("Incorrect initialization panel {} ({}). Did you forget to call "
                                           "base.Initialize() in child class?",
                                           TypeName(typeid(*this)), GetNode().Name));
    auto token = *_resultToken;
    auto result = co_await token.GetTask();
    _resultToken.reset();
    co_return result;
}

void GameplayResultPopupBase::Initialize()
{
    PopupWithPromo::Initialize();
    _resultToken.emplace();
    // The Back key is bound here only along with an exit button; without one a child class binds
    // it itself.
    if (_exitButton) {
        ConnectBackKey([this] { return OnMenu(); });
        Connect(_exitButton, [this] { return OnMenu(); });
    }
    if (_settingsButton && _settingsPanel)
        Connect(_settingsButton, [this] { return OnSettingsButton(); });
}

void GameplayResultPopupBase::Destroyed()
{
    PopupWithPromo::Destroyed();
    if (_resultToken)
        _resultToken->TryCancel();
}

void GameplayResultPopupBase::OnUserChoice(ModuleResult result)
{
    // TrySet keeps the first answer, so later ones in the same show are dropped.
    if (_resultToken)
        _resultToken->TrySet(result);
}

Task<> GameplayResultPopupBase::Answer(ModuleResult result)
{
    // Sets the result at once and returns a finished task, so that overrides can await it like any
    // other choice.
    OnUserChoice(result);
    return FinishedTask();
}

Task<> GameplayResultPopupBase::OnSettingsButton()
{
    co_await WaitWhile([this] { return State() == Core::PanelState::Showing; }, DestroyToken()); // it still grows
    // The popup may have gone during the wait, or an earlier press may be bringing the settings up
    // already.
    if (State() != Core::PanelState::Show || _settingsPanel->State() == Core::PanelLoaderState::Showing)
        co_return;
    Handle settings = co_await _settingsPanel->LoadPanel();
    auto hidden = settings->ShowAndWaitForHideAsync();
    auto aside = StandAside();
    // The popup stands aside while the settings are up and returns as soon as they begin to hide,
    // not when they have gone. The handle is checked because the settings may be destroyed
    // meanwhile.
    co_await WaitWhile([settings] { return settings && Core::IsShownOrShowing(settings->State()); });
    aside.Dispose();
    co_await hidden;
}

void GameplayResultPopupBase::Connect(const Handle<Button>& button, std::function<Task<>()> choice)
{
    // Optional buttons can be passed as they are: an empty handle connects nothing.
    if (button)
        _disposers += button->Clicked().Subscribe([this, choice = std::move(choice)] { Choose(choice); });
}

void GameplayResultPopupBase::ConnectBackKey(std::function<Task<>()> choice)
{
    _disposers += _navigationStack->Subscribe([this, choice = std::move(choice)](int) { Choose(choice); });
}

void GameplayResultPopupBase::Choose(const std::function<Task<>()>& choice)
{
    // Subscriptions live on while the popup hides, so a press in that time has to be dropped here.
    if (Core::IsShownOrShowing(State()) && !IsAboutToHide())
        Detach(choice());
}

} // namespace Corvanne::Pimbrel

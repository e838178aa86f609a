/*
 * Asks the player whether to start the level and gathers the boosters chosen for it. Initialize
 * makes a new result token, the buttons and back navigation answer it through Answer, and
 * ShowAndWaitForTaskPopupResult hands the answer to the caller. The chosen ids gather in the level
 * start token, and DeInitialize takes them out and charges the wallet if the answer was to play.
 */
#include "Modules/Common/TaskPopup/TaskPopup.hpp"

#include "Core/Money/Wallet/Wallet.hpp"
#include "Core/Panels/Localization/ILocalizer.hpp"
#include "Engine/Widgets/Layout.hpp"
#include "Game/MenuToken.hpp"
#include "Game/Services/PimbrelEventService.hpp"
#include "Game/Services/PimbrelProgressService.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(TaskPopup);

void TaskPopup::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("LayoutGroup", &TaskPopup::_layoutGroup).Required();
    table.Member("PlayButton", &TaskPopup::_playButton).Required();
    table.Member("CloseButton", &TaskPopup::_closeButton).Required();
    table.Member("LevelText", &TaskPopup::_levelText).Required();
    table.Member("GoalText", &TaskPopup::_goalText).Required();
    table.Member("BoostersSelectionText", &TaskPopup::_boostersSelectionText).Required();
    table.Member("PlayText", &TaskPopup::_playText).Required();
    table.Member("LevelKey", &TaskPopup::_levelKey);
    table.Member("LevelLoopKey", &TaskPopup::_levelLoopKey);
    table.Member("GoalKey", &TaskPopup::_goalKey);
    table.Member("BoostersSelectionKey", &TaskPopup::_boostersSelectionKey);
    table.Member("PlayKey", &TaskPopup::_playKey);
}

void TaskPopup::Initialize()
{
    PopupWith::Initialize();
    // A new token for each show, so an earlier answer can't settle this one. It must be there
    // before the subscriptions, because Answer reads it.
    _resultToken.emplace();
    Localize();
    _disposers += _navigationStack->Subscribe([this](int) { Detach(Answer(false)); });
    _disposers += _closeButton->Clicked().Subscribe([this] { Detach(Answer(false)); });
    _disposers += _playButton->Clicked().Subscribe([this] { Detach(Answer(true)); });
    // Comes after Localize, so that the layout is worked out with the new texts.
    Layout::Rebuild(*_layoutGroup);
    // The lambda takes itself by value, so the coroutine keeps its own copy of the capture and
    // doesn't depend on the lambda object during the wait.
    AddInitializer([this](this auto) -> Task<> { co_await _events->TaskScreenOpen(); });
}

void TaskPopup::Localize()
{
    using enum Gameplay::ModesType;
    // Common shows the level's order number and Repeat a text without one. In other modes the
    // label is empty.
    auto mode = _progress->CurrentMode();
    _levelText->Text = mode == Common   ? _localizer->Translate(_levelKey, {_progress->CurrentOrderNumber()})
                       : mode == Repeat ? _localizer->Translate(_levelLoopKey)
                                        : "";
    _goalText->Text = _localizer->Translate(_goalKey);
    _boostersSelectionText->Text = _localizer->Translate(_boostersSelectionKey);
    SetPlayButtonText(_playKey, true);
}

// With isKey false the value is shown as it stands, untranslated.
void TaskPopup::SetPlayButtonText(const std::string& value, bool isKey)
{
    _playText->Text = isKey ? _localizer->Translate(value) : value;
}

Task<> TaskPopup::Answer(bool isPlaying)
{
    // Copied before the wait, so the answer goes to the show it was given in even if Initialize
    // puts in a new token meanwhile. The caller gets the answer after the event call has finished.
    auto token = *_resultToken;
    if (isPlaying)
        co_await _events->TaskScreenContinue();
    else
        co_await _events->TaskScreenClose();
    // A second tap or a back step may have answered already, hence the Try.
    token.TrySet(isPlaying);
}

Task<bool> TaskPopup::ShowAndWaitForTaskPopupResult(std::optional<bool> instantShow, std::optional<bool> instantHide)
{
    // A setting that is not given keeps its present value.
    if (instantShow)
        InstantShow = *instantShow;
    if (instantHide)
        InstantHide = *instantHide;
    // If the popup is already up, the caller joins the wait for the same answer. Otherwise the
    // show must come first, as the token read below is made in Initialize.
    if (!_resultToken || !Core::IsShownOrShowing(State()))
        co_await ShowAsync();
    auto token = *_resultToken;
    co_return co_await token.GetTask();
}

// Removing first keeps an id in the list at most once. Choosing A, then B, then dropping A leaves
// just B, and Lock removes an id as Unselected does.
void TaskPopup::BoostContainerOnStateChanged(const std::string& id, BoostContainerState state)
{
    auto& chosen = _levelStartToken->Boosters;
    std::erase(chosen, id);
    if (state == BoostContainerState::Selected)
        chosen.push_back(id);
}

void TaskPopup::DeInitialize()
{
    PopupWith::DeInitialize();
    // The list is emptied whatever the answer, so no choice carries over to the next show. One of
    // each chosen booster is charged when the answer was to play. The answer is read after the
    // check that there is one.
    auto chosen = std::exchange(_levelStartToken->Boosters, {});
    if (_resultToken->IsFinished() && _resultToken->GetTask().Get())
        for (auto& booster : chosen)
            _wallet->Remove(booster, 1, "");
}

void TaskPopup::Destroyed()
{
    PopupWith::Destroyed();
    // Lets go of a caller still waiting for an answer. There is no token if the popup was never
    // initialized.
    if (_resultToken)
        _resultToken->TryCancel();
}

} // namespace Corvanne::Pimbrel

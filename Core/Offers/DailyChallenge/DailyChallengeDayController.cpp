/*
 * Draws one day cell and reports when it is chosen. Invalidate sets number, toggle and look from
 * the model without raising a click; later switches of the toggle arrive in OnToggled, which
 * changes the look and publishes the click.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeDayController.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(DailyChallengeDayController);

void DayStage::Describe(MemberTable& table)
{
    table.Member("NotPassed", &DayStage::NotPassed).Required();
    table.Member("Selected", &DayStage::Selected).Required();
    table.Member("Passed", &DayStage::Passed).Required();
    table.Member("Future", &DayStage::Future).Required();
}

void DayStage::SetDayStage(States state) const
{
    // The state Empty matches none of the four, so such a cell shows no look at all.
    NotPassed->SetActive(state == States::NotPassed);
    Selected->SetActive(state == States::Selected);
    Passed->SetActive(state == States::Passed);
    Future->SetActive(state == States::Future);
}

void DailyChallengeDayController::Describe(MemberTable& table)
{
    using C = DailyChallengeDayController;
    table.Member("Button", &C::_button).Required();
    table.Member("Text", &C::_text);
    table.Member("Stages", &C::_stages);
    table.Member("AudioInvoker", &C::_audioInvoker);
}

void DailyChallengeDayController::Created()
{
    UntilDestroyed() += _button->IsOn.SubscribeChanges([this](bool isOn) { OnToggled(isOn); });
}

void DailyChallengeDayController::OnToggled(bool isOn)
{
    // Without this the cell would trade its Passed look for NotPassed.
    if (!_button->Interactable)
        return; // a passed day that was the last one chosen
    _stages.SetDayStage(isOn ? States::Selected : States::NotPassed);
    // Switching off, as when the group turns on another day, changes the look but makes no sound
    // and no click.
    if (!isOn)
        return;
    if (_audioInvoker)
        _audioInvoker->InvokeAudio();
    _onClick.Publish();
}

void DailyChallengeDayController::Invalidate(const DailyChallengeDayModel& day)
{
    if (day.Number)
        for (auto& text : _text)
            text->Text = std::to_string(*day.Number);
    _button->Interactable = day.State == States::Selected || day.State == States::NotPassed;
    _button->IsOn.SetSilently(day.State == States::Selected);
    _stages.SetDayStage(day.State);
}

} // namespace Corvanne::Core

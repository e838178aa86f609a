/*
 * Runs the calendar screen: it shows one of two months, lets a day be chosen and starts that day's
 * level. Month switches, changes in the number of passed days and taps on a day set the profile's
 * SelectedDay, from which ApplyLocalization draws the button. _shown holds the month on screen and
 * has to be rebuilt before the cells, the click handlers and the button text, as they read from
 * it.
 */
#include "Core/Offers/DailyChallenge/DailyChallengeCalendarController.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeService.hpp"

namespace Corvanne::Core {

SCENE_COMPONENT(DailyChallengeCalendarController);

using Month = DailyChallengeService::Month;

void DailyChallengeCalendarController::PlayButton::Describe(MemberTable& table)
{
    table.Member("ButtonRoot", &PlayButton::ButtonRoot).Required();
    table.Member("ButtonText", &PlayButton::ButtonText).Required();
    table.Member("AD", &PlayButton::AD);
}

void DailyChallengeCalendarController::Describe(MemberTable& table)
{
    using C = DailyChallengeCalendarController;
    table.Member("Navigator", &C::_navigator).Required();
    table.Member("MonthName", &C::_monthName).Required();
    table.Member("Month", &C::_month).Required();
    table.Member("Button", &C::_button).Required();
    table.Member("ButtonActive", &C::_buttonActive);
    table.Member("ButtonDisabled", &C::_buttonDisabled);
    table.Member("ButtonKey", &C::_buttonKey);
    table.Member("AudioInvoker", &C::_audioInvoker);
    table.Member("LevelOnClickOpen", &C::_levelOnClickOpen);
}

std::string DailyChallengeCalendarController::Translate(const ILocalizer& localizer, int month)
{
    // MonthKey starts at 1, so a month number is cast without an offset: 3 gives March and its key
    // "calendar.march".
    return localizer.Translate(Utilities::EnumText(static_cast<MonthKey>(month)));
}

void DailyChallengeCalendarController::Initialize()
{
    Invalidate();
    _disposable.Clear(); // of the show before
    _disposable += _navigator->IsOn.SubscribeChanges([this](bool isCurrent) { OnMonthSwitched(isCurrent); });
    _disposable += _challengeProfile->TotalPassedDays.SubscribeChanges([this](int) { Invalidate(); });
    _disposable += _button->Clicked().Subscribe([this] { OnPlayButtonClicked(); });
}

void DailyChallengeCalendarController::Invalidate()
{
    bool isCurrent = _challengeService->SelectedMonth == Month::Current;
    // Set silently, or OnMonthSwitched would play the sound and build the month a second time.
    _navigator->IsOn.SetSilently(isCurrent);
    // Has to be known before InvalidateMonth, which ends up in ApplyLocalization, where it helps
    // decide whether AD is shown.
    _isRewardStartCampaignExist = _challengeService->IsPreviousDayFeeExist();
    InvalidateMonth(isCurrent);
}

void DailyChallengeCalendarController::OnMonthSwitched(bool isCurrent)
{
    if (_audioInvoker)
        _audioInvoker->InvokeAudio();
    _challengeService->SelectedMonth = isCurrent ? Month::Current : Month::Previous;
    InvalidateMonth(isCurrent);
}

void DailyChallengeCalendarController::InvalidateMonth(bool isCurrent)
{
    // The old handlers carry day numbers of the month shown before; left in place, a tap would
    // report such a day as well.
    _onClickDisposable.Clear();
    _shown = DailyChallengeMonthModel(*_challengeProfile, isCurrent, DailyChallengeMonthController::Cells);
    _monthName->Text = Translate(*_localizer, _shown.Number);
    _month->Invalidate(_shown);
    _challengeProfile->SelectedDay = _challengeProfile->GetLastNotPassedDay(isCurrent);
    ApplyLocalization();
    // Cell and model share an index, and cells without a number get no handler.
    for (std::size_t i = 0; i < _shown.Days.size(); ++i)
        if (auto day = _shown.Days[i].Number)
            _onClickDisposable += _month->DayCells()[i]->OnClick().Subscribe([this, day] { OnDayClicked(*day); });
}

void DailyChallengeCalendarController::OnDayClicked(int day)
{
    // Year and month come from the month on screen: in January, a tap on 31 in the month before
    // gives 31 December of last year.
    _challengeProfile->SelectedDay = {_shown.Year, _shown.Number, day};
    ApplyLocalization();
    if (_levelOnClickOpen)
        OnPlayButtonClicked();
}

void DailyChallengeCalendarController::ApplyLocalization()
{
    bool isPlayable = _challengeService->IsSelectedMonthPlayable();
    _buttonActive.ButtonRoot->SetActive(isPlayable);
    _buttonDisabled.ButtonRoot->SetActive(!isPlayable);
    auto& look = isPlayable ? _buttonActive : _buttonDisabled;
    int day = _challengeProfile->SelectedDay.Day();
    // Only the look that is visible gets its text, so this must run again whenever the day or the
    // month changes.
    look.ButtonText->Text = _localizer->Translate(_buttonKey, {Translate(*_localizer, _shown.Number), day});
    if (look.AD)
        look.AD->SetActive(_isRewardStartCampaignExist && _challengeService->IsDayRewardable(_shown.Number, day));
}

void DailyChallengeCalendarController::OnPlayButtonClicked()
{
    // Asked again here, since a tap on a day can lead straight to this method, and the disabled
    // look doesn't switch off _button itself.
    if (_challengeService->IsSelectedMonthPlayable())
        Detach(_challengeService->OnPlayButtonClicked(_isRewardStartCampaignExist));
}

} // namespace Corvanne::Core

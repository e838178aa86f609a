/*
 * Fills in the win screen of a daily challenge from the selected day and starts the chest bar. The
 * button and the Back key both lead to OnMenu. The chest's animation belongs to the time the popup
 * is open: Initialize plays it and DeInitialize stops it.
 */
#include "Modules/Gameplay/Panels/PimbrelWinPopup.hpp"

#include "Core/Offers/DailyChallenge/DailyChallengeCalendarController.hpp"
#include "Core/Offers/DailyChallenge/DailyChallengeProfile.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelWinPopup);

void PimbrelWinPopup::Describe(MemberTable& table)
{
    using P = PimbrelWinPopup;
    GameplayResultPopupBase::Describe(table);
    table.Member("NextLevelButton", &P::_nextLevelButton).Required();
    table.Member("LevelDataColor", &P::_levelDataColor);
    table.Member("TitleText", &P::_titleTMP).Required();
    table.Member("SubtitleText", &P::_subtitleTMP).Required();
    table.Member("ButtonText", &P::_buttonTMP).Required();
    table.Member("Chest", &P::_chest).Required();
    table.Member("TitleKey", &P::_titleKey);
    table.Member("SubtitleKey", &P::_subtitleKey);
    table.Member("ButtonKey", &P::_buttonKey);
}

void PimbrelWinPopup::Initialize()
{
    GameplayResultPopupBase::Initialize();
    ConnectBackKey([this] { return OnMenu(); });
    Connect(_nextLevelButton, [this] { return OnMenu(); });
    _titleTMP->Text = _localizer->Translate(_titleKey);
    auto month = ShortMonth();
    // The colour tag is part of the day itself, so the day is coloured both in the joined text and
    // when a translation places it alone.
    auto day = fmt::format("<color=#{}>{}</color>", _levelDataColor.ToHex(), _challengeProfile->SelectedDay.Day());
    // Not every language says "Jan 15".
    _subtitleTMP->Text = _localizer->Translate(_subtitleKey, {month + " " + day, month, day});
    _buttonTMP->Text = _localizer->Translate(_buttonKey);
    _chest->Play();
}

std::string PimbrelWinPopup::ShortMonth() const
{
    auto month = Core::DailyChallengeCalendarController::Translate(*_localizer, _challengeProfile->SelectedDay.Month());
    std::size_t end = 0;
    // Counts letters, not bytes, and stops at the first byte of the fourth. "März" gives "Mär",
    // which is four bytes in UTF-8; a plain cut after three bytes would lose the "r". A name of
    // three letters or fewer is kept whole.
    for (int letters = 0; end < month.size(); ++end)
        if ((month[end] & 0xc0) != 0x80 && ++letters > 3) // the first byte of a letter
            break;
    return month.substr(0, end);
}

void PimbrelWinPopup::DeInitialize()
{
    // Ends a fill that is still running, so it no longer writes to the bar once the popup closes.
    _chest->Stop();
    GameplayResultPopupBase::DeInitialize();
}

} // namespace Corvanne::Pimbrel

/*
 * Fills the win popup of a daily challenge and plays the month's chest. Initialize picks the texts
 * by whether a month is still playable, then turns the number of days that the chest reports into
 * the subtitle. A press leaves through OnNext or OnMenu, whose answer goes to whoever waits in the
 * base class.
 */
#include "Modules/Gameplay/Panels/DailyChallengeWinPopup.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(DailyChallengeWinPopup);

void DailyChallengeWinPopup::Describe(MemberTable& table)
{
    using P = DailyChallengeWinPopup;
    GameplayResultPopupBase::Describe(table);
    table.Member("NextLevelButton", &P::_nextLevelButton).Required();
    table.Member("MenuButton", &P::_menuButton).Required();
    table.Member("LevelDataColor", &P::_levelDataColor);
    table.Member("TitleText", &P::_titleTMP).Required();
    table.Member("SubtitleText", &P::_subtitleTMP).Required();
    table.Member("ButtonText", &P::_buttonTMP).Required();
    table.Member("Chest", &P::_chest).Required();
    table.Member("TitleKey", &P::_titleKey);
    table.Member("NoLevelTitleKey", &P::_noLevelTitleKey);
    table.Member("SubtitleKey", &P::_subtitleKey);
    table.Member("NoLevelSubtitleKey", &P::_noLevelSubtitleKey);
    table.Member("ButtonKey", &P::_buttonKey);
    table.Member("SubtitleChestComplete", &P::_subtitleChestComplete);
}

void DailyChallengeWinPopup::Initialize()
{
    GameplayResultPopupBase::Initialize();
    ConnectBackKey([this] { return OnMenu(); });
    Connect(_nextLevelButton, [this] { return OnNext(); });
    Connect(_menuButton, [this] { return OnMenu(); });
    _titleTMP->Text = _localizer->Translate(_events->IsAnyDcMonthPlayable() ? _titleKey : _noLevelTitleKey);
    _buttonTMP->Text = _localizer->Translate(_buttonKey);
    // Play() runs before Subtitle() looks at the months, so the chest plays even when the subtitle
    // ignores its count.
    _subtitleTMP->Text = Subtitle(_chest->Play());
}

std::string DailyChallengeWinPopup::Subtitle(std::optional<int> missingDays) const
{
    if (!_events->IsAnyDcMonthPlayable())
        return _localizer->Translate(_noLevelSubtitleKey);
    // No count from the chest means an empty subtitle, which differs from 0, the complete chest.
    if (!missingDays)
        return {};
    if (*missingDays == 0)
        return _localizer->Translate(_subtitleChestComplete);
    // With 3 days missing the translation gets both the plain 3 and a coloured "3".
    auto number = fmt::format("<color=#{}>{}</color>", _levelDataColor.ToHex(), *missingDays);
    return _localizer->Translate(_subtitleKey, {*missingDays, number});
}

// A chest may follow, which comes only when nothing else is offered.
Task<> DailyChallengeWinPopup::OnNext()
{
    // The offers go first, because the answer releases the waiter.
    HideOffers();
    return GameplayResultPopupBase::OnNext();
}

void DailyChallengeWinPopup::DeInitialize()
{
    _chest->Stop();
    GameplayResultPopupBase::DeInitialize();
}

} // namespace Corvanne::Pimbrel

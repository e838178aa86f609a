/*
 * Runs the popup after a won order: it sets the subtitle, waits for the win screen event, and then
 * lets the player go on. The next button and the Back key both lead to OnContinue, which picks the
 * menu or the next order. Either way the answer is given first and the matching event is awaited
 * after it.
 */
#include "Modules/Gameplay/Panels/GameplayWinPopup.hpp"

#include "Game/Configs/ProgressConfig.hpp"

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(GameplayWinPopup);

void GameplayWinPopup::Describe(MemberTable& table)
{
    using P = GameplayWinPopup;
    GameplayResultPopupBase::Describe(table);
    table.Member("NextLevelButton", &P::_nextLevelButton).Required();
    table.Member("SubtitleText", &P::_subtitleText).Required();
    table.Member("LevelDataColor", &P::_levelDataColor);
    table.Member("SubtitleStoryKey", &P::_subtitleStoryKey);
    table.Member("SubtitleLoopKey", &P::_subtitleLoopKey);
    table.Member("SubtitleNextLineKey", &P::_subtitleNextLineKey);
}

void GameplayWinPopup::Initialize()
{
    _events->SetWinScreenPromoParam();
    GameplayResultPopupBase::Initialize();
    ShowSubtitle();
    // Detached, so the popup appears without waiting for the event; until that ends, this class
    // has connected no controls.
    Detach(InitializeWhenAllowed());
}

// The buttons wait until the offer of this moment has been answered.
Task<> GameplayWinPopup::InitializeWhenAllowed()
{
    co_await _events->WinScreenOpen();
    // The popup may have been hidden during the wait, and then nothing must be connected.
    if (!Core::IsShownOrShowing(State()))
        co_return;
    ConnectBackKey([this] { return OnContinue(); });
    Connect(_nextLevelButton, [this] { return OnContinue(); });
}

void GameplayWinPopup::ShowSubtitle()
{
    std::string first;
    if (_progressService->CurrentMode() == Gameplay::ModesType::Common) {
        // The line names the order before the current one: with 8 as the current number it shows
        // 7.
        auto order =
            fmt::format("<color=#{}>{}</color>", _levelDataColor.ToHex(), _progressService->CurrentOrderNumber() - 1);
        first = _localizer->Translate(_subtitleStoryKey, {order}) + "\n";
    } else if (_localizer->HasTranslate(_subtitleLoopKey)) {
        first = _localizer->Translate(_subtitleLoopKey) + "\n";
    }
    _subtitleText->Text = first + _localizer->Translate(NextLineKey());
}

Task<> GameplayWinPopup::OnContinue()
{
    // Returning to the menu needs both the setting and a passed FTUE; if either is missing, the
    // next order follows.
    if (_config->WinScreenReturnMenu && _progressService->FtuePassed())
        return OnMenu();
    // Set before OnNext, whose answer may start the next order right away.
    _events->GameplaySource = GameplaySource::WinScreenNextLevel;
    return OnNext();
}

Task<> GameplayWinPopup::OnNext()
{
    co_await GameplayResultPopupBase::OnNext();
    co_await _events->WinScreenNextLevel();
}

Task<> GameplayWinPopup::OnMenu()
{
    co_await GameplayResultPopupBase::OnMenu();
    co_await _events->WinScreenMenu();
}

} // namespace Corvanne::Pimbrel

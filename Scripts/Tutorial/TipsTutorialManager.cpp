/*
 * Runs two helps on the board: a countdown that loses the game unless something changes, and a
 * reminder made by NonActiveTip. ShowTip starts either one, and Dispose ends both. A session
 * change also calls Dispose while a countdown is running.
 */
#include "Scripts/Tutorial/TipsTutorialManager.hpp"

#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Services/ScreenWatch.hpp"
#include "Scripts/Session/Input/InputManager.hpp"
#include "Scripts/Session/PimbrelGameplayHudPanel.hpp"
#include "Scripts/Session/SessionController.hpp"
#include "Scripts/Tutorial/NonActiveTip.hpp"

namespace Corvanne::Pimbrel {

struct TipsTutorialManager::FailTip : TutorialScenario {
    std::stop_source End;
    Subscription Help; // whatever changes the board helps; the next verdict decides anew
};

std::shared_ptr<TutorialScenario> TipsTutorialManager::ShowTip(TutorialType type)
{
    if (type == TutorialType::NonActiveTip)
        return ShowNonActiveTip();
    if (_failTip)
        return nullptr;
    _failTip = std::make_shared<FailTip>();
    _failTip->Help = _session->OnSessionChanged().Subscribe([this](auto&) { Dispose(); });
    Detach(LoseUnlessHelped(_failTip));
    return _failTip;
}

std::shared_ptr<TutorialScenario> TipsTutorialManager::ShowNonActiveTip()
{
    auto hud = _hud ? _hud->GetPanel() : nullptr;
    // A cancelled tip stays in the field but counts as gone, so a new one may replace it.
    if (!hud || (_nonActiveTip && !_nonActiveTip->IsCancelled()))
        return nullptr;
    _nonActiveTip = std::make_shared<NonActiveTip>(hud->BoosterButtons(), _config->NonActiveTipDelay);
    _nonActiveTip->Apply();
    return _nonActiveTip;
}

Task<> TipsTutorialManager::LoseUnlessHelped(std::shared_ptr<FailTip> tip)
{
    // Only frames in which the player is not busy count. With a delay of 5, three idle seconds and
    // then ten under a popup still leave 2.
    for (double left = _config->FailTipDelay; left > 0;) {
        // A stopped tip leaves here and so never reaches TryFailGame.
        if (!co_await TryNextFrame(tip->End.get_token()))
            co_return;
        if (!IsPlayerBusy())
            left -= Time::Delta();
    }
    Dispose();
    _session->TryFailGame(true);
}

bool TipsTutorialManager::IsPlayerBusy() const
{
    return !_screen->IsFree(OnScreen::Popups) || _input->IsOperation() || !_input->CanPerformActions();
}

void TipsTutorialManager::Dispose()
{
    // The field is emptied before the stop, so whatever the stop resumes already finds no tip.
    if (auto tip = std::exchange(_failTip, nullptr))
        tip->End.request_stop();
    if (_nonActiveTip)
        _nonActiveTip->CancelBouncing();
}

} // namespace Corvanne::Pimbrel

/*
 * Adds a countdown to the error panel's action button. SetupRetryButton switches between timer and
 * caption, and the button can be pressed only while the caption shows.
 */
#include "Game/Popups/PimbrelErrorPopup.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"

#include <fmt/format.h>

namespace Corvanne::Pimbrel {

SCENE_COMPONENT(PimbrelErrorPopup);

void PimbrelErrorPopup::Describe(MemberTable& table)
{
    ErrorPanel::Describe(table);
    table.Member("RetryTimer", &PimbrelErrorPopup::_retryTimer).Required();
    table.Member("RetryButtonText", &PimbrelErrorPopup::_retryButtonText).Required();
}

void PimbrelErrorPopup::Initialize()
{
    ErrorPanel::Initialize();
    SetupRetryButton(true);
}

void PimbrelErrorPopup::OnAction()
{
    ErrorPanel::OnAction();
    // The wait starts only if the connection is still missing after the base class has handled the
    // press.
    if (Model.Type == Core::ErrorType::NoInternet && !_networkService->IsNetworkReachable())
        Detach(ApplyRetryTimer());
}

Task<> PimbrelErrorPopup::ApplyRetryTimer()
{
    SetupRetryButton(false);
    for (float left = _sessionConfig->RetryDelay; left > 0; left -= Time::UnscaledDelta()) {
        // Fractions are cut off: 65.8 seconds left read as 01:05, and the last second as 00:00.
        auto seconds = static_cast<int>(left);
        _retryTimer->Text = fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
        // A closed or destroyed popup ends the countdown early; Initialize makes the button usable
        // again.
        if (!co_await TryNextFrame(DestroyToken()) || !Core::IsShownOrShowing(State()))
            co_return;
    }
    SetupRetryButton(true);
}

void PimbrelErrorPopup::SetupRetryButton(bool isActive)
{
    _retryTimer->GetNode().SetActive(!isActive);
    _retryButtonText->GetNode().SetActive(isActive);
    GetActionButton().Interactable = isActive;
}

} // namespace Corvanne::Pimbrel

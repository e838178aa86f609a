/*
 * Runs a loop that looks for the network at a fixed interval until it is disposed of. Without a
 * network it shows the error popup and waits for its result before the next interval begins.
 * Popups that were open are made transparent meanwhile, and come back when that flow ends.
 */
#include "Game/Services/TimerHelper.hpp"

#include "Core/Panels/PanelHelper.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Render/CanvasGroup.hpp"

namespace Corvanne::Pimbrel {

void TimerHelper::InitializeNoInternetChecker()
{
    if (!std::exchange(_isStarted, true))
        Detach(Watch(_end.get_token()));
}

Task<> TimerHelper::Watch(std::stop_token token)
{
    while (co_await TryDelay(NoInternetCheckInterval, token, DelayKind::Unscaled))
        if (!_network->IsNetworkReachable() && !IsErrorPopupShowing())
            co_await ShowNoInternetPopup(token);
}

Task<> TimerHelper::ShowNoInternetPopup(std::stop_token token)
{
    auto hidden = HideOpenedPopups();
    try {
        // No failure leaves this method, since it would end the loop in Watch and with it all
        // later checks.
        auto popup = co_await WaitFor(_popup->LoadPanel(), token);
        co_await WaitFor(popup->ShowAndWaitForResult(Core::ErrorType::NoInternet), token);
    } catch (const OperationCancelled&) {
    } catch (...) {
        Log::Exception(std::current_exception(), "The player can't be told that there is no connection");
    }
}

bool TimerHelper::IsErrorPopupShowing() const
{
    return std::ranges::any_of(_panels->Panels(),
                               [](auto panel) { return dynamic_cast<Core::ErrorPanel*>(panel) != nullptr; });
}

Subscription TimerHelper::HideOpenedPopups()
{
    if (!_panels->IsAnyPopupShown())
        return {};
    // The roots are held by handles and tested at each use, because the subscription may be
    // released after they are gone.
    auto setAlpha = [roots = std::array{Handle<Node>(*_gamePopups), Handle<Node>(*_systemPopups)}](float alpha) {
        for (auto& root : roots)
            if (auto group = root ? root->Get<CanvasGroup>() : nullptr)
                group->Alpha = alpha;
    };
    setAlpha(0);
    return Subscription([setAlpha] { setAlpha(1); });
}

} // namespace Corvanne::Pimbrel

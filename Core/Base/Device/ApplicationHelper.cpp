/*
 * Runs an action and watches for up to half a second whether the application loses the focus or is
 * paused. It doesn't wait for the player to come back.
 */
#include "Core/Base/Device/ApplicationHelper.hpp"

#include "Engine/Application.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Engine/Time.hpp"

namespace Corvanne::Core {

namespace {

constexpr double Patience = 0.5; // seconds

} // namespace

Task<RestoreType> ApplicationHelper::CallAndWaitForApplicationRestore(std::function<void()> action,
                                                                      std::stop_token token)
{
    if (!action)
        throw std::invalid_argument("action");
    if (Application::Platform() == PlatformKind::Other) {
        action();
        co_return RestoreType::Unsupported;
    }
    bool left = false;
    // Both subscriptions come before the action, so that a change during the call itself counts.
    auto focus = Application::Focus().SubscribeChanges([&](bool focused) { left |= !focused; });
    auto pause = Application::Paused().SubscribeChanges([&](bool paused) { left |= paused; });
    action();
    // The time starts when the action has returned, however long that took.
    auto end = Time::UnscaledNow() + Patience;
    co_await WaitUntil([&] { return left || Time::UnscaledNow() >= end; }, std::move(token));
    co_return left ? RestoreType::Foreground : RestoreType::Timer;
}

} // namespace Corvanne::Core

/*
 * Runs a popup that updates its counter every frame and hides with Finished when the time is over.
 * The fail button, where the scene has one, hides it with Failed instead. The countdown runs
 * detached from Initialize, on a token from the popup's disposers that tells it to stop.
 */
#include "Core/Panels/Advertisement/AdsCountdownPanel.hpp"

#include "Engine/Time.hpp"

#include <cmath>

namespace Corvanne::Core {

SCENE_COMPONENT(AdsCountdownPanel);

constexpr double DeafSeconds = 0.6;

void AdsCountdownPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("CounterKey", &AdsCountdownPanel::_counterKey);
    table.Member("Counter", &AdsCountdownPanel::_counter).Required();
    table.Member("FailButton", &AdsCountdownPanel::_failButton);
}

void AdsCountdownPanel::Initialize()
{
    PopupWithArguments::Initialize();
    // CanLeave governs only the close buttons; the fail button works either way.
    for (auto& button : _closeButtons)
        button->GetNode().SetActive(Arguments.CanLeave);
    // A second tap that was meant for the window below doesn't count.
    auto start = Time::UnscaledNow();
    if (_failButton)
        _disposers += _failButton->Clicked().Subscribe([=, this] {
            if (Time::UnscaledNow() > start + DeafSeconds)
                HideWithResult(Result::Failed);
        });
    Detach(CountDown(_disposers.Token()));
}

Task<> AdsCountdownPanel::CountDown(std::stop_token hidden)
{
    auto start = Time::UnscaledNow();
    // Worked out from the start each time instead of summing up frames, so long frames add no
    // error.
    auto secondsLeft = [&] { return start + Arguments.Seconds - Time::UnscaledNow(); };
    while (secondsLeft() > 0) {
        // Rounded up: 4.2 seconds left show as 5 and 0.3 as 1.
        auto left = static_cast<int>(std::ceil(secondsLeft()));
        _counter->Text = _localizer->Translate(_counterKey, {left});
        if (!co_await TryNextFrame(hidden))
            co_return;
    }
    HideWithResult(Result::Finished);
}

} // namespace Corvanne::Core

/*
 * Counts the seconds of its arguments down in a text and hides the panel as Finished when they are
 * over.
 */
#include "Core/Monetization/Advertisement/AdsCountdownPanel.hpp"

#include "Engine/Time.hpp"

#include <cmath>

namespace Corvanne::Core {

SCENE_COMPONENT(AdsCountdownPanel);

void AdsCountdownPanel::Describe(MemberTable& table)
{
    Panel::Describe(table);
    table.Member("CounterKey", &AdsCountdownPanel::_counterKey);
    table.Member("Counter", &AdsCountdownPanel::_counter).Required();
}

void AdsCountdownPanel::Initialize()
{
    PopupWithArguments::Initialize();
    for (auto& button : _closeButtons)
        button->GetNode().SetActive(Arguments.CanLeave);
    // Detached, so that Initialize returns at once; the token lets the panel's disposers end the
    // loop.
    Detach(CountDown(_disposers.Token()));
}

Task<> AdsCountdownPanel::CountDown(std::stop_token hidden)
{
    auto end = Time::UnscaledNow() + Arguments.Seconds;
    while (Time::UnscaledNow() < end) {
        // Rounded up: 4.2 seconds left show as 5, and the last part of a second still shows 1.
        auto left = static_cast<int>(std::ceil(end - Time::UnscaledNow()));
        _counter->Text = _localizer->Translate(_counterKey, {left});
        // Stopped from outside, it leaves without a result, as only a full countdown may give
        // Finished.
        if (!co_await TryNextFrame(hidden))
            co_return;
    }
    HideWithResult(Result::Finished);
}

} // namespace Corvanne::Core

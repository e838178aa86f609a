#include "Scripts/Tutorial/NonActiveTip.hpp"

#include "Engine/Flows/Waits.hpp"
#include "Scripts/Session/Boosters/BoosterButton.hpp"
#include "Scripts/Utils/GameUtils.hpp"

namespace Corvanne::Pimbrel {

void NonActiveTip::Apply() { Detach(Bounce()); }

Task<> NonActiveTip::Bounce()
{
    auto isActive = [](auto& button) { return button && button->IsActive(); };
    for (int count = 1; std::ranges::any_of(_buttons, isActive); ++count) {
        std::vector<Task<>> bounces;
        for (auto& button : _buttons)
            if (button)
                bounces.push_back(button->TryBounce(_end.get_token()));
        co_await WhenAll(std::move(bounces));
        if (IsCancelled())
            co_return;
        if (count % 2 == 0)
            co_await GameUtils::AwaitTime(TimerId, static_cast<float>(_pause), _end.get_token());
    }
}

} // namespace Corvanne::Pimbrel

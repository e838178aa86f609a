/*
 * Bounces the boosters until the panel is gone or none of them is active.
 */
#include "Scripts/Tutorial/NonActiveTip.hpp"

#include "Core/UI/Panels/Loaders/IPanel.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Scripts/Configs/PimbrelSessionConfig.hpp"
#include "Scripts/Services/ScreenWatch.hpp"
#include "Scripts/Session/PimbrelGameplayHudPanel.hpp"
#include "Scripts/Tutorial/CellLocker.hpp"
#include "Scripts/Utils/GameUtils.hpp"

namespace Corvanne::Pimbrel {

Task<> NonActiveTip::Play()
{
    auto token = Token();
    for (int count = 1;; ++count) {
        // Fetched anew in each round, since the panel may go away during the waits.
        auto hud = _hud->GetPanel();
        if (!hud || !hud->IsAnyBoosterActive())
            co_return;
        co_await hud->BounceBoosters(token);
        co_await NextFrame(token);
        // The bounces come in pairs: the long pause follows the second, the fourth and so on.
        if (count % 2 == 0)
            co_await GameUtils::AwaitTime(TimerId, static_cast<float>(_config->NonActiveTipDelay), token);
    }
}

} // namespace Corvanne::Pimbrel

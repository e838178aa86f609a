/*
 * Bounces the boosters of the HUD in a loop, which ends by itself once there is no HUD or no
 * active booster.
 */
#include "Game/Tutorial/NonActiveTip.hpp"

#include "Core/Panels/IPanel.hpp"
#include "Engine/Flows/Waits.hpp"
#include "Game/Components/GameUtils.hpp"
#include "Game/Configs/PimbrelSessionConfig.hpp"
#include "Game/Services/ScreenWatch.hpp"
#include "Game/Session/PimbrelGameplayHudPanel.hpp"
#include "Game/Tutorial/CellLocker.hpp"

namespace Corvanne::Pimbrel {

Task<> NonActiveTip::Play()
{
    auto token = Token();
    for (int count = 1;; ++count) {
        auto hud = _hud->GetPanel();
        if (!hud || !hud->IsAnyBoosterActive())
            co_return;
        co_await hud->BounceBoosters(token);
        co_await NextFrame(token);
        // Counts 1 and 2 bounce a frame apart, then comes the pause, then 3 and 4.
        if (count % 2 == 0)
            co_await GameUtils::AwaitTime(TimerId, static_cast<float>(_config->NonActiveTipDelay), token);
    }
}

} // namespace Corvanne::Pimbrel

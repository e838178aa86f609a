/*
 * Waits on a tween that changes nothing and serves only as a clock that can be reached by its id.
 */
#include "Game/Components/GameUtils.hpp"

#include "Engine/Motion/Tween.hpp"

namespace Corvanne::Pimbrel {

Task<> GameUtils::AwaitTime(std::string id, float seconds, std::stop_token token)
{
    auto wait = Tweens::Value(0, 1, seconds, [](float) {}).Id(std::move(id));
    co_await wait.Wait(token, OnCancel::KillAndThrow);
}

} // namespace Corvanne::Pimbrel

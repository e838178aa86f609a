/*
 * Waits by running a tween that changes nothing, so whatever ends tweens by id can reach the wait.
 */
#include "Scripts/Utils/GameUtils.hpp"

#include "Engine/Motion/Tween.hpp"

namespace Corvanne::Pimbrel {

Engine::Task<> GameUtils::AwaitTime(std::string id, float seconds, std::stop_token token)
{
    auto wait = Engine::Tweens::Value(0, 1, seconds, [](float) {}).Id(std::move(id));
    co_await wait.Wait(token, Engine::OnCancel::KillAndThrow);
}

} // namespace Corvanne::Pimbrel

/*
 * Keeps one press at a time and lets others wait for its result, each with its own token joined to
 * that of the press.
 */
#include "Game/Board/BoosterPress.hpp"

#include "Engine/Flows/Waits.hpp"

namespace Corvanne::Pimbrel {

void BoosterPress::Begin(BaseCurrencyType booster, std::stop_token end)
{
    if (_pending)
        return;
    // Pending before the signal goes out, so that a listener can start its wait at once.
    _pending.emplace();
    _end = std::move(end);
    _onBegin(booster, WaitForEnd());
}

bool BoosterPress::Finish(BoosterClickResult result)
{
    // Emptied before the result is set, so whoever resumes on it can begin a new press.
    auto pending = std::exchange(_pending, std::nullopt);
    return pending && pending->TrySet(result);
}

WaitBoosterClick BoosterPress::WaitForEnd()
{
    return [this](std::stop_token token) { return Wait(std::move(token)); };
}

Task<std::optional<BoosterClickResult>> BoosterPress::Wait(std::stop_token token) const
{
    if (!_pending)
        co_return std::nullopt;
    // Taken before the wait, because Finish empties _pending.
    auto result = _pending->GetTask();
    LinkedCancellation end({std::move(token), _end});
    if (!co_await TryWaitFor(Ignore(result), end.Token()))
        co_return std::nullopt;
    co_return result.Get();
}

} // namespace Corvanne::Pimbrel

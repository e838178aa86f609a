#pragma once

#include "Engine/Observables/Subject.hpp"
#include "Game/Board/BoosterClickResult.hpp"

#include <stop_token>

namespace Corvanne::Pimbrel {

// The press of a booster, from the touch to its end: used, put away, or bought. Others can wait for how it ends.
class BoosterPress {
public:
    const Subject<BaseCurrencyType, const WaitBoosterClick&>& OnBegin() const { return _onBegin; }

    // Nothing while a press is pending. Nobody waits for longer than the token allows.
    void Begin(BaseCurrencyType booster, std::stop_token end);
    bool Finish(BoosterClickResult result); // false if none was pending
    WaitBoosterClick WaitForEnd();

private:
    Task<std::optional<BoosterClickResult>> Wait(std::stop_token token) const;

    Subject<BaseCurrencyType, const WaitBoosterClick&> _onBegin;
    std::optional<CompletionSource<BoosterClickResult>> _pending;
    std::stop_token _end;
};

} // namespace Corvanne::Pimbrel

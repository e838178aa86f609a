#pragma once

#include "Engine/Input/EventSystem.hpp"
#include "Engine/Log.hpp"

namespace Corvanne::Utilities {

// Keeps touches from everything while a purchase, a reward or a transition must not be disturbed. Touches come through
// again when the last holder has let go. Each hold counts once, however often it is released.
class InputUtility {
public:
    static Subscription DisableEventSystem()
    {
        if (_counter++ == 0)
            _block = EventSystem::Block();
        return Subscription([generation = _generation] { Release(generation); });
    }
    // Takes one hold away from whoever has it, for the debug menu.
    static void ForceDebugDispose()
    {
        if (_counter > 0)
            Release(_generation);
    }
    // Forgets every hold, when the boot scene starts anew.
    static void Reset()
    {
        ++_generation;
        _counter = 0;
        _block.Dispose();
    }

private:
    static void Release(int generation)
    {
        if (generation != _generation)
            return;
        if (_counter == 0)
            return Log::Error("You are trying to dispose instance of DisposableInput more then one time.");
        if (--_counter == 0)
            _block.Dispose();
    }

    static inline int _counter = 0;
    static inline int _generation = 0; // a hold from before a reset must not end a later one
    static inline Subscription _block;
};

} // namespace Corvanne::Utilities

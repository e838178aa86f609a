#pragma once

#include "Engine/Flows/Task.hpp"
#include "Engine/Object.hpp"
#include "Game/Tutorial/TutorialType.hpp"

#include <stop_token>

namespace Corvanne::Pimbrel {

// Something that teaches. Play tells it as a story, step by step; what the steps have shown and locked ends with the
// story, however that comes about.
class TutorialScenario : public Object {
public:
    virtual TutorialType Type() const = 0;

    void Apply(); // begins anew
    void Dispose();
    bool IsPlaying() const { return _run.stop_possible() && !_run.stop_requested(); }

protected:
    virtual Task<> Play() = 0;
    virtual void Complete() {} // the player has seen it to its end
    virtual void TakeDown() {} // whatever it has shown and locked
    std::stop_token Token() const { return _run.get_token(); }

private:
    Task<> Run();
    std::stop_source _run{std::nostopstate};
};

} // namespace Corvanne::Pimbrel

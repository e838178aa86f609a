#pragma once

#include "Scripts/Gameplay/State/MergesState.hpp"
#include "Scripts/Gameplay/State/Move.hpp"

#include <memory>
#include <string>
#include <string_view>

namespace Corvanne::Gameplay {

// One change to the board: computed from a state without touching it, then applied by the game if it makes sense. Steps
// tell the views what to show and the history what to take back. Every kind of step is made by its CalculateStep.
class MergesStep {
public:
    explicit MergesStep(StatePtr initial = nullptr) : Initial(std::move(initial)), Final(Initial) {}
    MergesStep(const MergesStep&) = delete;
    virtual ~MergesStep() = default;

    StatePtr Initial; // the board before the step
    StatePtr Final;   // the board after it; the same object when nothing changed

    virtual std::string_view TypeName() const = 0;
    // Whether applying the step changes anything worth announcing.
    virtual bool MakeSense() const = 0;
    virtual std::string ToDiagnosticString() const;

    // What a saved history keeps of the step.
    virtual void Write(Utilities::Json& json, Utilities::JsonWriter& writer) const {}
    virtual void Read(const Utilities::Json& json, Utilities::JsonReader& reader) {}

protected:
    // The state after the step, for writing.
    MergesState& Change()
    {
        if (!_draft) {
            _draft = std::make_shared<MergesState>(*Initial);
            Final = _draft;
        }
        return *_draft;
    }

private:
    std::shared_ptr<MergesState> _draft;
};

using StepPtr = std::shared_ptr<const MergesStep>;

// Marks the steps that cost the player a move.
class IStepWithMoves {
protected:
    ~IStepWithMoves() = default;
};

} // namespace Corvanne::Gameplay

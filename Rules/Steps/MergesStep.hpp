#pragma once

#include "Rules/State/MergesState.hpp"
#include "Rules/State/Move.hpp"

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Corvanne::Gameplay {

// Every kind of step there is. Whoever has to treat each of them visits MergesStep::Kind, which does not compile as
// long as one is left out.
using StepKind =
    std::variant<const class ApplyOvenStep*, const class CombineStep*, const class CompleteBoxStep*,
                 const class ContinueGameStep*, const class DestroyIceStep*, const class DestroySecretItemsStep*,
                 const class FailGameStep*, const class IncreaseBoxStep*, const class InitializeGridStep*,
                 const class InvertedDestroyIceStep*, const class InvertedMoveCellsStep*,
                 const class InvertedShiftCellStep*, const class LevelCheckMoveCellsStep*, const class MoveCellsStep*,
                 const class ReShuffleStep*, const class ReviveGameStep*, const class ShiftCellStep*,
                 const class UndoStateStep*>;

using StepPtr = std::shared_ptr<const class MergesStep>;

// One change to the board: computed from a state without touching it, then applied by the game if it makes sense. Steps
// tell the views what to show and the history what to take back. A kind of step is made by its CalculateStep, or as the
// inverse of another.
class MergesStep {
public:
    explicit MergesStep(StatePtr initial = nullptr) : Initial(std::move(initial)), Final(Initial) {}
    MergesStep(const MergesStep&) = delete;
    virtual ~MergesStep() = default;

    StatePtr Initial; // the board before the step
    StatePtr Final;   // the board after it; the same object when nothing changed

    virtual std::string_view TypeName() const = 0; // in saved histories and logs
    virtual StepKind Kind() const = 0;
    // Whether applying the step changes anything worth announcing.
    virtual bool MakeSense() const { return true; }
    // The step that takes this one back on a later board; nothing where nothing has to be taken back.
    virtual StepPtr Inverse(StatePtr state) const { return nullptr; }
    virtual std::string ToDiagnosticString() const;

    // The single steps that this one consists of: itself, or what a combined one holds.
    virtual std::vector<const MergesStep*> Parts() const { return {this}; }
    // Those of one class.
    template <class T>
    std::vector<const T*> PartsOf() const
    {
        std::vector<const T*> found;
        for (auto part : Parts())
            if (auto own = dynamic_cast<const T*>(part))
                found.push_back(own);
        return found;
    }
    template <class T>
    bool Has() const
    {
        return !PartsOf<T>().empty();
    }

    // What a saved history keeps of the step.
    virtual void Write(Utilities::Json& json, Utilities::JsonWriter& writer) const {}
    virtual void Read(const Utilities::Json& json, Utilities::JsonReader& reader) {}

    // The board after the step, for whoever computes it.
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

// Marks the steps that cost the player a move.
class IStepWithMoves {
protected:
    ~IStepWithMoves() = default;
};

} // namespace Corvanne::Gameplay

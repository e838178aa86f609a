/*
 * Keeps an ordered list of steps behind the interface of a single one, with validity and
 * diagnostics resting on the members that make sense, while parts and saved data take in all that
 * are not null.
 */
#pragma once

#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Gameplay {

// Several steps that are applied and shown as one.
class CombineStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    static std::shared_ptr<CombineStep> CalculateStep(StatePtr state, std::vector<StepPtr> steps);

    // Entries may be null, and the methods that walk the list skip them.
    std::vector<StepPtr> Steps;
    // The members that make sense.
    std::vector<StepPtr> AvailableSteps() const;

    std::string_view TypeName() const override { return "CombineStep"; }
    StepKind Kind() const override { return this; }
    bool MakeSense() const override { return !AvailableSteps().empty(); }
    std::string ToDiagnosticString() const override;
    std::vector<const MergesStep*> Parts() const override;
    void Write(Utilities::Json& json, Utilities::JsonWriter& writer) const override;
    void Read(const Utilities::Json& json, Utilities::JsonReader& reader) override;
};

} // namespace Corvanne::Gameplay

// Steps that change nothing and only tell that something happened.
#pragma once

#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Gameplay {

// A revive begins; the slots that it opens follow as steps of their own.
class ReviveGameStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    std::string_view TypeName() const override { return "ReviveGameStep"; }
    StepKind Kind() const override { return this; }
};

// The game is lost.
class FailGameStep final : public MergesStep {
public:
    using MergesStep::MergesStep;
    std::string_view TypeName() const override { return "FailGameStep"; }
    StepKind Kind() const override { return this; }
};

} // namespace Corvanne::Gameplay

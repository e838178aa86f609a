#pragma once

#include "Rules/Steps/MergesStep.hpp"

#include <memory>
#include <vector>

namespace Corvanne::Gameplay {

// One entry of the history that the player can take back: a board and the steps that led to it.
struct RecordedGridData {
    StatePtr State;
    std::vector<StepPtr> Steps;
};

} // namespace Corvanne::Gameplay

// Steps are saved as texts that name their class; only known classes are made when they are read, others are left out.
template <>
struct Corvanne::Utilities::JsonValue<Corvanne::Gameplay::RecordedGridData> {
    static void Read(const Json& json, Gameplay::RecordedGridData& record, JsonReader& reader);
    static Json Write(const Gameplay::RecordedGridData& record, JsonWriter& writer);
};

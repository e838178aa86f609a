#pragma once

#include "Rules/Steps/MergesStep.hpp"

namespace Corvanne::Gameplay {

// The saved form of steps: an object whose "$type" names the class, followed by what the class keeps. Only the classes
// of this game can be read; a file cannot ask for anything else.
namespace SavedSteps {

Utilities::Json Write(const MergesStep& step, Utilities::JsonWriter& writer);
// Nothing for a null, an unknown class or a damaged step.
StepPtr Read(const Utilities::Json& json, Utilities::JsonReader& reader);

} // namespace SavedSteps

} // namespace Corvanne::Gameplay

/*
 * Bundles a list of steps so that they can be handled, printed and saved as one step. The end
 * state is borrowed from the last member that makes sense, so the members must be given in the
 * order in which they follow on from one another.
 */
#include "Rules/Steps/CombineStep.hpp"

#include "Rules/Steps/SavedSteps.hpp"

#include <fmt/format.h>

namespace Corvanne::Gameplay {

std::shared_ptr<CombineStep> CombineStep::CalculateStep(StatePtr state, std::vector<StepPtr> steps)
{
    auto step = std::make_shared<CombineStep>(std::move(state));
    step->Steps = std::move(steps);
    // If no member makes sense, Final is left as the constructor set it.
    if (auto available = step->AvailableSteps(); !available.empty())
        step->Final = available.back()->Final;
    return step;
}

std::vector<StepPtr> CombineStep::AvailableSteps() const
{
    std::vector<StepPtr> available;
    std::ranges::copy_if(Steps, std::back_inserter(available), [](auto& step) { return step && step->MakeSense(); });
    return available;
}

std::string CombineStep::ToDiagnosticString() const
{
    auto available = AvailableSteps();
    auto text = fmt::format("{}. Count: {}\n", TypeName(), available.size());
    for (auto& step : available)
        text += step->ToDiagnosticString() + "\n";
    return text;
}

std::vector<const MergesStep*> CombineStep::Parts() const
{
    std::vector<const MergesStep*> parts;
    // Members that do not make sense are included here, unlike in AvailableSteps; nested
    // combinations are flattened by their own Parts. The raw pointers own nothing.
    for (auto& step : Steps)
        if (step)
            std::ranges::copy(step->Parts(), std::back_inserter(parts));
    return parts;
}

void CombineStep::Write(Utilities::Json& json, Utilities::JsonWriter& writer) const
{
    // The array is created up front so that a combination without members still saves the key.
    json["Steps"] = Utilities::Json::array();
    for (auto& step : Steps)
        if (step)
            json["Steps"].push_back(SavedSteps::Write(*step, writer));
}

void CombineStep::Read(const Utilities::Json& json, Utilities::JsonReader& reader)
{
    // A missing key or one that is no array adds nothing, and entries that yield no step are
    // dropped. Final is not set here.
    if (auto steps = json.find("Steps"); steps != json.end() && steps->is_array())
        for (auto& saved : *steps)
            if (auto step = SavedSteps::Read(saved, reader))
                Steps.push_back(std::move(step));
}

} // namespace Corvanne::Gameplay

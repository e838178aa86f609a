/*
 * Turns steps and recorded boards into JSON and back. Writing puts the class name first and lets
 * the step add its own fields; reading uses that name to create an empty step, which then fills
 * itself. A recorded board holds its steps as strings of JSON, so each is parsed on its own and
 * one that cannot be read does not stop the others.
 */
#include "Rules/Steps/SavedSteps.hpp"

#include "Rules/RecordedGridData.hpp"
#include "Rules/Steps/ApplyOvenStep.hpp"
#include "Rules/Steps/CombineStep.hpp"
#include "Rules/Steps/CompleteBoxStep.hpp"
#include "Rules/Steps/ContinueGameStep.hpp"
#include "Rules/Steps/DestroyObstaclesStep.hpp"
#include "Rules/Steps/IncreaseBoxStep.hpp"
#include "Rules/Steps/InitializeGridStep.hpp"
#include "Rules/Steps/MarkerSteps.hpp"
#include "Rules/Steps/MoveCellsStep.hpp"
#include "Rules/Steps/ReShuffleStep.hpp"
#include "Rules/Steps/ShiftCellStep.hpp"
#include "Rules/Steps/UndoStateStep.hpp"

namespace Corvanne::Gameplay::SavedSteps {

namespace {

// The list is StepKind's.
template <class... Steps>
std::shared_ptr<MergesStep> Make(std::string_view name, std::variant<const Steps*...>)
{
    // The variant argument serves only to deduce the class list. One step of each class is built
    // per call and the one with the matching name is returned, so every class needs a default
    // constructor and a distinct TypeName.
    for (auto& step : {std::shared_ptr<MergesStep>(std::make_shared<Steps>())...})
        if (step->TypeName() == name)
            return step;
    return nullptr;
}

} // namespace

Utilities::Json Write(const MergesStep& step, Utilities::JsonWriter& writer)
{
    Utilities::Json json{{"$type", step.TypeName()}};
    step.Write(json, writer);
    return json;
}

StepPtr Read(const Utilities::Json& json, Utilities::JsonReader& reader)
{
    auto type = json.is_object() ? json.find("$type") : json.end();
    if (type == json.end() || !type->is_string())
        return nullptr;
    auto step = Make(type->get_ref<const std::string&>(), StepKind());
    if (!step)
        return nullptr;
    try {
        step->Read(json, reader);
    } catch (const Utilities::JsonError& error) {
        // An unknown name above yields null silently; only a failure inside a known step is
        // reported.
        if (reader.onError)
            reader.onError(error.what());
        return nullptr;
    }
    return step;
}

} // namespace Corvanne::Gameplay::SavedSteps

namespace Corvanne::Utilities {

using namespace Gameplay;

void JsonValue<RecordedGridData>::Read(const Json& json, RecordedGridData& record, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("a recorded board", json);
    auto state = std::make_shared<MergesState>();
    if (auto saved = json.find("State"); saved != json.end())
        reader.ReadAt("State", *saved, *state);
    // Assigned only after the board was read, and with an empty list, so steps that the record
    // held before are dropped.
    record = {std::move(state), {}};
    // Entries that are no string, do not parse or name no known step are skipped: of three saved
    // steps with an unknown second, the first and third remain, in order.
    if (auto steps = json.find("Steps"); steps != json.end() && steps->is_array())
        for (auto& text : *steps)
            if (text.is_string())
                if (auto step =
                        SavedSteps::Read(Json::parse(text.get_ref<const std::string&>(), nullptr, false), reader))
                    record.Steps.push_back(std::move(step));
}

Json JsonValue<RecordedGridData>::Write(const RecordedGridData& record, JsonWriter& writer)
{
    Json steps = Json::array();
    for (auto& step : record.Steps)
        if (step)
            steps.push_back(SavedSteps::Write(*step, writer).dump());
    return {{"State", record.State ? writer.Write(*record.State) : Json()}, {"Steps", std::move(steps)}};
}

} // namespace Corvanne::Utilities

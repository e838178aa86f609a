/*
 * Builds a controller from its JSON and resolves the names in it, so that playing needs no text:
 * transitions hold state indexes, states hold clip pointers, and parameters are numbers from one
 * list shared by the whole program. The reader goes through the parts in a fixed order, because
 * later parts look up names from earlier ones. An unknown key or name is reported as an error with
 * its place in the file.
 */
#include "Engine/Motion/AnimatorController.hpp"

#include "Engine/Assets/Assets.hpp"

#include <algorithm>
#include <deque>
#include <fmt/format.h>

namespace Corvanne {

using Utilities::Json;
using Utilities::JsonReader;

namespace {

// Names are only ever added, so an id stays valid for the whole run. A deque doesn't move its
// elements when it grows at the end, which keeps the references that Name returns valid. Being a
// local static, it is ready even for parameters made during static initialisation.
std::deque<std::string>& ParameterNames()
{
    static std::deque<std::string> names;
    return names;
}

// Reads the parts of a controller's file; errors name the place.
class ControllerReader {
public:
    ControllerReader(AnimatorController& controller, std::string source)
        : _controller(controller), _reader(std::move(source))
    {
    }

    // Conditions need the parameters and states need the clips, so those are read first, whatever
    // their order in the file. Unknown keys are refused before that, so a misspelt part isn't
    // silently skipped.
    void Read(const Json& json)
    {
        constexpr std::string_view parts[] = {"Parameters", "Clips", "States", "AnyState"};
        if (!json.is_object())
            _reader.FailExpected("an object with States and Clips", json);
        for (auto& [key, value] : json.items())
            if (std::ranges::find(parts, key) == std::end(parts))
                Step(key, [&] { _reader.Fail("a controller has Parameters, States, AnyState and Clips"); });
        ForEach(json, "Parameters", [&](auto& name, auto& value) { ReadParameter(name, value); });
        ForEach(json, "Clips", [&](auto& name, auto& value) {
            _reader.Read(value, _controller.clips.emplace_back());
            _controller.clips.back().name = name;
        });
        // All names first, since transitions lead to states further down.
        ForEach(json, "States", [&](auto& name, auto&) { _controller.states.push_back({name}); });
        ForEach(json, "States",
                [&](auto& name, auto& value) { ReadState(value, _controller.states[_controller.FindState(name)]); });
        if (json.contains("AnyState"))
            Step("AnyState", [&] { _controller.anyState = ReadTransitions(json["AnyState"]); });
    }

private:
    template <class Visit>
    void Step(std::string_view name, Visit visit)
    {
        // Lives as long as visit runs, so nested steps add up to a path such as States, showing,
        // Transitions, [0], When.
        JsonReader::Step step(_reader, name);
        visit();
    }

    template <class Visit>
    void ForEach(const Json& json, std::string_view part, Visit visit)
    {
        // A part that is absent is simply left empty.
        auto found = json.find(part);
        if (found == json.end())
            return;
        Step(part, [&] {
            if (!found->is_object())
                _reader.FailExpected("an object", *found);
            for (auto& [name, value] : found->items())
                Step(name, [&] { visit(name, value); });
        });
    }

    void ReadParameter(const std::string& name, const Json& value)
    {
        if (!value.is_boolean() && !value.is_number() && value != "trigger")
            _reader.FailExpected("\"trigger\", true, false or a number", value);
        // true starts at 1, false and "trigger" at 0, and a number at itself. After the check
        // above, a string can only be "trigger".
        auto start = value.is_boolean() ? value.get<bool>() : value.is_number() ? value.get<float>() : 0;
        _controller.parameters.push_back({name, value.is_string(), start});
    }

    // Keys that are absent keep their defaults, so {} is a valid state without a clip, at speed 1.
    // The reference stays good because no state is added during this second pass.
    void ReadState(const Json& json, AnimatorController::State& state)
    {
        if (!json.is_object())
            _reader.FailExpected("a state", json);
        for (auto& [key, value] : json.items())
            Step(key, [&] {
                if (key == "Clip") {
                    std::string name;
                    _reader.Read(value, name);
                    state.clip = _controller.FindClip(name);
                    if (!state.clip)
                        _reader.Fail("there is no clip " + name);
                } else if (key == "Speed") {
                    _reader.Read(value, state.speed);
                } else if (key == "Transitions") {
                    state.transitions = ReadTransitions(value);
                } else {
                    _reader.Fail("a state has Clip, Speed and Transitions");
                }
            });
    }

    std::vector<AnimatorController::Transition> ReadTransitions(const Json& json)
    {
        if (!json.is_array())
            _reader.FailExpected("a list of transitions", json);
        std::vector<AnimatorController::Transition> transitions;
        // The number of transitions read so far is the index of this one.
        for (auto& entry : json)
            Step("[" + std::to_string(transitions.size()) + "]", [&] { transitions.push_back(ReadTransition(entry)); });
        return transitions;
    }

    AnimatorController::Transition ReadTransition(const Json& json)
    {
        // Both are required because the defaults would do harm: To would mean state 0, and a
        // transition without conditions would be due at once.
        if (!json.is_object() || !json.contains("To") || !json.contains("When"))
            _reader.FailExpected("a transition with To and When", json);
        AnimatorController::Transition transition;
        for (auto& [key, value] : json.items())
            Step(key, [&] {
                if (key == "To") {
                    std::string name;
                    _reader.Read(value, name);
                    transition.to = _controller.FindState(name);
                    if (transition.to < 0)
                        _reader.Fail("there is no state " + name);
                } else if (key == "Fade") {
                    _reader.Read(value, transition.fade);
                } else if (key == "When") {
                    std::vector<std::string> conditions;
                    if (value.is_string())
                        conditions = {value.template get<std::string>()};
                    else
                        _reader.Read(value, conditions);
                    // An empty list has to fail too, since a test that all of no conditions hold
                    // is true.
                    if (conditions.empty())
                        _reader.Fail("a transition needs a condition");
                    for (auto& text : conditions)
                        transition.conditions.push_back(ReadCondition(text));
                } else {
                    _reader.Fail("a transition has To, When and Fade");
                }
            });
        return transition;
    }

    // "ended", "play_show", "!use_scale", "horizontal_align == 2"
    AnimatorController::Condition ReadCondition(std::string_view text)
    {
        using enum AnimatorController::Test;
        // Signs of two characters come first. Otherwise "align <= 2" would match "<" and leave "=
        // 2", which isn't a number.
        constexpr std::pair<std::string_view, AnimatorController::Test> signs[] = {
            {"==", Equal}, {"!=", Unequal}, {"<=", LessOrEqual}, {">=", GreaterOrEqual}, {"<", Less}, {">", Greater}};
        if (text == "ended")
            return {Ended};
        // "!use_scale" holds while the value is 0.
        if (text.starts_with('!'))
            return {Equal, Known(text.substr(1)).name, 0};
        for (auto& [sign, test] : signs) {
            auto place = text.find(sign);
            if (place == std::string_view::npos)
                continue;
            // With exceptions turned off, bad text gives a discarded value, which isn't a number
            // and so ends in the error below.
            auto value = Json::parse(text.substr(place + sign.size()), nullptr, false);
            if (!value.is_number())
                _reader.Fail(fmt::format("\"{}\" isn't compared with a number", text));
            auto name = text.substr(0, place);
            // Cuts the spaces before the sign: "align == 2" leaves "align ", which becomes
            // "align". Spaces in front of the name are kept and make it unknown.
            return {test, Known(name.substr(0, name.find_last_not_of(' ') + 1)).name, value.get<float>()};
        }
        auto& parameter = Known(text);
        // A bare name tests a trigger, or else that the value isn't 0, which is true for a bool
        // that is set.
        return {parameter.isTrigger ? Trigger : Unequal, parameter.name, 0};
    }

    // Relies on Fail not returning, as there is nothing to return after it.
    const AnimatorController::Parameter& Known(std::string_view name)
    {
        if (auto parameter = _controller.FindParameter(name))
            return *parameter;
        _reader.Fail(fmt::format("there is no parameter \"{}\"", name));
    }

    AnimatorController& _controller;
    JsonReader _reader;
};

} // namespace

AnimatorParameter::AnimatorParameter(std::string_view name)
{
    auto& names = ParameterNames();
    auto found = std::ranges::find(names, name);
    // For a new name, found is the end, so the id is the index the name is about to get: 3 if
    // three are known. It has to be computed before the name is added, because growing the deque
    // invalidates the iterator.
    _id = static_cast<int>(found - names.begin());
    if (found == names.end())
        names.emplace_back(name);
}

const std::string& AnimatorParameter::Name() const { return ParameterNames()[_id]; }

// The states' clip pointers lead into this object's own vector, which is why it can't be copied
// and why clips mustn't be added or removed later.
AnimatorController::AnimatorController(const Json& json, std::string source)
{
    // States point to clips.
    if (json.is_object() && json.contains("Clips"))
        clips.reserve(json["Clips"].size());
    ControllerReader(*this, std::move(source)).Read(json);
}

std::shared_ptr<const AnimatorController> AnimatorController::LoadAsset(std::string_view path)
{
    return std::make_shared<AnimatorController>(Assets::Json(path), std::string(path));
}

const Clip* AnimatorController::FindClip(std::string_view name) const
{
    auto found = std::ranges::find(clips, name, &Clip::name);
    return found == clips.end() ? nullptr : &*found;
}

int AnimatorController::FindState(std::string_view name) const
{
    auto found = std::ranges::find(states, name, &State::name);
    return found == states.end() ? -1 : static_cast<int>(found - states.begin());
}

// Compares ids rather than texts; a plain text passed in is first turned into an id, which also
// registers a name not seen before.
const AnimatorController::Parameter* AnimatorController::FindParameter(AnimatorParameter name) const
{
    auto found = std::ranges::find(parameters, name, &Parameter::name);
    return found == parameters.end() ? nullptr : &*found;
}

} // namespace Corvanne

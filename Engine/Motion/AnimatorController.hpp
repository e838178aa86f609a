#pragma once

#include "Engine/Motion/Clip.hpp"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Corvanne {

// The name of an animator's parameter. Code that uses one often keeps it, so that the text is looked up once.
class AnimatorParameter {
public:
    AnimatorParameter(std::string_view name);
    AnimatorParameter(const char* name) : AnimatorParameter(std::string_view(name)) {}
    AnimatorParameter(const std::string& name) : AnimatorParameter(std::string_view(name)) {}
    const std::string& Name() const;
    bool operator==(const AnimatorParameter&) const = default;

private:
    int _id;
};

// What an Animator goes through: a file in Assets/Animators/ that people write by hand.
//
//     { "Parameters": { "play_show": "trigger", "use_scale": false, "align": 0 },
//       "States": {
//           "hidden": {},
//           "showing": { "Clip": "show", "Speed": 1, "Transitions": [ { "To": "shown", "When": "ended" } ] },
//           "shown": { "Transitions": [ { "To": "hidden", "When": ["!use_scale", "align == 2"], "Fade": 0.1 } ] } },
//       "AnyState": [ { "To": "showing", "When": "play_show" } ],
//       "Clips": { "show": { … see Clip … } } }
//
// The first state is the one it starts in. A transition is taken when all its conditions hold: a trigger that was set
// (taking the transition resets it), a bool or its opposite, a comparison (== != < <= > >=), or "ended" for the end of
// the state's clip. The first one that holds wins, those of AnyState before the state's own. Fade is in seconds.
class AnimatorController {
public:
    enum class Test { Ended, Trigger, Equal, Unequal, Less, LessOrEqual, Greater, GreaterOrEqual };
    struct Condition {
        Test test = Test::Ended;
        AnimatorParameter parameter = "";
        float value = 0;
    };
    struct Transition {
        int to = 0;
        float fade = 0;
        std::vector<Condition> conditions;
    };
    struct State {
        std::string name;
        const Clip* clip = nullptr;
        float speed = 1;
        std::vector<Transition> transitions;
    };
    struct Parameter {
        AnimatorParameter name;
        bool isTrigger = false;
        float value = 0;
    };

    std::vector<Parameter> parameters;
    std::vector<Clip> clips;
    std::vector<State> states;
    std::vector<Transition> anyState;

    const Clip* FindClip(std::string_view name) const;
    int FindState(std::string_view name) const; // -1 if there is none
    const Parameter* FindParameter(AnimatorParameter name) const;

    AnimatorController(const Utilities::Json& json, std::string source);
    AnimatorController(const AnimatorController&) = delete;
    static std::shared_ptr<const AnimatorController> LoadAsset(std::string_view path);
};

} // namespace Corvanne

#pragma once

#include "Engine/Motion/Curve.hpp"

#include <string>
#include <utility>
#include <vector>

namespace Corvanne {

// A short piece of animation: members of nodes and components over time, and methods to be called on the way.
//
//     "show": { "Loop": false, "Length": 0.4,
//               "Tracks": { "Card:Scale": [[0, 0.6], [0.3, 1, "BackOut"]], "Shade:Image.Color.a": [[0, 0], [0.2, 1]],
//                           "Badge:Active": [[0, false], [0.3, true]], ":Rect.Position.y": [[0, -200], [0.3, 0]] },
//               "Events": [[0.1, ":PanelSounds.PlaySwish"]] }
//
// A track's name is "node/path:Member" or "node/path:Component.Member", where the path starts at the animator's node
// and a last ".x" or ".a" picks one number. Its keys are those of a Curve; values are numbers, lists of them, colours,
// true and false. Members without numbers, such as texts and sprites, jump from key to key. An event names a described
// method. Without a length the clip ends with its last key or event.
struct Clip {
    struct Track {
        std::string target;
        // One for each number, or a single one for all of them.
        std::vector<Curve> curves;
        // Of members without numbers.
        std::vector<std::pair<float, Utilities::Json>> jumps;
    };
    struct Event {
        float time = 0;
        std::string method;
    };

    std::string name;
    float length = 0;
    bool loop = false;
    std::vector<Track> tracks;
    std::vector<Event> events; // in order of time
};

} // namespace Corvanne

namespace Corvanne::Utilities {

// The name is the key under which the clip stands, and is set by whoever reads it.
template <>
struct JsonValue<Clip> {
    static void Read(const Json& json, Clip& clip, JsonReader& reader);
};

} // namespace Corvanne::Utilities

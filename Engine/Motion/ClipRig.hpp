#pragma once

#include "Engine/Motion/AnimatedMember.hpp"
#include "Engine/Motion/Clip.hpp"

#include <map>
#include <string>
#include <vector>

namespace Corvanne {

// Plays clips on the nodes below one component. Members and methods are looked up once, when the rig is bound; a frame
// then only moves numbers.
class ClipRig {
public:
    // Looks up what the clips name. What isn't there is logged with file, clip and track, and left out. The clips must
    // outlive their use here.
    void Bind(Component& owner, const std::vector<Clip>& clips, std::string_view source);

    // Puts a clip (or none) under way.
    void Start(const Clip* clip, bool loop, float time = 0);
    // Goes on by some seconds, shows the pose and calls the events passed on the way. A weight below 1 blends from what
    // Hold remembered.
    void Advance(double seconds, float weight = 1);
    // True once a clip has been played to its end, for a looping one at least once; always for none.
    bool HasEnded() const { return !_clip || _rounds > 0 || _time >= _clip->length; }

    // Remembers the present values, for a blend.
    void Hold();
    // Gives all members the values that they had before any clip touched them.
    void Restore();

private:
    struct Moved {
        AnimatedMember member;
        AnimatedMember::Numbers first, held;
        Utilities::Json firstWhole;            // of members without numbers
        const Utilities::Json* jump = nullptr; // written last
    };
    struct BoundTrack {
        const Clip::Track* track;
        std::size_t moved;
    };
    struct BoundEvent {
        float time;
        AnimatedMethod method;
    };
    struct BoundClip {
        std::vector<BoundTrack> tracks;
        std::vector<BoundEvent> events;
    };

    void BindClip(Node& root, const Clip& clip, std::map<std::string, std::size_t>& known, const std::string& place);
    void Show(const Clip::Track& track, Moved& moved, float weight) const;
    void CallEvents(double after, double until);

    std::vector<Moved> _moved;
    std::map<const Clip*, BoundClip> _bound;
    const Clip* _clip = nullptr;
    const BoundClip* _playing = nullptr;
    double _time = 0;
    int _rounds = 0; // how often it has come to its end
    int _starts = 0; // tells events that start something else from those that don't
    bool _loop = false;
    bool _fresh = false;   // events at the very start are still to come
    bool _settled = false; // the last pose stands, and from now on others may change it
};

} // namespace Corvanne

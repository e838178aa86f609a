/*
 * Binds clips to the members and methods they name, then plays one of them. Bind fills a single
 * list of members, into which the tracks of each clip point by index. Start picks a clip; Advance
 * moves the time, has Show write the pose and calls the events last, since they may start
 * something else. Hold and Restore work on the same list of members, whichever clip plays.
 */
#include "Engine/Motion/ClipRig.hpp"

#include <fmt/format.h>

namespace Corvanne {

namespace {

// Finds values that the member does not take now, rather than in the middle of a clip.
void TryJumps(const Clip::Track& track, AnimatedMember& member)
{
    if (track.jumps.empty())
        return;
    auto before = member.ReadWhole();
    for (auto& [time, value] : track.jumps)
        member.WriteWhole(value);
    member.WriteWhole(before);
}

} // namespace

void ClipRig::Bind(Component& owner, const std::vector<Clip>& clips, std::string_view source)
{
    // Must come before the lists are cleared, because _playing points into _bound. The new count
    // in _starts also stops a CallEvents from which this binding was called.
    Start(nullptr, false);
    _moved.clear();
    _bound.clear();
    // Maps a track's name to its place in _moved, so that clips which name the same member share
    // one entry and one first value.
    std::map<std::string, std::size_t> known;
    for (auto& clip : clips)
        BindClip(owner.GetNode(), clip, known, fmt::format("{}: {}: clip {}", owner.Place(), source, clip.name));
}

void ClipRig::BindClip(Node& root, const Clip& clip, std::map<std::string, std::size_t>& known,
                       const std::string& place)
{
    auto& bound = _bound[&clip];
    for (auto& track : clip.tracks) {
        try {
            if (!known.contains(track.target)) {
                AnimatedMember member(root, track.target);
                auto first = member.Read();
                auto whole = member.Count() ? Utilities::Json() : member.ReadWhole();
                known[track.target] = _moved.size();
                _moved.push_back({std::move(member), first, first, std::move(whole)});
            }
            auto moved = known[track.target];
            // Fewer curves than numbers are fine: three curves on a member of four numbers leave
            // the fourth alone, and a single curve serves all of them. Five would be refused.
            if (!track.curves.empty() && static_cast<int>(track.curves.size()) > _moved[moved].member.Count())
                throw std::runtime_error(fmt::format("the keys have {} numbers, the member {}", track.curves.size(),
                                                     _moved[moved].member.Count()));
            TryJumps(track, _moved[moved].member);
            bound.tracks.push_back({&track, moved});
        } catch (...) {
            Log::Exception(std::current_exception(), fmt::format("{}, track {}", place, track.target));
        }
    }
    for (auto& event : clip.events) {
        try {
            bound.events.push_back({event.time, AnimatedMethod(root, event.method)});
        } catch (...) {
            Log::Exception(std::current_exception(), fmt::format("{}, event {}", place, event.method));
        }
    }
}

void ClipRig::Start(const Clip* clip, bool loop, float time)
{
    _clip = clip;
    _playing = clip ? &_bound[clip] : nullptr;
    _time = time;
    _rounds = 0;
    _loop = loop;
    // From a later starting time, events up to that time count as passed.
    _fresh = time <= 0;
    _settled = false;
    ++_starts;
}

void ClipRig::Advance(double seconds, float weight)
{
    if (!_clip || _settled)
        return;
    // The test for events is strict at its lower end, so one at 0 needs a -1 here to be called.
    auto before = std::exchange(_fresh, false) ? -1.0 : _time;
    auto length = static_cast<double>(_clip->length);
    _time += std::max(seconds, 0.0);
    bool wrapped = false;
    if (_time >= length - 1e-6) {
        // A looping clip of length 0 doesn't wrap, as fmod by 0 gives no number; it stays at its
        // end and counts one round.
        wrapped = _loop && length > 0;
        _rounds += wrapped || before < length ? 1 : 0;
        // With a length of 0.4, a time of 0.45 goes on at 0.05. The max is for a time that lies
        // within the slack just below the length.
        _time = wrapped ? std::fmod(std::max(_time - length, 0.0), length) : length;
    }
    // Set before the tracks are shown, so the last pose is still written once. While a blend has a
    // weight below 1 the clip goes on writing.
    _settled = !_loop && weight == 1 && HasEnded();
    for (auto& [track, moved] : _playing->tracks)
        Show(*track, _moved[moved], weight);
    auto start = _starts;
    // Going from 0.35 over the end at 0.4 to 0.05 calls the events after 0.35 up to 0.4, then
    // those from the start up to 0.05.
    if (wrapped) {
        CallEvents(before, length);
        before = -1;
    }
    if (start == _starts)
        CallEvents(before, _time);
}

void ClipRig::Show(const Clip::Track& track, Moved& moved, float weight) const
{
    auto time = static_cast<float>(_time);
    if (track.curves.empty()) {
        auto next = std::ranges::upper_bound(track.jumps, time, {}, &std::pair<float, Utilities::Json>::first);
        // Before its first key a track already shows that key's value.
        auto jump = next == track.jumps.begin() ? &next->second : &(next - 1)->second;
        if (std::exchange(moved.jump, jump) != jump)
            moved.member.WriteWhole(*jump);
        return;
    }
    // Numbers without a curve are written back as they are now.
    auto numbers = moved.member.Read();
    for (int i = 0; i < moved.member.Count(); ++i) {
        bool single = track.curves.size() == 1;
        if (!single && i >= static_cast<int>(track.curves.size()))
            break;
        auto value = track.curves[single ? 0 : i].Evaluate(time);
        numbers[i] = weight < 1 ? std::lerp(moved.held[i], value, weight) : value;
    }
    moved.member.Write(numbers);
}

// An event may start another clip, bind other clips or destroy the owner; then the rest of this clip's events are void.
void ClipRig::CallEvents(double after, double until)
{
    auto start = _starts;
    for (std::size_t i = 0; start == _starts && i < _playing->events.size(); ++i) {
        // A copy, since the handler may bind anew and so clear the list that holds this event.
        auto event = _playing->events[i];
        if (event.time > after && event.time <= until)
            event.method.Call();
    }
}

void ClipRig::Hold()
{
    for (auto& moved : _moved)
        moved.held = moved.member.Read();
}

void ClipRig::Restore()
{
    // Lets a clip that is still set write its pose again; clearing jump likewise has the next jump
    // written even if it is the same one.
    _settled = false;
    for (auto& moved : _moved) {
        moved.jump = nullptr;
        moved.member.Count() ? moved.member.Write(moved.first) : moved.member.WriteWhole(moved.firstWhole);
    }
}

} // namespace Corvanne

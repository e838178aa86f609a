/*
 * Turns a clip's JSON into tracks, events and a length. Each key's value becomes a list of
 * numbers, and the numbers at the same place in every key form one curve; values without numbers
 * are kept as JSON, to be jumped to. A track therefore has either curves or jumps. The length
 * comes last, since it depends on the tracks and events already read.
 */
#include "Engine/Motion/Clip.hpp"

#include "Engine/Math/Vector.hpp"

#include <algorithm>

namespace Corvanne::Utilities {

namespace {

// The numbers of a key's value; none for a text.
std::vector<float> NumbersOf(const Json& value, JsonReader& reader)
{
    if (value.is_boolean())
        return {value.get<bool>() ? 1.f : 0.f};
    if (value.is_number())
        return {value.get<float>()};
    if (value.is_array()) {
        std::vector<float> numbers;
        reader.Read(value, numbers);
        if (numbers.empty() || numbers.size() > 4)
            reader.FailExpected("one to four numbers", value);
        return numbers;
    }
    if (!value.is_string())
        reader.FailExpected("a number, a list of numbers, a colour, a text, true or false", value);
    auto& text = value.get_ref<const std::string&>();
    // A text that starts with # but isn't a colour goes on as a plain text, without numbers.
    if (auto color = text.starts_with('#') ? Color::Parse(text) : std::nullopt)
        return {color->r, color->g, color->b, color->a};
    return {};
}

Clip::Track ReadTrack(const std::string& target, const Json& json, JsonReader& reader)
{
    if (!json.is_array() || json.empty())
        reader.FailExpected("a list of keys such as [0.5, 1]", json);
    Clip::Track track{target};
    std::vector<std::vector<Curve::Key>> keys;
    float last = 0;
    for (std::size_t i = 0; i < json.size(); ++i) {
        JsonReader::Step step(reader, "[" + std::to_string(i) + "]");
        auto& entry = json[i];
        if (!entry.is_array() || entry.size() < 2 || entry.size() > 3)
            reader.FailExpected("a key [time, value] or [time, value, ease]", entry);
        Curve::Key key;
        reader.Read(entry[0], key.time);
        // Equal times pass, so a value can change at one moment. As last starts at 0, a first key
        // before 0 fails.
        if (key.time < last)
            reader.Fail("keys must stand in the order of their times, from 0 on");
        last = key.time;
        // True and false become 1 and 0, and Step keeps the curve from sliding through what lies
        // between. A third entry still replaces it.
        key.ease = entry[1].is_boolean() ? Ease::Step : Ease::Smooth;
        if (entry.size() > 2)
            reader.Read(entry[2], key.ease);
        auto numbers = NumbersOf(entry[1], reader);
        // The first key settles the number of curves: [0, [1, 2]] makes two, and a later [0.5, 3]
        // then fails.
        if (i == 0)
            keys.resize(numbers.size());
        if (numbers.size() != keys.size())
            reader.Fail("all keys of a track must have values of one kind");
        for (std::size_t n = 0; n < numbers.size(); ++n) {
            key.value = numbers[n];
            keys[n].push_back(key);
        }
        if (numbers.empty())
            track.jumps.emplace_back(key.time, entry[1]);
    }
    for (auto& list : keys)
        track.curves.emplace_back(std::move(list));
    return track;
}

} // namespace

void JsonValue<Clip>::Read(const Json& json, Clip& clip, JsonReader& reader)
{
    if (!json.is_object())
        reader.FailExpected("a clip with Tracks", json);
    for (auto& [key, value] : json.items()) {
        JsonReader::Step step(reader, key);
        if (key == "Loop") {
            reader.Read(value, clip.loop);
        } else if (key == "Length") {
            reader.Read(value, clip.length);
        } else if (key == "Tracks" && value.is_object()) {
            for (auto& [target, keys] : value.items()) {
                JsonReader::Step inner(reader, target);
                clip.tracks.push_back(ReadTrack(target, keys, reader));
            }
        } else if (key == "Events" && value.is_array()) {
            for (auto& entry : value) {
                if (!entry.is_array() || entry.size() != 2 || !entry[0].is_number() || !entry[1].is_string())
                    reader.FailExpected("an event [time, \"node/path:Component.Method\"]", entry);
                Clip::Event event{entry[0].get<float>(), entry[1].get<std::string>()};
                // Events may be written out of order. Each goes in behind those of its own time,
                // so events of one moment keep the order in which they were written.
                clip.events.insert(std::ranges::upper_bound(clip.events, event.time, {}, &Clip::Event::time), event);
            }
        } else {
            reader.Fail("a clip has Loop, Length, Tracks {} and Events []");
        }
    }
    // A written length stands even if keys or events lie after it.
    if (json.contains("Length"))
        return;
    for (auto& event : clip.events)
        clip.length = std::max(clip.length, event.time);
    // The first curve is enough, since the curves of a track share their keys' times. Without
    // curves there is at least one jump, because ReadTrack refuses an empty list of keys.
    for (auto& track : clip.tracks)
        clip.length =
            std::max(clip.length, track.curves.empty() ? track.jumps.back().first : track.curves.front().LastTime());
}

} // namespace Corvanne::Utilities

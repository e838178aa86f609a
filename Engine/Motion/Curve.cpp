/*
 * Holds keys and finds the value between them. A smooth piece is a cubic that uses slopes worked
 * out once in the constructor; other pieces are straight lines bent by their ease. Evaluate
 * searches the keys by halves and so relies on their order, which reading from JSON checks but the
 * constructor doesn't.
 */
#include "Engine/Motion/Curve.hpp"

#include <algorithm>
#include <stdexcept>

namespace Corvanne {

Curve::Curve(std::vector<Key> keys) : _keys(std::move(keys)), _slopes(_keys.size())
{
    if (_keys.empty())
        throw std::invalid_argument("A curve needs at least one key");
    // Two keys at one time give 0 instead of a division by 0. Rises of 1 and 3 a second around a
    // key give it a slope of 2 * 1 * 3 / 4 = 1.5.
    auto rise = [&](std::size_t i) {
        auto seconds = _keys[i + 1].time - _keys[i].time;
        return seconds > 0 ? (_keys[i + 1].value - _keys[i].value) / seconds : 0;
    };
    // Level at peaks and at both ends; elsewhere the harmonic mean, which never leads beyond a key.
    for (std::size_t i = 1; i + 1 < _keys.size(); ++i)
        if (auto before = rise(i - 1), after = rise(i); before * after > 0)
            _slopes[i] = 2 * before * after / (before + after);
}

float Curve::Evaluate(float time) const
{
    // Finds the first key later than time, so where keys share a time the last of them counts, and
    // the length below is above 0.
    auto next = std::ranges::upper_bound(_keys, time, {}, &Key::time);
    if (next == _keys.begin())
        return _keys.front().value;
    if (next == _keys.end())
        return _keys.back().value;
    auto& from = *(next - 1);
    auto& to = *next;
    auto length = to.time - from.time;
    auto t = (time - from.time) / length;
    if (to.ease != Ease::Smooth)
        return from.value + (to.value - from.value) * Corvanne::Evaluate(to.ease, t);
    auto place = next - _keys.begin();
    // Slopes are per second, but t runs from 0 to 1 over the piece, so they are scaled by its
    // length.
    auto leaving = _slopes[place - 1] * length, arriving = _slopes[place] * length;
    auto rise = to.value - from.value;
    // Gives from.value at t = 0 and to.value at t = 1. With both slopes 0 it is the plain Smooth
    // ease.
    return from.value + t * (leaving + t * (3 * rise - 2 * leaving - arriving + t * (leaving + arriving - 2 * rise)));
}

} // namespace Corvanne

namespace Corvanne::Utilities {

void JsonValue<Curve>::Read(const Json& json, Curve& value, JsonReader& reader)
{
    if (json.is_string()) {
        auto ease = DefaultEase;
        reader.Read(json, ease);
        value = Curve(ease);
        return;
    }
    if (!json.is_array() || json.empty())
        reader.FailExpected("a list of keys such as [0.5, 1] or the name of an ease", json);
    std::vector<Curve::Key> keys;
    for (auto& entry : json) {
        JsonReader::Step step(reader, "[" + std::to_string(keys.size()) + "]");
        if (!entry.is_array() || entry.size() < 2 || entry.size() > 3)
            reader.FailExpected("a key [time, value] or [time, value, ease]", entry);
        Curve::Key key;
        reader.Read(entry[0], key.time);
        reader.Read(entry[1], key.value);
        if (entry.size() > 2)
            reader.Read(entry[2], key.ease);
        if (!keys.empty() && key.time < keys.back().time)
            reader.Fail("keys must stand in the order of their times");
        keys.push_back(key);
    }
    value = Curve(std::move(keys));
}

Json JsonValue<Curve>::Write(const Curve& value, JsonWriter&)
{
    Json list = Json::array();
    // A curve read from an ease's name is written as its two keys.
    for (auto& key : value.Keys())
        list.push_back(Json::array({key.time, key.value, EnumName(key.ease)}));
    return list;
}

} // namespace Corvanne::Utilities

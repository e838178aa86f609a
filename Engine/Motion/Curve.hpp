#pragma once

#include "Engine/Motion/Ease.hpp"
#include "Utilities/Json.hpp"

#include <vector>

namespace Corvanne {

// A value over time that goes through keys. In JSON a list of [time, value], where a third entry says how the curve
// comes to this key: [[0, 0], [0.3, 1.2], [1, 1, "QuadOut"]]. Without it the curve flows smoothly and never beyond its
// keys. An ease's name alone stands for that ease from 0 to 1.
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        Ease ease = Ease::Smooth; // of the piece that leads here
    };

    Curve() : Curve({{0, 0}, {1, 1, Ease::Linear}}) {}
    Curve(std::vector<Key> keys); // in order of time; at least one
    Curve(Ease ease) : Curve({{0, 0}, {1, 1, ease}}) {}
    static Curve Constant(float value) { return Curve({{0, value}}); }

    // Before the first key and after the last one the curve stays level.
    float Evaluate(float time) const;
    float LastTime() const { return _keys.back().time; }
    const std::vector<Key>& Keys() const { return _keys; }

private:
    std::vector<Key> _keys;
    std::vector<float> _slopes; // at each key, for the smooth pieces
};

} // namespace Corvanne

namespace Corvanne::Utilities {

template <>
struct JsonValue<Curve> {
    static void Read(const Json& json, Curve& value, JsonReader& reader);
    static Json Write(const Curve& value, JsonWriter& writer);
};

} // namespace Corvanne::Utilities

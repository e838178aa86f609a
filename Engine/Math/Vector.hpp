#pragma once

#include "Utilities/Json.hpp"

#include <algorithm>
#include <cmath>

namespace Corvanne {

struct Vector2 {
    float x = 0, y = 0;

    friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vector2 operator*(Vector2 a, float s) { return {a.x * s, a.y * s}; }
    friend Vector2 operator/(Vector2 a, float s) { return {a.x / s, a.y / s}; }
    Vector2 operator-() const { return {-x, -y}; }
    Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    Vector2& operator-=(Vector2 b) { return *this = *this - b; }
    bool operator==(const Vector2&) const = default;
    float Length() const { return std::hypot(x, y); }
    // Length 1, or zero for a vector that has next to no length.
    Vector2 Normalized() const { return Length() > 0.00001f ? *this / Length() : Vector2{}; }
};

// A place in the world: smaller z is nearer to the eye.
struct Vector3 {
    float x = 0, y = 0, z = 0;

    Vector3() = default;
    Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vector3(Vector2 flat, float z = 0) : x(flat.x), y(flat.y), z(z) {}
    Vector2 Flat() const { return {x, y}; }
    friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vector3 operator*(Vector3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
    bool operator==(const Vector3&) const = default;
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
};

inline float Lerp(float a, float b, float t) { return a + (b - a) * t; }
inline Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }
inline Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }

// An upright rectangle by its lower left corner and size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    static Rect FromCorners(Vector2 a, Vector2 b)
    {
        return {std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
    }
    Vector2 Min() const { return {x, y}; }
    Vector2 Max() const { return {x + width, y + height}; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    Vector2 Size() const { return {width, height}; }
    bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    bool operator==(const Rect&) const = default;
};

// A colour with parts from 0 to 1. In JSON "#rrggbb" or "#rrggbbaa".
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    friend Color operator*(Color p, Color q) { return {p.r * q.r, p.g * q.g, p.b * q.b, p.a * q.a}; }
    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // Reads "#rrggbb", "#rrggbbaa", the same without "#" or a common name such as "orange"; nothing for any other text.
    static std::optional<Color> Parse(std::string_view text);
    std::string ToHex(bool withAlpha = false) const; // "RRGGBB"
};
inline Color Lerp(Color a, Color b, float t)
{
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

// Turns local coordinates into those of a parent or of the world.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1; // columns (a, b) and (c, d)
    Vector2 offset;

    static Affine Make(Vector2 position, float degrees, Vector2 scale);
    Vector2 Apply(Vector2 p) const { return {a * p.x + c * p.y + offset.x, b * p.x + d * p.y + offset.y}; }
    Vector2 ApplyDirection(Vector2 p) const { return {a * p.x + c * p.y, b * p.x + d * p.y}; }
    friend Affine operator*(const Affine& outer, const Affine& inner);
    Affine Inverse() const; // of a flat (unsolvable) one: zero scale at the same place
    bool operator==(const Affine&) const = default;
};

} // namespace Corvanne

namespace Corvanne::Utilities {

// [x, y]; a single number stands for both.
template <>
struct JsonValue<Vector2> {
    static void Read(const Json& json, Vector2& value, JsonReader& reader);
    static Json Write(const Vector2& value, JsonWriter&) { return {value.x, value.y}; }
};
// [x, y] or [x, y, z]
template <>
struct JsonValue<Vector3> {
    static void Read(const Json& json, Vector3& value, JsonReader& reader);
    static Json Write(const Vector3& value, JsonWriter&) { return {value.x, value.y, value.z}; }
};
// [x, y, width, height]
template <>
struct JsonValue<Rect> {
    static void Read(const Json& json, Rect& value, JsonReader& reader);
    static Json Write(const Rect& value, JsonWriter&) { return {value.x, value.y, value.width, value.height}; }
};
template <>
struct JsonValue<Color> {
    static void Read(const Json& json, Color& value, JsonReader& reader);
    static Json Write(const Color& value, JsonWriter&) { return "#" + value.ToHex(true); }
};

} // namespace Corvanne::Utilities

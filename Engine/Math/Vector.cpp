/*
 * Holds the longer parts of the colour and matrix arithmetic, and the readers that fill these
 * types from JSON. Colours are parsed by way of a 32-bit number with red in the highest byte and
 * alpha in the lowest. Matrices are built by Make, chained by operator* and undone by Inverse. The
 * readers write straight into the caller's value and report unfit JSON through the JsonReader.
 */
#include "Engine/Math/Vector.hpp"

#include "Engine/Math/Angle.hpp"

#include <charconv>

#include <fmt/format.h>

namespace Corvanne {

std::optional<Color> Color::Parse(std::string_view text)
{
    static constexpr std::pair<std::string_view, std::uint32_t> names[]{
        {"black", 0x000000ff},   {"white", 0xffffffff}, {"grey", 0x808080ff},   {"gray", 0x808080ff},
        {"silver", 0xc0c0c0ff},  {"red", 0xff0000ff},   {"maroon", 0x800000ff}, {"orange", 0xffa500ff},
        {"yellow", 0xffff00ff},  {"olive", 0x808000ff}, {"lime", 0x00ff00ff},   {"green", 0x008000ff},
        {"cyan", 0x00ffffff},    {"aqua", 0x00ffffff},  {"teal", 0x008080ff},   {"lightblue", 0xadd8e6ff},
        {"blue", 0x0000ffff},    {"navy", 0x000080ff},  {"purple", 0x800080ff}, {"magenta", 0xff00ffff},
        {"fuchsia", 0xff00ffff}, {"brown", 0xa52a2aff}};
    auto fromBits = [](std::uint32_t bits) {
        auto part = [&](int shift) { return static_cast<float>(bits >> shift & 0xff) / 255.f; };
        return Color{part(24), part(16), part(8), part(0)};
    };
    // Names match only in lower case and without "#"; any other text is tried as hexadecimal
    // digits.
    if (auto named = std::ranges::find(names, text, [](auto& name) { return name.first; }); named != std::end(names))
        return fromBits(named->second);
    if (text.starts_with('#'))
        text.remove_prefix(1);
    std::string digits;
    for (char digit : text)
        digits.append(text.size() <= 4 ? 2 : 1, digit); // "f80" is short for "ff8800"
    std::uint32_t bits = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), bits, 16);
    // from_chars stops at the first character that is no digit, so the end must be checked too.
    // Short forms of 3 or 4 digits have been doubled to 6 or 8 by now; a text of 2 gives 4 and is
    // refused.
    if (error != std::errc() || end != digits.data() + digits.size() || (digits.size() != 6 && digits.size() != 8))
        return std::nullopt;
    // Without alpha the colour is opaque: ff8800 becomes ff8800ff.
    if (digits.size() == 6)
        bits = bits << 8 | 0xff;
    return fromBits(bits);
}

std::string Color::ToHex(bool withAlpha) const
{
    // Clamping keeps each part within two digits; 0.5 gives 127.5, which is rounded to 128, or
    // "80".
    auto part = [](float value) { return static_cast<int>(std::lround(std::clamp(value, 0.f, 1.f) * 255)); };
    auto text = fmt::format("{:02X}{:02X}{:02X}", part(r), part(g), part(b));
    return withAlpha ? text + fmt::format("{:02X}", part(a)) : text;
}

Affine Affine::Make(Vector2 position, float degrees, Vector2 scale)
{
    if (degrees == 0)
        return {scale.x, 0, 0, scale.y, position};
    auto angle = Radians(degrees);
    auto cosine = std::cos(angle), sine = std::sin(angle);
    // Scales first, then turns, then moves. With 90 degrees and scale (2, 1), the point (1, 0)
    // lands at about (0, 2) from position.
    return {cosine * scale.x, sine * scale.x, -sine * scale.y, cosine * scale.y, position};
}

// The result applies i first and then o. The columns of i are directions and skip the offset of o,
// while the offset of i is a point and takes it along.
Affine operator*(const Affine& o, const Affine& i)
{
    return {o.a * i.a + o.c * i.b, o.b * i.a + o.d * i.b, o.a * i.c + o.c * i.d, o.b * i.c + o.d * i.d,
            o.Apply(i.offset)};
}

Affine Affine::Inverse() const
{
    auto determinant = a * d - b * c;
    if (std::abs(determinant) < 1e-20f)
        return {0, 0, 0, 0, {}};
    Affine inverse{d / determinant, -b / determinant, -c / determinant, a / determinant, {}};
    // The offset has to be undone in the coordinates before the transformation. For scale 2 and
    // offset (4, 0) it becomes (-2, 0), so that (6, 0) goes back to (1, 0).
    inverse.offset = -inverse.ApplyDirection(offset);
    return inverse;
}

} // namespace Corvanne

namespace Corvanne::Utilities {

namespace {

// Takes from least up to as many numbers as there are parts, in order. Parts beyond the end of the
// list keep their values.
void ReadNumbers(const Json& json, std::initializer_list<float*> parts, std::size_t least, JsonReader& reader)
{
    if (!json.is_array() || json.size() < least || json.size() > parts.size())
        reader.FailExpected(fmt::format("a list of {} numbers", parts.size()), json);
    for (std::size_t i = 0; i < json.size(); ++i)
        reader.ReadAt("[" + std::to_string(i) + "]", json[i], *parts.begin()[i]);
}

} // namespace

void JsonValue<Vector2>::Read(const Json& json, Vector2& value, JsonReader& reader)
{
    if (json.is_number())
        value.x = value.y = json.get<float>();
    else
        ReadNumbers(json, {&value.x, &value.y}, 2, reader);
}

void JsonValue<Vector3>::Read(const Json& json, Vector3& value, JsonReader& reader)
{
    // Two numbers are enough; z then stays as the caller had set it.
    ReadNumbers(json, {&value.x, &value.y, &value.z}, 2, reader);
}

void JsonValue<Rect>::Read(const Json& json, Rect& value, JsonReader& reader)
{
    ReadNumbers(json, {&value.x, &value.y, &value.width, &value.height}, 4, reader);
}

void JsonValue<Color>::Read(const Json& json, Color& value, JsonReader& reader)
{
    auto color = json.is_string() ? Color::Parse(json.get_ref<const std::string&>()) : std::nullopt;
    // The line after this check relies on FailExpected not returning.
    if (!color)
        reader.FailExpected("a colour such as \"#ff9a4d\"", json);
    value = *color;
}

} // namespace Corvanne::Utilities

/*
 * Turns single values into bytes and back, with the writer appending to a string and the reader
 * cutting pieces off the front of a view. Both sides have to agree on order and widths, because
 * nothing in the bytes tells the type of a value. The writer knows the current form only; the
 * reader also takes the old one, which differs in texts, names, characters and dates. Reading goes
 * through Take, where the remaining length is checked.
 */
#include "CampaignSdk/BinaryStorage/BinaryStream.hpp"

#include "CampaignSdk/BinaryStorage/BinaryStorageExceptions.hpp"
#include "Utilities/TextEncoding.hpp"

#include <bit>

namespace Corvanne::Orbisk {

namespace {

// The range 0xd800 to 0xdfff, whose values mean a character only two together.
bool IsHalfAPair(char16_t value) { return value >= 0xd800 && value < 0xe000; }

[[noreturn]] void Fail(const std::string& reason) { throw BinaryStorageReadException(reason); }

constexpr std::uint32_t SignBit = 1u << 31; // in the last word of a decimal number, beside its places
constexpr int PlacesShift = 16;

const Utilities::DateTime FirstOf1970(1970, 1, 1, 0, 0, 0, Utilities::DateTimeKind::Utc);

} // namespace

// ---- Writing

void BinaryWriter::Write(float value) { Write(std::bit_cast<std::uint32_t>(value)); }
void BinaryWriter::Write(double value) { Write(std::bit_cast<std::uint64_t>(value)); }

void BinaryWriter::Write(char16_t value)
{
    if (IsHalfAPair(value))
        throw std::invalid_argument("Half a pair of characters can't be written");
    // Carries the lowest six bits. 0x20ac takes three bytes: e2, 82, ac.
    auto follower = [](int bits) { return static_cast<char>(0x80 | (bits & 0x3f)); };
    if (value < 0x80)
        _bytes += static_cast<char>(value);
    else if (value < 0x800)
        _bytes += {static_cast<char>(0xc0 | value >> 6), follower(value)};
    else
        _bytes += {static_cast<char>(0xe0 | value >> 12), follower(value >> 6), follower(value)};
}

void BinaryWriter::Write(const StoredText& value)
{
    // The length tells no text (-1) from an empty one (0).
    Write(value ? static_cast<std::int32_t>(value->size()) : -1);
    _bytes += value.value_or("");
}

void BinaryWriter::Write(const Utilities::Decimal& value)
{
    // The sign goes into the last word, so the digits are written without it. Digits of -150 with
    // 2 places give the words 150, 0, 0 and 0x80020000.
    auto digits = static_cast<unsigned __int128>(value.Digits() < 0 ? -value.Digits() : value.Digits());
    for (int word = 0; word < 3; ++word)
        Write(static_cast<std::uint32_t>(digits >> 32 * word));
    Write(static_cast<std::uint32_t>(value.Places()) << PlacesShift | (value.Digits() < 0 ? SignBit : 0));
}

void BinaryWriter::Write(const Utilities::DateTime& value) { Write(value.ToBinary()); }
void BinaryWriter::Write(Vector2 value) { Write(value.x), Write(value.y); }
void BinaryWriter::Write(Vector3 value) { Write(value.Flat()), Write(value.z); }

void BinaryWriter::WriteName(std::string_view name)
{
    auto length = name.size();
    // Seven bits a byte, the lowest first; the top bit says that more follow. A length of 300
    // becomes ac 02.
    for (; length >= 0x80; length >>= 7)
        Write(static_cast<std::uint8_t>(0x80 | (length & 0x7f)));
    Write(static_cast<std::uint8_t>(length));
    _bytes += name;
}

// ---- Reading

std::string_view BinaryReader::Take(std::size_t size)
{
    // Has to come first: substr would quietly return less, and remove_prefix must not go beyond
    // the end.
    if (size > _bytes.size())
        Fail("The file ends too early");
    auto taken = _bytes.substr(0, size);
    _bytes.remove_prefix(size);
    return taken;
}

std::string BinaryReader::Decode(std::string_view text) const
{
    return _form == BinaryForm::Old ? Utilities::Recode(text, "UTF-16LE", "UTF-8") : std::string(text);
}

void BinaryReader::Read(float& value)
{
    std::uint32_t bits = 0;
    Read(bits);
    value = std::bit_cast<float>(bits);
}
void BinaryReader::Read(double& value)
{
    std::uint64_t bits = 0;
    Read(bits);
    value = std::bit_cast<double>(bits);
}

void BinaryReader::Read(char16_t& value)
{
    std::uint16_t bits = 0;
    if (_form == BinaryForm::Old)
        Read(bits);
    else
        bits = ReadCharacter();
    if (IsHalfAPair(bits))
        Fail("A character can't be read");
    value = bits;
}

std::uint16_t BinaryReader::ReadCharacter()
{
    std::uint8_t first = 0, follower = 0;
    Read(first);
    // The top bits of the first byte tell how many follow. Four-byte characters don't fit into a
    // char16_t and are refused, like a follower in first place.
    int followers = first < 0x80 ? 0 : first >> 5 == 6 ? 1 : first >> 4 == 14 ? 2 : -1;
    if (followers < 0)
        Fail("A character can't be read");
    // The shift binds before the &, so the mask is 0x1f for one follower and 0x0f for two. From e2
    // 82 ac come 2, then 0x82, then 0x20ac.
    int bits = followers == 0 ? first : first & 0x3f >> followers;
    for (; followers > 0; --followers) {
        Read(follower);
        if (follower >> 6 != 2)
            Fail("A character can't be read");
        bits = bits << 6 | (follower & 0x3f);
    }
    return static_cast<std::uint16_t>(bits);
}

void BinaryReader::Read(StoredText& value)
{
    std::int32_t size = 0;
    Read(size);
    if (size < -1)
        Fail("A text has a negative length");
    // The size counts stored bytes, so the text is cut out before it is decoded.
    value = size < 0 ? StoredText() : Decode(Take(static_cast<std::size_t>(size)));
}

void BinaryReader::Read(Utilities::Decimal& value)
{
    std::uint32_t words[3]{}, flags = 0;
    for (auto& word : words)
        Read(word);
    Read(flags);
    auto digits = static_cast<__int128>(words[2]) << 64 | static_cast<__int128>(words[1]) << 32 | words[0];
    auto number = Utilities::Decimal::FromDigits(flags & SignBit ? -digits : digits,
                                                 static_cast<int>(flags >> PlacesShift & 0xff));
    if (!number || flags & ~(SignBit | 0xff << PlacesShift))
        Fail("A decimal number can't be read, or has more digits than fit");
    value = *number;
}

void BinaryReader::Read(Utilities::DateTime& value)
{
    if (_form == BinaryForm::Current) {
        std::int64_t binary = 0;
        Read(binary);
        value = Utilities::DateTime::FromBinary(binary);
        return;
    }
    double milliseconds = 0;
    Read(milliseconds);
    // Rounds halves away from zero: 1.5 becomes 2, and -1.5 becomes -2.
    milliseconds = std::trunc(milliseconds + std::copysign(0.5, milliseconds));
    constexpr double span = 315537897600000; // of all the years that a date knows
    // The range is checked before the cast, which is undefined for a number too large. NaN fails
    // the comparison as well and ends up as -1.
    auto ticks = std::abs(milliseconds) < span ? FirstOf1970.Ticks() + static_cast<std::int64_t>(milliseconds) *
                                                                           Utilities::TimeSpan::TicksPerMillisecond
                                               : -1;
    value = Utilities::DateTime(ticks, Utilities::DateTimeKind::Utc);
    // Ticks that the date doesn't give back unchanged are refused.
    if (value.Ticks() != ticks)
        Fail("A date lies outside the years 1 to 9999");
}

void BinaryReader::Read(Vector2& value) { Read(value.x), Read(value.y); }
void BinaryReader::Read(Vector3& value) { Read(value.x), Read(value.y), Read(value.z); }

std::string_view BinaryReader::ReadRawName()
{
    std::uint64_t length = 0;
    std::uint8_t group = 0x80;
    for (int shift = 0; group & 0x80; shift += 7) {
        // Five groups, with shifts 0 to 28, are the most that is accepted.
        if (shift > 28)
            Fail("The length of a name can't be read");
        Read(group);
        length |= static_cast<std::uint64_t>(group & 0x7f) << shift;
    }
    return Take(length);
}

std::string BinaryReader::ReadName() { return Decode(ReadRawName()); }

int BinaryReader::ReadCount()
{
    std::int32_t count = 0;
    Read(count);
    // Stops a damaged count before anyone loops over it: 1000 entries can't be in 12 bytes.
    if (count > 0 && static_cast<std::size_t>(count) > _bytes.size()) // each entry has a byte at least
        Fail("There are fewer entries than announced");
    return std::max(count, 0);
}

} // namespace Corvanne::Orbisk

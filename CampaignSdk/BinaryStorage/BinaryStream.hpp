#pragma once

#include "Engine/Math/Vector.hpp"
#include "Utilities/DateTime.hpp"
#include "Utilities/Decimal.hpp"

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Corvanne::Orbisk {

// A text, or none at all.
using StoredText = std::optional<std::string>;

// Puts values into bytes, the lowest first.
class BinaryWriter {
public:
    template <std::integral T>
    void Write(T value)
    {
        for (std::size_t i = 0; i < sizeof value; ++i)
            _bytes += static_cast<char>(static_cast<std::uint64_t>(value) >> 8 * i);
    }
    void Write(float value);
    void Write(double value);
    // As UTF-8. Half a character pair is a std::invalid_argument.
    void Write(char16_t value);
    void Write(const StoredText& value);
    void Write(const Utilities::Decimal& value);
    void Write(const Utilities::DateTime& value);
    void Write(Vector2 value);
    void Write(Vector3 value);

    // A key, or the name of a section.
    void WriteName(std::string_view name);
    // What the function writes, behind the number of its bytes.
    template <class Function>
    void WriteSized(Function write)
    {
        auto start = _bytes.size();
        Write(std::int32_t{0});
        write();
        BinaryWriter size;
        size.Write(static_cast<std::int32_t>(_bytes.size() - start - sizeof(std::int32_t)));
        _bytes.replace(start, sizeof(std::int32_t), size._bytes);
    }
    const std::string& Bytes() const { return _bytes; }

private:
    std::string _bytes;
};

// Old files hold texts in UTF-16 and dates as milliseconds since 1970.
enum class BinaryForm { Current, Old };

// Takes values out of bytes that may be damaged: whatever doesn't fit into what is left, or can't have been written, is
// an exception.
class BinaryReader {
public:
    explicit BinaryReader(std::string_view bytes, BinaryForm form = BinaryForm::Current) : _bytes(bytes), _form(form) {}

    template <std::integral T>
    void Read(T& value)
    {
        std::uint64_t bits = 0;
        for (int shift = 0; char byte : Take(sizeof value)) {
            bits |= static_cast<std::uint64_t>(static_cast<unsigned char>(byte)) << shift;
            shift += 8;
        }
        value = static_cast<T>(bits);
    }
    void Read(float& value);
    void Read(double& value);
    void Read(char16_t& value);
    void Read(StoredText& value);
    void Read(Utilities::Decimal& value);
    void Read(Utilities::DateTime& value);
    void Read(Vector2& value);
    void Read(Vector3& value);

    std::string ReadName();
    // The name as it stands in the file.
    std::string_view ReadRawName();
    // How many entries follow; 0 for a negative number.
    int ReadCount();
    std::string_view Take(std::size_t size);
    bool AtEnd() const { return _bytes.empty(); }

private:
    std::string Decode(std::string_view text) const;
    std::uint16_t ReadCharacter(); // of UTF-8

    std::string_view _bytes; // that are left
    BinaryForm _form;
};

} // namespace Corvanne::Orbisk

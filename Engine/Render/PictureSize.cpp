/*
 * Reads the width and height of a picture from the header of its file, without decoding the
 * pixels, and refuses what is too large. Of hands the bytes to Find, which tells the format by its
 * signature and picks the way to read it. Since Bytes gives zeros beyond the end, the readers can
 * look at any place without checking the length first, and a side of 0 is reported as damage.
 */
#include "Engine/Render/PictureSize.hpp"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <fmt/format.h>
#include <stdexcept>

namespace Corvanne {

namespace {

// 4096 x 2304 just passes; 4096 x 4096 has fitting sides but too many pixels.
constexpr double LongestSide = 4096, MostPixels = LongestSide * 2304;
constexpr int MostScans = 100; // of a JPEG file, which may paint the whole picture again and again

struct Size {
    double width = 0, height = 0;
};

// Numbers of a file, the lowest byte first or last. Beyond its end there are zeros.
class Bytes {
public:
    explicit Bytes(std::string_view bytes) : _bytes(bytes) {}

    std::uint32_t At(std::size_t place) const
    {
        return place < _bytes.size() ? static_cast<std::uint8_t>(_bytes[place]) : 0;
    }
    std::uint32_t Low(std::size_t place, int count) const
    {
        // The bytes 34 12 give 0x34 | 0x12 << 8 = 0x1234; High reads the same number from 12 34.
        return count == 0 ? 0 : At(place) | Low(place + 1, count - 1) << 8;
    }
    std::uint32_t High(std::size_t place, int count) const
    {
        return count == 0 ? 0 : High(place, count - 1) << 8 | At(place + static_cast<std::size_t>(count) - 1);
    }
    bool Has(std::string_view word, std::size_t place = 0) const
    {
        // The first test is needed because substr throws when it starts beyond the end.
        return place < _bytes.size() && _bytes.substr(place).starts_with(word);
    }
    std::string_view All() const { return _bytes; }
    std::size_t Count() const { return _bytes.size(); }

private:
    std::string_view _bytes;
};

Size OfBitmap(const Bytes& file)
{
    if (file.Low(14, 4) == 12) // the oldest kind
        return {file.Low(18, 2) * 1., file.Low(20, 2) * 1.};
    // A negative height marks rows stored from the top down. It becomes a double before abs, as
    // the lowest int has no positive counterpart.
    return {file.Low(18, 4) * 1., std::abs(static_cast<std::int32_t>(file.Low(22, 4)) * 1.)};
}

// The first picture of the file may be larger than what the file says of itself.
Size OfGif(const Bytes& file)
{
    // Flags of 0x91 announce a table of 4 colors: 3 << 2 = 12 bytes.
    auto colors = [&](std::size_t flags) { return file.At(flags) & 0x80 ? 3u << ((file.At(flags) & 7) + 1) : 0; };
    auto at = 13 + colors(10);
    while (at < file.Count() && file.At(at) != ',')
        if (file.At(at) != '!')
            ++at;
        else // blocks, each after its length, the last one empty
            for (at += 2; file.At(at) > 0;)
                at += 1 + file.At(at);
    return {std::max(file.Low(6, 2), file.Low(at + 5, 2)) * 1., std::max(file.Low(8, 2), file.Low(at + 7, 2)) * 1.};
}

Size OfJpeg(const Bytes& file)
{
    auto scans = 0;
    for (auto at = file.All().find("\xFF\xDA"); at != std::string_view::npos; at = file.All().find("\xFF\xDA", at + 2))
        if (++scans > MostScans)
            throw std::runtime_error(fmt::format("it paints itself more than {} times", MostScans));
    for (std::size_t at = 2; at < file.Count();) {
        auto mark = file.At(at) == 0xFF ? file.At(at + 1) : 0;
        // C4, C8 and CC lie among the frame marks but start no frame.
        bool isFrame = mark >= 0xC0 && mark <= 0xCF && mark != 0xC4 && mark != 0xC8 && mark != 0xCC;
        if (isFrame)
            return {file.High(at + 7, 2) * 1., file.High(at + 5, 2) * 1.};
        // Where no length follows, the search goes on by one byte. Otherwise the length counts its
        // own two bytes: 16 moves on by 18, past the whole segment and with it any thumbnail
        // inside.
        bool hasContent = mark > 1 && mark != 0xFF && !(mark >= 0xD0 && mark <= 0xD7);
        at += hasContent ? 2 + file.High(at + 2, 2) : 1;
    }
    return {};
}

Size OfWebp(const Bytes& file)
{
    // This kind stores each side less one, in three bytes.
    if (file.Has("VP8X", 12))
        return {file.Low(24, 3) + 1., file.Low(27, 3) + 1.};
    if (file.Has("VP8L", 12))
        return {(file.Low(21, 4) & 0x3FFF) + 1., (file.Low(21, 4) >> 14 & 0x3FFF) + 1.};
    // The upper two bits of each number are a scaling hint and not part of the size.
    return {(file.Low(26, 2) & 0x3FFF) * 1., (file.Low(28, 2) & 0x3FFF) * 1.};
}

Size Find(const Bytes& file)
{
    if (file.Has("\x89PNG"))
        return {file.High(16, 4) * 1., file.High(20, 4) * 1.};
    if (file.Has("GIF8"))
        return OfGif(file);
    if (file.Has("RIFF") && file.Has("WEBP", 8))
        return OfWebp(file);
    if (file.Has("\xFF\xD8"))
        return OfJpeg(file);
    if (file.Has("BM"))
        return OfBitmap(file);
    throw std::runtime_error("expected a file of the kind SVG, PNG, JPEG, WebP, GIF or BMP");
}

} // namespace

Vector2 PictureSize::Of(std::string_view bytes)
{
    auto [width, height] = Find(Bytes(bytes));
    if (width < 1 || height < 1)
        throw std::runtime_error("the file is damaged");
    if (std::max(width, height) > LongestSide || width * height > MostPixels)
        throw std::runtime_error(fmt::format("{} x {} pixels are more than any screen has", width, height));
    return {static_cast<float>(width), static_cast<float>(height)};
}

} // namespace Corvanne

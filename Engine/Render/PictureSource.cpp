#include "Engine/Render/PictureSource.hpp"

#include "Engine/Assets/Drawing.hpp"
#include "Engine/Render/PictureSize.hpp"
#include "Engine/Render/Textures.hpp"

#include <SDL2/SDL_image.h>
#include <charconv>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace Corvanne {

namespace {

constexpr auto PixelFormat = SDL_PIXELFORMAT_RGBA32;
constexpr int LargestSide = 4096;

Surface NewSurface(int width, int height)
{
    Surface surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, PixelFormat));
    if (!surface)
        throw std::runtime_error(std::string("No memory for a picture: ") + SDL_GetError());
    return surface;
}

using Pixel = std::array<std::uint8_t, 4>;

Pixel* Row(const SDL_Surface& surface, int y)
{
    return reinterpret_cast<Pixel*>(static_cast<char*>(surface.pixels) + y * surface.pitch);
}

// A number in front of any unit, such as the 24 of "24px".
std::optional<float> Attribute(std::string_view tag, std::string_view name)
{
    auto value = Drawing::AttributeOf(tag, name);
    float number = 0;
    auto end = std::from_chars(value.data(), value.data() + value.size(), number);
    return end.ec == std::errc() && number > 0 ? std::optional(number) : std::nullopt;
}

std::optional<Vector2> DrawingSize(std::string_view text)
{
    auto start = text.find("<svg"), end = text.find('>', start);
    if (end == text.npos)
        return std::nullopt;
    auto tag = text.substr(start, end - start);
    if (auto width = Attribute(tag, "width"), height = Attribute(tag, "height"); width && height)
        return Vector2{*width, *height};
    std::string box(Drawing::AttributeOf(tag, "viewBox"));
    std::ranges::replace(box, ',', ' ');
    Vector2 from, size;
    if (std::istringstream(box) >> from.x >> from.y >> size.x >> size.y && size.x > 0 && size.y > 0)
        return size;
    throw std::runtime_error("the drawing has neither a size nor a viewBox");
}

// Gives see-through pixels the colour of their neighbours: smooth scaling mixes it in.
void SpreadColors(SDL_Surface& surface)
{
    for (int y = 0; y < surface.h; ++y)
        for (int x = 0; x < surface.w; ++x) {
            auto& pixel = Row(surface, y)[x];
            if (pixel[3])
                continue;
            std::array<int, 4> sum{};
            for (int row = std::max(y - 1, 0); row <= std::min(y + 1, surface.h - 1); ++row)
                for (int column = std::max(x - 1, 0); column <= std::min(x + 1, surface.w - 1); ++column)
                    if (auto& near = Row(surface, row)[column]; near[3]) {
                        for (int i = 0; i < 3; ++i)
                            sum[i] += near[i];
                        ++sum[3];
                    }
            if (sum[3])
                for (int i = 0; i < 3; ++i)
                    pixel[i] = static_cast<std::uint8_t>(sum[i] / sum[3]);
        }
}

// ---- The cache of finished drawings. A file is named after the drawing's content, so an edited one is a new one.

const std::filesystem::path& CacheFolder()
{
    static const std::filesystem::path folder = [] {
        auto cache = std::getenv("XDG_CACHE_HOME"), home = std::getenv("HOME");
        auto base = cache && *cache ? std::filesystem::path(cache)
                    : home          ? std::filesystem::path(home) / ".cache"
                                    : std::filesystem::temp_directory_path();
        return base / "Pimbrel/Pictures";
    }();
    return folder;
}

std::filesystem::path CacheFile(std::string_view drawing, int width)
{
    return CacheFolder() / fmt::format("{:016x}-{}", std::hash<std::string_view>{}(drawing), width);
}

struct CacheHeader {
    std::uint32_t mark = 0x31434950, width = 0, height = 0;
    bool operator==(const CacheHeader&) const = default;
};

constexpr std::uintmax_t LargestCache = 300'000'000;

Surface ReadCached(const std::filesystem::path& path)
{
    std::ifstream file(path, std::ios::binary);
    CacheHeader header;
    if (!file.read(reinterpret_cast<char*>(&header), sizeof header) || header.mark != CacheHeader().mark ||
        header.width - 1 > LargestSide + 1 || header.height - 1 > 4 * LargestSide)
        return nullptr;
    auto surface = NewSurface(static_cast<int>(header.width), static_cast<int>(header.height));
    for (int y = 0; y < surface->h; ++y)
        if (!file.read(reinterpret_cast<char*>(Row(*surface, y)), surface->w * 4))
            return nullptr;
    return surface;
}

// A cache that can't be written costs time and nothing else.
void WriteCached(const std::filesystem::path& path, const SDL_Surface& surface)
{
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    auto unfinished = path;
    unfinished += fmt::format(".{}", SDL_ThreadID());
    {
        std::ofstream file(unfinished, std::ios::binary);
        CacheHeader header{.width = static_cast<std::uint32_t>(surface.w),
                           .height = static_cast<std::uint32_t>(surface.h)};
        file.write(reinterpret_cast<const char*>(&header), sizeof header);
        for (int y = 0; y < surface.h; ++y)
            file.write(reinterpret_cast<const char*>(Row(surface, y)), surface.w * 4);
        if (!file.flush()) {
            std::filesystem::remove(unfinished, ignored);
            return;
        }
    }
    std::filesystem::rename(unfinished, path, ignored);
}

} // namespace

void PictureSource::TidyCache()
{
    namespace fs = std::filesystem;
    std::error_code ignored;
    std::vector<std::pair<fs::file_time_type, fs::path>> files;
    std::uintmax_t size = 0;
    for (auto& file : fs::directory_iterator(CacheFolder(), ignored)) {
        files.emplace_back(file.last_write_time(ignored), file.path());
        size += file.file_size(ignored);
    }
    std::ranges::sort(files);
    for (auto& [time, path] : files) {
        if (size <= LargestCache)
            break;
        size -= fs::file_size(path, ignored);
        fs::remove(path, ignored);
    }
}

void SurfaceDeleter::operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }

Surface Shrunk(const SDL_Surface& from, int width)
{
    float step = static_cast<float>(from.w) / width;
    auto to = NewSurface(width, std::max(static_cast<int>(std::ceil(from.h / step - 0.001f)), 1));
    for (int y = 0; y < to->h; ++y) {
        float top = y * step, bottom = std::min(top + step, static_cast<float>(from.h));
        for (int x = 0; x < width; ++x) {
            float left = x * step, right = std::min(left + step, static_cast<float>(from.w));
            std::array<float, 4> sum{};
            for (int row = static_cast<int>(top); row < bottom; ++row) {
                float share = std::min(row + 1.f, bottom) - std::max(static_cast<float>(row), top);
                for (int column = static_cast<int>(left); column < right; ++column) {
                    auto& pixel = Row(from, row)[column];
                    float weight = share * (std::min(column + 1.f, right) - std::max(static_cast<float>(column), left));
                    float alpha = weight * pixel[3];
                    for (int i = 0; i < 3; ++i)
                        sum[i] += alpha * pixel[i];
                    sum[3] += alpha;
                }
            }
            auto& pixel = Row(*to, y)[x];
            for (int i = 0; i < 3; ++i)
                pixel[i] = static_cast<std::uint8_t>(sum[3] > 0 ? std::min(sum[i] / sum[3] + 0.5f, 255.f) : 0);
            pixel[3] = static_cast<std::uint8_t>(std::min(sum[3] / (step * step) + 0.5f, 255.f));
        }
    }
    return to;
}

Surface WithEdge(const SDL_Surface& pixels)
{
    auto framed = NewSurface(pixels.w + 2, pixels.h + 2);
    for (int y = 0; y < framed->h; ++y) {
        auto from = Row(pixels, std::clamp(y - 1, 0, pixels.h - 1));
        auto to = Row(*framed, y);
        std::copy_n(from, pixels.w, to + 1);
        to[0] = from[0];
        to[framed->w - 1] = from[pixels.w - 1];
        to[0][3] = to[framed->w - 1][3] = 0;
        if (y == 0 || y == framed->h - 1)
            for (int x = 0; x < framed->w; ++x)
                to[x][3] = 0;
    }
    return framed;
}

PictureSource::PictureSource(std::string_view name, std::string bytes, std::optional<int> screen)
    : _name(name), _screen(screen)
{
    try {
        Read(std::move(bytes));
    } catch (const std::exception& problem) {
        throw std::runtime_error(_name + " is no picture that can be shown: " + problem.what());
    }
}

void PictureSource::Read(std::string bytes)
{
    if (auto size = DrawingSize(bytes)) {
        if (std::max(size->x / size->y, size->y / size->x) > LargestSide)
            throw std::runtime_error("it is a mere line");
        Drawing::MustBeSimple(bytes);
        _size = *size;
        _drawing = std::move(bytes);
        return;
    }
    _size = PictureSize::Of(bytes);
    _pixels.reset(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
    if (!_pixels)
        throw std::runtime_error(IMG_GetError());
    if (_pixels->format->format != PixelFormat)
        _pixels.reset(SDL_ConvertSurfaceFormat(_pixels.get(), PixelFormat, 0));
    if (int width = MaximumWidth(); width < _pixels->w)
        _pixels = Shrunk(*_pixels, width);
    SpreadColors(*_pixels);
}

PictureSource::PictureSource(Surface pixels)
    : _name("a picture of this run"), _pixels(SDL_ConvertSurfaceFormat(pixels.get(), PixelFormat, 0))
{
    _size = {static_cast<float>(_pixels->w), static_cast<float>(_pixels->h)};
}

PictureSource::PictureSource(const TexturePart& texture) : _name("a texture"), _texture(texture), _size(texture.Size) {}

PictureSource::~PictureSource()
{
    if (_texture)
        Textures::Free(_texture);
}

int PictureSource::MaximumWidth() const
{
    int width = std::max(
        static_cast<int>(std::min(_screen.value_or(LargestSide), LargestSide) * std::min(1.f, _size.x / _size.y)), 1);
    return _pixels ? std::min(width, _pixels->w) : width;
}

Surface PictureSource::Make(int width) const
{
    if (_pixels)
        return WithEdge(width < _pixels->w ? *Shrunk(*_pixels, width) : *_pixels);
    auto file = CacheFile(_drawing, width);
    if (auto cached = ReadCached(file))
        return cached;
    auto made = WithEdge(*Draw(width));
    WriteCached(file, *made);
    return made;
}

Surface PictureSource::Draw(int width) const
{
    auto bytes = SDL_RWFromConstMem(_drawing.data(), static_cast<int>(_drawing.size()));
    Surface drawn(IMG_LoadSizedSVG_RW(bytes, width, 0));
    SDL_RWclose(bytes);
    if (!drawn)
        throw std::runtime_error(_name + " can't be drawn: " + IMG_GetError());
    if (drawn->format->format == PixelFormat)
        return drawn;
    return Surface(SDL_ConvertSurfaceFormat(drawn.get(), PixelFormat, 0));
}

} // namespace Corvanne

/*
 * Turns the bytes of a picture into RGBA surfaces and keeps finished ones in a folder on disk.
 * With a screen size given, the constructor looks in the cache and otherwise runs this program a
 * second time: BeDecoder answers there before main, and its result comes back through a file in
 * memory. Without one, a drawing stays text until Make draws it at a width, and other formats are
 * decoded at once. Cache files and the decoder's answers share one layout, written by Write and
 * read by ReadFinished.
 */
#include "Engine/Render/PictureSource.hpp"

#include "Engine/Assets/Drawing.hpp"
#include "Engine/Observables/Subscription.hpp"
#include "Engine/Render/Textures.hpp"
#include "Utilities/SafeFile.hpp"

#include <SDL2/SDL_image.h>
#include <charconv>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <spawn.h>
#include <sstream>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace Corvanne {

namespace {

// The bytes lie in memory as red, green, blue, alpha on every machine, so index 3 of a Pixel is
// its alpha. Row and all loops over pixels rely on it.
constexpr auto PixelFormat = SDL_PIXELFORMAT_RGBA32;
constexpr int LargestSide = 4096;
constexpr Vector2 AnyScreen{LargestSide, LargestSide};

Surface NewSurface(int width, int height)
{
    Surface surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, PixelFormat));
    if (!surface)
        throw std::runtime_error(std::string("No memory for a picture: ") + SDL_GetError());
    return surface;
}

using Pixel = std::array<std::uint8_t, 4>;

// The pitch counts bytes and may be more than four times the width, so rows are found through it
// and never by counting pixels.
Pixel* Row(const SDL_Surface& surface, int y)
{
    return reinterpret_cast<Pixel*>(static_cast<char*>(surface.pixels) + y * surface.pitch);
}

// A number in front of any unit, such as the 24 of "24px". A percentage is no size.
std::optional<float> Attribute(std::string_view tag, std::string_view name)
{
    // "100%" gives nothing, so that DrawingSize goes on to the viewBox. A missing attribute fails
    // in from_chars.
    auto value = Drawing::AttributeOf(tag, name);
    float number = 0;
    auto end = std::from_chars(value.data(), value.data() + value.size(), number);
    return end.ec == std::errc() && number > 0 && !value.ends_with('%') ? std::optional(number) : std::nullopt;
}

// Nothing means that the bytes are no drawing and are left to the other decoders; a drawing
// without a usable size throws instead.
std::optional<Vector2> DrawingSize(std::string_view text)
{
    auto start = text.find("<svg"), end = text.find('>', start);
    if (end == text.npos)
        return std::nullopt;
    auto tag = text.substr(start, end - start);
    if (auto width = Attribute(tag, "width"), height = Attribute(tag, "height"); width && height)
        return Vector2{*width, *height};
    // Both "0 0 200 100" and "0,0,200,100" give 200 by 100; the first two numbers are read only to
    // get past them.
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
            // Alpha stays 0 here, so a pixel that was just filled doesn't count as a neighbour of
            // the next one, and colours spread by one pixel only. Neighbours with a red of 200 and
            // 100 give 150.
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

Vector2 MustBeNoLine(Vector2 size)
{
    // Written as a negated comparison so that 0 by 0, whose ratio is not a number, is refused too.
    // 8192 by 2 has a ratio of 4096 and throws.
    if (!(std::max(size.x / size.y, size.y / size.x) < LargestSide))
        throw std::runtime_error("it is a mere line");
    return size;
}

// Of a picture that fits into a place.
int WidthIn(Vector2 place, Vector2 size)
{
    // A picture of 1000 by 4000 in a place of 1080 by 1920 gets min(1080, 480) = 480. Very narrow
    // ones still get one pixel.
    return std::max(static_cast<int>(std::min(place.x, place.y * size.x / size.y)), 1);
}

// ---- Decoding

struct Decoded {
    Surface pixels;
    Vector2 size; // in the picture's own units
};

// Takes null as well, so that loaders can hand over their result unchecked and every failure is
// reported here.
Surface Converted(Surface pixels)
{
    if (pixels && pixels->format->format != PixelFormat)
        pixels.reset(SDL_ConvertSurfaceFormat(pixels.get(), PixelFormat, 0));
    if (!pixels)
        throw std::runtime_error(*IMG_GetError() ? IMG_GetError() : "it is damaged");
    return pixels;
}

Surface Draw(const std::string& drawing, int width)
{
    // The stream only points into the text and is closed here, because the sized loader leaves it
    // open. A height of 0 lets the height follow from the width.
    auto bytes = SDL_RWFromConstMem(drawing.data(), static_cast<int>(drawing.size()));
    Surface drawn(IMG_LoadSizedSVG_RW(bytes, width, 0));
    SDL_RWclose(bytes);
    return Converted(std::move(drawn));
}

// No larger than the screen.
Decoded Decode(const std::string& bytes, Vector2 screen)
{
    if (auto size = DrawingSize(bytes)) {
        int width = WidthIn(screen, MustBeNoLine(*size));
        // For a size of 100 by 50 drawn 400 wide, 200 rows are expected. If 300 come out, the size
        // becomes 400 by 300; a difference below two pixels passes as rounding.
        auto pixels = Draw(bytes, width);
        // What the text seems to say may stand in a comment.
        if (std::abs(pixels->h - width * size->y / size->x) >= 2)
            size = {static_cast<float>(pixels->w), static_cast<float>(pixels->h)};
        return {std::move(pixels), *size};
    }
    auto pixels = Converted(Surface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1)));
    // Taken before shrinking, so the size stays that of the original even when fewer pixels are
    // kept.
    auto size = MustBeNoLine({static_cast<float>(pixels->w), static_cast<float>(pixels->h)});
    if (int width = WidthIn(screen, size); width < pixels->w)
        pixels = Shrunk(*pixels, width);
    // Has to come after Shrunk, which leaves blank pixels black.
    SpreadColors(*pixels);
    return {std::move(pixels), size};
}

// ---- The cache of finished pictures. A file is named after the content of what it was made from, so an edited picture
// is a new one.

std::filesystem::path DefaultCacheFolder()
{
    // A cache variable that is set but empty counts as missing.
    auto cache = std::getenv("XDG_CACHE_HOME"), home = std::getenv("HOME");
    auto base = cache && *cache ? std::filesystem::path(cache)
                : home          ? std::filesystem::path(home) / ".cache"
                                : std::filesystem::temp_directory_path();
    return base / "Pimbrel/Pictures";
}

// Hands out a reference so that FindCache can replace the folder. That assignment takes no lock,
// so it must be over before other threads ask for the cache.
std::filesystem::path& CacheFolder()
{
    static auto folder = DefaultCacheFolder();
    return folder;
}

std::filesystem::path CacheFile(std::string_view content, std::string_view size)
{
    return CacheFolder() / fmt::format("{:016x}-{}", std::hash<std::string_view>{}(content), size);
}

// Goes to the file as it lies in memory. Whoever changes the fields must change the mark too, or
// older cache files are read with the wrong layout.
struct Header {
    std::uint32_t mark = 0x33434950;
    int width = 0, height = 0;
    Vector2 size;
};

constexpr std::uintmax_t LargestCache = 300'000'000;

// Without pixels if the file holds none.
Decoded ReadFinished(const std::filesystem::path& path)
{
    std::ifstream file(path, std::ios::binary);
    Header header;
    // The sides are checked before memory is taken for them. The 2 more in width are the edge that
    // WithEdge adds to drawings before they are cached.
    if (!file.read(reinterpret_cast<char*>(&header), sizeof header) || header.mark != Header().mark ||
        header.width < 1 || header.width > LargestSide + 2 || header.height < 1 || header.height > 4 * LargestSide)
        return {};
    auto surface = NewSurface(header.width, header.height);
    for (int y = 0; y < surface->h; ++y)
        if (!file.read(reinterpret_cast<char*>(Row(*surface, y)), surface->w * 4))
            return {};
    return {std::move(surface), header.size};
}

bool Write(std::ostream& file, const Decoded& picture)
{
    Header header{.width = picture.pixels->w, .height = picture.pixels->h, .size = picture.size};
    file.write(reinterpret_cast<const char*>(&header), sizeof header);
    for (int y = 0; y < header.height; ++y)
        file.write(reinterpret_cast<const char*>(Row(*picture.pixels, y)), header.width * 4);
    return static_cast<bool>(file.flush());
}

// A cache that can't be written costs time and nothing else.
template <class Make>
Decoded Cached(const std::filesystem::path& path, Make make)
{
    // A file that is cut short or has another mark counts as missing, and is made and replaced
    // again. If make throws, nothing is stored.
    if (auto known = ReadFinished(path); known.pixels)
        return known;
    Decoded made = make();
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    // Written under a name of this thread's own and then renamed, so no reader meets half a file
    // and two threads making the same picture don't mix their bytes. Write has flushed before the
    // rename.
    auto unfinished = path;
    unfinished += fmt::format(".{}", SDL_ThreadID());
    if (std::ofstream file(unfinished, std::ios::binary); Write(file, made))
        std::filesystem::rename(unfinished, path, ignored);
    else
        std::filesystem::remove(unfinished, ignored);
    return made;
}

// ---- Pictures from outside. A few bytes may take all the memory, or for ever, or end the program that decodes them,
// and no check knows all such tricks. So the program starts itself once more, with little memory and time, and takes
// nothing but pixels back.

constexpr std::string_view DecoderName = "pimbrel-picture";
constexpr auto Desk = "/proc/self/fd/0"; // where the decoder finds the file, and leaves the pixels or what was wrong
constexpr rlim_t MostMemory = 100 << 20, MostSeconds = 2;
constexpr std::chrono::seconds LongestWait(10); // for one that hangs and takes no time of the processor
#if __has_feature(address_sanitizer)
constexpr rlim_t MostFiles = 9; // test builds look at their memory through pipes
#else
// With 0 no further file can be opened, while those already open go on working.
constexpr rlim_t MostFiles = 0;
#endif

Decoded DecodeApart(const std::string& bytes, std::string screen)
{
    int file = memfd_create("picture", MFD_CLOEXEC);
    Subscription closing([file] { close(file); });
    auto path = fmt::format("/proc/self/fd/{}", file);
    // The temporary stream is closed at the end of this statement, so all bytes are in place
    // before the decoder starts.
    std::ofstream(path, std::ios::binary) << bytes;

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, file, 0);
    // Leaves the decoder nothing but descriptor 0, which is the file in memory.
    posix_spawn_file_actions_addclosefrom_np(&actions, 1);
    std::string name(DecoderName);
    char* arguments[] = {name.data(), screen.data(), nullptr};
    pid_t decoder = 0;
    int failure = posix_spawn(&decoder, "/proc/self/exe", &actions, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&actions);
    if (failure != 0)
        throw std::system_error(failure, std::generic_category(), "nobody can decode it");
    int end = 0;
    pid_t ended = 0;
    // Goes on after the kill until waitpid has collected the process, so that no dead one is left
    // behind.
    for (auto start = std::chrono::steady_clock::now(); (ended = waitpid(decoder, &end, WNOHANG)) == 0;) {
        if (std::chrono::steady_clock::now() - start > LongestWait)
            kill(decoder, SIGKILL);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    if (ended != decoder || end != 0)
        throw std::runtime_error("it takes too much memory or time, or is damaged");
    // An exit code of 0 doesn't mean success: the decoder also ends that way after writing a
    // message. The mark in the header tells the two apart.
    if (auto picture = ReadFinished(path); picture.pixels)
        return picture;
    throw std::runtime_error(Utilities::SafeFile::Read(path, 1000).value_or(""));
}

void LimitThisProcess()
{
    rlim_t pages = 0;
    // The limit on memory counts the whole address space, so what the process already takes is
    // added. 50,000 pages of 4096 bytes give 204,800,000 + 104,857,600 bytes. It must be read
    // before the limit on files is set.
    std::ifstream("/proc/self/statm") >> pages;
    auto memory = pages * static_cast<rlim_t>(getpagesize()) + MostMemory;
    for (auto [what, most] :
         {std::pair(RLIMIT_AS, memory), {RLIMIT_CPU, MostSeconds}, {RLIMIT_NOFILE, MostFiles}, {RLIMIT_CORE, 0}}) {
        // The hard limit is lowered along with the soft one, so the process can't simply raise it
        // again.
        rlimit limit{most, most};
        setrlimit(what, &limit);
    }
}

// Comes before main(), so that nothing of the game begins, and every program with this engine can be the decoder.
[[gnu::constructor]] void BeDecoder(int count, char** arguments)
{
    Vector2 screen;
    // An ordinary start ends here and goes on to main.
    if (count != 2 || arguments[0] != DecoderName || std::sscanf(arguments[1], "%fx%f", &screen.x, &screen.y) != 2)
        return;
    auto bytes = Utilities::SafeFile::Read(Desk).value_or("");
    // The order matters: opening empties the same file that was just read, and after
    // LimitThisProcess it could not be opened any more.
    std::ofstream file(Desk, std::ios::binary);
    LimitThisProcess();
    try {
        // Decode is done before Write puts down its first byte, so if it throws, the message
        // stands alone in the file.
        Write(file, Decode(bytes, screen));
    } catch (const std::exception& problem) {
        file << problem.what() << std::flush;
    }
    // Skips main and all destructors, the stream's too, which is why both ways above flush.
    _exit(0);
}

} // namespace

void PictureSource::FindCache() { CacheFolder() = DefaultCacheFolder(); }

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
    // Sorted by time of writing, oldest first. With 350 MB and oldest files of 30 and 40 MB, both
    // go and 280 MB stay.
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
    // How many pixels of the original, along each side, go into one new pixel. The width must be
    // above 0 and no more than the original's.
    float step = static_cast<float>(from.w) / width;
    // 10 by 7 at width 4 has a step of 2.5 and gets ceil(2.8) = 3 rows. The 0.001 keeps a rounding
    // error from adding a row.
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
                    // The part of this pixel that lies in the box. With a step of 2.5 the second
                    // box begins at 2.5, so column 2 counts half and columns 3 and 4 count whole.
                    float weight = share * (std::min(column + 1.f, right) - std::max(static_cast<float>(column), left));
                    // Colours are weighted by alpha, or the hidden colour of see-through pixels
                    // would tint the rim.
                    float alpha = weight * pixel[3];
                    for (int i = 0; i < 3; ++i)
                        sum[i] += alpha * pixel[i];
                    sum[3] += alpha;
                }
            }
            auto& pixel = Row(*to, y)[x];
            for (int i = 0; i < 3; ++i)
                pixel[i] = static_cast<std::uint8_t>(sum[3] > 0 ? std::min(sum[i] / sum[3] + 0.5f, 255.f) : 0);
            // Divided by the whole box and not by the covered part: a last row with 2 of 2.5 rows
            // below it gets an alpha of 204 if the picture is opaque.
            pixel[3] = static_cast<std::uint8_t>(std::min(sum[3] / (step * step) + 0.5f, 255.f));
        }
    }
    return to;
}

bool IsBlank(const SDL_Surface& pixels)
{
    for (int y = 0; y < pixels.h; ++y)
        if (std::any_of(Row(pixels, y), Row(pixels, y) + pixels.w, [](auto& pixel) { return pixel[3] > 0; }))
            return false;
    return true;
}

Surface WithEdge(const SDL_Surface& pixels)
{
    auto framed = NewSurface(pixels.w + 2, pixels.h + 2);
    for (int y = 0; y < framed->h; ++y) {
        // The clamp lets the first and last row of the frame repeat the nearest row of the
        // picture, which must have at least one pixel.
        auto from = Row(pixels, std::clamp(y - 1, 0, pixels.h - 1));
        auto to = Row(*framed, y);
        std::copy_n(from, pixels.w, to + 1);
        to[0] = from[0];
        to[framed->w - 1] = from[pixels.w - 1];
        // Only alpha is cleared; the copied colour stays for smooth scaling to mix in.
        to[0][3] = to[framed->w - 1][3] = 0;
        if (y == 0 || y == framed->h - 1)
            for (int x = 0; x < framed->w; ++x)
                to[x][3] = 0;
    }
    return framed;
}

PictureSource::PictureSource(std::string_view name, std::string bytes, std::optional<Vector2> screen)
    : _name(name), _isFromOutside(screen.has_value())
{
    try {
        Decoded picture;
        if (screen) {
            // Serves as the end of the cache file's name and as the decoder's argument, so each
            // screen size has its own results.
            auto size = fmt::format("{}x{}", screen->x, screen->y);
            picture = Cached(CacheFile(bytes, size), [&] { return DecodeApart(bytes, size); });
        } else if (auto size = DrawingSize(bytes)) {
            // Nothing is drawn yet, so a drawing with a good size but damaged content throws only
            // in Make.
            picture.size = *size;
            _drawing = std::move(bytes);
        } else
            picture = Decode(bytes, AnyScreen);
        _size = MustBeNoLine(picture.size);
        _pixels = std::move(picture.pixels);
    } catch (const std::exception& problem) {
        throw std::runtime_error(fmt::format("{} is not a picture that can be shown: {}", name, problem.what()));
    }
}

PictureSource::PictureSource(Surface pixels) : _pixels(SDL_ConvertSurfaceFormat(pixels.get(), PixelFormat, 0))
{
    _size = {static_cast<float>(_pixels->w), static_cast<float>(_pixels->h)};
}

PictureSource::PictureSource(const TexturePart& texture) : _texture(texture), _size(texture.Size) {}

PictureSource::~PictureSource()
{
    if (_texture)
        Textures::Free(_texture);
}

// A drawing of 100 by 200 may become 2048 wide, as its height then reaches 4096.
int PictureSource::MaximumWidth() const { return _pixels ? _pixels->w : WidthIn(AnyScreen, _size); }

Surface PictureSource::Make(int width) const
{
    // The result is two pixels broader than asked for, and pixels are never scaled up.
    if (_pixels)
        return WithEdge(width < _pixels->w ? *Shrunk(*_pixels, width) : *_pixels);
    // The edge is stored along with the drawing: the file for width 300 holds 302 columns.
    return Cached(CacheFile(_drawing, std::to_string(width)),
                  [&] { return Decoded{WithEdge(*Draw(_drawing, width)), _size}; })
        .pixels;
}

} // namespace Corvanne

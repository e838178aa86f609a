/*
 * Finds installed typefaces by name, opens them through SDL_ttf and keeps them for the whole
 * program. A Font opens its file once for each pixel size asked for: one large size serves all
 * measuring, the others serve drawing. Measures are divided by that large size and cached, so a
 * layout multiplies them by its own font size. References from Get hold until CloseAll.
 */
#include "Engine/Text/Font.hpp"

#include "Engine/Log.hpp"

#include <SDL2/SDL_ttf.h>
#include <filesystem>
#include <map>

namespace Corvanne {

namespace {

// Measures are taken at this size, large enough for rounding not to matter.
constexpr int MeasureSize = 256;
constexpr std::string_view FallbackName = "DejaVuSans";

std::map<std::string, std::unique_ptr<Font>, std::less<>>& Fonts()
{
    static std::map<std::string, std::unique_ptr<Font>, std::less<>> fonts;
    return fonts;
}

// Tries the likely folders first, because the search through the whole font tree is slow. The name
// has to match the file name without its ending exactly.
std::string FindFile(std::string_view name)
{
    namespace fs = std::filesystem;
    for (std::string folder :
         {"/usr/share/fonts/opentype/dosis/", "/usr/share/fonts/truetype/dejavu/", "/usr/share/fonts/truetype/dosis/"})
        for (auto ending : {".otf", ".ttf"})
            if (auto path = folder + std::string(name) + ending; fs::exists(path))
                return path;
    // With the error code a missing folder gives an empty search, which ends in the exception
    // below.
    std::error_code ignored;
    for (auto& entry : fs::recursive_directory_iterator("/usr/share/fonts", ignored))
        if (entry.path().stem() == name && (entry.path().extension() == ".otf" || entry.path().extension() == ".ttf"))
            return entry.path();
    throw std::runtime_error("The font " + std::string(name) + " is not installed");
}

} // namespace

Font& Font::Get(std::string_view name)
{
    auto found = Fonts().find(name);
    if (found == Fonts().end()) {
        if (!TTF_WasInit())
            TTF_Init();
        found = Fonts().emplace(name, nullptr).first; // stays so if it is missing: looking again would take long
        // If this throws, the empty entry remains, and the next call fails at the test below
        // without searching the disk.
        found->second.reset(new Font(std::string(name), FindFile(name)));
    }
    if (!found->second)
        throw std::runtime_error("The font " + std::string(name) + " is not installed");
    return *found->second;
}

void Font::CloseAll()
{
    // The fonts go first, since their destructors still need the library. Any Font reference or
    // pointer kept elsewhere is invalid from here on.
    Fonts().clear();
    if (TTF_WasInit())
        TTF_Quit();
}

Font::Font(std::string name, const std::string& path) : _name(std::move(name)), _path(path)
{
    auto font = At(MeasureSize);
    _ascent = static_cast<float>(TTF_FontAscent(font)) / MeasureSize;
    // SDL_ttf gives the descent as a negative number; the sign is turned so that it counts
    // downwards.
    _descent = static_cast<float>(-TTF_FontDescent(font)) / MeasureSize;
    _lineHeight = static_cast<float>(TTF_FontLineSkip(font)) / MeasureSize;
}

Font::~Font()
{
    for (auto& [size, font] : _sizes)
        TTF_CloseFont(font);
}

_TTF_Font* Font::At(int pixelSize)
{
    // A reference into the map: the entry is null until the file has been opened at this size, and
    // is filled in below.
    auto& font = _sizes[pixelSize];
    if (!font) {
        font = TTF_OpenFont(_path.c_str(), pixelSize);
        if (!font)
            throw std::runtime_error(_path + ": " + TTF_GetError());
        TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
    }
    return font;
}

Font& Font::For(char32_t character)
{
    // The fallback answers for every character, even one it lacks, as there is no further font to
    // ask.
    if (_name == FallbackName || TTF_GlyphIsProvided32(At(MeasureSize), character))
        return *this;
    return Get(FallbackName);
}

// An advance of 128 pixels at the measuring size is kept as 0.5, which makes 20 at font size 40.
// If the glyph can't be measured, 0 is kept.
float Font::Advance(char32_t character)
{
    auto [place, isNew] = _advances.try_emplace(character, 0.f);
    if (isNew) {
        int advance = 0;
        TTF_GlyphMetrics32(At(MeasureSize), character, nullptr, nullptr, nullptr, nullptr, &advance);
        place->second = static_cast<float>(advance) / MeasureSize;
    }
    return place->second;
}

float Font::Kerning(char32_t left, char32_t right)
{
    // The left character fills the upper 32 bits of the key and the right one the lower, so AV and
    // VA are separate entries.
    auto [place, isNew] = _kernings.try_emplace(std::uint64_t(left) << 32 | right, 0.f);
    if (isNew)
        place->second = static_cast<float>(TTF_GetFontKerningSizeGlyphs32(At(MeasureSize), left, right)) / MeasureSize;
    return place->second;
}

Font::Picture Font::Draw(char32_t character, int pixelSize, bool bold, bool italic)
{
    auto font = At(pixelSize);
    TTF_SetFontStyle(font, (bold ? TTF_STYLE_BOLD : 0) | (italic ? TTF_STYLE_ITALIC : 0));
    int left = 0, right = 0;
    TTF_GlyphMetrics32(font, character, &left, &right, nullptr, nullptr, nullptr);
    Picture picture;
    // A glyph without width, such as a space, has nothing to draw and leaves the surface null.
    if (right > left)
        picture.surface = TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255});
    // The library leaves no room left of the pen: a glyph that reaches there is moved right by as much.
    picture.left = std::min(left, 0);
    picture.ascent = TTF_FontAscent(font);
    // The opened font is shared by all who ask for this size, measuring included, and a bold style
    // left on would change their results.
    TTF_SetFontStyle(font, TTF_STYLE_NORMAL);
    return picture;
}

} // namespace Corvanne

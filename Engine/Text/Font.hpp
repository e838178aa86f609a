#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

struct _TTF_Font;
struct SDL_Surface;

namespace Corvanne {

// A typeface of the machine's packages by its file name ("Dosis-ExtraBold"). Measures are in fractions of the font
// size, so that a layout is the same on every screen; pictures of glyphs are made at the size at which they are shown.
class Font {
public:
    // Throws if there is no such font.
    static Font& Get(std::string_view name);
    // Closes all fonts; the application does it at its end.
    static void CloseAll();
    ~Font();

    // The font that has the glyph: this one, or the fallback for what it lacks.
    Font& For(char32_t character);
    float Advance(char32_t character);
    float Kerning(char32_t left, char32_t right);
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; } // below the baseline, positive
    float LineHeight() const { return _lineHeight; }

    // A white picture of the glyph, whose left edge stands at the pen and whose baseline lies `ascent` pixels below its
    // top. Null for one without a picture, such as a space.
    struct Picture {
        SDL_Surface* surface = nullptr; // the caller frees it
        int left = 0;                   // from the pen to the picture's left edge
        int ascent = 0;
    };
    Picture Draw(char32_t character, int pixelSize, bool bold, bool italic);

private:
    Font(std::string name, const std::string& path);
    _TTF_Font* At(int pixelSize);

    std::string _name;
    std::string _path;
    std::unordered_map<int, _TTF_Font*> _sizes;
    std::unordered_map<char32_t, float> _advances;
    std::unordered_map<std::uint64_t, float> _kernings;
    float _ascent = 0, _descent = 0, _lineHeight = 0;
};

} // namespace Corvanne

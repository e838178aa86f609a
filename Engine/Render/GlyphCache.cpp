/*
 * Looks a glyph up by font, character, pixel size and style, and on a miss has the font draw it
 * and a letter texture take the picture. The entries live in a map that outlasts the frame, and
 * callers get references into it.
 */
#include "Engine/Render/GlyphCache.hpp"

#include "Engine/Render/Textures.hpp"

#include <SDL2/SDL_surface.h>
#include <unordered_map>

namespace Corvanne {

namespace {

struct GlyphKey {
    Font* font;
    char32_t character;
    int pixelSize;
    bool bold, italic;
    bool operator==(const GlyphKey&) const = default;
};
struct GlyphKeyHash {
    std::size_t operator()(const GlyphKey& key) const
    {
        auto hash = reinterpret_cast<std::size_t>(key.font) / 16;
        hash = hash * 31 + key.character;
        hash = hash * 1021 + static_cast<std::size_t>(key.pixelSize);
        return hash * 4 + (key.bold ? 2 : 0) + (key.italic ? 1 : 0);
    }
};

std::unordered_map<GlyphKey, GlyphCache::Entry, GlyphKeyHash> glyphs;
int generation = -1;

} // namespace

const GlyphCache::Entry& GlyphCache::Find(Font& font, char32_t character, int pixelSize, bool bold, bool italic)
{
    if (std::exchange(generation, Textures::LetterGeneration()) != generation)
        glyphs.clear();
    GlyphKey key{&font, character, pixelSize, bold, italic};
    if (auto known = glyphs.find(key); known != glyphs.end())
        return known->second;
    // Nothing is stored in this case, so a later call for the same glyph tries again.
    if (static const Entry later{}; !Textures::HasRoomForLetters())
        return later;
    auto picture = font.Draw(character, pixelSize, bold, italic);
    Entry entry{{}, static_cast<float>(picture.left), static_cast<float>(picture.ascent)};
    // Without a surface the entry keeps an empty part and is stored too, so the font isn't asked
    // again for a blank glyph.
    if (picture.surface) {
        entry.part = Textures::AddLetter(*picture.surface);
        SDL_FreeSurface(picture.surface);
    }
    return glyphs.insert_or_assign(key, entry).first->second;
}

} // namespace Corvanne

/*
 * Turns marked-up UTF-8 into a list of characters that each point to a style. The parser walks the
 * text once: a known tag changes the current style or letter case, anything else is added as a
 * character. Each change appends a style instead of altering one, so the indices of earlier
 * characters stay right. Opening tags save what was in force before them, and closing tags bring
 * it back. The letter case is applied while parsing, so the result already holds the final
 * characters.
 */
#include "Engine/Text/RichText.hpp"

#include <cwctype>

namespace Corvanne {

namespace {

enum class LetterCase { AsIs, Upper, Lower, SmallCaps };

constexpr float SmallCapitalSize = 0.8f;

// Latin, Greek and Cyrillic have simple pairs; that is all that our texts need.
char32_t ToUpper(char32_t c)
{
    // The capital stands 0x20 lower, as 0x61 to 0x41. The division sign 0xF7 and the final sigma
    // 0x3C2 lie within the ranges but have no capital there.
    if ((c >= 'a' && c <= 'z') || (c >= 0xE0 && c <= 0xFE && c != 0xF7) || (c >= 0x3B1 && c <= 0x3C9 && c != 0x3C2) ||
        (c >= 0x430 && c <= 0x44F))
        return c - 0x20;
    if (c >= 0x450 && c <= 0x45F)
        return c - 0x50;
    // Capital and small letter are neighbours here, except for the four characters left out.
    // Mostly the odd one is small, 0x101 to 0x100, but from 0x139 to 0x148 and from 0x179 on it is
    // the even one, 0x13A to 0x139.
    if (c >= 0x100 && c <= 0x17F && c != 0x131 && c != 0x138 && c != 0x149 && c != 0x17F) {
        bool oddIsLower = c < 0x139 || (c > 0x148 && c < 0x179);
        return (c % 2 == 1) == oddIsLower ? c - 1 : c;
    }
    return c;
}

// Tries the three distances that ToUpper knows and takes the one that leads back to c, so the two
// functions can't disagree. A character without a small form comes back unchanged.
char32_t ToLower(char32_t c)
{
    for (char32_t lower : {c + 0x20, c + 0x50, c + 1})
        if (ToUpper(lower) == c && lower != c)
            return lower;
    return c;
}

class Parser {
public:
    RichText Run(std::string_view text, bool markup)
    {
        // Add takes the last style in the list, so there has to be one before the first character.
        Push({});
        while (!text.empty()) {
            // A tag that is refused falls through to Add: its bracket becomes an ordinary
            // character, and the rest is read as text.
            if (markup && text[0] == '<')
                if (auto end = text.find('>'); end != std::string_view::npos && Tag(text.substr(1, end - 1))) {
                    text.remove_prefix(end + 1);
                    continue;
                }
            Add(NextCharacter(text));
        }
        return std::move(_result);
    }

private:
    struct Open {
        std::string name;
        TextStyle style;
        LetterCase letterCase;
    };

    void Push(TextStyle style)
    {
        _style = style;
        _result.styles.push_back(style);
    }

    // Relies on the last style in the list being the current one. In small capitals, "Ab" gives A
    // at the current size and B at 0.8 of it; the current style is then appended again to restore
    // that order for the next character.
    void Add(char32_t c)
    {
        int style = static_cast<int>(_result.styles.size()) - 1;
        if (_case == LetterCase::Upper || _case == LetterCase::SmallCaps) {
            auto upper = ToUpper(c);
            if (_case == LetterCase::SmallCaps && upper != c) {
                auto small = _style;
                small.size *= SmallCapitalSize;
                if (_result.styles.back() != small)
                    _result.styles.push_back(small);
                style = static_cast<int>(_result.styles.size()) - 1;
                _result.characters.push_back({upper, style});
                _result.styles.push_back(_style);
                return;
            }
            c = upper;
        } else if (_case == LetterCase::Lower) {
            c = ToLower(c);
        }
        _result.characters.push_back({c, style});
    }

    // False for what isn't one of our tags.
    bool Tag(std::string_view tag)
    {
        if (tag == "br")
            return Add('\n'), true;
        if (tag.starts_with('/'))
            return Close(tag.substr(1));
        auto equals = tag.find('=');
        std::string name(tag.substr(0, equals));
        std::string_view value = equals == std::string_view::npos ? "" : tag.substr(equals + 1);
        // The length is tested so that a lone quotation mark isn't taken for both ends of a pair.
        if (value.size() > 1 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);
        auto style = _style;
        auto letterCase = _case;
        if (name == "b")
            style.bold = true;
        else if (name == "i")
            style.italic = true;
        else if (name == "u")
            style.underline = true;
        else if (name == "s" || name == "strikethrough")
            style.strikethrough = true;
        else if (name == "uppercase" || name == "allcaps")
            letterCase = LetterCase::Upper;
        else if (name == "lowercase")
            letterCase = LetterCase::Lower;
        else if (name == "smallcaps")
            letterCase = LetterCase::SmallCaps;
        else if (name == "color" || name.starts_with('#'))
            style.color = Color::Parse(name == "color" ? value : std::string_view(name));
        else if (name == "size" && value.ends_with('%'))
            style.size = std::clamp(std::strtof(std::string(value).c_str(), nullptr) / 100, 0.1f, 10.f);
        else if (name == "link") {
            // The index is taken before the link is appended, so it is the place the link is about
            // to get.
            style.link = static_cast<int>(_result.links.size());
            _result.links.emplace_back(value);
        } else if (name != "material")
            return false;
        // Saves the style and case from before the tag. A color written as <#RRGGBB> is stored
        // under "color", so that </color> closes it.
        _open.push_back({name.starts_with('#') ? "color" : name, _style, _case});
        _case = letterCase;
        Push(style);
        return true;
    }

    // Looks for the innermost open tag of that name and drops everything opened inside it as well.
    // After <b><i>x</b> neither bold nor italic is left, and a later </i> finds no partner and is
    // shown as text.
    bool Close(std::string_view name)
    {
        for (auto i = _open.size(); i-- > 0;) {
            if (_open[i].name != name)
                continue;
            // A copy, because the resize destroys the entry.
            auto before = _open[i];
            _open.resize(i);
            _case = before.letterCase;
            Push(before.style);
            return true;
        }
        return false;
    }

    RichText _result;
    TextStyle _style;
    LetterCase _case = LetterCase::AsIs;
    std::vector<Open> _open;
};

} // namespace

// The text must not be empty. The leading bits of the first byte give the length, and each further
// byte adds six bits: E2 82 AC gives 2, then 0x82, then 0x20AC. A broken sequence takes away one
// byte only, so that reading can resume at the next one.
char32_t NextCharacter(std::string_view& text)
{
    auto first = static_cast<unsigned char>(text[0]);
    std::size_t length = first < 0x80 ? 1 : first >> 5 == 6 ? 2 : first >> 4 == 14 ? 3 : first >> 3 == 30 ? 4 : 0;
    char32_t code = length == 1 ? first : first & (0x7F >> length);
    for (std::size_t i = 1; i < length; ++i) {
        // A length of 0 marks the character as broken and ends the loop too.
        if (i >= text.size() || (static_cast<unsigned char>(text[i]) & 0xC0) != 0x80)
            length = 0;
        else
            code = code << 6 | (static_cast<unsigned char>(text[i]) & 0x3F);
    }
    text.remove_prefix(length ? length : 1);
    return length ? code : 0xFFFD;
}

RichText RichText::Parse(std::string_view text, bool markup) { return Parser().Run(text, markup); }

std::string Capitalized(std::string_view text)
{
    std::string result;
    while (!text.empty()) {
        // Reads from a copy, so that the bytes of this character can still be cut out of the text
        // below.
        auto rest = text;
        auto letter = NextCharacter(rest);
        auto wanted = result.empty() ? ToUpper(letter) : ToLower(letter);
        if (wanted == letter) {
            // Unchanged characters are copied byte for byte, which also keeps broken UTF-8 as it
            // was.
            result += text.substr(0, text.size() - rest.size());
        } else if (wanted < 0x80) {
            result += static_cast<char>(wanted);
        } else { // letters with two cases take two bytes at most
            // É is 0xC9 and becomes the bytes C3 89.
            result += static_cast<char>(0xC0 | wanted >> 6);
            result += static_cast<char>(0x80 | (wanted & 0x3F));
        }
        text = rest;
    }
    return result;
}

} // namespace Corvanne

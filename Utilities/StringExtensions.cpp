/*
 * Searches, trims, cuts and spaces UTF-8 texts byte by byte. Truncate and AddChunkSeparator act
 * only at bytes that begin a character, which keeps longer characters whole.
 */
#include "Utilities/StringExtensions.hpp"

#include <algorithm>

namespace Corvanne::Utilities {

namespace {

char Lower(char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c; }
// In UTF-8 the bytes that continue a character have the form 10xxxxxx.
bool StartsCharacter(char c) { return (c & 0xC0) != 0x80; }

std::size_t CountCharacters(std::string_view text)
{
    return static_cast<std::size_t>(std::ranges::count_if(text, StartsCharacter));
}

} // namespace

bool StringExtensions::Contains(std::string_view source, std::string_view toCheck, StringComparison comparison)
{
    if (comparison == StringComparison::Ordinal)
        return source.contains(toCheck);
    // A search for an empty text returns an empty range, which would look like a miss.
    return toCheck.empty() || !std::ranges::search(source, toCheck, {}, Lower, Lower).empty();
}

std::string_view StringExtensions::Trimmed(std::string_view text, std::string_view blanks)
{
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    // If nothing but blanks was there, npos + 1 wraps to 0 and the result is empty.
    return text.substr(0, text.find_last_not_of(blanks) + 1);
}

std::string StringExtensions::Truncate(std::string_view value, std::size_t maxLength)
{
    // The count rises at character starts only, so the cut falls just before character maxLength +
    // 1.
    for (std::size_t i = 0, count = 0; i < value.size(); ++i)
        if (StartsCharacter(value[i]) && count++ == maxLength)
            return std::string(value.substr(0, i));
    return std::string(value);
}

std::string StringExtensions::AddSpacesToSentence(std::string_view text)
{
    if (Trimmed(text).empty())
        return {};
    std::string spaced;
    for (char c : text) {
        if (c >= 'A' && c <= 'Z' && !spaced.empty() && spaced.back() != ' ')
            spaced += ' ';
        spaced += c;
    }
    return spaced;
}

std::string StringExtensions::AddChunkSeparator(std::string_view text, std::size_t chunkLength,
                                                std::string_view separator)
{
    std::string chunked;
    auto left = CountCharacters(text);
    for (std::size_t i = 0; i < text.size(); ++i) {
        // For "1234567" in threes, left is 6 at the "2" and 3 at the "5", and a separator goes
        // before both. A chunkLength of 0 would divide by zero.
        if (StartsCharacter(text[i]) && left-- % chunkLength == 0 && i > 0)
            chunked += separator;
        chunked += text[i];
    }
    return text.empty() ? chunked : chunked.append(separator);
}

} // namespace Corvanne::Utilities

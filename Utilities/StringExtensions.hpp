#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace Corvanne::Utilities {

enum class StringComparison { Ordinal, OrdinalIgnoreCase };

// Small services for texts. Texts are UTF-8, lengths count characters, and none is ever cut in two.
class StringExtensions {
public:
    // Ignoring case looks at the letters A to Z only.
    static bool Contains(std::string_view source, std::string_view toCheck,
                         StringComparison comparison = StringComparison::Ordinal);
    // Without the blanks at both ends.
    static std::string_view Trimmed(std::string_view text, std::string_view blanks = " \t\n\r");
    // The first characters, maxLength at most.
    static std::string Truncate(std::string_view value, std::size_t maxLength);
    // "HelloWorld" as "Hello World"; nothing for a blank text.
    static std::string AddSpacesToSentence(std::string_view text);
    // "1234567" in chunks of 3 as "1 234 567 ", counted from the end, each followed by the separator.
    static std::string AddChunkSeparator(std::string_view text, std::size_t chunkLength, std::string_view separator);
};

} // namespace Corvanne::Utilities
